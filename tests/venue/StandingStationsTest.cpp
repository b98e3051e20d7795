// Stations as a player lives with them: what carries a computer stands still, and each keeps its number.
#include "engine/physics/RigidBody.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "venue/VenueWorld.h"

using StandingStationsTest = VenueWorld;

TEST_F(StandingStationsTest, ADeskStaysUnderItsComputerAlsoAfterLoading) {
    BuildPC();
    OfflineDataManager::Instance()->SaveAllData(true, false, false);
    Restart();
    EnterTown();
    Run(1);
    ASSERT_EQ(LanoraManager::Instance()->Stations(StationKind::PC).size(), 1u);
    Ref<LanoraTableScript> pc = LanoraManager::Instance()->Stations(StationKind::PC)[0];
    EXPECT_TRUE(pc->Get<RigidBody>()->IsKinematic());
}

TEST_F(StandingStationsTest, TheOthersKeepTheirNumbersWhenOneIsTakenApart) {
    Ref<LanoraTableScript> first = BuildPC({5, 0.1f, -4}), second = BuildPC({2, 0.1f, -4}), third = BuildPC({-1, 0.1f, -4});
    Ref<LanoraManager> venue = LanoraManager::Instance();
    first->TablePickedUp();
    EXPECT_EQ(venue->GetPCNum(second), 1);
    EXPECT_EQ(venue->GetPCNum(third), 2);
}
