// Screens and windows by gamepad alone, as it lies in the player's hands in town.
#include "TownWorld.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "engine/ui/Control.h"
#include "engine/ui/UiSystem.h"
#include "game/GameInputManager.h"
#include "items/RewardData.h"
#include "platform/Application.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"

// Plays menus, windows and the tablet with gamepad presses and checks which control is chosen
// after each. Press sends one control and waits for animations, and Choice names what the
// confirming button would hit. Most tests stand in the loaded town with the screens manager at
// hand, while the first start begins in the main menu. The tests are chains: a press acts on
// whatever the one before left chosen, so steps can't be reordered or dropped.
class PadWorld : public TownWorld {
  protected:
    void Press(const std::string& control) {
        Input::PressControl(control);
        Frame(40);
    }
    /// What A would press, as the player sees it.
    std::string Choice() {
        Ref<Control> chosen = Ui::Selected();
        // A control may be selected without being marked on the screen. The player can't see that,
        // so it doesn't count as a choice.
        return chosen && world().Get<UiSystem>().showsSelected ? chosen->object()->name : "";
    }
};

class WithoutMouseTest : public PadWorld {
  protected:
    WithoutMouseTest() {
        EnterTown();
        screens = GameUIScreensManager::Instance();
        // The pad is used once before each test, so it is the device in hand when the first screen
        // opens.
        Press("pad:LeftShoulder");
    }
    Ref<GameUIScreensManager> screens;
};

using FirstStartTest = PadWorld;

TEST_F(FirstStartTest, OneButtonLeadsFromTheLanguageIntoTheGame) {
    ASSERT_TRUE(world().LoadScene("MainMenu"));
    ASSERT_TRUE(RunUntil([&] { return Choice() == "Yes"; })) << "the language";
    Frame(30);
    Press("pad:South");
    EXPECT_EQ(Choice(), "Confirm") << "who one is";
    Press("pad:South");
    EXPECT_EQ(Choice(), "Play");
    // Two steps down from Play lie at Leave. Refusing the question returns there, and two steps up
    // lead back to Play.
    Press("pad:Down");
    Press("pad:Down");
    Press("pad:South");
    EXPECT_EQ(Choice(), "No") << "leaving the game is asked first";
    Press("pad:South");
    EXPECT_EQ(Choice(), "Leave") << "back where it was";
    Press("pad:Up");
    Press("pad:Up");
    Press("pad:South");
    // HasInstance is asked first, because the manager appears only while the game loads and
    // Instance should not be called before.
    EXPECT_TRUE(
        RunUntil([] { return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading; }, 30));
}

TEST_F(WithoutMouseTest, EveryScreenBeginsSomewhereAndBackClosesIt) {
    // The name of the control that has to be chosen right after opening, and the way to open its
    // screen.
    struct {
        const char* begins;
        std::function<void()> open;
    } all[] = {
        {"Play on", [&] { screens->OpenPauseScreen(); }},
        {"Sound tab", [&] { screens->OpenSettingsScreen(); }},
        {"Original", [&] { screens->OpenInventoryScreen(); }},
        {"Main tab", [&] { screens->OpenQuestLogScreen(); }},
        {"Nearer", [&] { screens->OpenMapScreen(); }},
        {"Hand", [&] { screens->OpenToolsWheelScreen(); }},
        {"Billing app", [&] { screens->OpenTablet(true); }},
        {"Billing app", [&] { screens->OpenPcOpScreen({}); }},
        {"Key 1", [&] { screens->OpenAtmScreen(); }},
        {"Confirm", [&] { screens->OpenWardrobeScreen(); }},
        {"Take out", [&] { screens->OpenMotorGarasiScreen(); }},
        {"Race", [&] { screens->OpenRaceSelecMotorScreen(); }},
        {"Tools tab", [&] { screens->OpenToolsUpgradeScreen({}); }},
        {"Contents button", [&] { The<OpenClosePopUp>("Prize machine")->Open(); }},
    };
    // The height of the eyes while standing. The button that closes a screen also crouches, so a
    // press that reached the player as well would lower the camera.
    const float eyes = Camera::Main()->object()->Position().y;
    for (const auto& one : all) {
        one.open();
        Frame(40);
        EXPECT_EQ(Choice(), one.begins);
        Press("pad:East");
        EXPECT_FALSE(screens->IsScreenOpen()) << one.begins;
        ASSERT_NEAR(Camera::Main()->object()->Position().y, eyes, 0.1f) << one.begins << ": the same button crouches";
        // If the button failed to close this screen, the next one still begins without it.
        screens->CloseAllScreens();
        Frame(40);
    }
}

TEST_F(WithoutMouseTest, EveryProgramOfTheTabletGoesBackToItsIcon) {
    Press("pad:RightStickPress");
    for (const Ref<Object>& app : Part("Operator/Apps")->Children()) {
        if (!app->IsActive() || app->name == "Photo app") continue;  // a screen of its own
        // Chosen directly instead of by steps, so the test doesn't depend on how the icons are
        // laid out.
        app->Get<Control>()->Select();
        Press("pad:South");
        // The choice has to leave the icon and land on something inside the program, so that a
        // player without a mouse is never stranded. Going back then restores the icon.
        EXPECT_NE(Choice(), app->name) << "its window is open";
        EXPECT_NE(Choice(), "") << app->name;
        Press("pad:East");
        EXPECT_EQ(Choice(), app->name);
    }
    // So far each press of back has closed a program only. With none open the next one closes the
    // tablet.
    EXPECT_TRUE(screens->IsScreenOpen());
    Press("pad:East");
    EXPECT_FALSE(screens->IsScreenOpen());
}

TEST_F(WithoutMouseTest, AProgramWithoutAnythingLeftToPressGoesBackToItsIconToo) {
    Press("pad:RightStickPress");
    for (int i = 0; i < 5; ++i) {
        Part("Apps/Lp videos app")->Get<Control>()->Select();
        Press("pad:South");
        Ref<Object> only = Part("Lp videos/Content/Watch");
        // Takes away the only control that could be chosen, as happens when a program has nothing
        // to offer for the moment.
        only->SetActive(false);
        // Waits 30, 33, 36, 39 and 42 frames in turn, so that the closing meets different moments
        // of whatever runs at intervals.
        Frame(30 + 3 * i);
        EXPECT_EQ(Choice(), "");
        Press("pad:East");
        EXPECT_EQ(Choice(), "Lp videos app") << "whenever it is closed";
        only->SetActive(true);
    }
}

TEST_F(WithoutMouseTest, WhatTheTutorialLightsIsPressedWithOneButton) {
    // The steps of one purchase in their order. Each press opens what the next step lights, so the
    // table can't be sorted.
    struct {
        TutorialUIBlockerIDEnum lit;
        const char* name;
    } steps[] = {
        {TutorialUIBlockerIDEnum::Q6HighlightTokopheeAppBtn, "Parts shop app"},
        {TutorialUIBlockerIDEnum::Q6TokopheePlusBtn, "More"},
        {TutorialUIBlockerIDEnum::Q6TokopheeBuyBtn, "Order"},
        {TutorialUIBlockerIDEnum::Q6TokopheeOkBuyBtn, "Yes"},
        {TutorialUIBlockerIDEnum::Q6TokopheeChairTab, "shop-chair"},
        {TutorialUIBlockerIDEnum::Q6TokopheeExitBtn, "Off"},
    };
    // Enough to pay for the order, without which the steps after it would not come.
    GameManager::Instance()->AddCurrency(MoneyType::Lp, 1000, false);
    screens->OpenPcOpScreen({});
    for (const auto& step : steps) {
        screens->tutorialUIBlocker->ActivateBlocker(step.lit);
        Frame(20);
        // The question is open here because the step before pressed Order. Back must close just
        // the question; pressing Order again brings it back for the check below.
        if (step.name == std::string("Yes")) {
            Press("pad:East");
            EXPECT_EQ(Choice(), "Order") << "back leaves the question, not the shop";
            Press("pad:South");
        }
        EXPECT_EQ(Choice(), step.name);
        Press("pad:South");
    }
    // The last step pressed Off, which closes the whole screen.
    EXPECT_FALSE(screens->IsScreenOpen());
}

TEST_F(WithoutMouseTest, DownLeadsFromTheStoresTabsToEveryPrice) {
    screens->OpenTablet(true);
    Frame(40);
    Tap("Store app");
    std::vector<std::string> prices;
    for (int i = 0; i < 2; ++i) {
        Press("pad:Down");
        EXPECT_EQ(Choice(), "Price");
        // The buttons share one name, so the tile above each tells which price was reached.
        prices.push_back(Ui::Selected()->object()->Parent()->name);
    }
    EXPECT_EQ(prices, (std::vector<std::string>{"Tile LuckyCatXP", "Tile Majek"})) << "the row that is out of sight, too";
}

TEST_F(WithoutMouseTest, TwoQuickPressesBuyOneThing) {
    Ref<GameManager> game = GameManager::Instance();
    auto cost = [&](const std::string& button) {
        // Sets the choice without pressing, so that both presses below are meant for this button.
        Ui::BeginAt(Part(button)->Get<Control>());
        const float before = game->moneyLp();
        for (int i = 0; i < 2; ++i) {
            Input::PressControl("pad:South");
            // Eight frames are far less than the usual wait after a press, so the second comes
            // while the first is still taking effect.
            Frame(8);
        }
        return before - game->moneyLp();
    };
    // Plenty for several purchases. If both presses bought something, the cost would be 30000 and
    // not 15000; the second must not be stopped by lack of money.
    game->AddCurrency(MoneyType::Lp, 200000, false);
    screens->OpenTablet(true);
    Frame(40);
    Tap("Store app");
    // Another tile is chosen first. Should the presses still go there, the price would give it
    // away.
    Ui::BeginAt(Part("Tile Yeti/Price")->Get<Control>());
    EXPECT_EQ(cost("Tile Bigfoot/Price"), 15000) << "and not what was chosen before";
    Press("pad:East");
    The<OpenClosePopUp>("Bank window")->OpenMenu();
    Frame(40);
    // The enlargement costs the price of the tier at index 1. A second one within the same two
    // presses would add to it.
    EXPECT_EQ(cost("Bank window/Content/Size/Next/Enlarge"), LanoraManager::Instance()->bankSystem->upgradeTiers[1].unlockPrice.BuyPrice());
}

TEST_F(WithoutMouseTest, BackEndsOnlyTheVideo) {
    screens->OpenTablet(true);
    Frame(40);
    Tap("Lp videos app");
    Press("pad:South");
    EXPECT_TRUE(Find("Rewarded video"));
    // The video lies over the tablet and takes the press for itself: the program below stays open
    // with the same button chosen.
    Press("pad:East");
    EXPECT_FALSE(world().Find("Rewarded video"));
    EXPECT_EQ(Choice(), "Watch");
}

TEST_F(WithoutMouseTest, MapAndJournalAreInTheMenu) {
    for (const auto& [way, screen] :
         {std::pair{"", screens->mapScreen}, {"pad:Right", screens->questLogScreen}}) {
        Press("pad:Start");
        Press("pad:Down");
        // The map is reached by going down alone, the journal by one more step to the right.
        if (*way) Press(way);
        Press("pad:South");
        // The two screens have different types in the manager, so their object is reached by way
        // of Component.
        EXPECT_TRUE(screen.As<Component>()->object()->IsActive());
        Press("pad:East");
        EXPECT_FALSE(screens->IsScreenOpen());
    }
}

TEST_F(WithoutMouseTest, TheWheelMovesByItsOwnKey) {
    Press("pad:Up");
    EXPECT_EQ(Choice(), "Hand");
    for (int i = 0; i < 3; ++i) {
        // The key that opened the wheel also moves in it: the first press goes from Hand to Tool
        // 1, the other two find nothing further and stay.
        Press("pad:Up");
        EXPECT_EQ(Choice(), "Tool 1") << "also at the edge";
    }
}

TEST_F(WithoutMouseTest, AQuestionBeginsAtNoWhenSomethingEnds) {
    // Harmless, ending, harmless again: the last round shows that beginning at No doesn't carry
    // over to the next question.
    for (bool ends : {false, true, false}) {
        // The callbacks write into this variable by reference, so the question has to be answered
        // before the round ends.
        std::string answer;
        PopUpWindow2BtnsData question;
        question.titleStringID = question.contentStringID = "general-alert";
        question.OnYesBtnClicked = [&] { answer = "yes"; };
        question.OnNoBtnClicked = [&] { answer = "no"; };
        question.lockInputAndPauseGame = true;
        question.endsSomething = ends;
        UIUtilityManager::Instance()->ShowPopUpWindow2Btns(question);
        // Four presses within 12 frames of opening must not answer. Only after 20 more does the
        // same button count, and it then takes the preselected answer.
        for (int i = 0; i < 4; ++i) {  // who still taps through a talk
            Input::PressControl("pad:South");
            Frame(3);
        }
        EXPECT_EQ(answer, "") << "unread";
        Frame(20);
        Press("pad:South");
        EXPECT_EQ(answer, ends ? "no" : "yes");
    }
}

TEST_F(WithoutMouseTest, ARewardIsTakenWithOneButton) {
    screens->OpenRewardScreen({RewardData()});
    // The reward needs time to appear before Claim can be chosen, far longer than an ordinary
    // window.
    Frame(150);
    EXPECT_EQ(Choice(), "Claim");
    Press("pad:South");
    EXPECT_FALSE(Part("Rewards/Container")->IsActive());
}

TEST_F(WithoutMouseTest, ALootBoxsPrizeIsTakenWithOneButtonAndTheVenueStaysOpen) {
    GameManager::Instance()->AddCurrency(MoneyType::Lp, 1000, false);
    Press("pad:RightStickPress");
    for (const char* control : {"Store app", "Loot box tab", "Buy one"}) Tap(control);
    Press("pad:South");
    // These presses come before the prize is shown. They must neither skip it nor reach anything
    // behind the window.
    for (int i = 0; i < 3; ++i) Press("pad:South");  // who can't wait
    ASSERT_TRUE(RunUntil([&] { return Part("Loot boxes/Won")->IsActive(); }));
    Frame(40);
    Press("pad:South");
    EXPECT_FALSE(Part("Loot boxes/Won")->IsActive());
    // One press too many would have landed on the venue's own switch, so its label tells whether
    // the presses stayed in the window.
    EXPECT_TRUE(Part("Venue open/Open label")->IsActive());
}

TEST_F(WithoutMouseTest, WhoWasKnockedOutWakesUpWithOneButton) {
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    // More than the player can bear, whatever the health is at the start.
    health->ReduceHealth(1000, false);
    // The screen for it comes slowly; before that there is nothing to press.
    Frame(240);
    EXPECT_EQ(Choice(), "Wake");
    Press("pad:South");
    EXPECT_TRUE(RunUntil([&] { return !health->playerDeadScreen->IsActive(); }));
}

TEST_F(WithoutMouseTest, TheGameRestsWhileNobodyIsThere) {
    auto away = [&](bool is) {
        Application::Get().TurnAway(is);
        Frame(2);
    };
    Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
    // Each case has a way in and a way out. The way out matters, since typing and the talk are
    // switches that would otherwise stay on for the next case.
    struct {
        const char* what;
        std::function<void()> begin, end;
    } all[] = {
        {"the bag", [&] { screens->OpenInventoryScreen(); }, [&] { screens->CloseAllScreens(); }},
        {"a text that is typed", [] { Input::SetTyping(true); }, [] { Input::SetTyping(false); }},
        {"a notice", [&] { windows->ShowPopUpWindow(PopUpWindowTypeEnum::Notice, {}, {}, false, false); }, [&] { windows->ClosePopUpWindow(); }},
        {"a talk", [] { GameInputManager::Instance()->SetIsInDialogueCutscene(true); }, [] { GameInputManager::Instance()->SetIsInDialogueCutscene(false); }},
    };
    for (const auto& one : all) {
        one.begin();
        Frame(40);
        // None of these pauses the game by itself, so the pause seen after turning away can only
        // come from that.
        EXPECT_FALSE(Time::IsPaused()) << one.what;
        away(true);
        EXPECT_TRUE(Time::IsPaused()) << one.what;
        away(false);
        // Coming back lifts the pause again and no menu is left behind to keep it.
        EXPECT_FALSE(Time::IsPaused()) << one.what;
        one.end();
        Frame(40);
    }

    // Turned away while the town loads.
    away(true);
    // Loading ends while nobody is there. Here the pause menu opens and the game stays paused
    // after the return, unlike in the cases above.
    EnterTown();
    away(false);
    EXPECT_TRUE(GameUIScreensManager::Instance()->pausePanel->object()->IsActive());
    EXPECT_TRUE(Time::IsPaused());
}

TEST_F(WithoutMouseTest, NothingUnseenIsPressedThroughTheSettings) {
    Press("pad:Start");
    // First the proof that both spots can be hit while the pause screen is on top. Without it, the
    // misses at the end could just as well come from a wrong name.
    for (const char* spot : {"Pause/Skip tutorial", "Pause/Skip all quests"})
        EXPECT_TRUE(Ui::Tap(Part(spot))) << spot;
    // An open question would itself cover the spots, so it is put away before the settings are
    // tried as the cover.
    UIUtilityManager::Instance()->ClosePopUpWindow2Btns();
    Frame(40);
    screens->OpenSettingsScreen();
    Frame(40);
    // The pause buttons are still found by name, but the settings lie over them, so a tap there
    // must not reach them.
    for (const char* spot : {"Pause/Skip all quests", "Pause/Skip tutorial"})
        EXPECT_FALSE(Ui::Tap(Part(spot))) << spot;
}
