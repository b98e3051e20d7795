/*
 * Fills the panel for one won reward and plays the sound for its rarity. Setup does not open the
 * panel; the caller does that afterwards with OpenMenu.
 */
#include "items/lootbox/ClaimPanel.h"

#include "core/sound/AudioManager.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

DESCRIBE(ClaimPanel) { FIELDS(iconImage, itemNameText, animationEffect, _btn); }

static const char* SoundOf(RarityEnum rarity) {
    switch (rarity) {
        case RarityEnum::Common: return "Lootbox Common";
        case RarityEnum::Legendary: return "Lootbox Legendary";
        // The rarities other than common and legendary share this sound.
        default: return "Lootbox Rare";
    }
}

void ClaimPanel::Setup(const RewardData& item, bool showBtn) {
    _btn->SetActive(showBtn);
    std::string name = item.nameFinal();
    // A reward without a name hides the text, which would otherwise hold just the bold tag.
    itemNameText->object()->SetActive(!name.empty());
    itemNameText->text = "<b>" + name;
    // The comparison relies on RarityEnum being ordered from common upwards.
    animationEffect->SetActive(item.itemRarity >= RarityEnum::Epic);
    iconImage->SetSprite(item.spriteImg());
    AudioManager::Instance()->PlaySFX(SoundOf(item.itemRarity));
}
