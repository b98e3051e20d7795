/*
 * Reports a purchase as quest progress, naming the earlier quest before the later.
 */
#include "story/RQBuyInteraction.h"

#include "quests/QuestManager.h"

DESCRIBE(RQBuyInteraction) {
    FIELDS(questID, questID2);
    OPERATIONS(BuyingItem);
}

void RQBuyInteraction::BuyingItem() { QuestManager::Instance()->AddProgressInTurn(questID2, questID); }
