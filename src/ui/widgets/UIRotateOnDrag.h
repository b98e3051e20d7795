#pragma once

#include "engine/ui/PointerEvents.h"
#include "engine/World.h"

using namespace engine;

/// An area that turns something when the player drags across it: a figure in a wardrobe.
class UIRotateOnDrag : public Component, public PointerDrag {
    COMPONENT(UIRotateOnDrag, Component);

  public:
    Ref<Object> target;
    float speed = 1;  ///< degrees for a pixel

    void OnDrag(const PointerEvent& event) override;
};
