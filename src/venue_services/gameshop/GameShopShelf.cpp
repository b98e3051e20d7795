/*
 * Holds the tier and stock of one kind of product. InitializeShelf sets both, from a save or when
 * the shop opens; after that GetProduct takes stock away, FillStock adds some and Upgrade raises
 * the tier. They all end in Show, which brings the models, the text and the upgrade offer in line.
 * Changes of stock are also reported to GameShopManager for its notice about empty shelves.
 */
#include "venue_services/gameshop/GameShopShelf.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/language/LanguageLibraryManager.h"
#include "engine/ui/Text.h"
#include "items/UpgradePrice.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "ui/widgets/UpgradeOffer.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/gameshop/GameShopManager.h"

DESCRIBE(ShelfTier) { FIELDS(itemPrice, maxStock, visual, iconSprite, upgradePrice); }
DESCRIBE(GameShopStock) { FIELDS(producType, stockFillAmount); }
DESCRIBE(GameShopShelf) {
    FIELDS(shelfID, productSprite, tier, quarterStockVisual, halfStockVisual, fullStockVisual, stockText, infoCanvas, staffPos, upgradeOffer);
    OPERATIONS(OfferUpgrade, FillStock, ShowInfoCanvas);
}

// The settings hold the plain numbers. With a multiplier of 2 a tier set to 10 holds 20, so use
// this and not the field.
int ShelfTier::MaxStock() const { return maxStock * GameShopManager::GAMESHOPSTOCKMULTIPLIER; }
int ShelfTier::ItemPrice() const { return itemPrice * GameShopManager::GAMESHOPPRICEMULTIPLIER; }

const ShelfTier* GameShopShelf::Next() const {
    // Tiers count from 1 and the list from 0, so currentTier is already the index of the next one:
    // at tier 1 it is tier[1], the second.
    return IsUnlocked() && !IsMaxUpgraded() ? &tier[size_t(currentTier)] : nullptr;
}

std::string GameShopShelf::NameID() const { return "ui-game-shop-upgrade-" + EnumName(shelfID); }
std::string GameShopShelf::NextName() const {
    return fmt::format("{} {}", LanguageLibraryManager::GetText(NameID()), currentTier + 1);
}

void GameShopShelf::InitializeShelf(int newTier, int stock) {
    // Wrong values leave the shelf as it was. Stock above the tier's maximum is accepted.
    if (newTier < 1 || newTier > int(tier.size()) || stock < 0) return;
    currentTier = newTier;
    currentStock = stock;
    Show();
}

void GameShopShelf::OfferUpgrade() {
    if (!Next()) return;
    UpgradeOffer::AskForVenue(NextName(), Next()->upgradePrice, [self = Ref<GameShopShelf>(this)] { self->BuyUpgrade(); });
}

void GameShopShelf::BuyUpgrade() {
    // Asked again because the tier may have changed while the offer was open, and before paying,
    // so that nothing is charged without a tier to give.
    if (Next() && PayForUpgrade(Next()->upgradePrice)) Upgrade();
}

void GameShopShelf::Upgrade() {
    if (!IsUnlocked() || IsMaxUpgraded()) return;
    ++currentTier;
    Show();
    OfflineDataManager::Instance()->SaveAllData();
    LanoraUpgradeManager::CheckAchievementUpgradeLanora();
}

bool GameShopShelf::GetProduct(int amount) {
    // All or nothing: with 1 left, an order of 2 takes none.
    if (currentStock < amount) {
        if (PopupTextManager::Instance()->leftPopup) PopupTextManager::Instance()->leftPopup->AddNotify(PermanentNotifyID::NotifyGameShopShelfEmtpy);
        return false;
    }
    currentStock -= amount;
    Show();
    GameShopManager::Instance()->CheckForShelfStock();
    return true;
}

void GameShopShelf::FillStock(Ref<Object> stockObject) {
    Ref<GameShopStock> stock = stockObject ? stockObject->Get<GameShopStock>() : nullptr;
    if (!stock || !IsUnlocked()) return;
    if (stock->producType != shelfID) return PopupTextManager::Instance()->Refuse("popup-gameshop-shelf-wrong-stock");
    if (currentStock >= MaxStock()) return PopupTextManager::Instance()->Refuse("popup-gameshop-shelf-stock-full");
    // The whole amount goes in even if it passes the maximum: 19 of 20 and a box of 10 make 29.
    currentStock += stock->stockFillAmount;
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    Show();
    GameShopManager::Instance()->CheckForShelfStock();
}

void GameShopShelf::ShowInfoCanvas(bool shows) {
    // Does nothing when the canvas is already as wanted, so the animation doesn't start over.
    if (!IsUnlocked() || !infoCanvas || infoCanvas->object()->IsActiveSelf() == shows) return;
    shows ? infoCanvas->ButtonAnimationOpen() : infoCanvas->ButtonAnimationClose();
}

void GameShopShelf::Show() {
    for (size_t i = 0; i < tier.size(); ++i) {
        if (tier[i].visual) tier[i].visual->SetActive(int(i) + 1 == currentTier);
    }
    float share = float(currentStock) / float(MaxStock());
    if (quarterStockVisual) quarterStockVisual->SetActive(currentStock > 0);
    // Strictly more than half: 10 of 20 doesn't show it, 11 does. The quarter visual is there from
    // the first item on.
    if (halfStockVisual) halfStockVisual->SetActive(share > 0.5f);
    if (fullStockVisual) fullStockVisual->SetActive(share >= 1);
    if (stockText) stockText->text = fmt::format("{}/{}", currentStock, MaxStock());
    if (upgradeOffer) upgradeOffer->SetActive(Next() != nullptr);
}
