/*
 * Runs the game's real screens without a town and checks how they open, close and hand control
 * back to the player. Controls are found by their path below the screens object and tapped as a
 * player would; windows that belong to the utility manager lie outside it and are tapped directly.
 * Most checks look at the state left behind: whether the game is paused, whether the player is
 * held in a panel, and what survives a restart. Because many screens pause the game, the helper
 * for taps waits in frames and not in game time.
 */
#include <filesystem>

#include "TestWorld.h"
#include "combat/EnemyBossHealthDisplay.h"
#include "core/GameManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "game/GameInputManager.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/controls/ControlButtonEditEntry.h"
#include "ui/controls/ControlSetupMenu.h"
#include "venue/PcOpScreen.h"

/// The real game canvas, and a player who can be frozen.
class ScreensTest : public TestWorld {
  protected:
    ScreensTest() {
        OfflineDataManager::Instance();
        screens = GameUIScreensManager::Instance();
        GameManager::Instance();
        Frame(5);
    }
    void Tap(const std::string& control) {
        EXPECT_TRUE(Ui::Tap(screens->object()->FindDeep(control))) << control;
        // Half a second lets the screen finish opening or closing before the next tap, which could
        // otherwise meet a control that is still moving.
        Run2();
    }
    /// Real time, also while the game is paused.
    void Run2() { Frame(30); }
    bool IsInPanel() { return GameInputManager::Instance()->IsInUIPanel(); }

    Ref<GameUIScreensManager> screens;
};

TEST_F(ScreensTest, SettingsLeadBackToThePauseThatOpenedThem) {
    int paused = 0, unpaused = 0;
    screens->OnPaused.Add(screens.Get(), [&] { ++paused; });
    screens->OnUnpaused.Add(screens.Get(), [&] { ++unpaused; });
    Tap("Pause button");
    EXPECT_TRUE(Time::IsPaused());
    EXPECT_FALSE(screens->hudPanel->IsActive());
    screens->OpenInventoryScreen();
    // The pause screen is open, so the request for another one is turned down.
    EXPECT_FALSE(screens->IsInventoryOpen()) << "one screen at a time";

    Tap("Pause/Window/Content/Settings button");
    Tap("Settings/Window/Close");
    EXPECT_FALSE(screens->settingsScreen->object()->IsActive());
    EXPECT_TRUE(Time::IsPaused());
    EXPECT_TRUE(IsInPanel());
    EXPECT_EQ(unpaused, 0);

    Tap("Pause/Window/Content/Play on");
    EXPECT_FALSE(screens->IsScreenOpen());
    EXPECT_FALSE(Time::IsPaused());
    EXPECT_FALSE(IsInPanel());
    EXPECT_TRUE(screens->hudPanel->IsActive());
    // Coming back from the settings opens the pause screen a second time and reports it again, but
    // the game was never unpaused in between.
    EXPECT_EQ(paused, 2);
    EXPECT_EQ(unpaused, 1);
}

TEST_F(ScreensTest, ThePlayerIsFreeWhenTheViewIsBack) {
    Ref<Object> camera = Make("View of the desk");
    camera->SetActive(false);
    Ref<OpenClosePopUp> desk = Make<OpenClosePopUp>("Desk");
    // The way back of the view takes 0.3 s, and the waits below are set around that.
    auto open = [&] { screens->OpenScreen(desk, false, camera, GameUIScreensManager::CamUITweenDurEnum::Tween0_3s); };

    open();
    Frame(2);
    EXPECT_TRUE(camera->IsActive());
    screens->CloseCurrOpenedScreen();
    EXPECT_FALSE(camera->IsActive());
    Run(0.2f);
    // The camera is off at once, but the player stays held until the view has arrived: still at
    // 0.2 s, free at 0.3 s.
    EXPECT_TRUE(IsInPanel());
    Run(0.1f);
    EXPECT_FALSE(IsInPanel());

    // Opened again on the way back: the first way back must not free the player below the second screen.
    open();
    Frame(2);
    screens->CloseCurrOpenedScreen();
    Run(0.1f);
    open();
    // The first way back would have ended 0.2 s after this second opening. Waiting 0.5 s goes well
    // past that point.
    Run(0.5f);
    EXPECT_TRUE(IsInPanel());
    screens->CloseCurrOpenedScreen();
    Run(0.5f);

    // Closed in the frame in which it opened.
    open();
    // No frame has passed, so the opening is not finished when the closing starts. Neither the
    // camera nor the hold on the player may be left over.
    screens->CloseCurrOpenedScreen();
    Run(0.5f);
    EXPECT_FALSE(camera->IsActive());
    EXPECT_FALSE(IsInPanel());
}

TEST_F(ScreensTest, TheLayoutOfTheButtonsIsTheirs) {
    Ref<ControlSetupMenu> menu = screens->controlSetupMenu;
    Ref<Object> jump = screens->object()->FindDeep("Thumbs/Safe/Jump");
    Vec2 usual = Rect::Of(*jump).AnchoredPosition();
    // The untouched layout, with one record for each button that can be edited; it is offered
    // again after the restart.
    std::vector<ControlButtonSaveData> first = menu->SaveControl();
    ASSERT_EQ(first.size(), screens->listControlButtonEntry.size());

    menu->OpenMenu();
    Frame(2);
    // The menu shows a likeness of each button. The drag moves the likeness, and the real button
    // follows when the menu closes.
    Ref<Object> likeness = menu->object()->FindDeep("Jump");
    Vec2 from = Ui::ScreenSize() / 2.f, to{700, 300};
    from = Vec2(likeness->Position());
    Ui::PointerDown(0, from);
    Ui::PointerMove(0, to);
    Ui::PointerUp(0, to);
    // The slider acts on the button touched last, here Jump.
    menu->OnSliderValueChanged(1.4f);
    menu->CloseMenu();
    Frame(2);
    EXPECT_NEAR(jump->Position().x, to.x, 1);
    EXPECT_NEAR(jump->Position().y, to.y, 1);
    EXPECT_FLOAT_EQ(jump->LocalScale().x, 1.4f);

    // It comes back with the next start, and only the first load counts.
    OfflineDataManager::Instance()->SaveAllData();
    // Ends the running game, so the manager, the menu and the button have to be looked up again
    // before they are used.
    Restart();
    OfflineDataManager::Instance();
    screens = GameUIScreensManager::Instance();
    EXPECT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
    menu = screens->controlSetupMenu;
    // The saved layout was loaded at the start. This later load of the old one must be ignored, or
    // the scale would be 1 again.
    menu->LoadControl(first);
    jump = screens->object()->FindDeep("Thumbs/Safe/Jump");
    EXPECT_FLOAT_EQ(jump->LocalScale().x, 1.4f);

    menu->OpenMenu();
    menu->ResetControlSetup_BtnClicked();
    EXPECT_FLOAT_EQ(jump->LocalScale().x, 1.4f) << "counts when the screen closes";
    menu->CloseMenu();
    EXPECT_FLOAT_EQ(jump->LocalScale().x, 1);
    EXPECT_EQ(Rect::Of(*jump).AnchoredPosition(), usual);
}

TEST_F(ScreensTest, TheTabletComesBackAsItWasPutAway) {
    Ref<Object> store = screens->object()->FindDeep("Exclusive store");
    Tap("Tablet button");
    Tap("Store app");
    screens->CloseCurrOpenedScreen();  // as by a key
    Run2();
    Tap("Tablet button");
    EXPECT_TRUE(store->IsActive());
    screens->CloseCurrOpenedScreen();
    Run2();
    // With true the tablet starts from its first page, whereas the button above brought back the
    // page that was open.
    screens->OpenTablet(true);
    EXPECT_FALSE(store->IsActive());
}

TEST_F(ScreensTest, TheTabletShowsTheProgramsRightAfterTheDesk) {
    screens->OpenPcOpScreen({});
    Run2();
    screens->CloseCurrOpenedScreen();
    // Follows the closing within the same frame, so the fading out of the desk's screen overlaps
    // with its showing on the tablet. It must end up fully visible and take taps.
    screens->OpenTablet(false);  // one key does both
    Run2();
    EXPECT_EQ(screens->pcOpScreen->object()->Get<CanvasGroup>()->alpha, 1);
    Tap("Store app");
}

TEST_F(ScreensTest, AllQuestsCanBeSkippedByThoseWhoKnowHow) {
    Ref<Object> question = UIUtilityManager::Instance()->popUpWindow2Btns->object();
    Tap("Pause button");
    Tap("Pause/Skip all quests");
    EXPECT_FALSE(QuestManager::Instance()->IsCompletedQuestClaimed("Story5-20")) << "asked first";
    // The question is not below the screens, so the fixture's own Tap would not find it.
    EXPECT_TRUE(Ui::Tap(question->FindDeep("Yes")));
    for (const QuestData& quest : QuestManager::Instance()->GetAllQuestDatas()) EXPECT_TRUE(quest.isClaimed) << quest.QuestID;
    EXPECT_TRUE(UIUtilityManager::Instance()->IsLoaderShown()) << "on the way to the main menu";
}

TEST_F(ScreensTest, TheTutorialCanBeSkippedByThoseWhoKnowHow) {
    Ref<QuestManager> quests = QuestManager::Instance();
    Ref<Object> question = UIUtilityManager::Instance()->popUpWindow2Btns->object();
    Tap("Pause button");
    Tap("Pause/Skip tutorial");
    // Without a running tutorial the button does nothing, not even ask.
    EXPECT_FALSE(question->IsActive()) << "it doesn't run";
    quests->isInTutorial = true;
    Tap("Pause/Skip tutorial");
    EXPECT_TRUE(QuestManager::IsTutorialRunning()) << "asked first";
    EXPECT_TRUE(Ui::Tap(question->FindDeep("Yes")));
    EXPECT_FALSE(QuestManager::IsTutorialRunning());
    EXPECT_TRUE(UIUtilityManager::Instance()->IsLoaderShown()) << "on the way to the main menu";
}

TEST_F(ScreensTest, WhoeverPressesSaveGetsAnAnswer) {
    Ref<UIUtilityManager> over = UIUtilityManager::Instance();
    Tap("Pause button");
    QuestManager::Instance()->isInTutorial = true;
    // During the tutorial a save is refused with a window, and no loader appears.
    Tap("Pause/Window/Content/Save");
    EXPECT_FALSE(over->IsLoaderShown()) << "nothing is saved yet";
    EXPECT_TRUE(over->popUpWindow->object()->IsActive());
    EXPECT_TRUE(Ui::Tap(over->popUpWindow->object()->FindDeep("OK")));
    Run2();
    QuestManager::Instance()->isInTutorial = false;

    // An earlier write must be finished first, as it may still need the name that is about to be
    // blocked.
    LocalSaveFile::WaitUntilWritten();
    // A folder now has the name of the temporary file, so the file can't be written and each save
    // fails.
    std::filesystem::create_directory(DataFolder() + "/qz4_save.tmp");  // as a full disk does
    log::Capture log;
    for (int press = 1; press <= 3; ++press) {
        SCOPED_TRACE(press);
        Tap("Pause/Window/Content/Save");
        EXPECT_TRUE(over->IsLoaderShown());
        // The failure is known once the writer is done; after that the loader has to go away
        // within 5 s.
        LocalSaveFile::WaitUntilWritten();
        EXPECT_TRUE(RunUntil([&] { return !over->IsLoaderShown(); }, 5));
        Frame(2);
        // A reference to the live queue, so the check after the wait sees it emptied.
        const auto& told = PopupTextManager::Instance()->topPopup->Queue();
        EXPECT_TRUE(!told.empty() && told.front().textID == "popup-save-failed");
        // Lets the notice run out. Otherwise the next press could pass on the message of the one
        // before.
        Frame(60 * 5);
        EXPECT_TRUE(told.empty());
    }
}

TEST_F(ScreensTest, ABossShowsWhatIsLeftOfIt) {
    Ref<EnemyBossHealthDisplay> boss = screens->bossHealthHUD;
    EXPECT_EQ(boss->canvasGroup->alpha, 0);
    boss->SetBossHP(50, "store-Yeti");
    boss->DisplayHealth();
    Run(0.5f);
    EXPECT_EQ(boss->canvasGroup->alpha, 1);
    EXPECT_EQ(boss->healtText->Label()->text, "50/50");
    boss->UpdateBossHealthUI(-3);
    // More damage than there is health left shows as 0, not as a negative number.
    EXPECT_EQ(boss->healtText->Label()->text, "0/50");
    boss->HideHealth(false);
    Run(0.5f);
    EXPECT_EQ(boss->canvasGroup->alpha, 0);
}
