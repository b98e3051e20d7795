// A thing in the hand, its ghost on the surface that the player aims at, and where it ends up.
#include "engine/physics/RigidBody.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/building/ObjectRemover.h"
#include "items/DataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/PlayerWorld.h"

class PlacementTest : public PlayerWorld {
  protected:
    // The surfaces that the tests aim at follow from the boxes: the tiles' top is at y 0.01, the
    // ceiling's underside at 3.6 - 0.1 = 3.5 and the wall's front at z 6 - 0.1 = 5.9.
    PlacementTest() {
        Make<PlacedObjectStorage>("Placed");
        Put(Box("Tiles", {0, 0, 6}, {8, 0.02f, 8}, R"(, "tag": "PlaceableGround", "layer": 16)"));
        Put(Box("Ceiling", {0, 3.6f, 0}, {8, 0.2f, 4}, R"(, "tag": "PlaceableCeiling", "layer": 16)"));
        Put(Box("Back", {0, 2, 6}, {8, 4, 0.2f}, R"(, "tag": "PlaceableWall", "layer": 16)"));
        Enter();
        placer = player->Get<BuildSystem::ObjectPlacer>();
    }
    /// Takes one into the hand, as a player does.
    Ref<Object> Take(const std::string& furniture) {
        // Earlier steps may have left the view turned. Looking straight ahead first puts the new
        // thing, a little below the line of sight, where the pickup finds it.
        LookAt(Eyes() + kForward * 2.f);
        Ref<Object> thing = world().Copy(Asset<Template>("furniture/" + furniture), Eyes() + kForward * 2.f - kUp * 0.1f, Quat(1, 0, 0, 0));
        Frame(2);
        Press("Pickup");
        Run(0.4f);
        // Compares with the copy just made, so picking up some other thing nearby fails here.
        EXPECT_TRUE(PlayerScript::Instance()->pickupScript->GetCurrHeldItem() == thing);
        return thing;
    }
    void LookAt(Vec3 point) {
        Vec3 way = point - Eyes();
        // Looking down is a positive pitch, hence the minus: a point 1 below and 1 ahead gives 45.
        // The yaw comes from x over z, so +z is 0 and +x is 90.
        float pitch = -glm::degrees(std::atan2(way.y, std::sqrt(way.x * way.x + way.z * way.z)));
        PlayerScript::Instance()->TeleportPlayer(player->Position(), {pitch, glm::degrees(std::atan2(way.x, way.z)), 0}, true, false);
        Run(0.2f);
    }
    void Press(const char* action) {
        Input::Press(action);
        Frame(2);
    }
    Ref<BuildSystem::ObjectPlacer> placer;
};

TEST_F(PlacementTest, StandsWhereItsGhostStood) {
    Ref<Object> stool = Take("stool");
    Vec3 size = stool->LocalScale();
    EXPECT_LT(size.x, 1) << "carried small";
    LookAt({0.5f, 0, 3});
    ASSERT_TRUE(placer->isOnSurface());
    // Taken before the ghost is turned; the stool must end up here, so turning must not move it.
    Vec3 place = placer->Ghost()->Position();
    EXPECT_NEAR(Distance(place, {0.5f, 0.01f, 3}), 0, 0.05f);
    EXPECT_LT(glm::dot(placer->Ghost()->Forward(), kForward), -0.9f) << "its front looks at the player";
    Press("Rotate Pickup");
    Quat turned = placer->Ghost()->Rotation();
    Press("Pickup");
    EXPECT_FALSE(placer->canPlace());
    EXPECT_NEAR(Distance(stool->Position(), place), 0, 0.001f);
    // A quaternion and its negative are the same rotation, so the sign of the dot product is
    // ignored.
    EXPECT_GT(std::abs(glm::dot(stool->Rotation(), turned)), 0.9999f);
    // The hand's small scale must be undone on placing.
    EXPECT_EQ(stool->LocalScale(), Vec3(1));
    EXPECT_TRUE(stool->Parent() == PlacedObjectStorage::Instance()->objectParent);
    Run(1);
    // A second of physics must not push it out of the floor or let it sink.
    EXPECT_NEAR(Distance(stool->Position(), place), 0, 0.001f) << "and stays there";
    EXPECT_EQ(stool->Layer(), layer::kPickable);
}

TEST_F(PlacementTest, SurfacesTakeWhatBelongsOnThem) {
    // Points on the faces of the tiles and the back wall.
    const Vec3 floor{0, 0.01f, 3}, wall{1, 1.8f, 5.9f};
    struct Case {
        const char* thing;
        bool onFloor, onWall;
    };
    for (Case one : {Case{"stool", true, false}, Case{"game-poster", false, true}}) {
        Ref<Object> thing = Take(one.thing);
        LookAt(floor);
        EXPECT_EQ(placer->isOnSurface(), one.onFloor) << one.thing;
        LookAt(wall);
        EXPECT_EQ(placer->isOnSurface(), one.onWall) << one.thing;
        if (one.onWall) {
            Press("Pickup");
            // Its front points back at the player, against kForward, whichever way it was held.
            EXPECT_LT(glm::dot(thing->Forward(), kForward), -0.99f) << "its back is at the wall";
            EXPECT_NEAR(thing->Position().z, 5.9f, 0.01f);
        } else {
            // Aimed at the wall, the stool must stay in the hand. It is then put on the floor,
            // since the next round needs an empty hand.
            Press("Pickup");
            EXPECT_TRUE(PlayerScript::Instance()->pickupScript->isHoldingObject()) << "nowhere to put it";
            LookAt(floor);
            Press("Pickup");
        }
        Run(0.4f);
    }
}

TEST_F(PlacementTest, NeedsRoom) {
    Take("stool");
    // The crate's near side is at z 3.3 - 0.25 = 3.05. The aim at 2.9 is free itself, but the
    // stool around that point reaches into the crate.
    Put(Box("Crate", {0, 0.5f, 3.3f}, {0.5f, 1, 0.5f}));
    LookAt({0, 0, 2.9f});
    // The two answers are separate: the surface is right, yet there is no room, and that is enough
    // to refuse.
    ASSERT_TRUE(placer->isOnSurface());
    EXPECT_TRUE(placer->isGhostColliding());
    Press("Pickup");
    EXPECT_TRUE(PlayerScript::Instance()->pickupScript->isHoldingObject());
    LookAt({1.2f, 0, 2.9f});
    EXPECT_FALSE(placer->isGhostColliding());
}

TEST_F(PlacementTest, EverythingFitsOnItsOwnKindOfSurface) {
    for (const std::string& id : DataManager::Instance()->AllItemIDs()) {
        Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(id);
        if (item->cantBePlaced) continue;
        // Gives the placer the item directly, without a pickup, so every item can be tried on the
        // same player.
        placer->SetObjectToPlaceAndCreateGhost(item);
        placer->Toggle(true);
        // Each kind gets its own target: the wall's front, the ceiling's underside or the floor's
        // top.
        LookAt(item->isWallObject ? Vec3(0, 1.8f, 5.9f) : item->isCeilingObject ? Vec3(0, 3.5f, 1.5f) : Vec3(0, 0.01f, 3));
        EXPECT_TRUE(placer->isOnSurface()) << id;
        EXPECT_FALSE(placer->isGhostColliding()) << id;
        // Holds for wall and ceiling things too: the ghost is never tipped to follow the surface.
        EXPECT_GT(placer->Ghost()->Up().y, 0.99f) << id;
    }
}

TEST_F(PlacementTest, NothingHangsThroughTheTubesOfALamp) {
    world().Copy(Asset<Template>("venue/room-lamp"), {0, 3.1f, 1}, Quat(1, 0, 0, 0));
    placer->SetObjectToPlaceAndCreateGhost(DataManager::Instance()->GetBuildItemData("paper-lantern"));
    placer->Toggle(true);
    LookAt({-1.1f, 3.5f, 1});  // just beside them
    ASSERT_TRUE(placer->isOnSurface());
    EXPECT_TRUE(placer->isGhostColliding());
    // The lamp's middle is free while a point 1.1 to the side is not, so the check has to follow
    // the lamp's parts and not the distance from its centre.
    LookAt({0, 3.5f, 1});
    EXPECT_FALSE(placer->isGhostColliding());
}

TEST_F(PlacementTest, RugsLieUnderOtherThings) {
    world().Copy(Asset<Template>("furniture/rug"), {0, 0.01f, 3}, Quat(1, 0, 0, 0));
    Ref<Object> stool = Take("stool");
    LookAt({0.85f, 0, 3});  // half on it
    EXPECT_FALSE(placer->isGhostColliding());
    Press("Pickup");
    EXPECT_FALSE(PlayerScript::Instance()->pickupScript->isHoldingObject());
    Run(0.4f);
    // The stool covers one side of the rug, so the aim goes to the free side to pick up the rug.
    LookAt({-0.6f, 0.02f, 3});
    Press("Pickup");
    Run(0.4f);
    // Now the other way round: the rug in the hand must go down where the stool already stands.
    LookAt({0.8f, 0, 2.6f});
    EXPECT_TRUE(placer->isOnSurface());
    EXPECT_FALSE(placer->isGhostColliding());
}

TEST_F(PlacementTest, TablesHoldWhatStandsOnThem) {
    Ref<Object> table = world().Copy(Asset<Template>("furniture/wooden-table"), {0, 0.01f, 3}, Quat(1, 0, 0, 0));
    // Hangs behind the table and above its top without resting on it.
    Ref<Object> clock = world().Copy(Asset<Template>("furniture/wall-clock"), {-0.5f, 1.3f, 3.33f}, Quat(1, 0, 0, 0));
    Ref<Object> vase = Take("flower-vase");
    // The table top is a surface as well, but a point at its front edge leaves no footing for the
    // vase.
    LookAt({0, 0.765f, 2.6f});
    EXPECT_FALSE(placer->isOnSurface()) << "not on the edge";
    LookAt({0, 0.77f, 3});
    ASSERT_TRUE(placer->isOnSurface());
    Press("Pickup");
    Run(0.5f);
    EXPECT_NEAR(vase->Position().y, 0.772f, 0.01f);
    // While it stands, physics doesn't move it; that has to end when its support goes away.
    EXPECT_TRUE(vase->Get<RigidBody>()->IsKinematic());
    // Aims at the table's front, below the top, so that the table is picked up and not the vase.
    LookAt({0.5f, 0.5f, 2.6f});
    Press("Pickup");
    Run(1);
    ASSERT_TRUE(PlayerScript::Instance()->pickupScript->GetCurrHeldItem() == table);
    EXPECT_LT(vase->Position().y, 0.3f) << "it falls with the table gone";
    EXPECT_NEAR(clock->Position().y, 1.3f, 0.01f) << "what hangs on the wall behind it stays";
}

TEST_F(PlacementTest, TurnsToTheNextQuarter) {
    // Goes up to the next multiple of 90 and wraps at 360: 400 is 40 and becomes 90, -30 is 330
    // and becomes 0. A value on a quarter moves on (90 to 180), and so does one that is almost
    // there (179.8 to 270), so a press always turns visibly.
    for (auto [from, to] : {std::pair{-30.f, 0.f}, {45.f, 90.f}, {400.f, 90.f}, {270.f, 0.f}, {90.f, 180.f}, {80.f, 90.f}, {179.8f, 270.f}}) {
        // Adds the difference to the present rotation, because each round starts from where the
        // last one ended.
        placer->AddRotation(1, from - placer->Rotation());
        placer->SnapRotate();
        EXPECT_EQ(placer->Rotation(), to) << "from " << from;
    }
}

TEST_F(PlacementTest, WhatFellOutOfTheWorldComesBack) {
    Ref<PlacedObjectStorage> storage = PlacedObjectStorage::Instance();
    // Made under the storage's parent, where placed things are kept, and far below the floor.
    Ref<Object> stool = world().Copy(Asset<Template>("furniture/stool"), {500, -60, 0}, Quat(1, 0, 0, 0), storage->objectParent);
    Run(2);
    EXPECT_LT(Distance(stool->Position(), player->Position()), 2);
}

TEST_F(PlacementTest, TheRemoverDeletesWhatIsAimedAtButNotWhatMustStay) {
    Ref<BuildSystem::ObjectRemover> remover = player->Add<BuildSystem::ObjectRemover>();
    remover->ignoredTags = {"Untouchable"};
    // The same place each time, so one LookAt() serves for both stools.
    auto put = [&] { return world().Copy(Asset<Template>("furniture/stool"), {0, 0.01f, 2}, Quat(1, 0, 0, 0)); };
    Ref<Object> stool = put();
    LookAt({0, 0.3f, 2});
    Input::PressControl("mouse:Left");
    Frame(2);
    // The reference turns false once its object is destroyed, so it tells here whether the stool
    // still exists.
    EXPECT_TRUE(stool) << "the remover is off";
    remover->Activate(true);
    Frame(2);
    Input::PressControl("mouse:Left");
    Frame(2);
    EXPECT_FALSE(stool);
    Ref<Object> kept = put();
    // The remover is still on and the aim is unchanged, so the tag alone keeps this one.
    kept->tag = "Untouchable";
    Frame(2);
    Input::PressControl("mouse:Left");
    Frame(2);
    EXPECT_TRUE(kept);
}
