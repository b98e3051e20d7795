#include "items/trade/DestroyBuildItemScript.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "interaction/building/BuildItem.h"
#include "interaction/PickablesScript.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(DestroyBuildItemScript) {
    FIELDS(_isSellItem, _usePopupInfo);
    OPERATIONS(DestroyItem);
}

void DestroyBuildItemScript::DestroyItem(Ref<Collider> col) {
    Ref<PickablesScript> item = col ? col->Get<PickablesScript>() : nullptr;
    if (!item) return;
    if (item->isNotDestroyable) {
        if (_usePopupInfo) PopupTextManager::Instance()->topPopup->AddNotify("popup-cannot-destroy");
        return;
    }
    col->SetEnabled(false);
    if (_isSellItem) {
        const ItemPrice& price = item->itemToPlace->ItemPrice();
        AudioManager::Instance()->PlaySFX("Sell");
        GameManager::Instance()->AddCurrency(price.moneyTypeSell, price.SellValue(), true);
    } else {
        AudioManager::Instance()->PlaySFX("Poof");
    }
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    item->SpawnDestroyParticle(false, true);
    item->object()->Destroy();
}
