/*
 * A quest step that hands the player items and takes others away, passing each list entry to
 * ItemToAddRemove.
 */
#include "quests/executions/BaseQuestExecution.h"
#include "quests/executions/ItemToAddRemove.h"

/// Gives, then takes.
struct AddRemoveItemExecution : BaseQuestExecution {
    RECORD(AddRemoveItemExecution, BaseQuestExecution);
    std::vector<ItemToAddRemove> itemsToAdd, itemsToRemove;

    void Execute(const QuestExecutionContext&) const override {
        // Only adding is told its bag here; Remove reads removeItemFrom from the entry itself.
        for (const ItemToAddRemove& item : itemsToAdd) item.Add(item.addItemTo);
        for (const ItemToAddRemove& item : itemsToRemove) item.Remove();
    }
};
DESCRIBE(AddRemoveItemExecution) { FIELDS(itemsToAdd, itemsToRemove); }
KIND_OF(BaseQuestExecution, AddRemoveItemExecution);
