// A shelf of the game shop, with one kind of goods. Guests order them, the clerk takes them, and the player fills it
// with boxes and makes it better.
#pragma once

#include "core/language/TextKey.h"
#include "engine/ui/Sprite.h"
#include "engine/World.h"
#include "items/ItemPrice.h"

namespace engine {
class Text;
}
class AnimationOpenClose;
using namespace engine;

/// The numbers are saved.
ENUM(GameProducType, Console = 0, Handheld = 1, Disc = 2);

/// What a shelf is worth at one of its levels.
struct ShelfTier {
    RECORD(ShelfTier);
    int itemPrice = 0;         ///< Lp, a third of what a guest pays
    int maxStock = 0;          ///< half of what it holds
    Ref<Object> visual;
    Asset<Sprite> iconSprite;  ///< on the upgrade screen
    ::ItemPrice upgradePrice;  ///< to reach it

    int ItemPrice() const;     ///< Lp that a guest pays
    int MaxStock() const;      ///< what it holds
};

/// On a box of goods that the player carries.
class GameShopStock : public Component {
    COMPONENT(GameShopStock, Component);

  public:
    GameProducType producType = GameProducType::Console;
    int stockFillAmount = 10;
};

class GameShopShelf : public Component {
    COMPONENT(GameShopShelf, Component);

  public:
    // --- settings
    GameProducType shelfID = GameProducType::Console;
    Asset<Sprite> productSprite;
    std::vector<ShelfTier> tier;
    Ref<Object> quarterStockVisual, halfStockVisual, fullStockVisual;  ///< goods on it
    Ref<Text> stockText;                 ///< "8/20"
    Ref<AnimationOpenClose> infoCanvas;  ///< around it, open while the player is near
    Ref<Object> staffPos;                ///< where the clerk takes something from it
    Ref<Object> upgradeOffer;            ///< there while it can be made better; calls OfferUpgrade

    bool IsUnlocked() const { return currentTier > 0; }
    bool IsMaxUpgraded() const { return currentTier >= int(tier.size()); }
    int CurrentTier() const { return currentTier; }
    int CurrentStock() const { return currentStock; }
    int MaxStock() const { return Now().MaxStock(); }
    int ItemPrice() const { return Now().ItemPrice(); }  ///< Lp
    const ShelfTier& Now() const { return tier[size_t(currentTier) - 1]; }  ///< of an unlocked one
    const ShelfTier* Next() const;  ///< null when there is none to buy
    std::string NameID() const;
    std::string NextName() const;   ///< as it is called once it is better

    /// Ignores a level that it doesn't have.
    void InitializeShelf(int newTier, int stock);
    /// Asks the player, who stands before it.
    void OfferUpgrade();
    void BuyUpgrade();
    void Upgrade();
    /// For the clerk. Nothing is taken when there aren't enough.
    bool GetProduct(int amount);
    /// With the box that the player gives: all of it goes in, also beyond the top.
    void FillStock(Ref<Object> stockObject);
    void ShowInfoCanvas(bool shows);     ///< nothing to show while it is locked

  private:
    void Show();
    int currentTier = -1, currentStock = -1;  ///< -1: locked
};
