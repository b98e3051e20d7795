#pragma once

#include "engine/render/Palette.h"
#include "engine/World.h"

namespace engine {
class Image;
}
using namespace engine;

ENUM(HygieneBarTargetEnum, Lanora = 0, CoinArcade = 1);

/// A bar on the screen that shows how dirty the venue is, or its coin arcade. It changes its colour when customers begin to mind, and is
/// not there while all is clean.
class HUDHygiene : public Component {
    COMPONENT(HUDHygiene, Component);

  public:
    HygieneBarTargetEnum target = HygieneBarTargetEnum::Lanora;
    Ref<Object> panel;
    Ref<Image> fillBar;
    Paint notDirtyBarColor, dirtyBarColor;

  protected:
    void OnUpdate() override;

  private:
    float _currVal = 0;  ///< the share that the bar moves to, 0 to 1
    int ltID = -1;       ///< its running move
};
