/*
 * Buys the item in the player's hand. Execute refuses an empty hand and things that can't be sold,
 * then leaves it to UnlessQuestsNeed to run Sell at once or after the player agrees. Sell looks at
 * the hand again, pays, destroys the item, saves, and keeps the collider off briefly.
 */
#include "items/trade/OnTriggerSellRecycleItem.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "engine/Tween.h"
#include "interaction/building/BuildItem.h"
#include "interaction/PickablesScript.h"
#include "items/trade/NeededByQuest.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "quests/NPCIconData.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerSellRecycleItem) {
    FIELDS(coll, noItemHeldPopUpStringID, npcData, OnItemSold);
}

void OnTriggerSellRecycleItem::OnCreated() {
    TriggerEventBaseClass::OnCreated();
    // A collider set in the fields wins over the object's own. There may be neither, which Sell
    // allows for.
    if (!coll) coll = Get<Collider>();
}

void OnTriggerSellRecycleItem::Execute() {
    TriggerEventBaseClass::Execute();
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    Asset<BuildSystem::BuildItem> item = hand->GetCurrHeldItemData();
    if (!item) {
        return PopupTextManager::Instance()->Refuse(noItemHeldPopUpStringID, npcData ? npcData->iconNPC : Asset<Sprite>());
    }
    Ref<PickablesScript> pickable = hand->GetCurrHeldItem()->Get<PickablesScript>();
    const ItemPrice& price = item->ItemPrice();
    if (pickable && (pickable->isNotDestroyable || price.SellPrice() <= 0)) {
        return PopupTextManager::Instance()->Refuse("popup-cannot-sell");
    }
    // The answer may come later from a pop-up, so the trigger is held through a Ref that is tested
    // before the call.
    UnlessQuestsNeed({item}, {"sell-needed", "sell-needed-yes"}, [self = Ref(this)] {
        if (self) self->Sell();
    });
}

void OnTriggerSellRecycleItem::Sell() {
    constexpr float kPause = 0.6f;  // seconds between two sales
    // Needs the hand still to hold the item that Execute saw; the question locks input and pauses
    // the game in the meantime.
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    const ItemPrice& price = hand->GetCurrHeldItemData()->ItemPrice();
    // Listeners can still find the item in the hand, since it is destroyed further down.
    OnItemSold();
    AudioManager::Instance()->PlaySFX("Sell");
    GameManager::Instance()->AddCurrency(price.moneyTypeSell, price.SellValue(), true);
    hand->DestroyCurrHeldItem();
    // Comes after both payment and removal, so that neither is saved without the other.
    OfflineDataManager::Instance()->SaveAllData();
    if (!coll) return;
    coll->SetEnabled(false);
    Tween::Later(object(), kPause, [this] { coll->SetEnabled(true); });
}
