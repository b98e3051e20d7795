/*
 * Plays through the whole town where two claims on the player's controls, on the screen or on the
 * game's clock overlap, and checks what remains when one of them ends. The tests mostly act as a
 * player would, with actions, keys and taps, and read the result from the managers and the objects
 * of the interface. Freedom to move is measured rather than asked for: less than 0.05 metres in a
 * second of walking means held, more than 0.5 means free. Waits between the steps let fades and
 * screens finish, since much input is ignored while they run.
 */
#include "TownWorld.h"
#include "core/relays/ContactRelays.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Text.h"
#include "events/DayNightManager.h"
#include "events/OnTriggerInteractSleep.h"
#include "game/GameInputManager.h"
#include "interaction/InteractionButtonManager.h"
#include "interaction/TriggerEventBaseClass.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "items/RewardData.h"
#include "items/rewards/ClaimRewardScript.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "items/trade/OnTriggerSellRecycleItem.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "player/buffs/OnTriggerActivatePlayerBuff.h"
#include "ui/UIUtilityManager.h"
#include "venue/PcOpScript.h"
#include "venue_services/OnTriggerInteractFire.h"

/// Moments in which two things need the player at once.
class HeldInTownTest : public TownWorld {
  protected:
    HeldInTownTest() { EnterTown(); }
    void Press(const char* action) {
        Input::Press(action);
        Frame(2);
    }
    /// Metres that a second of walking brings them.
    float Walked() {
        Vec3 from = Player().object()->Position();
        Input::SetAxis("Movement", {0, 1});
        Frame(60);
        // An axis keeps its value until it is set again, so without this the player would walk on
        // through the rest of the test.
        Input::SetAxis("Movement", {0, 0});
        Vec3 way = Player().object()->Position() - from;
        // Height is left out, so that falling or climbing a step doesn't pass for walking.
        return std::hypot(way.x, way.z);
    }
    PlayerScript& Player() { return *PlayerScript::Instance(); }
    GameUIScreensManager& Screens() { return *GameUIScreensManager::Instance(); }
};

TEST_F(HeldInTownTest, NobodyWalksBehindABagThatWasOpenedWhileTheyCouldNotAct) {
    // Two uses that hold the player for a while, each of a different class but with the same base,
    // so both go through the same steps.
    Ref<TriggerEventBaseClass> uses[] = {world().FindFirst<OnTriggerInteractSleep>(), world().FindFirst<OnTriggerBuffWastafel>()};
    for (const Ref<TriggerEventBaseClass>& use : uses) {
        ASSERT_TRUE(use);
        use->Execute();
        Frame(5);
        EXPECT_FALSE(Player().CanMove());
        Press("Inventory");
        // Five seconds outlast the use itself; from here on only the open bag can be what keeps
        // the player in place.
        Run(5);
        ASSERT_TRUE(Screens().IsInventoryOpen());
        EXPECT_LT(Walked(), 0.05f);
        Press("Inventory");
        Frame(20);
        EXPECT_GT(Walked(), 0.5f);
    }
}

TEST_F(HeldInTownTest, WhoDiesWithAScreenOpenStaysDown) {
    Press("Tablet");
    Frame(20);
    ASSERT_TRUE(Screens().IsScreenOpen());
    Player().playerHealth->ReduceHealth(1000, false);
    Frame(5);
    EXPECT_FALSE(Screens().IsScreenOpen());
    // Neither key may open anything for a dead player, or a screen would cover the way to
    // respawning.
    Press("Tablet");
    Press("Menu");
    EXPECT_FALSE(Screens().IsScreenOpen());
    EXPECT_LT(Walked(), 0.05f);
    Run(2);
    EXPECT_FALSE(Input::IsCursorLocked()) << "to tap the button";
    Player().playerHealth->Respawn();
    Run(5);
    EXPECT_GT(Walked(), 0.5f);
    EXPECT_TRUE(Input::IsCursorLocked());
}

TEST_F(HeldInTownTest, ARewardLeavesTheShopBelowItPaused) {
    Screens().OpenShopScreen({});
    Frame(20);
    ASSERT_TRUE(Time::IsPaused());
    // The shop already pauses the game, and the reward opens above it. Claiming may give back only
    // the reward's own share of the pause, since the shop is still open.
    Screens().OpenRewardScreen({RewardData({0, 0}, RewardTypeEnum::Coin, 3)});
    Frame(120);
    Tap("Rewards/Container/Claim");
    EXPECT_TRUE(Time::IsPaused());
    EXPECT_TRUE(Screens().IsScreenOpen());
    // Closes the shop, the last one that asked for the pause, and only now does time go on.
    Press("Menu");
    Frame(20);
    EXPECT_FALSE(Time::IsPaused());
}

TEST_F(HeldInTownTest, ASecondFadeInTheFirstOneGivesTheControlsBack) {
    world().FindFirst<OnTriggerInteractSleep>()->Execute();
    Run(0.5f);
    // Half a second into the fade of going to sleep a second one takes its place. What the first
    // one held must be released even though it never reaches its own end.
    UIUtilityManager::Instance()->FadeTransition({});
    Run(3);
    EXPECT_GT(Walked(), 0.5f);
}

TEST_F(HeldInTownTest, ScreensFollowTheMoneyAndTheClockOfTheSceneThatIsPlayed) {
    // Opening the tablet once before the scene changes lets it find the money and the clock of the
    // first scene. Had it kept those, it would show old values after the load.
    Press("Tablet");
    Frame(20);
    Press("Tablet");
    SceneLoadManager::Instance()->LoadScene("Town", false, false, true, false);
    ASSERT_TRUE(RunUntil([] { return !SceneLoadManager::Instance()->IsInLoading(); }, 20));
    GameManager::Instance()->SetMoneyLp(4321);
    DayNightManager::Instance()->timeOfDay = 15.5f;
    Run(0.2f);
    Press("Tablet");
    // Thousands are parted by a dot, so 4321 reads "4.321".
    EXPECT_EQ(Part("Operator/Bar/Player/Lp/Label")->Get<Text>()->text, "4.321");
    // 15.5 is half past three in the afternoon. Only the hour is compared, because the clock runs
    // on between setting and reading.
    EXPECT_EQ(Part("Operator/Bar/Player/Clock/Label")->Get<Text>()->text.substr(0, 3), "15:");
}

TEST_F(HeldInTownTest, EscapeClosesWhatLiesOnTopAndNothingElse) {
    Press("Tablet");
    Frame(30);
    Tap("Billing app");
    // Billing lies on the tablet, so the first Escape closes it alone and leaves the tablet open.
    Input::PressKey(Key::Escape);
    Frame(30);
    EXPECT_FALSE(Part("Billing")->IsActive());
    EXPECT_TRUE(Screens().IsScreenOpen());
    Press("Map Screen");
    Frame(30);
    EXPECT_FALSE(Part("Tablet")->IsActive()) << "one screen's key leads from another to it";
    EXPECT_TRUE(Part("Map screen")->IsActive());
    Input::PressKey(Key::Escape);
    Frame(30);
    EXPECT_FALSE(Screens().IsScreenOpen());
    EXPECT_FALSE(Time::IsPaused()) << "the same press doesn't open the menu";
}

TEST_F(HeldInTownTest, ADoubleTapAnswersAQuestionOnce) {
    int bought = 0;
    Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
    PopUpWindow2BtnsData question;
    question.titleStringID = question.contentStringID = "general-alert";
    question.OnYesBtnClicked = [&] { ++bought; };
    windows->ShowPopUpWindow2Btns(question);
    Frame(30);
    Ref<Object> yes = windows->object()->FindDeep("Question/Window/Buttons/Yes");
    Ui::Tap(yes);
    Frame(3);
    // Three frames after the first tap the window may still be on its way out, and its button can
    // still be hit. The second tap must not count as another yes.
    Ui::Tap(yes);
    Frame(30);
    EXPECT_EQ(bought, 1);
    windows->ShowPopUpWindow2Btns(question);
    Frame(30);
    // The same button object serves the next question, so whatever blocked the second tap has to
    // be lifted when the window is shown again.
    Ui::Tap(yes);
    EXPECT_EQ(bought, 2);
}

TEST_F(HeldInTownTest, WhatWasBoughtIsAtHand) {
    GameManager::Instance()->SetMoneyLp(99999);
    Ref<OnTriggerBuyBuildItem> stall;
    for (const auto& one : world().FindAll<OnTriggerBuyBuildItem>()) {
        // Takes a stall whose goods are open to a player of level 1; at others the purchase could
        // be refused for a reason that has nothing to do with this test.
        if (one->Item()->ItemPrice().levelRequiredToBuy <= 1) stall = one;
    }
    ASSERT_TRUE(stall);
    // With an empty hand the punch button is offered; it must go once something is held.
    EXPECT_TRUE(Screens().punchUIMobile->IsActiveSelf());
    stall->Execute();
    Press("Item 1 Select");
    Run(1);
    EXPECT_TRUE(Player().pickupScript->isHoldingObject());
    EXPECT_FALSE(Screens().punchUIMobile->IsActiveSelf()) << "it would use what is held";
}

TEST_F(HeldInTownTest, NoThrowIsOfferedWhereNothingIsThrown) {
    InventoryManager::Instance()->HandOver(DataManager::Instance()->GetBuildItemData("football"));
    Press("Item 1 Select");
    auto look = [&](float down) {
        Player().TeleportPlayer(Player().object()->Position(), {down, 0, 0}, true, false);
        // Gives the button time to follow the new direction of the eyes.
        Run(1);
        return Screens().throwUIMobile->IsActiveSelf();
    };
    EXPECT_TRUE(look(0));
    EXPECT_FALSE(look(75));
    Press("Item 8 Select");
    EXPECT_FALSE(look(0)) << "the hand is empty";
}

TEST_F(HeldInTownTest, TheRecyclerAsksBeforeTakingWhatAQuestNeeds) {
    QuestManager::Instance()->StartQuest("mobile-3");
    InventoryManager::Instance()->HandOver(DataManager::Instance()->GetBuildItemData("smartphone-charger"));
    // The player is put 1.7 metres before the recycler, along the world's forward axis, and looks
    // 25 degrees down at it.
    const Vec3 recycler = world().FindFirst<OnTriggerSellRecycleItem>()->object()->Position();
    Player().TeleportPlayer(recycler - kForward * 1.7f, {25, 0, 0}, true, true);
    // The charger lies in the first slot, so the second one gives an empty hand for the first try.
    Press("Item 2 Select");
    Run(1);
    Press("Interact");  // who holds nothing is told so, and needn't look away to try again
    Press("Item 1 Select");
    Run(1);
    // Asks, answers with the named button and returns whether the charger is still held. The check
    // in between shows that the question alone takes nothing. "No" has to be tried first, since
    // "Yes" leaves nothing to ask about.
    auto answer = [&](const char* button) {
        Press("Interact");
        EXPECT_TRUE(Player().pickupScript->isHoldingObject());
        Frame(30);
        Ui::Tap(UIUtilityManager::Instance()->object()->FindDeep("Question/Window/Buttons")->FindDeep(button));
        Run(1);
        return Player().pickupScript->isHoldingObject();
    };
    EXPECT_TRUE(answer("No"));
    EXPECT_FALSE(answer("Yes"));
}

TEST_F(HeldInTownTest, AfterAScreenTheSameThingIsOfferedAgain) {
    Ref<PcOpScript> desk = world().FindFirst<PcOpScript>();
    Vec3 screen = desk->deskVCam->Position();
    // Stands 0.8 metres behind the desk's camera and 1.2 below it, turned by the same angles, so
    // that the player's eyes look at about what that camera shows.
    Player().TeleportPlayer(screen - desk->deskVCam->Forward() * 0.8f - kUp * 1.2f, desk->deskVCam->EulerAngles(), true, true);
    Ref<InteractionButtonManager> options = InteractionButtonManager::Instance();
    ASSERT_TRUE(RunUntil([&] { return options->CurrOptionsAmount() > 0; }, 3)) << "the desk is in view";
    Press("Interact");
    Frame(30);
    ASSERT_TRUE(Screens().IsScreenOpen());
    Screens().CloseCurrOpenedScreen();
    // The player has neither moved nor turned since the screen opened, so the offer has to come
    // back without a new look at the desk.
    EXPECT_TRUE(RunUntil([&] { return options->CurrOptionsAmount() > 0; }, 2));
}

TEST_F(HeldInTownTest, ControlsAreExplainedOnceEachUntilItWasDone) {
    Ref<Object> panel = Part("Lessons/Panel");
    ASSERT_TRUE(panel->IsActive());
    std::string first = panel->Find("Label")->Get<Text>()->text;
    Frame(120);
    EXPECT_EQ(panel->Find("Label")->Get<Text>()->text, first) << "it waits for them";
    // Doing what the first lesson asks for brings the next one.
    Walked();
    EXPECT_NE(panel->Find("Label")->Get<Text>()->text, first);
    for (const char* action : {"Mouse Look", "Sprint"}) {
        Input::SetAxis(action, {1, 0});
        Frame(40);
        Input::SetAxis(action, {0, 0});
    }
    EXPECT_FALSE(panel->IsActive());
    // The marker goes to the saved data and not just to the panel.
    EXPECT_TRUE(OfflineDataManager::Instance()->HasMarker("ControlsLearned"));
}

TEST_F(HeldInTownTest, WhoNeverRunsIsToldForAWhileOnly) {
    Walked();
    Input::SetAxis("Mouse Look", {1, 0});
    Frame(40);
    Input::SetAxis("Mouse Look", {0, 0});
    // Walking and looking are done, so only the lesson on sprinting is left. It still shows after
    // ten seconds and is gone after twenty-five.
    Run(10);
    EXPECT_TRUE(Part("Lessons/Panel")->IsActive());
    Run(15);
    EXPECT_FALSE(Part("Lessons/Panel")->IsActive());
}

TEST_F(HeldInTownTest, NoWordsOnWalkingLieOverTheFaceOfSomebodyWhoStandsNear) {
    const Object& coach = *Find("Court")->Find("Works/Coach");
    // Puts the player 1.5 metres in front of the coach. A turn of 180 has them face each other;
    // with 0 both look the same way, so the coach is behind the player and no face can be covered.
    auto stand = [&](float turn) {
        Player().TeleportPlayer(coach.Position() + coach.Forward() * 1.5f, {0, coach.EulerAngles().y + turn, 0}, true, false);
        Frame(30);
        return Part("Lessons/Panel")->IsActive();
    };
    EXPECT_FALSE(stand(180));
    EXPECT_TRUE(stand(0)) << "back to back";
}

TEST_F(HeldInTownTest, WhoRunsIntoTheStoresCornerWalksOutAgain) {
    Ref<Object> store = Find("General Store");
    auto move = [&](float forward, int frames) {
        Input::SetAxis("Movement", {0, forward});
        Frame(frames);
        Input::SetAxis("Movement", {0, 0});
        return Player().object()->Position();
    };
    for (int i = 0; i < 12; ++i) {
        // Twelve starts, from 0 to 0.33 metres further on both of the store's axes.
        const float runUp = 0.03f * float(i);  // metres: whether one gets through hangs on the last step
        Player().TeleportPlayer(store->ToWorld({-1 + runUp, 0.15f, -3.92f + runUp}), {0, 224.6f, 0}, true, true);
        Frame(20);
        Input::Hold("Sprint");
        const Vec3 corner = move(1, 70);
        Input::Release("Sprint");
        // Walking backwards from where the run ended must bring more than a metre; whoever is
        // stuck in the corner stays at nearly the same point.
        ASSERT_GT(glm::distance(move(-1, 50), corner), 1) << i;
    }
}

TEST_F(HeldInTownTest, NothingInvisibleIsInTheWayOfWhatOneLooksAt) {
    LayerMask seen = Player().playerInteractScript->raycastLayerMask;
    for (const Ref<TriggerEnterRelay>& zone : world().FindAll<TriggerEnterRelay>(true)) {
        // Zones that can be used themselves are meant to be found by the look, and those not only
        // for the player are left out too.
        if (!zone->isTriggeredPlayerOnly || zone->Get<TriggerEventBaseClass>() || zone->Get<OnTriggerInteractFire>()) continue;
        // A zone on a layer in this mask would stop the ray before it reaches the visible thing
        // behind, which then couldn't be used.
        EXPECT_FALSE(seen.Has(zone->object()->Layer())) << zone->object()->Parent()->name << "/" << zone->object()->name;
    }
}
