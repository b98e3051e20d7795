#pragma once

#include "engine/Asset.h"

class StoreData;

/// A full screen: the screen manager opens one at a time.
class IUIScreen {
  public:
    virtual ~IUIScreen() = default;
    virtual void OpenMenu() = 0;
    virtual void CloseMenu() = 0;
    /// Opened over the pause panel: that one is there again when it closes, and the game stays paused.
    virtual bool ReturnsToPausePanel() const { return false; }
};

/// A screen that sells whatever it is given.
class IShopScreen : public IUIScreen {
  public:
    virtual void OpenShop(const engine::Asset<StoreData>& storeData) = 0;
};
