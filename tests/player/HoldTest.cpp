/*
 * Checks the holds with which several parts of the game take walking, looking, the clock or the
 * view from the player at the same time. A part comes back only when no hold on it is left, be it
 * released, replaced or ended with its owner. ViewHold also leads the view to an object and keeps
 * its parts until the view has returned. Fades, seats and death are tested through the same rules,
 * by what the player can do and by which camera shows the picture.
 */
#include "engine/Tween.h"
#include "engine/physics/RigidBody.h"
#include "game/GameInputManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"
#include "ui/UIUtilityManager.h"

using HoldTest = PlayerWorld;

TEST_F(HoldTest, APartIsFreeWhenNobodyHoldsIt) {
    Enter();
    Ref<PlayerScript> hub = PlayerScript::Instance();
    Ref<Object> owner = Make("Owner");
    PlayerHold first(owner.Get(), kWalk | kTime), second(hub.Get(), kWalk);
    EXPECT_TRUE(Time::IsPaused());
    // Assigning a new hold ends the old one: time runs again, while walking stays held by both.
    first = PlayerHold(owner.Get(), kWalk);
    EXPECT_FALSE(Time::IsPaused());
    second.Release();
    EXPECT_FALSE(hub->CanMove());
    // The variable first still exists, yet its hold must end here, or a destroyed owner could keep
    // the player in place for good.
    owner->Destroy();
    EXPECT_TRUE(hub->CanMove()) << "it ends with its owner";
    Frame();
    Walk(0, 1);
    Run(0.5f);
    EXPECT_GT(Feet().z, 0.5f);
}

TEST_F(HoldTest, ANewFadeEndsWhatTheOldOneHeld) {
    Enter();
    auto fade = [](unsigned holds) {
        FadeTransitionData data;
        data.holds = holds;
        UIUtilityManager::Instance()->FadeTransition(data);
    };
    fade(kWalk);
    Run(0.1f);
    EXPECT_TRUE(PlayerHold::IsHeld(kWalk));
    // The old fade had most of its time left. Its hold on walking goes at once and only the new
    // one's hold on looking stays.
    fade(kLook);
    Frame(2);
    EXPECT_FALSE(PlayerHold::IsHeld(kWalk));
    EXPECT_TRUE(PlayerHold::IsHeld(kLook));
    EXPECT_TRUE(RunUntil([] { return !PlayerHold::IsHeld(kLook); }, 3));
}

TEST_F(HoldTest, WhoSitsIsCarriedAlongAndStandsWhereTheyShould) {
    Enter();
    // The cart is centred at height 1 and the seat is 1 above that, so the sitter's feet are at
    // height 2. With the cart moved to {20, 1, 8} they belong at {20, 2, 8}, even while the walk
    // axis is pushed.
    Put(Box("Cart", {10, 1, 0}, {2, 2, 2}, R"(, "children": [{"name": "Seat", "position": [0, 1, 0]}])"));
    Build(R"([{"name": "Kerb", "position": [5, 0, 5], "rotation": [0, 90, 0]}])");
    Ref<PlayerScript> hub = PlayerScript::Instance();
    hub->Sit(Find("Cart/Seat"), {});
    Find("Cart")->SetPosition({20, 1, 8});
    Walk(0, 1);
    Run(0.5f);
    EXPECT_NEAR(Distance(Feet(), {20, 2, 8}), 0, 0.05f);
    EXPECT_TRUE(hub->CanLook());
    Stand();
    hub->GetUp(Find("Kerb"));
    Run(0.5f);
    EXPECT_NEAR(Distance(Feet(), {5, 0, 5}), 0, 0.1f);
    EXPECT_TRUE(hub->CanMove());
    // The kerb is turned by 90 degrees, so whoever gets up there faces along x, and walking ahead
    // raises x from 5.
    Walk(0, 1);
    Run(0.5f);
    EXPECT_GT(Feet().x, 5.5f) << "ahead of the kerb";

    // A seat that goes puts them back where they came from.
    Stand();
    Run(0.3f);
    Vec3 before = Feet();
    hub->Sit(Find("Cart/Seat"), {});
    Find("Cart")->Destroy();
    Run(0.3f);
    EXPECT_NEAR(Distance(Feet(), before), 0, 0.1f);
    EXPECT_FALSE(hub->IsSitting());
}

/// Two cameras in the world, and who sees through which.
class ViewTest : public PlayerWorld {
  protected:
    ViewTest() {
        Build(R"([{"name": "Desk", "active": false, "position": [4, 1, 0], "VirtualCamera": {}}])");
        Enter();
        hub = PlayerScript::Instance();
    }
    // Both halves are needed: the main camera draws and the dialogue camera doesn't draw over it.
    bool SeesWithOwnEyes() { return hub->mainCameras[0]->IsEnabled() && !hub->dialogueCamera->IsActive(); }
    float FromDesk() { return Distance(hub->dialogueCamera->Position(), Find("Desk")->Position()); }
    Ref<PlayerScript> hub;
};

TEST_F(ViewTest, ATalkThatBeginsAtTheDeskKeepsItsCameras) {
    ViewHold desk(hub.Get(), Find("Desk"), kWalk, 0.3f);
    Run(0.5f);
    EXPECT_NEAR(FromDesk(), 0, 0.01f);
    // The talk takes the eyes before the desk lets go, so the dialogue camera passes from one hold
    // to the other without a gap.
    PlayerHold talk(hub.Get(), kEyes);
    desk.Release();
    Frame();
    EXPECT_FALSE(hub->CanMove()) << "the view is on its way back";
    Run(0.5f);
    EXPECT_TRUE(hub->CanMove());
    // The desk is about 4 metres from the player, so more than 3 means that the view has come back
    // to them.
    EXPECT_GT(FromDesk(), 3);
    EXPECT_FALSE(SeesWithOwnEyes());
    {
        // Lasts to the closing brace; while a cutscene has the picture neither camera may draw.
        PlayerHold film(hub.Get(), kPicture);
        EXPECT_FALSE(hub->mainCameras[0]->IsEnabled() || hub->dialogueCamera->IsActive());
    }
    EXPECT_TRUE(hub->dialogueCamera->IsActive()) << "the cutscene gives back what it found";
    talk.Release();
    EXPECT_TRUE(SeesWithOwnEyes());
}

TEST_F(ViewTest, WhoDiesAtTheDeskFalls) {
    hub->Sit({}, Find("Desk"));
    Run(0.5f);
    EXPECT_NEAR(FromDesk(), 0, 0.01f);
    hub->playerHealth->ReduceHealth(1000, false);
    // Getting up would normally lead the view back to the player's eyes, but the fall of the dead
    // has to win.
    hub->GetUp({});
    Run(1.2f);
    EXPECT_FALSE(SeesWithOwnEyes());
    EXPECT_LT(hub->dialogueCamera->Position().y, Eyes().y - 0.5f);
    hub->playerHealth->RespawnAddHealthDisableDeadScreen();
    EXPECT_TRUE(SeesWithOwnEyes());
}

TEST_F(ViewTest, WhoDiesAsTheSceneEndsArrivesDead) {
    hub->playerHealth->ReduceHealth(1000, false);
    // The input manager goes as it does with its scene. The one that answers two frames later must
    // still know of the death.
    GameInputManager::Instance()->object()->Destroy();
    Frame(2);
    EXPECT_TRUE(GameInputManager::Instance()->IsInDead());
    EXPECT_FALSE(hub->CanMove());
}
