#include "venue_services/gameshop/GameShopShelf.h"

#include "engine/ui/Text.h"
#include "interaction/generic/OnTriggerPayMoney.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/gameshop/GameShopManager.h"

DESCRIBE(ShelfTier) { FIELDS(itemPrice, maxStock, visual, upgradePrice); }
DESCRIBE(GameShopStock) { FIELDS(producType, stockFillAmount); }
DESCRIBE(GameShopShelf) {
    FIELDS(shelfID, productSprite, tier, quarterStockVisual, halfStockVisual, fullStockVisual, stockText, staffPos, upgradeOffer);
    OPERATIONS(Upgrade, FillStock);
}

int GameShopShelf::MaxStock() const { return Now().maxStock * GameShopManager::GAMESHOPSTOCKMULTIPLIER; }
int GameShopShelf::ItemPrice() const { return Now().itemPrice * GameShopManager::GAMESHOPPRICEMULTIPLIER; }

void GameShopShelf::InitializeShelf(int newTier, int stock) {
    if (newTier < 1 || newTier > int(tier.size()) || stock < 0) return;
    currentTier = newTier;
    currentStock = stock;
    Show();
}

void GameShopShelf::Upgrade() {
    if (!IsUnlocked() || IsMaxUpgraded()) return;
    ++currentTier;
    Show();
    OfflineDataManager::Instance()->SaveAllData(true, false, false);
    LanoraUpgradeManager::CheckAchievementUpgradeLanora();
}

bool GameShopShelf::GetProduct(int amount) {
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
    currentStock += stock->stockFillAmount;
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    Show();
    GameShopManager::Instance()->CheckForShelfStock();
}

void GameShopShelf::Show() {
    for (size_t i = 0; i < tier.size(); ++i) {
        if (tier[i].visual) tier[i].visual->SetActive(int(i) + 1 == currentTier);
    }
    float share = float(currentStock) / float(MaxStock());
    if (quarterStockVisual) quarterStockVisual->SetActive(currentStock > 0);
    if (halfStockVisual) halfStockVisual->SetActive(share > 0.5f);
    if (fullStockVisual) fullStockVisual->SetActive(share >= 1);
    if (stockText) stockText->text = fmt::format("{}/{}", currentStock, MaxStock());
    if (!upgradeOffer) return;
    upgradeOffer->object()->SetActive(!IsMaxUpgraded());
    if (!IsMaxUpgraded()) upgradeOffer->payNeeded = tier[size_t(currentTier)].upgradePrice;
}
