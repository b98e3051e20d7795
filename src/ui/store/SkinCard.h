// A skin of the venue or of the house in the store, to be put on. One that isn't owned leads to where it is sold.
#pragma once

#include "engine/ui/Image.h"
#include "ui/IUIScreen.h"
#include "venue_services/skins/LanoraSkinManager.h"
#include "venue_services/skins/RumahSkinManager.h"

class ButtonWithSound;
class ExclusiveStoreUIScript;
class UITextLanguage;

class SkinCard : public Component, public ISkinCard {
    COMPONENT(SkinCard, Component);

  public:
    Ref<UITextLanguage> itemName;
    Ref<Image> itemIcon;
    Ref<ButtonWithSound> purchaseButton, equipButton;
    // ownedParent may be unset, the label may not.
    Ref<Object> equippedLabel, ownedParent;

    std::string SkinID() const override { return Skin().ItemID(); }
    // Hides the equipped label in both cases, so a skin that is on needs SetEquipItem(true)
    // afterwards.
    void SetOwned(bool owned);
    // Hides the purchase button in both cases. With false the equip button shows without a look at
    // ownership, so it suits owned skins only.
    void SetEquipItem(bool equipped) override;

  protected:
    SkinCard() = default;
    void OnStarted() override;
    void OnEnabled() override;  ///< it may have been bought since
    // Its data must be set before Initialize runs, which reads the name and the icon from it.
    virtual const ItemData& Skin() const = 0;
    virtual bool IsOwned() const = 0;
    virtual bool IsEquipped() const = 0;
    // Needed for equipping only; the card shows its state without it.
    virtual bool IsBuildingHere() const = 0;
    // Runs only after IsBuildingHere held. It changes the manager, this card and the store;
    // marking the save is left to OnClickEquip.
    virtual void Equip(ExclusiveStoreUIScript& store) = 0;

  private:
    void Initialize();
    void Refresh();
    void OnClickEquip();
    // Set once by Initialize; until then OnEnabled leaves the card alone.
    bool isInitialized = false;
};

class UILanoraSkinPrefabButton : public SkinCard {
    COMPONENT(UILanoraSkinPrefabButton, SkinCard);

  public:
    Asset<LanoraSkinData> skinData;

  protected:
    const ItemData& Skin() const override { return *skinData; }
    bool IsOwned() const override;
    bool IsEquipped() const override;
    bool IsBuildingHere() const override { return LanoraSkinManager::IsInScene(); }
    void Equip(ExclusiveStoreUIScript& store) override;
};

class UIRumahSkinPrefabButton : public SkinCard {
    COMPONENT(UIRumahSkinPrefabButton, SkinCard);

  public:
    Asset<RumahSkinData> skinData;

  protected:
    const ItemData& Skin() const override { return *skinData; }
    bool IsOwned() const override;
    bool IsEquipped() const override;
    bool IsBuildingHere() const override { return RumahSkinManager::IsInScene(); }
    void Equip(ExclusiveStoreUIScript& store) override;
};
