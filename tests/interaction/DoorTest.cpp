/*
 * Builds a small world with one door, a sensor around it and three visitors, and moves them in and
 * out. The sensor reports who stands in it, and the door opens for those flagged CanOpenDoor. The
 * tests differ in the door's components, which are given to Begin as JSON.
 */
#include "core/GameManager.h"
#include "engine/physics/RigidBody.h"
#include "interaction/doors/InteractAndAutomaticDoor.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "TestWorld.h"

class DoorTest : public TestWorld {
  protected:
    // Puts the given components into the door object. The visitors wait at x = 9, far from the
    // sensor, which is 2 wide and so reaches 1 to each side. Cat has no flag and must be ignored.
    void Begin(const std::string& door) {
        Build(R"([{"name": "Quests", "QuestManager": {}}, {"name": "Door", )" + door + R"(, "children": [
                {"name": "Sensor", "BoxCollider": {"isTrigger": true, "size": [2, 2, 2]}, "OnAutomaticDoor": {}}]},
            {"name": "Ann", "position": [9, 0, 0], "BoxCollider": {}, "RigidBody": {"isKinematic": true}, "EntityEnumFlag": {"_entityEnum": ["CanOpenDoor"]}},
            {"name": "Ben", "position": [9, 0, 3], "BoxCollider": {}, "RigidBody": {"isKinematic": true}, "EntityEnumFlag": {"_entityEnum": ["CanOpenDoor"]}},
            {"name": "Cat", "position": [9, 0, 6], "BoxCollider": {}, "RigidBody": {"isKinematic": true}}])");
        GameManager::Instance();
        OfflineDataManager::Instance();
        Run(0.2f);
    }
    void Move(const char* who, float x) {
        Find(who)->SetPosition({x, 0, 0});
        // The sensor needs a few physics steps to notice who came or went.
        Run(0.1f);
    }
};

TEST_F(DoorTest, StaysOpenUntilTheLastOneHasLeft) {
    Begin(R"("DoorScript": {"onAutomaticDoor": "Sensor"})");
    Ref<DoorScript> door = The<DoorScript>("Door");
    Move("Cat", 0);
    EXPECT_FALSE(door->IsOpen());
    Move("Ann", 0);
    Move("Ben", 0.5f);
    EXPECT_TRUE(door->IsOpen());
    Move("Ann", 9);
    EXPECT_TRUE(door->IsOpen());
    // Being destroyed must count as leaving, or the door would wait for Ben forever.
    Find("Ben")->Destroy();  // left the world in the doorway
    Run(0.1f);
    EXPECT_FALSE(door->IsOpen());
}

TEST_F(DoorTest, AQuestUnlocksItForTheNextVisitor) {
    Begin(R"("DoorScript": {"onAutomaticDoor": "Sensor", "questIDToUnlockDoor": "key"})");
    Ref<DoorScript> door = The<DoorScript>("Door");
    Move("Ann", 0);
    EXPECT_FALSE(door->IsOpen());
    // Ann still stands in the doorway, so it takes Ben's arrival to open the unlocked door.
    QuestManager::Instance()->OnQuestClaimed("key");
    Move("Ben", 0);
    EXPECT_TRUE(door->IsOpen());
}

TEST_F(DoorTest, AButtonWorksItButNeverOnSomebody) {
    Begin(R"("OnTriggerInteractDoor": {"openStringID": "door-open", "closeStringID": "door-close"},
             "InteractAndAutomaticDoor": {"onAutomaticDoor": "Sensor", "interactDoor": ".", "canInteract": true, "isAutomatic": true})");
    Ref<InteractAndAutomaticDoor> door = The<InteractAndAutomaticDoor>("Door");
    Ref<OnTriggerInteractDoor> button = The<OnTriggerInteractDoor>("Door");
    EXPECT_EQ(button->interactionNameStringID, "door-open");
    button->Execute();
    EXPECT_TRUE(door->IsOpen());
    EXPECT_EQ(button->interactionNameStringID, "door-close");
    Move("Ann", 0);
    // With Ann in the doorway the button must not close the door on her. It closes by itself when
    // she leaves, and the button's text follows.
    button->Execute();
    EXPECT_TRUE(door->IsOpen());
    Move("Ann", 9);
    EXPECT_FALSE(door->IsOpen());
    EXPECT_EQ(button->interactionNameStringID, "door-open");
    door->canInteract = false;
    button->Execute();
    EXPECT_FALSE(door->IsOpen());
}
