/*
 * Checks the three kinds of notices that one carrier holds: the banner at the top, the stack at
 * the left and the things obtained. The tests add, withdraw, hide or clear notices through the
 * carrier's popups, let a given time pass in frames, and then read the result back from the
 * objects on the canvas. What counts is therefore what has faded in far enough to be seen, not
 * what is queued. Game time is stopped in the fixture, so the notices have to run on real time.
 */
#include "TestWorld.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/notices/LeftNotifierEntry.h"
#include "ui/notices/ObtainNotifyEntry.h"

using Id = PermanentNotifyID;

/// The notices of the game as the player sees them, while the game is paused.
class NoticesTest : public TestWorld {
  protected:
    NoticesTest() {
        OfflineDataManager::Instance();
        carrier = PopupTextManager::Instance();
        Frame();
        Time::SetPauseFactor(0);
    }
    // Counts frames at 60 a second, rounded to the nearest: 0.7 s gives 42. Without the half, a
    // product just below a whole number would lose a frame.
    void Wait(float seconds) { Frame(int(seconds * 60 + 0.5f)); }
    Ref<Object> Part(const char* path) { return carrier->object()->FindDeep(path); }

    /// What the banner at the top says, empty when it can't be seen.
    std::string Banner() {
        // Notices fade, so one that is mostly transparent counts as not there.
        if (Part("Top notice")->Get<CanvasGroup>()->alpha < 0.9f) return "";
        bool hasTwoLines = Part("First line")->IsActive();
        // A notice with two lines uses other objects than one with a single line, and exactly one
        // of the two layouts may be active.
        EXPECT_NE(hasTwoLines, Part("Top notice/Label")->IsActive());
        return Part(hasTwoLines ? "First line" : "Top notice/Label")->Get<Text>()->text;
    }
    /// Situations told at the left, from top to bottom.
    std::string Stack() {
        // Keyed by the negated height, because y falls towards the bottom: entries at 0 and -50
        // get the keys 0 and 50, and the map then runs from top to bottom.
        std::map<float, std::string> lines;
        for (Object* slot : Part("Lasting")->Children()) {
            auto entry = slot->Get<LeftNotifierEntry>();
            if (!slot->IsActive() || entry->canvasGroup->alpha < 0.9f) continue;
            std::string& line = lines[-entry->parentTransform->AnchoredPosition().y];
            EXPECT_EQ(line, "") << "two at one place";
            // Cuts the prefix, so "notice-blackout" becomes "blackout". The ID of a visible entry
            // must be at least as long as the prefix, or substr throws.
            line = entry->obtainText->StringID().substr(std::string("notice-").size());
        }
        std::string all;
        for (auto& [y, line] : lines) all += (all.empty() ? "" : " ") + line;
        return all;
    }
    int Obtained() {
        int count = 0;
        for (Object* entry : Part("Obtained things")->Children()) count += entry->IsActive();
        return count;
    }

    Ref<PopupTextManager> carrier;
};

TEST_F(NoticesTest, TheTopShowsOneAfterAnother) {
    auto top = carrier->topPopup;
    top->AddNotify("one", "", false);
    top->AddNotify("two", "more", false, {}, 1);
    // Equal to the notice that is still there, so it is dropped: after "two" the banner stays
    // empty.
    top->AddNotify("one", "", false);
    Wait(0.6f);
    EXPECT_EQ(Banner(), "one");
    Wait(2.8f);
    EXPECT_EQ(Banner(), "one");
    Wait(1.2f);
    EXPECT_EQ(Banner(), "two");
    Wait(2);
    EXPECT_EQ(Banner(), "");
    EXPECT_TRUE(top->Queue().empty());
}

TEST_F(NoticesTest, WhatNoLongerHoldsIsWithdrawnAlsoBeforeItsTurn) {
    auto top = carrier->topPopup;
    for (const char* news : {"old", "never", "next"}) top->AddNotify(news, "", false, {}, 2);
    Wait(1);
    // This one still waits in the queue, while "old" below is withdrawn when it is already on
    // show. An unknown name changes nothing.
    top->Withdraw("never");
    top->Withdraw("unknown");
    EXPECT_EQ(Banner(), "old");
    top->Withdraw("old");
    Wait(1.2f);
    EXPECT_EQ(Banner(), "next");
    Wait(2.6f);
    EXPECT_EQ(Banner(), "") << "it had its own time only";
    EXPECT_TRUE(top->Queue().empty());
}

TEST_F(NoticesTest, ANoticeThatComesWhileAClearedOneLeavesIsShown) {
    carrier->topPopup->AddNotify("old", "", false);
    Wait(1);
    carrier->ClearAllActivePopUp();
    // Comes while "old" is still fading out; the end of that fade must not take the new notice
    // with it.
    carrier->topPopup->AddNotify("new", "", false);
    Wait(1.2f);
    EXPECT_EQ(Banner(), "new");
}

TEST_F(NoticesTest, WhatIsPutOffComesAgain) {
    auto top = carrier->topPopup;
    top->AddNotify("one", "", false);
    Wait(1);
    EXPECT_EQ(Banner(), "one");
    // The notice on show goes back to the queue ahead of later ones, so after the release "one"
    // comes before "two".
    top->PutOff();
    top->AddNotify("two", "", false);
    Wait(5);
    EXPECT_EQ(Banner(), "");
    top->ReleaseNotif();
    Wait(1);
    EXPECT_EQ(Banner(), "one");
    Wait(4);
    EXPECT_EQ(Banner(), "two");
}

TEST_F(NoticesTest, LastingOnesStackWithTheNewestOnTop) {
    auto left = carrier->leftPopup;
    // The blackout is told twice but takes one place, as its ID is already there.
    for (Id id : {Id::NotifyBlackOut, Id::NotifyCustomerPaying, Id::NotifyBlackOut, Id::NotifyKebakaran}) left->AddNotify(id);
    Wait(0.7f);
    // Entries slide in one at a time, so after 0.7 s the first is alone.
    EXPECT_EQ(Stack(), "blackout");
    Wait(2);
    EXPECT_EQ(Stack(), "fire customer-paying blackout");
    left->RemoveNotify(Id::NotifyCustomerPaying);
    Wait(1);
    EXPECT_EQ(Stack(), "fire blackout");
    // The first slot still holds the blackout. With the fire above it at 0, it moves up from the
    // third place to the second, one spacing down.
    EXPECT_EQ(Part("Lasting")->Children()[0]->Get<Rect>()->AnchoredPosition().y, -left->entrySpacing) << "the gap closes";
}

TEST_F(NoticesTest, OneThatLeavesEarlyKeepsNoPlace) {
    auto left = carrier->leftPopup;
    // Many times over, since each could use up an entry.
    for (int i = 0; i < 10; ++i) {
        left->AddNotify(Id::NotifyBlackOut);
        left->AddNotify(Id::NotifyPocong);
        Wait(0.3f);
        left->RemoveNotify(Id::NotifyBlackOut);  // while it slides in
        left->RemoveNotify(Id::NotifyPocong);    // while it waits
        Wait(0.1f);
    }
    left->AddNotify(Id::NotifyItemArrived);
    left->AddNotify(Id::NotifyKebakaran);
    Wait(2.5f);
    EXPECT_EQ(Stack(), "fire item-arrived");

    left->HideAllNotif(true);
    // Notices may come and go while the stack is hidden; the changes show once it is back, with
    // the newer one on top.
    left->AddNotify(Id::NotifyInternetDown);
    Wait(1);
    EXPECT_EQ(Stack(), "");
    left->RemoveNotify(Id::NotifyKebakaran);
    left->HideAllNotif(false);
    Wait(2);
    EXPECT_EQ(Stack(), "internet-down item-arrived");
}

TEST_F(NoticesTest, AFreeTextAtTheLeftGoesByItselfAndClosesTheGap) {
    auto left = carrier->leftPopup;
    left->AddNotify("notice-blackout");
    left->AddNotify("Hello", "", "", false, PopUpType::Default, {}, 60);
    // Equal free texts are not merged, so ten notices are now asked for in all.
    for (int i = 0; i < 8; ++i) left->AddNotify("notice-fire", "", "", true, PopUpType::Default, {}, 60);
    Wait(1);
    EXPECT_EQ(Stack(), "blackout");
    Wait(4);
    Ref<Text> second = Part("Lasting")->Children()[1]->Get<LeftNotifierEntry>()->obtainText->Label();
    EXPECT_EQ(second->text, "Hello");
    Wait(10);
    int shown = 0;
    for (Object* slot : Part("Lasting")->Children()) shown += slot->IsActive();
    EXPECT_EQ(shown, 8) << "the others wait";
    // The blackout had no time of its own and has gone after 15 s. Of the nine left, eight are
    // shown, and "Hello" as the oldest is the lowest of them, seven spacings below the top.
    EXPECT_EQ(Part("Lasting")->Children()[1]->Get<Rect>()->AnchoredPosition().y, -7 * left->entrySpacing);
}

TEST_F(NoticesTest, TheBannerCoversNoBossHealth) {
    Build(R"([{"template": "ui/canvas", "children": [{"template": "screens/boss-health"}]}])");
    auto bar = The<Rect>("Boss health"), banner = Part("Top notice")->Get<Rect>();
    // The usual height is read after a frame, once the layout has settled, so it can be compared
    // exactly at the end.
    Frame();
    const float usual = bar->AnchoredPosition().y;
    carrier->topPopup->AddNotify("one", "", false, {}, 1);
    Wait(1);
    EXPECT_EQ(Banner(), "one");
    // The top of the bar has to lie below the lower edge of the banner.
    EXPECT_LT(bar->AnchoredPosition().y, banner->AnchoredPosition().y - banner->Height());
    Wait(1.2f);
    EXPECT_EQ(Banner(), "");
    EXPECT_EQ(bar->AnchoredPosition().y, usual);
}

TEST_F(NoticesTest, WhatThePlayerGotRisesAndGoes) {
    auto obtained = carrier->itemObtainPopup;
    obtained->AddNotify(MoneyType::Ticket, 5);
    Frame(2);
    // Tickets make no entry here, while the other kind of money does.
    EXPECT_EQ(Obtained(), 0);
    obtained->AddNotify(MoneyType::Lp, 2.5f);
    Frame(2);
    EXPECT_EQ(Obtained(), 1);
    EXPECT_EQ(Part("Obtained things")->Children()[0]->Get<ObtainNotifyEntry>()->amountText->text, "2.5");
    Wait(obtained->entryLifetime);
    EXPECT_EQ(Obtained(), 0);

    for (int i = 0; i < 5; ++i) obtained->AddNotify(MoneyType::Lp, 100);
    Frame(6);
    EXPECT_EQ(Obtained(), 5);
    // Five entries in quick succession switch to the shorter lifetime, which is what is waited for
    // here.
    Wait(obtained->entrySpamLifetime);
    EXPECT_EQ(Obtained(), 0) << "many at once stay for a shorter time";
}

TEST_F(NoticesTest, WhatIsGotInTheDarkShowsWhenThePictureIsBack) {
    // The callback runs when the screen is dark. The entry is held back until the picture returns:
    // none at 1 s, one at 1.6 s.
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [&] { carrier->itemObtainPopup->AddNotify(MoneyType::Lp, 1); }});
    Wait(1);
    EXPECT_EQ(Obtained(), 0);
    Wait(0.6f);
    EXPECT_EQ(Obtained(), 1);
}
