/*
 * Fills a card with a reward's icon, rarity colour and, where it has a text, name.
 */
#include "items/lootbox/CaseItemBase.h"

DESCRIBE(CaseItemBase) { FIELDS(itemIcon, itemRarity, itemNameText, rarityColors); }

void CaseItemBase::Setup(const RewardData& reward) {
    itemIcon->SetSprite(reward.spriteImg());
    // Throws when rarityColors has no entry for this rarity.
    itemRarity->SetColor(rarityColors.at(size_t(reward.itemRarity)));
    if (itemNameText) itemNameText->text = reward.nameFinal();
}
