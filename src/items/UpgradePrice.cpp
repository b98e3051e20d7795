#include "items/UpgradePrice.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "items/ItemPrice.h"
#include "ui/PopupTextManager.h"

void RefusePurchase(const ItemPrice& price) {
    bool isLevelMet = LevelXPManager::Instance()->IsRequiredLevelMet(price.levelRequiredToBuy);
    PopupTextManager::Instance()->Refuse(isLevelMet ? "popup-no-money" : "popup-level-not-enough");
}

bool PayForUpgrade(const ItemPrice& price) {
    if (!GameManager::Instance()->ReduceCurrency(price, false, false)) {
        RefusePurchase(price);
        return false;
    }
    AudioManager::Instance()->PlaySFX("Buy");
    return true;
}
