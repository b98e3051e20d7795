#include "items/UpgradePrice.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "ui/PopupTextManager.h"

bool PayForUpgrade(const ItemPrice& price) {
    if (!GameManager::Instance()->ReduceCurrency(price, false, false)) {
        PopupTextManager::Instance()->Refuse("popup-no-money");
        return false;
    }
    AudioManager::Instance()->PlaySFX("Buy");
    return true;
}
