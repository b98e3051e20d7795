#pragma once

#include "engine/render/Palette.h"
#include "engine/World.h"

namespace engine {
class Image;
}
using namespace engine;

/// A bar on the screen that shows how dirty the venue is. It changes its colour when customers begin to mind, and is
/// not there while all is clean.
class HUDHygiene : public Component {
    COMPONENT(HUDHygiene, Component);

  public:
    Ref<Object> panel;
    Ref<Image> fillBar;
    Paint notDirtyBarColor, dirtyBarColor;

  protected:
    void OnUpdate() override;

  private:
    float _currVal = 0;  ///< the share that the bar moves to, 0 to 1
    int ltID = -1;       ///< its running move
};
