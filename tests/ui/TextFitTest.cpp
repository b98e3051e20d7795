// Whatever the player reads can be read on a phone, in each language: no text is larger than its place, and none had
// to shrink too far to fit.
#include "TestWorld.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/UIUtilityManager.h"
#include "world/achievements/UIAchievementScript.h"

class TextFitTest : public TestWorld {
  protected:
    static constexpr float kSmallest = 19;  ///< units, of which the screen has 1080

    static bool Fits(const Text& text) {
        // Lines are higher than their letters.
        Vec2 room = text.Get<Rect>()->Size() + Vec2(1.5f, 0.3f * text.FittedSize());
        float shrunk = text.FittedSize() / text.size;
        Vec2 needs = text.PreferredSize(text.wrap ? text.Get<Rect>()->Size().x / shrunk : 0) * shrunk;
        return needs.x <= room.x && needs.y <= room.y;
    }
    void Check(const Ref<Object>& root) {
        Ui::RebuildLayout(root);
        for (const Ref<UITextLanguage>& label : root->GetAllInChildren<UITextLanguage>(true)) {
            for (Language language : {Language::English, Language::Indonesia, Language::Russian}) {
                label->ChangeLanguage(language);
                Text& text = *label->Label();
                if (label->StringID().empty() || !text.Get<Rect>()) continue;
                EXPECT_TRUE(Fits(text)) << label->object()->PathName() << ": " << text.text << " in " << text.Get<Rect>()->Size().x
                                        << " x " << text.Get<Rect>()->Size().y;
                EXPECT_GE(text.FittedSize(), kSmallest) << label->object()->PathName() << ": " << text.text;
            }
        }
    }
};

TEST_F(TextFitTest, InTheGame) {
    OfflineDataManager::Instance();
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Frame(5);
    screens->OpenTablet(true);  // the operator's screen takes the size of what it is shown on
    screens->object()->GetInChildren<UIAchievementScript>(true)->OpenMenu();  // makes its cards
    Frame(30);
    Check(screens->object());
    Check(UIUtilityManager::Instance()->object());
}

TEST_F(TextFitTest, InTheSmallGames) {
    Build(R"([{"template": "minigames/minigames"}])");
    Frame(2);
    Check(Find("Small games"));
}

TEST_F(TextFitTest, InTheMenu) {
    ASSERT_TRUE(world().LoadScene("MainMenu"));
    Frame(5);
    for (const Ref<Canvas>& canvas : world().FindAll<Canvas>()) Check(canvas->object());
}
