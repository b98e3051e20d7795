/*
 * Plays the game's player as a whole and checks what health, money, screens, skills, buffs and the
 * hotbar show afterwards. The fixture adds two handles to the bare player world, the hub and its
 * health, and Enter fills both, so tests read them only after that call. A test sets up scenery or
 * manager state, enters, then presses keys or calls the hub, and lets frames pass wherever the
 * effect needs time. Managers are reached through their Instance, so what a test sets on them is
 * seen by the player's scripts too, and some of it has to survive or be undone when a player is
 * destroyed.
 */
#include "core/GameManager.h"
#include "core/scenes/HospitalManager.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "game/GameInputManager.h"
#include "interaction/generic/GenericInteractEventScript.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Application.h"
#include "player/GenericHoverableScript.h"
#include "player/IPunchableObject.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerPunchScript.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "player/buffs/PlayerBuffManager.h"
#include "player/controller/SmoothLook.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/PopupTextManager.h"
#include "venue_services/SkillManager.h"

// Shares the handles and the key helper among the tests below; scenery comes from Build and Put of
// the base classes.
class PlayerTest : public PlayerWorld {
  protected:
    /// Skills of one type and strength each, which can be bought for nothing.
    static std::shared_ptr<SkillData> Skill(SkillIDEnum id, SkillStatBuffTypeEnum type, float percent,
                                            SkillStatBuffValueType kind = SkillStatBuffValueType::Percentage) {
        auto skill = std::make_shared<SkillData>();
        skill->skillID = id;
        // The single entry makes the numbers easy to follow: a Defense skill of 20 has one buff,
        // which takes 20 percent off a hit.
        skill->statBuff = {{type, kind, percent}};
        return skill;
    }
    // Hides the Enter of PlayerWorld, which copies the template and lets the body settle, and then
    // looks up the hub. A test that destroys its player has to call this again, or both handles
    // still belong to the old one.
    void Enter(Vec3 feet = Vec3(0)) {
        PlayerWorld::Enter(feet);
        hub = PlayerScript::Instance();
        health = hub->playerHealth;
    }
    // Runs two frames after the press, so that scripts have had a chance to react before the test
    // looks. Where the exact frame matters, tests call Input::Press themselves.
    void Press(const char* action) {
        Input::Press(action);
        Frame(2);
    }
    // Filled by Enter, like the health below it.
    Ref<PlayerScript> hub;
    Ref<PlayerHealthSystem> health;
};

// --- health

TEST_F(PlayerTest, TakesDamageByItsRules) {
    // Each case gets a body of its own, set to a starting health, hit once and then thrown away.
    // The player's own health is used only for the limits at the end.
    Enter();
    // In the first case, 20 percent defense turns a hit of 25 into 20, so 30 becomes 10. A blocked
    // hit of 50 leaves 1 point instead of killing, while the same hit unblocked kills. A body that
    // is already at 0 takes the last hit without a death being reported.
    struct Case {
        float before, defense, hit;
        bool blocked;
        float after;
        bool dies;
    } cases[] = {{30, 20, 25, false, 10, false}, {30, 0, 50, true, 1, false}, {30, 0, 50, false, 0, true}, {0, 0, 5, false, 0, false}};
    for (const Case& one : cases) {
        Ref<PlayerHealthSystem> body = Make<PlayerHealthSystem>("Body");
        Ref<SkillManager> skills = SkillManager::Instance();
        // The skill list isn't cleared for the later cases, but they come out the same with or
        // without it: 50 less 20 percent is 40, still more than the 30 they have.
        if (one.defense > 0) {
            skills->skillDataList = {Asset<SkillData>(Skill(SkillIDEnum::Defense1, SkillStatBuffTypeEnum::Defense, one.defense))};
            OfflineDataManager::Instance()->onProgressReplaced();  // skills load once for each progress
            // The second name belongs to no skill and has to be passed over without disturbing the
            // first.
            skills->LoadUnlockedSkills({"Defense1", "no such skill"});
            body->LoadHealth(30);
        }
        body->SetHealthPoint(one.before);
        int deaths = 0;
        body->onZeroHP.Add(body.Get(), [&] { ++deaths; });
        body->ReduceHealth(one.hit, one.blocked);
        EXPECT_FLOAT_EQ(body->healthPoint(), one.after);
        // Compares a count with a bool, so a death has to be reported exactly once, not merely at
        // least once.
        EXPECT_EQ(deaths, one.dies);
        EXPECT_EQ(body->isDead(), one.dies);
        body->object()->Destroy();
    }
    // Loaded values are pulled into range: a maximum of 80 becomes 100, and a health of 0 becomes
    // 1, so nobody starts a loaded game dead. Upwards the maximum stops at 200, which the second
    // addition to 195 would otherwise pass.
    health->LoadMaxHealth(80);
    health->LoadHealth(0);
    EXPECT_EQ(health->SaveMaxHealth(), 100);
    EXPECT_EQ(health->healthPoint(), 1);
    health->LoadMaxHealth(195);
    health->AddMaxHealt(10);
    health->AddMaxHealt(10);
    EXPECT_EQ(health->maxHealthPoint(), 200);
}

TEST_F(PlayerTest, DiesPaysAndWakesInTheHospital) {
    // Follows one death from the deadly hit through the fine and the paused screen to waking at
    // the bed. The hospital is built after the player has entered, but before the hit that needs
    // it.
    Enter();
    Build(R"([{"name": "Hospital", "HospitalManager": {"spawnPosition": "Bed"}, "children": [{"name": "Bed", "position": [10, 0.5, 10]}]}])");
    // Five percent of 1005 is 50.25, so the fine is 51 and 954 remain. A round sum would not show
    // which way it is rounded.
    GameManager::Instance()->SetMoneyLp(1005);
    health->ReduceHealth(1000, false);
    EXPECT_FALSE(hub->CanMove());
    Run(1.5f);
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 954);  // five percent, rounded up
    EXPECT_TRUE(Find("Dead Screen")->IsActive());
    EXPECT_EQ(player->Find("Dead Screen/Window/Fine/Amount")->Get<Text>()->text, "51");
    EXPECT_FALSE(hub->mainCameras[0]->IsEnabled());
    EXPECT_TRUE(Time::IsPaused()) << "the town doesn't go on without them";
    // The saved value is already the full health although the player still lies dead; the fine was
    // taken before the screen was answered.
    EXPECT_EQ(health->SaveHealth(), health->maxHealthPoint()) << "whoever quits now has paid, too";

    // Calls the button's handler directly. The frames after it have to end the pause, move the
    // body to the bed and give the camera back.
    player->Find("Dead Screen/Window/Wake")->Get<Button>()->onClick();
    Run(4);
    EXPECT_FALSE(health->isDead());
    EXPECT_EQ(health->healthPoint(), health->maxHealthPoint());
    EXPECT_LT(Distance(Feet(), {10, 0, 10}), 0.2f);
    EXPECT_FALSE(Find("Dead Screen")->IsActive());
    EXPECT_TRUE(hub->mainCameras[0]->IsEnabled());
    // Walking is tried as well because position and health alone would not show that movement is
    // allowed again.
    Walk(0, 1);
    Run(1);
    EXPECT_GT(Distance(Feet(), {10, 0, 10}), 2) << "free to go";
}

// --- using things

TEST_F(PlayerTest, OffersWhatItLooksAt) {
    // The boxes stand in a row, 0.4 wide with gaps between them: A reaches to x = 0.2, B from 0.3
    // to 0.7, C from 1.4 to 1.8. A look at the middle of one therefore meets no other. C can be
    // hovered but has no interaction, so it is never offered.
    Build(R"([
        {"name": "A", "position": [0, 1.5, 2], "BoxCollider": {"size": [0.4, 0.4, 0.4]}, "GenericInteractEventScript": {}},
        {"name": "B", "position": [0.5, 1.5, 2], "BoxCollider": {"size": [0.4, 0.4, 0.4]}, "GenericInteractEventScript": {}},
        {"name": "C", "position": [1.6, 1.5, 2], "BoxCollider": {"size": [0.4, 0.4, 0.4]}, "GenericHoverableScript": {"unhoveredExecuteDelay": 0.5}}])");
    Enter();
    Ref<PlayerInteractScript> probe = hub->playerInteractScript;
    // Turns the player on the spot until the eyes point at the object's centre, then waits 0.2 s.
    // That wait is shorter than C's delay of 0.5 s, which the glance away relies on.
    auto lookAt = [&](const char* name) {
        Vec3 way = Find(name)->Position() - Eyes(), angles = ToEuler(LookRotation(way));
        hub->TeleportPlayer(player->Position(), angles, true, false);
        Run(0.2f);
    };
    // Joins the names of what is on offer, so that two at once would show up as "AB" and fail the
    // comparison.
    auto offered = [&] {
        std::string names;
        for (const auto& trigger : probe->triggerEventsList()) names += trigger->object()->name;
        return names;
    };
    int hovered = 0, left = 0;
    The<GenericHoverableScript>("C")->OnHovered.Add(player.Get(), [&] { ++hovered; });
    The<GenericHoverableScript>("C")->OnUnhovered.Add(player.Get(), [&] { ++left; });
    lookAt("A");
    EXPECT_EQ(offered(), "A");
    lookAt("B");
    EXPECT_EQ(offered(), "B");
    lookAt("C");
    EXPECT_EQ(offered(), "");
    // Looks away for 0.2 s and back again. The delay of 0.5 s hasn't run out by then, so C counts
    // as hovered without a break.
    lookAt("B");
    lookAt("C");
    EXPECT_EQ(hovered, 1) << "a glance away doesn't count";
    // This time 0.2 s and 0.6 s add up to more than the delay, and the one report of leaving
    // arrives. A total of 1 also shows that the earlier glance reported nothing.
    lookAt("B");
    Run(0.6f);
    EXPECT_EQ(left, 1);
    // No frame runs between switching off and looking, so the list itself has to leave the script
    // out at once.
    The<GenericInteractEventScript>("B")->SetEnabled(false);
    EXPECT_EQ(offered(), "") << "switched off it is gone at once";

    // An open panel takes the offers away even with A straight ahead.
    GameInputManager::Instance()->SetIsInUIPanel(true);
    lookAt("A");
    EXPECT_EQ(offered(), "");
}

namespace {
// Stands in for anything that can be hit. It keeps one entry for each punch, so the size of the
// list is the number of hits and the values tell which were one-hit punches.
struct Sack : Component, IPunchableObject {
    COMPONENT(Sack, Component);

  public:
    std::vector<bool> punches;
    bool Punched(bool is1HitPunch) override {
        punches.push_back(is1HitPunch);
        return true;
    }
};
DESCRIBE(Sack) {}
}  // namespace

TEST_F(PlayerTest, PunchesWhatIsInReach) {
    // The front of the sack is at z = 1.35, within reach of somebody standing at the origin.
    Put(Box("Sack", {0, 1.5f, 1.6f}, {0.5f, 1, 0.5f}));
    Ref<Sack> sack = Find("Sack")->Add<Sack>();
    Enter();
    Press("Fire");
    EXPECT_TRUE(hub->playerPunchScript->isPunching());
    // Pressed while the first punch is still under way, so it must not lead to another hit: the
    // sack has a single entry afterwards.
    Press("Fire");
    Run(0.7f);
    EXPECT_FALSE(hub->playerPunchScript->isPunching());
    EXPECT_EQ(sack->punches, std::vector<bool>{false});

    // The buff doesn't work at once. After 2.5 s the punch is still an ordinary one, and after 3.2
    // s it is a one-hit punch.
    hub->playerBuffManager->ActivateBuff(PlayerBuffTypeEnum::OneHitPunch, 1);
    Run(2.5f);
    EXPECT_FALSE(hub->playerPunchScript->is1HitPunch) << "still washing";
    Run(0.7f);
    Press("Fire");
    Run(0.7f);
    EXPECT_TRUE(sack->punches.back());
    Run(1);
    // With actions switched off the key doesn't even start a punch. They are switched on again for
    // the misses and hits that follow.
    hub->SetPlayerActions(false);
    Press("Fire");
    EXPECT_FALSE(hub->playerPunchScript->isPunching());
    hub->SetPlayerActions(true);
    // Out of reach now, with its front at z = 4.75, so the punch finds nothing and the count stays
    // at 2.
    sack->object()->SetPosition({0, 1.5f, 5});
    Press("Fire");
    Run(0.7f);
    EXPECT_EQ(sack->punches.size(), 2u);

    constexpr float kTurns = 15;  // degrees from one frame to the next
    // Dividing by the sensitivity gives the mouse movement that turns the view by 15 degrees in a
    // frame.
    Input::SetAxis("Mouse Look", Vec2(kTurns / Gaitwork::Player::Instance()->smoothLook->sensitivityMouse, 0));
    // Not the Press of the fixture, whose two frames would turn the view before the sack begins to
    // move with it.
    Input::Press("Fire");
    // Eleven long frames of 1/12 s. Before each, the sack is moved 15 degrees further round, to
    // where the view will be: at 15 degrees for the first, at 165 for the last. The hit must use
    // the view of the frame it falls in, since an older one points beside the sack.
    for (int frame = 1; frame < 12; ++frame) {
        sack->object()->SetPosition(FromEuler({0, float(frame) * kTurns, 0}) * Vec3(0, 1.5f, 1.6f));
        world().Frame(1.f / 12);
    }
    EXPECT_EQ(sack->punches.size(), 3u) << "who runs past is in the middle of every picture";
}

// --- skills and buffs

TEST_F(PlayerTest, SpeedIsThatOfSkillsAndBuffsTogether) {
    // The list holds two percentages for the same stat and one skill in points, which must not be
    // mixed up with them: 90 taken as percent would win by far.
    Ref<SkillManager> skills = SkillManager::Instance();
    skills->skillDataList = {
        Asset<SkillData>(Skill(SkillIDEnum::MsSpeed1, SkillStatBuffTypeEnum::MovementSpeed, 10)),
        Asset<SkillData>(Skill(SkillIDEnum::MsSpeed2, SkillStatBuffTypeEnum::MovementSpeed, 5)),
        Asset<SkillData>(Skill(SkillIDEnum::MsSpeed3, SkillStatBuffTypeEnum::MovementSpeed, 90, SkillStatBuffValueType::Point))};
    Enter();
    EXPECT_FLOAT_EQ(walker->walkSpeed, 4);
    // The buff raises 4 to 5, a quarter more, for two seconds.
    hub->playerBuffManager->ActivateBuff(PlayerBuffTypeEnum::MoveSpeed, 2);
    EXPECT_FLOAT_EQ(walker->walkSpeed, 5);
    EXPECT_TRUE(skills->BuySkill(SkillIDEnum::MsSpeed1));
    EXPECT_TRUE(skills->BuySkill(SkillIDEnum::MsSpeed2));
    EXPECT_TRUE(skills->BuySkill(SkillIDEnum::MsSpeed3));
    // What is already owned can't be bought a second time.
    EXPECT_FALSE(skills->BuySkill(SkillIDEnum::MsSpeed3));
    // Only the 10 percent skill counts: 4 * 1.25 * 1.1 = 5.5. Adding the 5 percent to it would
    // give 5.75. Without the buff, 4 * 1.1 = 4.4 is left.
    EXPECT_FLOAT_EQ(walker->walkSpeed, 5.5f) << "the best skill counts, once";
    Run(2.1f);
    EXPECT_FLOAT_EQ(walker->walkSpeed, 4.4f) << "and stays when the buff ends";
}

TEST_F(PlayerTest, ObstacleIsThereOnlyNearTheGround) {
    // The obstacle goes off while the player is high in the air and has to come back after
    // landing.
    Enter();
    Ref<NavObstacle> obstacle = hub->navMeshObsctacle;
    EXPECT_TRUE(obstacle->IsEnabled());
    hub->TeleportPlayer({0, 6, 0}, Vec3(0), false, false);
    Run(0.1f);
    EXPECT_FALSE(obstacle->IsEnabled());
    Run(2);
    EXPECT_TRUE(obstacle->IsEnabled());
    hub->TeleportPlayer({0, 3.2f, 0}, Vec3(0), false, false);
    // Steps of 0.1 s leave only a few frames between leaving and reaching the ground, so a landing
    // can't depend on a frame that happens to fall close above it.
    world().Run(2, 0.1f);
    EXPECT_TRUE(obstacle->IsEnabled()) << "also after a fall of a few frames";
    // The last argument asks for the ground below. No frame runs before the check, so the teleport
    // itself has to put the feet there.
    hub->TeleportPlayer({5, 3, 5}, Vec3(0), false, true);
    EXPECT_NEAR(Feet().y, 0, 0.01f);
}

TEST_F(PlayerTest, TheHudHidesAndComesBack) {
    // Hiding the HUD also silences the popup texts, and the test follows both through a hold, a
    // second press and a new player.
    Enter();
    std::vector<bool> told;
    hub->OnF1Toggle.Add(player.Get(), [&](bool shows) { told.push_back(shows); });
    LayerMask sees = hub->mainCameras[0]->sees;
    Press("F1");
    EXPECT_FALSE(hub->IsF1ObjActive());
    EXPECT_TRUE(PopupTextManager::Instance()->StopNotify);
    // Takes a hold on the player and lets it go at once. Releasing must return to the hidden HUD
    // that was there before, not simply show it.
    PlayerHold(hub.Get(), kPicture).Release();
    EXPECT_FALSE(hub->IsF1ObjActive()) << "a photo was taken, or a cutscene shown";
    Press("F1");
    EXPECT_TRUE(hub->IsF1ObjActive());
    EXPECT_FALSE(PopupTextManager::Instance()->StopNotify);
    // What the camera draws has to be exactly as it was before the first press.
    EXPECT_EQ(hub->mainCameras[0]->sees, sees);
    EXPECT_EQ(told, (std::vector<bool>{false, true}));
    // Hides the HUD once more and destroys the player in that state. The next one starts with a
    // visible HUD, so the silence on the shared popup manager must not stay behind.
    Press("F1");
    player->Destroy();
    Frame();
    Enter();
    EXPECT_FALSE(PopupTextManager::Instance()->StopNotify) << "they left for the main menu, and played on";
}

TEST_F(PlayerTest, GoesAlongIntoTheNextScene) {
    Enter();
    // The new scene brings a player of its own and a floor to stand on. After loading there must
    // be one player, and it has to be the one that came along: the old reference is still valid
    // and is the Instance.
    std::string next = WriteScene("Next", "[" + Box("Floor", {0, -0.5f, 0}, {60, 1, 60}) + R"(, {"template": "player/player", "position": [5, 1, 5]}])");
    ASSERT_TRUE(world().LoadScene(next));
    Run(1.2f);
    EXPECT_EQ(world().FindAll<PlayerScript>().size(), 1u);
    ASSERT_TRUE(player);
    EXPECT_TRUE(PlayerScript::Instance() == player->Get<PlayerScript>());
    Vec3 before = Eyes();
    Walk(0, 1);
    Run(1);
    // A second at 4 m/s, less what getting up to speed costs.
    EXPECT_NEAR(Eyes().z - before.z, 3.7f, 0.3f);
    EXPECT_TRUE(Camera::Main() == hub->mainCameras[0]);
}

TEST_F(PlayerTest, KeysOpenAndCloseScreens) {
    // The panel is built here and handed to the screens by hand, because the test world has no
    // screens of its own for the Menu key to open.
    Enter();
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Build(R"([{"template": "ui/canvas", "name": "Screens", "children": [{"name": "Pause", "active": false, "Rect": {}, "OpenClosePopUp": {}}]}])");
    screens->pausePanel = world().Find("Screens/Pause")->Get<OpenClosePopUp>();
    Press("Menu");
    EXPECT_TRUE(screens->IsScreenOpen());
    EXPECT_TRUE(Time::IsPaused());
    EXPECT_FALSE(Input::IsCursorLocked());
    Press("Menu");
    EXPECT_FALSE(screens->IsScreenOpen());
    EXPECT_TRUE(Input::IsCursorLocked());
    // Leaving the window pauses the game by opening the same panel, which is why the next press of
    // Menu closes it.
    Application::Get().TurnAway(true);
    Frame(2);
    EXPECT_TRUE(Time::IsPaused()) << "nobody is at the game";
    Application::Get().TurnAway(false);
    Press("Menu");
    // With Escape disabled the key opens nothing. The switch is set back afterwards, so that the
    // last check fails or passes because of the death alone.
    GameInputManager::Instance()->SetIsEscapeDisabled(true);
    Press("Menu");
    EXPECT_FALSE(screens->IsScreenOpen());
    GameInputManager::Instance()->SetIsEscapeDisabled(false);
    health->ReduceHealth(1000, false);
    Press("Menu");
    EXPECT_FALSE(screens->IsScreenOpen()) << "closing it would let the dead walk";
}

TEST_F(PlayerTest, ThumbsChooseWhatIsInTheHand) {
    Build(R"([{"template": "ui/canvas", "name": "Screens", "children": [{"name": "Hotbar", "Rect": {}, "Row": {}, "children": [
        {"name": "Slot 1", "template": "screens/hotbar-slot"}, {"name": "Slot 2", "template": "screens/hotbar-slot"}]}]}])");
    // Set before the player enters, so the hotbar is known from their first frame on.
    GameUIScreensManager::Instance()->hotbar = Find("Screens/Hotbar");
    Enter();
    EXPECT_TRUE(Ui::Tap(Find("Screens/Hotbar/Slot 2")));
    Run(0.5f);
    // Slots are counted from 0, so the second one is 1.
    EXPECT_EQ(hub->pickupScript->CurrSelectedItemIdx(), 1);
}

TEST_F(PlayerTest, IsNeverPutIntoTheFloor) {
    Enter();
    // Height 0 is the floor itself, too low for the middle of a body. The feet must still end up
    // on the floor rather than inside or below it.
    hub->TeleportPlayer({3, 0, 3}, Vec3(0), false, false);
    Run(0.5f);
    EXPECT_NEAR(Feet().y, 0, 0.02f);
}
