// Rooms of the venue that are bought.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "ui/PopupTextManager.h"
#include "venue_services/LanoraUpgradeGameobjectActivator.h"
#include "venue_services/LanoraUpgradeManager.h"

namespace {

// Room purchases are tested in a small world built from inline JSON, with one locked wall, one
// lamp and four rooms. The base class has to have built that world before the tests can ask for
// rooms.
class RoomsTest : public TestWorld {
  protected:
    RoomsTest() {
        // Lt1Kiri costs 100 and takes the wall away. Lt2Kiri needs Lt1Kiri and level 9, and
        // Lt2Kanan needs Lt1Arcade, which is not in the list. The lamp hangs on an activator of
        // its own, so it shows that a purchase also reaches objects outside the manager.
        Build(R"([{"name": "Rooms", "LanoraUpgradeManager": {"unlockableRooms": [
                       {"roomID": "Default"},
                       {"roomID": "Lt1Kiri", "unlockPrice": {"buyPriceProtected": 100}, "objectsAfterRoomUnlocked": {"objectsToDeactivate": ["Wall"]}},
                       {"roomID": "Lt2Kiri", "unlockPrice": {"buyPriceProtected": 10, "levelRequiredToBuy": 9}, "requiredRoomsUnlockedToUnlock": ["Lt1Kiri"]},
                       {"roomID": "Lt2Kanan", "requiredRoomsUnlockedToUnlock": ["Lt1Arcade"]}]}},
                   {"name": "Wall"}, {"name": "Lamp"},
                   {"name": "Light Of Room", "LanoraUpgradeGameobjectActivator": {"roomID": "Lt1Kiri", "objects": {"objectsToActivate": ["Lamp"]}}}])");
        rooms = The<LanoraUpgradeManager>("Rooms");
        // The money is set after loading has finished, so that 150 is really the balance the test
        // starts from.
        EXPECT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        GameManager::Instance()->SetMoneyLp(150);
        Frame();
    }
    Ref<LanoraUpgradeManager> rooms;
};

TEST_F(RoomsTest, AreBoughtOnceAndOpenTheNext) {
    EXPECT_TRUE(rooms->IsRoomUnlocked(LanoraRoomIDEnum::Default));
    EXPECT_TRUE(Find("Wall")->IsActive());
    EXPECT_FALSE(Find("Lamp")->IsActive());
    EXPECT_FALSE(rooms->IsRoomReadyToUnlock(LanoraRoomIDEnum::Lt2Kiri));
    EXPECT_TRUE(rooms->UnlockRoom(LanoraRoomIDEnum::Lt1Kiri));
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 50);
    EXPECT_FALSE(Find("Wall")->IsActive());
    EXPECT_TRUE(Find("Lamp")->IsActive());
    // Being ready looks at the required rooms, not at the level: Lt2Kiri counts as ready here, yet
    // buying it is refused below.
    EXPECT_TRUE(rooms->IsRoomReadyToUnlock(LanoraRoomIDEnum::Lt2Kiri));
    EXPECT_FALSE(rooms->IsRoomReadyToUnlock(LanoraRoomIDEnum::Lt2Kanan))
        << "it needs a room that isn't there";
    EXPECT_FALSE(rooms->UnlockRoom(LanoraRoomIDEnum::Lt1Kiri));
    // 50 is left and the room costs 10, so money is no hurdle and the refusal must come from the
    // level, as the popup's text confirms.
    EXPECT_FALSE(rooms->UnlockRoom(LanoraRoomIDEnum::Lt2Kiri));
    EXPECT_EQ(PopupTextManager::Instance()->topPopup->Queue().back().textID, "popup-level-not-enough");
    // An ID without an entry in the list is refused as well, and nothing is charged.
    EXPECT_FALSE(rooms->UnlockRoom(LanoraRoomIDEnum::Lt1Arcade));
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 50);
    EXPECT_EQ(rooms->Save(), (std::vector<std::string>{"Default", "Lt1Kiri"}));
}

}  // namespace
