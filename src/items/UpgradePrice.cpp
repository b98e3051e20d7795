#include "items/UpgradePrice.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "items/ItemPrice.h"
#include "ui/PopupTextManager.h"

bool PayForUpgrade(const ItemPrice& price) {
    Ref<GameManager> game = GameManager::Instance();
    PurchaseCode code;
    if (!price.CheckPurchase(
            code, {game->GetCurrency(price.moneyType), LevelXPManager::Instance()->currPlayerLevel})) {
        PopupTextManager::Instance()->Refuse("popup-no-money");
        return false;
    }
    game->ReduceCurrency(price.moneyType, price.BuyPrice(), false);
    AudioManager::Instance()->PlaySFX("Buy");
    return true;
}
