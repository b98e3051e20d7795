#pragma once

#include "engine/World.h"

namespace engine {
class LineRenderer;
}
using namespace engine;

/// A rod whose line runs from its tip to whatever hangs at the other end.
class FishingRod : public Component {
    COMPONENT(FishingRod, Component);

  public:
    Ref<LineRenderer> fishingLine;
    Ref<Object> rodTip;

    void SetLine(const Ref<Object>& newLure);
    void DisableFishingLine();

  protected:
    void OnLateUpdate() override;

  private:
    Ref<Object> lure;
};
