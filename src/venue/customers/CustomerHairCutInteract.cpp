/*
 * Trades a customer's hair for one inventory item; particles, hidden hair and popup follow once
 * the bag has taken it.
 */
#include "venue/customers/CustomerHairCutInteract.h"

#include "engine/render/ParticleEmitter.h"
#include "items/InventoryManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(CustomerHairCutInteract) {
    FIELDS(hair, cutFx, hairItem);
    OPERATIONS(OnHairCut);
}

void CustomerHairCutInteract::OnHairCut() {
    if (!InventoryManager::Instance()->AddItem(hairItem)) return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    if (cutFx) cutFx->Play();
    if (hair) hair->SetActive(false);
    // Turns the interaction off together with the hair.
    object()->SetActive(false);
    PopupTextManager::Instance()->itemObtainPopup->AddNotify(hairItem->ItemSprite());
}
