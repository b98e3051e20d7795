/*
 * Keeps the clues in the player's bags in line with the quests. Refresh compares the number that
 * HowMany wants with the stock of three bags, then adds or destroys the difference. It runs once
 * silently after initialization, then with a notice for new items whenever a quest starts,
 * progresses or is claimed.
 */
#include "story/StoryClues.h"

#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(StoryClue) { FIELDS(item, from, atItsStart, until, amount); }
DESCRIBE(StoryClues) { FIELDS(clues); }

using Bag = InventoryManager::InventoryTypeEnum;

void StoryClues::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        Refresh(false);
        Ref<QuestManager> quests = QuestManager::Instance();
        for (auto* changed : {&quests->OnQuestStart, &quests->OnAddProgress, &quests->OnQuestClaimed}) {
            changed->Add(this, [this](std::string) { Refresh(true); });
        }
    });
}

static int HowMany(const StoryClue& clue) {
    Ref<QuestManager> quests = QuestManager::Instance();
    const bool isGiven = clue.atItsStart ? quests->IsQuestStarted(clue.from) : quests->IsCompletedQuestClaimed(clue.from);
    const QuestData* last = quests->GetQuestData(clue.until);
    if (!isGiven || !last || last->isClaimed) return 0;
    // Items are used up in step with progress: of 3 items, with progress 1 of 3, 2 remain. The
    // division rounds down, so a single item stays until the progress is full. A maximum of 0
    // counts as 1.
    return clue.amount - clue.amount * std::max(last->CurrentProgress, 0) / std::max(last->maxProgress, 1);
}

void StoryClues::Refresh(bool tells) {
    Ref<InventoryManager> bags = InventoryManager::Instance();
    constexpr Bag kBags[] = {Bag::QuestBag, Bag::GlobalBag, Bag::Hand};  // the player may have put it into any of them
    for (const StoryClue& clue : clues) {
        const std::string& id = clue.item->ItemID();
        int missing = HowMany(clue);
        for (Bag bag : kBags) missing -= bags->GetItemStock(id, bag);
        if (missing > 0) {
            bags->AddItem(clue.item, Bag::QuestBag, ItemSourceChangeEnum::System, missing);
            if (tells) PopupTextManager::Instance()->itemObtainPopup->AddNotify(clue.item->ItemSprite(), float(missing));
        }
        // A negative number is a surplus. It is destroyed piece by piece, from the quest bag
        // first, and a bag that yields no more passes the rest to the next.
        for (Bag bag : kBags) {
            while (missing < 0 && bags->DestroyItem(id, bag, ItemSourceChangeEnum::System)) ++missing;
        }
    }
}
