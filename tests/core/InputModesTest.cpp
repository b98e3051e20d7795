/*
 * Checks what the input modes do to the player and the HUD. GameInputManager keeps panel, riding
 * and cutscene as separate flags, and whether the player can move follows from all of them
 * together, not from the last one changed. The final test covers the trigger relays, which filter
 * by the player's tag and by the hostile state in GameManager.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/relays/ContactRelays.h"
#include "engine/physics/RigidBody.h"
#include "game/GameInputManager.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

class InputModesTest : public TestWorld {
  protected:
    InputModesTest() : modes(GameInputManager::Instance()), player(PlayerScript::Instance()) {
        hud = Make("HUD");
        // The HUD has to be registered here, because the modes hide and show it through
        // GameUIScreensManager.
        GameUIScreensManager::Instance()->hudPanel = hud;
    }
    Ref<GameInputManager> modes;
    Ref<PlayerScript> player;
    Ref<Object> hud;
};

TEST_F(InputModesTest, APanelClosedWhileRidingLeavesThePlayerInTheSaddle) {
    modes->SetIsInUIPanel(true);
    EXPECT_FALSE(player->CanMove());
    EXPECT_FALSE(hud->IsActive());
    modes->SetIsInUIPanel(false);
    EXPECT_TRUE(player->CanMove());
    modes->SetIsInMotor(true);
    modes->SetIsInUIPanel(true);
    modes->SetIsInUIPanel(false);
    // Closing the panel brings back the HUD but not the movement, since the riding flag is still
    // set.
    EXPECT_FALSE(player->CanMove());
    EXPECT_FALSE(player->CanLook());
    EXPECT_TRUE(hud->IsActive());
    modes->SetIsInMotor(false);
    EXPECT_TRUE(player->CanMove());
}

TEST_F(InputModesTest, EachAssignmentIsAnnounced) {
    int started = 0;
    modes->OnStartTimelineCutscene.Add(modes.Get(), [&] { ++started; });
    modes->SetIsInTimelineCutscene(true);
    modes->SetIsInTimelineCutscene(true);
    modes->SetIsInTimelineCutscene(false);
    // Setting true twice counts twice, although nothing changed the second time; setting false
    // isn't a start.
    EXPECT_EQ(started, 2);
    EXPECT_TRUE(hud->IsActive());
}

TEST_F(InputModesTest, APlayerOnlyTriggerIsDeafWhileAThugIsHostileButHearsTheExit) {
    Build(R"([
        {"name": "Zone", "BoxCollider": {"size": [2, 2, 2], "isTrigger": true},
         "TriggerEnterRelay": {"isTriggeredPlayerOnly": true}, "TriggerExitRelay": {"isTriggeredPlayerOnly": true}},
        {"name": "Ball", "position": [9, 0, 0], "SphereCollider": {}, "RigidBody": {"isKinematic": true}},
        {"name": "Hero", "tag": "Player", "position": [-9, 0, 0], "SphereCollider": {}, "RigidBody": {"isKinematic": true}}])");
    int enters = 0, exits = 0;
    The<TriggerEnterRelay>("Zone")->onEvent.Add(modes.Get(), [&](Ref<Collider>) { ++enters; });
    The<TriggerExitRelay>("Zone")->onEvent.Add(modes.Get(), [&](Ref<Collider>) { ++exits; });
    // Moves the object into the zone and back home. Each move is followed by a little game time,
    // because the contacts are found by the physics and not by SetPosition.
    auto visit = [&](const char* who) {
        Vec3 home = Find(who)->Position();
        Find(who)->SetPosition(Vec3(0));
        Run(0.1f);
        Find(who)->SetPosition(home);
        Run(0.1f);
    };
    visit("Ball");
    EXPECT_EQ(enters + exits, 0);
    visit("Hero");
    EXPECT_EQ(enters, 1);
    EXPECT_EQ(exits, 1);
    // From here on entering is ignored but leaving is still reported, so enters stays at 1 and
    // exits goes to 2.
    GameManager::Instance()->isPremanWild = true;
    visit("Hero");
    EXPECT_EQ(enters, 1);
    EXPECT_EQ(exits, 2);
}
