#pragma once

/// A full screen: the screen manager opens one at a time.
class IUIScreen {
  public:
    virtual ~IUIScreen() = default;
    virtual void OpenMenu() = 0;
    virtual void CloseMenu() = 0;
};
