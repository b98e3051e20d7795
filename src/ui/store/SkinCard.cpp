/*
 * Shows one skin in the store with a purchase button, an equip button or an equipped label,
 * according to the state kept by the skin managers. The base class does the showing and handles
 * the click; the two subclasses answer what is owned and equipped and put the skin on. Name, icon
 * and click handler are set once, after the game manager is initialised, and each later enabling
 * only reads the state again.
 */
#include "ui/store/SkinCard.h"

#include "core/GameManager.h"
#include "core/language/UITextLanguage.h"
#include "core/objects/ButtonWithSound.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/store/ExclusiveStoreUIScript.h"
#include "venue/PcOpScreen.h"

DESCRIBE(SkinCard) {
    FIELDS(itemName, itemIcon, purchaseButton, equipButton, equippedLabel, ownedParent);
}
DESCRIBE(UILanoraSkinPrefabButton) { FIELDS(skinData); }
DESCRIBE(UIRumahSkinPrefabButton) { FIELDS(skinData); }

void SkinCard::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Initialize(); });
}

void SkinCard::OnEnabled() {
    // Enabling can come before Initialize, which then does the first refresh itself.
    if (isInitialized) Refresh();
}

void SkinCard::Initialize() {
    isInitialized = true;
    itemName->SetStringID(Skin().ItemNameID());
    itemIcon->SetSprite(Skin().ItemSprite());
    equipButton->onClick.Add(this, &SkinCard::OnClickEquip);
    Refresh();
}

void SkinCard::Refresh() {
    // SetOwned has to come first, because it hides the equipped label. In the other order a skin
    // that is on would show the equip button again.
    SetOwned(IsOwned());
    if (IsEquipped()) SetEquipItem(true);
}

void SkinCard::SetOwned(bool owned) {
    if (ownedParent) ownedParent->SetActive(owned);
    purchaseButton->object()->SetActive(!owned);
    equipButton->object()->SetActive(owned);
    equippedLabel->SetActive(false);
}

void SkinCard::SetEquipItem(bool equipped) {
    purchaseButton->object()->SetActive(false);
    equipButton->object()->SetActive(!equipped);
    equippedLabel->SetActive(equipped);
}

void SkinCard::OnClickEquip() {
    // Refused before anything changes, so neither the skin manager nor the save is touched while
    // the building isn't in this scene.
    if (!IsBuildingHere()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    Equip(*GameUIScreensManager::Instance()->pcOpScreen->exclusiveScreen);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}

bool UILanoraSkinPrefabButton::IsOwned() const { return LanoraSkinManager::Instance()->IsSkinUnlocked(SkinID()); }
bool UILanoraSkinPrefabButton::IsEquipped() const { return LanoraSkinManager::Instance()->IsSkinEquipped(SkinID()); }
void UILanoraSkinPrefabButton::Equip(ExclusiveStoreUIScript& store) {
    LanoraSkinManager::Instance()->EquipSkin(SkinID());
    SetEquipItem(true);
    store.RefreshLanoraSkin(this);
}

bool UIRumahSkinPrefabButton::IsOwned() const { return RumahSkinManager::Instance()->IsSkinUnlocked(SkinID()); }
bool UIRumahSkinPrefabButton::IsEquipped() const { return RumahSkinManager::Instance()->IsSkinEquipped(SkinID()); }
void UIRumahSkinPrefabButton::Equip(ExclusiveStoreUIScript& store) {
    RumahSkinManager::Instance()->EquipSkin(SkinID());
    SetEquipItem(true);
    store.RefreshRumahSkin(this);
}
