/*
 * Fills one entry of the sign screen and switches it between for sale, owned and equipped. In each
 * state just one of the purchase button, the equip button and the equipped label shows.
 */
#include "venue_services/sign/LanoraSignItemEntry.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "core/language/UITextLanguage.h"
#include "core/objects/ButtonWithSound.h"
#include "venue_services/sign/LanoraCustomizeSystem.h"

DESCRIBE(LanoraSignItemEntry) {
    FIELDS(selectedHighlight, itemName, itemIcon, entryButton, purchaseButton, equipButton, equipedLabel, priceCurrencyIcon,
           priceTag);
}

void LanoraSignItemEntry::InitEntry(const LanoraSignItemData& data, bool isowned, bool isequiped) {
    itemData = &data;
    itemName->SetStringID(data.ItemNameID());
    itemIcon->SetSprite(data.ItemSprite());
    priceCurrencyIcon->SetSprite(GameManager::Instance()->GetSpriteCurrency(data.ItemPrice().moneyType));
    priceTag->text = TextFormat::CurrencyDigit(data.ItemPrice().BuyPrice());
    SetOwned(isowned);
    // Only true is passed on: SetOwned has cleared the equipped state already, and false would
    // bring up the equip button on a sign that isn't owned.
    if (isequiped) SetEquipItem(true);
}

void LanoraSignItemEntry::SetOwned(bool owned) {
    isOwned = owned;
    isEquipped = false;
    purchaseButton->object()->SetActive(!owned);
    equipButton->object()->SetActive(owned);
    equipedLabel->SetActive(false);
}

void LanoraSignItemEntry::SetEquipItem(bool equiped) {
    // Leaves isOwned alone, so it is meant for owned entries.
    isEquipped = equiped;
    purchaseButton->object()->SetActive(false);
    equipButton->object()->SetActive(!equiped);
    equipedLabel->SetActive(equiped);
}
