/*
 * Sells goods for the coins of the maths game. Set copies the template into one row for each
 * offer; a click on a row raises its event, and the shop answers with a popup. The offer then
 * waits in tempShopContent until OnPurchase or OnCancel empties it. The balance lives in the
 * offline data, and OnMoneyChanged tells listeners when a purchase has lowered it.
 */
#include "minigames/pc/MathertainmentShop.h"

#include <fmt/core.h>

#include <cmath>

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Image.h"
#include "persistence/OfflineDataManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/PopupTextManager.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(MathertainmentShopContent) {
    FIELDS(icon, itemName, itemPrice);
    OPERATIONS(OnClick);
}
DESCRIBE(MathertainmentShop) {
    FIELDS(content, rowTemplate, shopPopup, titlePopupText, pricePopupText);
    OPERATIONS(OnCancel, OnPurchase);
}

void MathertainmentShopContent::Set(const MiniGamePCShopContent& shop) {
    contentShop = shop;
    icon->sprite = shop.item->ItemSprite();
    itemName->SetStringID(shop.item->ItemNameID());
    itemPrice->text = fmt::format("{:g}", shop.price);
}

// Rows are added to those already in content, so a second call would list the goods twice.
void MathertainmentShop::Set(const MiniGamePCShopSO& shopSO) {
    for (const MiniGamePCShopContent& sold : shopSO.items) {
        Ref<Object> row = TheWorld().Copy(Ref<Object>(rowTemplate->object()), content);
        row->SetActive(true);
        Ref<MathertainmentShopContent> line = row->Get<MathertainmentShopContent>();
        line->Set(sold);
        // OnPurchased fires on the click, before anything is paid, so it leads to the question
        // first.
        line->OnPurchased.Add(this, &MathertainmentShop::OnShowPopupConfirmation);
    }
}

static float& Coins() { return OfflineDataManager::Instance()->minigameMathCoin; }

void MathertainmentShop::OnShowPopupConfirmation(MiniGamePCShopContent shop) {
    if (Coins() < shop.price) return PopupTextManager::Instance()->Refuse("popup-no-money");
    shopPopup->OpenMenu();
    titlePopupText->SetStringIDText("ui-mathertainment-shop-confirmation",
                                    SubstituteText{"{itemName}", LanguageLibraryManager::GetText(shop.item->ItemNameID())});
    pricePopupText->text = fmt::format("{:g} ?", shop.price);
    tempShopContent = std::move(shop);
}

void MathertainmentShop::OnCancel() {
    shopPopup->CloseMenu();
    tempShopContent.reset();
}

void MathertainmentShop::OnPurchase() {
    // Taking the offer out first means that a second press finds nothing and can't pay twice.
    std::optional<MiniGamePCShopContent> shop = std::exchange(tempShopContent, std::nullopt);
    if (!shop) return;
    constexpr float kDelivery = 10;  // seconds
    // A price of -5 costs 5 coins instead of adding them.
    const float price = std::abs(shop->price);
    // Checked again at the moment of payment, because the balance may have changed while the popup
    // was open.
    if (Coins() >= price) {
        Coins() -= price;
        AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::BuyItem, 1);
        OnlineDeliveryManager::Instance()->AddItemOnDelivery(shop->item, kDelivery);
        AudioManager::Instance()->PlaySFX("Buy");
        OnMoneyChanged();
    } else {
        PopupTextManager::Instance()->Refuse("popup-no-money");
    }
    shopPopup->CloseMenu();
}
