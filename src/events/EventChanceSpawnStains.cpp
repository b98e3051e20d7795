/*
 * Switches prepared stain objects on and keeps a list of those that wait for the broom. Customers,
 * the tutorial, a waiting quest and loading all go through SwitchOn, which fills that list and
 * subscribes to the cleaning; OnTrashCleaned takes the stain out again and tells the listeners.
 * The dirtiness figures ask the objects themselves and count only unlocked rooms. Load sets which
 * rooms are unlocked, and the unlock event keeps that up to date.
 */
#include "events/EventChanceSpawnStains.h"

#include "core/CoreExtension.h"
#include "engine/physics/Physics.h"
#include "interaction/tools/StainTargetInteractBroom.h"
#include "persistence/SaveRecords.h"
#include "quests/QuestManager.h"

DESCRIBE(StainContainer) {
    FIELDS(roomId, stainObj, area, amountActiveForDirtyState);
}
DESCRIBE(EventChanceSpawnStains) {
    FIELDS(spawnChance, spawnAmount, spawnList, tutorialStain, awaitedAs, onEventExecuted, onTrashAdded, onObjectDeactivated,
           onTrashRemoved);
    OPERATIONS(SpawnAllLantaiKotor);
}

void EventChanceSpawnStains::OnCreated() {
    // Must happen before Load, which switches the saved ones on again.
    for (const StainContainer& room : spawnList) {
        for (const Ref<Object>& stain : room.stainObj) stain->SetActive(false);
    }
}

void EventChanceSpawnStains::OnStarted() {
    if (!awaitedAs.empty()) StartRoutine(MindQuests());
}

/// No furniture hides it from the broom.
static bool IsInTheOpen(const Ref<Object>& stain) {
    constexpr float kHeight = 2;  // metres
    // The ray starts two metres above the stain and ends at it, so a pickable object in between
    // makes the spot count as covered.
    return !Physics::CastRay(stain->Position() + kUp * kHeight, -kUp, kHeight, {layer::kPickable});
}

/// Guests of a small venue may keep it clean for hours.
Routine EventChanceSpawnStains::MindQuests() {
    constexpr float kSoon = 12;  // seconds
    while (true) {
        co_await Seconds(kSoon);
        // A stain under furniture doesn't count as one to sweep, so another may appear although
        // some are active.
        if (!QuestManager::IsAwaited(awaitedAs) || std::ranges::any_of(objActiveList, IsInTheOpen)) continue;
        std::vector<Ref<Object>> spots;
        for (const StainContainer& room : spawnList) {
            // An open stain from the active list would have ended this round above, so what is
            // collected here is free to be switched on.
            if (room.isRoomUnlocked) std::ranges::copy_if(room.stainObj, std::back_inserter(spots), IsInTheOpen);
        }
        if (!spots.empty()) SwitchOn(CoreExtension::GetRandomItem(spots));
    }
}

void EventChanceSpawnStains::SwitchOn(const Ref<Object>& stain, std::function<void()> onCleaned) {
    // Keeps a stain from being listed and subscribed twice. A callback passed for an active one is
    // dropped.
    if (stain->IsActiveSelf()) return;
    stain->SetActive(true);
    objActiveList.push_back(stain);
    Ref<StainTargetInteractBroom> target = stain->Get<StainTargetInteractBroom>();
    // Without a broom target the stain is still active and listed, but it is neither announced nor
    // followed.
    if (!target) return;
    onTrashAdded(stain);
    target->OnCleaned.Add(this, [this, stain] { OnTrashCleaned(stain); });
    if (onCleaned) target->OnCleaned.Add(this, std::move(onCleaned));
}

void EventChanceSpawnStains::OnTrashCleaned(const Ref<Object>& stain) {
    // Removed before the events fire, so a listener that reads ActiveStains no longer finds it.
    std::erase(objActiveList, stain);
    onObjectDeactivated();
    onTrashRemoved(stain);
}

void EventChanceSpawnStains::Execute(const Ref<Object>& customer) {
    if (float(Random::Range(0, 100)) > spawnChance) return;
    // The first unlocked room whose area holds the customer is taken; rooms without an area can't
    // match.
    auto room = std::ranges::find_if(spawnList, [&](const StainContainer& one) {
        return one.isRoomUnlocked && one.area && one.area->ContainCustomer(customer);
    });
    if (room != spawnList.end() && !room->stainObj.empty()) {
        // For {1, 3} the call is Range(1, 4), so that the most can come up too.
        int amount = Random::Range(spawnAmount[0], spawnAmount[1] + 1);
        // The same spot may be drawn twice or be dirty already. SwitchOn then does nothing, and
        // fewer stains appear than the amount says.
        for (int i = 0; i < amount; ++i) SwitchOn(CoreExtension::GetRandomItem(room->stainObj));
    }
    // Fires after every roll that succeeds, also when no room matched.
    onEventExecuted();
}

void EventChanceSpawnStains::SpawnStainTutorial(std::function<void()> onCleaned) {
    // Each stain gets its own copy of the callback, so three stains mean three calls.
    for (const Ref<Object>& stain : tutorialStain) SwitchOn(stain, onCleaned);
}

void EventChanceSpawnStains::SpawnAllLantaiKotor() {
    for (const StainContainer& room : spawnList) {
        // Locked rooms are included here, though the figures below leave them out.
        for (const Ref<Object>& stain : room.stainObj) SwitchOn(stain);
    }
}

// --- how dirty it is

namespace {

int CountActive(const StainContainer& room) {
    return int(std::ranges::count_if(room.stainObj, [](const Ref<Object>& stain) { return stain->IsActiveSelf(); }));
}

/// Over the rooms that the player owns.
template <class Count>
int Sum(const std::vector<StainContainer>& rooms, Count count) {
    int sum = 0;
    for (const StainContainer& room : rooms) {
        if (room.isRoomUnlocked) sum += count(room);
    }
    return sum;
}

}  // namespace

int EventChanceSpawnStains::GetObjActiveAmount() const { return Sum(spawnList, CountActive); }

bool EventChanceSpawnStains::IsDirty() const {
    // Both sides are sums over the unlocked rooms: with 3 and 4 set for two rooms, seven stains
    // are enough, even if all lie in one. Reaching the number counts, so a sum of 0 is met without
    // a stain.
    return GetObjActiveAmount() >= Sum(spawnList, [](const StainContainer& room) { return room.amountActiveForDirtyState; });
}

float EventChanceSpawnStains::GetActivePercentage() const {
    int total = Sum(spawnList, [](const StainContainer& room) { return int(room.stainObj.size()); });
    // The test avoids a division by zero while no unlocked room has spots. Three of twelve give
    // 0.25.
    return total > 0 ? float(GetObjActiveAmount()) / float(total) : 0;
}

// --- saving

void EventChanceSpawnStains::Load(const std::vector<StainSaveData>& saved) {
    bool hasRooms = LanoraUpgradeManager::HasInstance();
    for (size_t i = 0; i < spawnList.size(); ++i) {
        StainContainer& room = spawnList[i];
        // The arcade rooms count as unlocked even when there is no upgrade manager to ask.
        bool isArcade = room.roomId == LanoraRoomIDEnum::Lt1Arcade || room.roomId == LanoraRoomIDEnum::Lt2Arcade;
        room.isRoomUnlocked = isArcade || (hasRooms && LanoraUpgradeManager::Instance()->IsRoomUnlocked(room.roomId));
        // The unlock state is set before this, so a room without a record still gets it. Stains
        // saved for a locked room are not restored.
        if (!room.isRoomUnlocked || i >= saved.size()) continue;
        for (int index : saved[i].activeStainIdx) {
            // Indices outside the list are skipped, as a save may hold more spots than the room
            // has now.
            if (index >= 0 && size_t(index) < room.stainObj.size()) SwitchOn(room.stainObj[size_t(index)]);
        }
    }
    if (hasRooms) LanoraUpgradeManager::Instance()->OnRoomUnlocked.Add(this, &EventChanceSpawnStains::RoomUnlockedListener);
}

void EventChanceSpawnStains::RoomUnlockedListener(LanoraRoomIDEnum roomId) {
    auto room = std::ranges::find(spawnList, roomId, &StainContainer::roomId);
    // Only the first entry with this ID is marked, so each room should have one entry.
    if (room != spawnList.end()) room->isRoomUnlocked = true;
}

std::vector<StainSaveData> EventChanceSpawnStains::Save() const {
    std::vector<StainSaveData> saved;
    for (const StainContainer& room : spawnList) {
        // A room without stains gets an empty record as well, because Load pairs records and rooms
        // by position.
        StainSaveData& record = saved.emplace_back();
        for (size_t i = 0; i < room.stainObj.size(); ++i) {
            // What is stored is the position within the room, so reordering stainObj would move
            // the stains of existing saves.
            if (room.stainObj[i]->IsActiveSelf()) record.activeStainIdx.push_back(int(i));
        }
    }
    return saved;
}
