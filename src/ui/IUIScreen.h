// What the screen manager asks of the screens and HUD parts that others make.
#pragma once

#include <string>

#include "engine/Asset.h"
#include "player/PlayerHold.h"

class StoreData;

/// A full screen. One that opens over others gives way to them again when it closes.
class IUIScreen {
  public:
    virtual ~IUIScreen() = default;
    virtual void OpenMenu() = 0;
    virtual void CloseMenu() = 0;
    /// What it takes from the player while it is open.
    virtual unsigned Holds() const { return kWalk | kLook | kAct | kHud | kPointer; }
};

/// A screen that sells whatever it is given.
class IShopScreen : public IUIScreen {
  public:
    virtual void OpenShop(const engine::Asset<StoreData>& storeData) = 0;
};

/// A skin of the venue or of the player's house, on sale in the store.
class ISkinCard {
  public:
    virtual ~ISkinCard() = default;
    virtual std::string SkinID() const = 0;
    virtual void SetEquipItem(bool equipped) = 0;  ///< shows one that is owned as worn, or not
};

/// The screen of the motorcycles can also show the player's own: to ride one, or to race with it.
class IGarageScreen {
  public:
    virtual ~IGarageScreen() = default;
    virtual void SetIsGarasi(bool isGarasi) = 0;  ///< before it opens; false: for a race
};

/// What the player sees while riding.
class IMotorHUD {
  public:
    virtual ~IMotorHUD() = default;
    virtual void Initialize() = 0;  ///< the player got on
};

/// Follows the one quest that the player marked.
class IMarkedQuestHUD {
  public:
    virtual ~IMarkedQuestHUD() = default;
    virtual void SetQuestDisplay(const std::string& questID) = 0;
};
