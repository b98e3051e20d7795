/*
 * Sells one piece of an item to the player. The price is checked against money, level and a skill
 * reduction, then the item is handed over, and only then is the money taken. A refusal at either
 * of the first two steps returns before anything is paid, counted or announced.
 */
#include "items/trade/OnTriggerBuyBuildItem.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/UpgradePrice.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(OnTriggerBuyBuildItem) {
    FIELDS(_item, appliedItemProperty, OnItemBought);
}

void OnTriggerBuyBuildItem::OnStarted() {
    TriggerEventBaseClass::OnStarted();
    interactionNameStringID = _item->ItemNameID();
}

void OnTriggerBuyBuildItem::Execute() {
    TriggerEventBaseClass::Execute();
    const ItemPrice& price = _item->ItemPrice();
    Ref<GameManager> game = GameManager::Instance();
    float reduction = PlayerScript::HasInstance() ? PlayerScript::Instance()->buyPricePickableReductionSkillBuff : 0;
    PurchaseCode code;
    // The same reduction is passed here and to ReducedBuyPrice below, so that check and charge
    // start from the same figure.
    if (!price.CheckPurchase(code, {game->GetCurrency(price.moneyType), LevelXPManager::Instance()->currPlayerLevel, reduction})) {
        return RefusePurchase(price);
    }
    // A result above zero is treated as a full bag. Coming before the payment, this leaves the
    // money untouched when the item does not fit.
    if (InventoryManager::Instance()->HandOver(_item, 1, appliedItemProperty) > 0) {
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    }
    game->ReduceCurrency(price.moneyType, price.ReducedBuyPrice(reduction), false);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::BuyItem, 1);
    AudioManager::Instance()->PlaySFX("Buy");
    PopupTextManager::Instance()->itemObtainPopup->AddNotify(_item->ItemSprite());
    OnItemBought();
}
