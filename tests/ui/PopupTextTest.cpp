/*
 * Checks how a sliding text queues, using an inactive original built in code with a slide of 0.5 s
 * and a hold of 2 s. The fixture queues a first "a" with that original, which gives the carrier
 * its own "Small Text"; later calls find it by name.
 */
#include "TestWorld.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "ui/SlidingPopupText.h"

class PopupTextTest : public TestWorld {
  protected:
    PopupTextTest() {
        OfflineDataManager::Instance();
        for (const char* key : {"a", "b"}) LanguageLibraryManager::Instance()->LanguageLibrary[key] = {key, key, key};
        Ref<Object> original = Make("Small Text");
        original->SetActive(false);
        Ref<SlidingPopupText> text = original->Add<SlidingPopupText>();
        text->popupText = Make<UITextLanguage>("Label", original);
        text->defaultDurationHold = 2;
        text->slideDuration = 0.5f;
        carrier = PopupTextManager::Instance();
        carrier->AddTextToQueue(PopupTextData("a"), text);
        shown = carrier->object()->FindDeep("Small Text")->Get<SlidingPopupText>();
    }
    void Add(const char* key, const char* to = "Small Text") { carrier->AddTextToQueue(PopupTextData(key), to); }

    Ref<PopupTextManager> carrier;
    Ref<SlidingPopupText> shown;
};

TEST_F(PopupTextTest, TheSameTextStaysLongerAndOthersWait) {
    // In for 0.5 s, two seconds, and half as long for each time that it comes again.
    Add("a");
    Add("a");
    Add("b", "Small Text");
    auto shows = [&] { return shown->IsPopupStillAnimating() ? shown->popupText->StringID() : ""; };
    // Counting the one from the fixture, "a" was added three times: 0.5 + 2 + 1 + 1 = 4.5 s until
    // it slides out, and this stops 0.1 s before.
    Run(0.5f + 2 + 1 + 1 - 0.1f);
    EXPECT_EQ(shows(), "a");
    Run(0.5f + 0.2f);
    EXPECT_EQ(shows(), "b");
    // "b" starts at about 5.0 s and takes 3 s in all; the clock now stands at 8.1 s.
    Run(0.5f + 2 + 0.5f);
    EXPECT_EQ(shows(), "");
    EXPECT_FALSE(shown->object()->IsActive());
}
