#pragma once

#include "engine/render/Palette.h"
#include "engine/World.h"

using namespace engine;

/// Marks an object so that it shows through what stands before it.
class HightlightObject : public Component {
    COMPONENT(HightlightObject, Component);

  public:
    Paint highlightColor;
    float durationAnimation = 1;  ///< seconds of one pulse

    void Highlight(bool flag);

  protected:
    void OnCreated() override;
    void OnUpdate() override;
    void OnDisabled() override;

  private:
    void Show(bool on);
};
