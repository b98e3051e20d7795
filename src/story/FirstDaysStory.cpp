/*
 * Turns events of the venue and the market into progress on three quests. OnStarted subscribes to
 * orders, unlocked rooms and the stalls found under the market. The handlers pass each event on
 * without asking here whose turn it is.
 */
#include "story/FirstDaysStory.h"

#include "items/trade/OnTriggerBuyBuildItem.h"
#include "venue/LanoraManager.h"
#include "venue_services/LanoraUpgradeManager.h"

DESCRIBE(FirstDaysStory) {
    FIELDS(market);
    OPERATIONS(LookForKitchen);
}

void FirstDaysStory::OnStarted() {
    BaseStorySceneInstance::OnStarted();
    LanoraManager::Instance()->OnOrderServed.Add(this, &FirstDaysStory::OrderServed);
    LanoraUpgradeManager::Instance()->OnRoomUnlocked.Add(this, &FirstDaysStory::RoomUnlocked);
    for (const auto& stall : market->GetAllInChildren<OnTriggerBuyBuildItem>(true)) {
        stall->OnItemBought.Add(this, &FirstDaysStory::PartBought);
    }
}

void FirstDaysStory::PartBought() { AddQuestProgress("first-day-5"); }

void FirstDaysStory::RoomUnlocked(LanoraRoomIDEnum room) {
    if (room == LanoraRoomIDEnum::Lt1Dapur) AddQuestProgress("first-day-6");
}

void FirstDaysStory::LookForKitchen() {
    // Goes through the event's own handler, so a kitchen found open adds the same progress as one
    // just opened.
    if (LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur)) RoomUnlocked(LanoraRoomIDEnum::Lt1Dapur);
}

void FirstDaysStory::OrderServed(Ref<CustomerScript>) { AddQuestProgress("first-day-7"); }
