/*
 * Sends somebody in and waits for his report through BombPlanted. From then on the bomb decides:
 * its timer leads to BombExplode, its cut wires to BombDefuse, and both end in EventComplete.
 * targetCPU is the shared mark that a bomb is ticking.
 */
#include "events/obstacles/EventObstacleBombPlanter.h"

#include "core/CoreExtension.h"
#include "core/language/LanguageLibraryManager.h"
#include "events/BombScript.h"
#include "events/obstacles/BaseObstacleNPC.h"
#include "ui/OneTimePopUpManagers.h"
#include "venue/LanoraManager.h"
#include "venue/stations/PCParts.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(EventObstacleBombPlanter) { FIELDS(spawnPos, destinationPos, bombDetonationTime); }

float EventObstacleBombPlanter::ChanceReduction() const { return LanoraManager::Instance()->bombySpawnChanceReduction; }

void EventObstacleBombPlanter::InitializeEvent() {
    EventAfterCustomers::InitializeEvent();
    BaseObstacleNPC::Spawn(*this, CoreExtension::GetRandomItem(spawnPos), destinationPos);
}

void EventObstacleBombPlanter::BombPlanted(const Ref<PCPartTowerScript>& tower) {
    // He found no computer, so nothing is hidden and the event is over at once.
    if (!tower) return EventComplete();
    OneTimePopUpManagers::Instance()->TryShowPopUp(OneTimePopUpTypeEnum::DefuseBomb);
    // Both endings do their work only while this is set, so it comes before the timer starts.
    targetCPU = tower;
    tower->PlaceBomb();
    Ref<BombScript> bomb = tower->bombObject;
    bomb->SetActiveBomb(bombDetonationTime, [event = Ref<EventObstacleBombPlanter>(this)] { if (event) event->BombExplode(); });
    bomb->OnWiresCut.Add(this, &EventObstacleBombPlanter::BombDefuse);
}

void EventObstacleBombPlanter::BombExplode() {
    if (targetCPU) {
        targetCPU->BombMeledak();
        TellLoss("popup-broken", LanguageLibraryManager::GetText("part-PcTower"));
    }
    EventComplete();
}

void EventObstacleBombPlanter::BombDefuse() {
    // Wires cut after the end find no tower and earn no achievement.
    if (!targetCPU) return;
    // The tower has its turn before EventComplete, which lets go of it.
    targetCPU->DeactivateBomb();
    EventComplete();
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::DefuseBom, 1);
}

void EventObstacleBombPlanter::EventComplete() {
    EventAfterCustomers::EventComplete();
    targetCPU = nullptr;
    ReportEnd();
}
