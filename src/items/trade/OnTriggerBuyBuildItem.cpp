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
    if (!price.CheckPurchase(code, {game->GetCurrency(price.moneyType), LevelXPManager::Instance()->currPlayerLevel, reduction})) {
        return RefusePurchase(price);
    }
    // At hand, where it can be set up at once; else in the bag.
    using Bag = InventoryManager::InventoryTypeEnum;
    Ref<InventoryManager> carried = InventoryManager::Instance();
    Bag goesTo = carried->CheckAnyInventorySlotEmpty(Bag::Hand) ? Bag::Hand : Bag::GlobalBag;
    if (!carried->AddItem(_item, goesTo, ItemSourceChangeEnum::System, 1, appliedItemProperty)) {
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    }
    game->ReduceCurrency(price.moneyType, price.ReducedBuyPrice(reduction), false);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::BuyItem, 1);
    AudioManager::Instance()->PlaySFX("Buy");
    PopupTextManager::Instance()->itemObtainPopup->AddNotify(_item->ItemSprite());
    if (goesTo == Bag::GlobalBag) PopupTextManager::Instance()->topPopup->AddNotify("bought-into-bag");
    OnItemBought();
}
