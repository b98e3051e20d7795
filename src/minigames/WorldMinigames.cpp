/*
 * Switches colliders off while a world game runs and on again afterwards, and tells from claimed
 * quests whether a game is open. Both look up their entry by MinigameID through Find, which takes
 * the first match, so a second entry for the same game has no effect.
 */
#include "minigames/WorldMinigames.h"

#include "engine/physics/Collider.h"
#include "quests/QuestManager.h"

DESCRIBE(MinigameObjectDisabler) {
    FIELDS(minigameID, objectToDisable);
}
DESCRIBE(MinigameUnlockCondition) {
    FIELDS(minigameID, completeQuest);
}
DESCRIBE(MinigameManager) {
    FIELDS(minigames, generalInteractions, unlockCondition);
}

/// The first entry of a game, null when there is none.
template <class Entry>
static const Entry* Find(const std::vector<Entry>& entries, MinigameID id) {
    auto found = std::find_if(entries.begin(), entries.end(), [id](const Entry& entry) { return entry.minigameID == id; });
    return found == entries.end() ? nullptr : &*found;
}

void MinigameManager::SetUsable(MinigameID id, bool usable) const {
    auto set = [usable](const std::vector<Ref<Collider>>& colliders) {
        for (const Ref<Collider>& collider : colliders) {
            if (collider) collider->SetEnabled(usable);
        }
    };
    // A game without an entry of its own still switches the general interactions.
    if (const MinigameObjectDisabler* own = Find(minigames, id)) set(own->objectToDisable);
    set(generalInteractions);
}

bool MinigameManager::isMinigameAvailable(MinigameID id) const {
    const MinigameUnlockCondition* condition = Find(unlockCondition, id);
    // No condition or no QuestManager means shut, but a condition with an empty quest list means
    // open, since all_of is true for no elements.
    if (!condition || !QuestManager::HasInstance()) return false;
    const std::vector<std::string>& quests = condition->completeQuest;
    return std::all_of(quests.begin(), quests.end(),
                       [](const std::string& quest) { return QuestManager::Instance()->IsCompletedQuestClaimed(quest); });
}
