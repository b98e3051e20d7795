/*
 * Ends pickable things that touch this place, either for their sell value or for nothing.
 * DestroyItem turns away what may not go and, with pop-ups on, puts the question about quests
 * first; End then pays, marks the save and removes the object.
 */
#include "items/trade/DestroyBuildItemScript.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "interaction/building/BuildItem.h"
#include "interaction/PickablesScript.h"
#include "items/trade/NeededByQuest.h"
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
    // Without pop-ups nobody can be asked, so the thing goes even if a quest needs it.
    if (!_usePopupInfo) return End(col);
    LossQuestion question = _isSellItem ? LossQuestion{"sell-needed", "sell-needed-yes"} : LossQuestion{"bin-needed", "bin-needed-yes"};
    UnlessQuestsNeed({item->itemToPlace}, question, [self = Ref(this), col] {
        // The answer may come after the place or the thing has gone, so both are checked again.
        if (self && col) self->End(col);
    });
}

void DestroyBuildItemScript::End(const Ref<Collider>& col) {
    Ref<PickablesScript> item = col->Get<PickablesScript>();
    // Switched off first, so that the thing can't set off the trigger again and be paid for twice.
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
