// The guard, the cleaner and the electrician at work, in the real town.
#include "TownWorld.h"
#include "events/EventChanceSpawnStains.h"
#include "events/EventManager.h"
#include "events/obstacles/NPCThief.h"
#include "quests/QuestManager.h"
#include "venue/LanoraManager.h"
#include "venue_services/staff/StaffCleaner.h"
#include "venue_services/staff/StaffListrik.h"
#include "venue_services/staff/StaffManager.h"
#include "venue_services/staff/StaffSatpam.h"

namespace {

// The staff are tested in the full town, because their work depends on its events, stains and
// power.
class StaffTest : public TownWorld {
  protected:
    // Shows first that the guard can't be had yet, then claims the three quests, after which the
    // tests find their staff.
    void SetUp() override {
        EnterTown();
        EXPECT_FALSE(StaffManager::Instance()->GetUnlockedStaff<StaffSatpam>(StaffTypeEnum::Satpam));
        for (const char* last : {"lelak-6", "grob-5", "anaid-5"}) QuestManager::Instance()->ClaimCompletedQuest(last);
    }
    // A missing member of staff is reported but still returned as null, because EXPECT doesn't
    // stop the test. The null check comes first so that the message appears before anything is
    // dereferenced.
    template <class T>
    Ref<T> Hired(StaffTypeEnum type) {
        Ref<T> staff = StaffManager::Instance()->GetUnlockedStaff<T>(type);
        EXPECT_TRUE(staff && staff->object()->IsActive()) << EnumName(type);
        return staff;
    }
};

TEST_F(StaffTest, TheGuardKnocksOutThievesAndTheCleanerSweeps) {
    Ref<StaffSatpam> guard = Hired<StaffSatpam>(StaffTypeEnum::Satpam);
    Ref<StaffCleaner> cleaner = Hired<StaffCleaner>(StaffTypeEnum::Cleaner);
    Ref<EventChanceSpawnStains> stains = LanoraManager::Instance()->spawnStainManager;
    // The floor is dirtied before the thief comes, so the cleaner works while the guard is busy
    // and the count can be compared at the end.
    stains->SpawnAllLantaiKotor();
    size_t before = stains->ActiveStains().size();
    EventManager::Instance()->StartEvent("obstacle-thief");
    Ref<NPCThief> thief = world().FindFirst<NPCThief>();
    ASSERT_TRUE(thief);
    // Ends when the thief is knocked out or has left the world. In the second case the reference
    // turns null, which is why it is tested before the state and again below.
    EXPECT_TRUE(RunUntil([&] { return !thief || thief->State() == ObstacleNPCState::Dead; }, 40));
    EXPECT_TRUE(thief) << "he got away";
    // After the fight the guard has to calm down again, instead of staying with a target that is
    // gone.
    EXPECT_TRUE(RunUntil([&] { return guard->State() == StaffSatpamStateEnum::Idle; }, 20));
    EXPECT_LT(stains->ActiveStains().size(), before);
    EXPECT_NE(cleaner->State(), StaffRobotPembersihStateEnum::Idle) << "there is more to sweep";
}

TEST_F(StaffTest, ThePowerFailsOnlyWithoutAnElectricianOnDuty) {
    Ref<StaffListrik> electrician = Hired<StaffListrik>(StaffTypeEnum::Listrik);
    auto cut = [] { EventManager::Instance()->StartEvent("event-obstacle-mati-listrik"); };
    cut();
    EXPECT_FALSE(LanoraManager::Instance()->IsBlackOut());
    // Shortens the duty to 0.1 and lets 0.5 pass, so the contract runs out before the power is cut
    // again.
    electrician->staffRemainingDur = 0.1f;
    Run(0.5f);
    cut();
    EXPECT_TRUE(LanoraManager::Instance()->IsBlackOut());
    // Paying brings the light back by itself: the cut that came while nobody was on duty is
    // repaired, not just the next one prevented.
    electrician->PayStaffAddDuration(true);
    EXPECT_FALSE(LanoraManager::Instance()->IsBlackOut());
}

}  // namespace
