/*
 * Sells one feature or item and marks its tile as sold out. Once the game is initialized, the tile
 * gets its price and owned state; SetLocked switches the look and the buy handler together.
 * BuyUnlockabkle checks the price, takes the money, records the purchase, locks the tile, saves,
 * and only then announces the purchase. Throughout, isEnum chooses between a feature, known by
 * nameProduct, and an item, known by data.
 */
#include "ui/store/ExclusiveUnlockUIScript.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/TextFormat.h"
#include "core/language/UITextLanguage.h"
#include "core/objects/ButtonWithSound.h"
#include "core/sound/AudioManager.h"
#include "items/ItemData.h"
#include "items/UpgradePrice.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "venue_services/RatingManager.h"
#include "venue_services/skins/RumahSkinManager.h"

DESCRIBE(ExclusiveUnlockUIScript) {
    FIELDS(priceImage, priceText, _buyButton, soldOutBG, isEnum, nameProduct, data, type, img, textName, _itemPrices,
           _isIncreaseRating, _increaseValue);
    OPERATIONS(BuyUnlockabkle);
}

void ExclusiveUnlockUIScript::OnStarted() {
    if (!_buyButton) _buyButton = object()->Get<ButtonWithSound>();
    GameManager::WaitUntilInitialize(this, [this] { Initialize(); });
}

void ExclusiveUnlockUIScript::Initialize() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    if (isEnum) {
        SetLocked(hub->IsUnlockBought(EnumName(nameProduct)));
    } else {
        // Replaces the price set on the component, so it has to come before the price is displayed
        // below.
        _itemPrices = data->ItemPrice();
        if (type == RewardTypeEnum::SkinRumah) SetLocked(RumahSkinManager::Instance()->IsSkinUnlocked(data->ItemID()));
        img->SetSprite(data->ItemSprite());
        textName->SetStringID(data->ItemNameID());
    }
    priceImage->SetSprite(GameManager::Instance()->GetSpriteCurrency(_itemPrices.moneyType));
    priceText->text = TextFormat::CurrencyDigit(_itemPrices.BuyPrice());
}

void ExclusiveUnlockUIScript::SetLocked(bool state) {
    soldOutBG->SetActive(state);
    _buyButton->SetInteractable(!state);
    // Removed first in either case, so that repeated calls do not add the handler twice and charge
    // twice for one click.
    _buyButton->onClick.Remove(this, &ExclusiveUnlockUIScript::BuyUnlockabkle);
    if (!state) {
        _buyButton->onClick.Add(this, &ExclusiveUnlockUIScript::BuyUnlockabkle);
    } else {
        // Reached both when an owned feature's tile starts up and right after a purchase, so the
        // rating bonus applies in either case.
        PleaseGuests();
    }
}

void ExclusiveUnlockUIScript::PleaseGuests() {
    if (!_isIncreaseRating || !OfflineDataManager::Instance()->IsUnlockBought(EnumName(nameProduct))) return;
    RatingManager::Instance()->AddXPIncrease(EnumName(nameProduct), 0, _increaseValue);
}

void ExclusiveUnlockUIScript::BuyUnlockabkle() {
    Ref<GameManager> game = GameManager::Instance();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    const bool isForHouse = !isEnum && type == RewardTypeEnum::SkinRumah;
    // Checked before any money is taken, since the house skin is later unlocked through the
    // manager in the scene.
    if (isForHouse && !RumahSkinManager::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    PurchaseCode code;
    float money = game->GetCurrency(_itemPrices.moneyType);
    // The price is checked against both the money held in its currency and the player's level.
    if (!_itemPrices.CheckPurchase(code, {money, float(LevelXPManager::Instance()->currPlayerLevel)})) {
        return RefusePurchase(_itemPrices);
    }
    game->ReduceCurrency(_itemPrices.moneyType, _itemPrices.BuyPrice(), false);
    // Recorded before SetLocked, which calls PleaseGuests, and that asks IsUnlockBought before it
    // gives the bonus.
    if (isEnum && !hub->IsUnlockBought(EnumName(nameProduct))) hub->buyableUnlockedList.push_back(EnumName(nameProduct));
    SetLocked(true);
    if (!isEnum) {
        if (isForHouse) RumahSkinManager::Instance()->UnlockSkin(data->ItemID());
        RewardData shown({0, 999}, RewardTypeEnum::Other, data->ItemSprite(), data->ItemNameID());
        GameUIScreensManager::Instance()->OpenRewardScreen({shown});
    }
    // Saved once the payment and the unlock are both done, so that this save holds the two
    // together.
    hub->SaveAllData();
    AudioManager::Instance()->PlaySFX("Buy");
    // Comes last because listeners look the purchase up: BoughtForVenue::Show asks IsUnlockBought
    // when this is raised.
    game->onUnlockPurchased(EnumName(nameProduct));
}
