/*
 * Charges the player for an upgrade, or tells them why it can't be had. The payment is tried
 * first, and RefusePurchase looks for the reason only after ReduceCurrency has failed.
 */
#include "items/UpgradePrice.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "items/ItemPrice.h"
#include "ui/PopupTextManager.h"

void RefusePurchase(const ItemPrice& price) {
    // The level is asked first, so a player short of both level and money hears of the level
    // alone.
    if (LevelXPManager::Instance()->IsRequiredLevelMet(price.levelRequiredToBuy)) {
        return PopupTextManager::Instance()->Refuse("popup-no-money");
    }
    PopupTextManager::Instance()->topPopup->AddNotify("popup-level-not-enough", "", true, {}, 3,
                                                      {{"{level}", std::to_string(price.levelRequiredToBuy)}});
    AudioManager::Instance()->PlaySFX("Duck Fail");
}

bool PayForUpgrade(const ItemPrice& price) {
    if (!GameManager::Instance()->ReduceCurrency(price, false, false)) {
        RefusePurchase(price);
        return false;
    }
    AudioManager::Instance()->PlaySFX("Buy");
    return true;
}
