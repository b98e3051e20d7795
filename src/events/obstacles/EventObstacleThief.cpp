/*
 * Starts a thief at a random point and carries his loot across a save. Saving adds the item and
 * its state to the base fields, loading puts them into savedLoot, and InitializeEvent makes the
 * item again and hands it to him. Loading must therefore come before InitializeEvent.
 */
#include "events/obstacles/EventObstacleThief.h"

#include "core/CoreExtension.h"
#include "core/SavedFields.h"
#include "events/obstacles/NPCThief.h"
#include "interaction/IItemProperties.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "venue/LanoraManager.h"

DESCRIBE(EventObstacleThief) {
    FIELDS(spawnPos, destinationPos);
}

float EventObstacleThief::ChanceReduction() const { return LanoraManager::Instance()->thiefSpawnChanceReduction; }

void EventObstacleThief::InitializeEvent() {
    EventBaseClass::InitializeEvent();
    thief =
        BaseObstacleNPC::Spawn(*this, CoreExtension::GetRandomItem(spawnPos), Destination()).As<NPCThief>();
    // Emptied as it is read, so that a later start doesn't hand out the same loot again.
    ItemGroundedWithPropertiesSaveData loot = std::exchange(savedLoot, {});
    if (loot.ItemID.empty()) return;
    loot.LocalPosition = PlacedObjectStorage::Instance()->objectParent->ToLocal(destinationPos->Position());
    Ref<Object> made = PlacedObjectStorage::Instance()->Make(loot);
    if (made) thief->RunOffWith(made->Get<PickablesScript>());
}

void EventObstacleThief::EventComplete() {
    EventBaseClass::EventComplete();
    ReportEnd();
}

std::string EventObstacleThief::SaveEventPropertyData() const {
    std::string saved = EventBaseClass::SaveEventPropertyData();
    Ref<PickablesScript> loot = thief ? thief->Loot() : nullptr;
    if (!loot) return saved;
    Ref<IItemProperties> state = loot->object()->Get<IItemProperties>();
    return fmt::format("{}|{}|{}", saved, loot->itemToPlace->ItemID(),
                       state ? state->GetItemProperties() : "");
}

void EventObstacleThief::LoadEventPropertyData(const std::string& data) {
    EventBaseClass::LoadEventPropertyData(data);
    savedLoot = {};
    constexpr size_t kItem = 4, kKept = 5;
    std::vector<std::string> fields = SavedFields(data);
    if (fields.size() <= kKept) return;
    savedLoot.ItemID = fields[kItem];
    // The state may itself contain the separator, so everything from field 5 on is joined again:
    // "a", "b" and "c" become "a|b|c".
    for (size_t i = kKept; i < fields.size(); ++i)
        savedLoot.ItemPropeties += (i > kKept ? "|" : "") + fields[i];
    // Set after the base has loaded its own fields, so that a thief with loot counts as unfinished
    // whatever they said.
    eventComplete = false;
}
