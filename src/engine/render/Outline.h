// A line around everything that its object and those below it show: marks what the player can use.
#pragma once

#include "engine/Component.h"
#include "engine/render/Palette.h"

namespace engine {

class Outline : public Component {
    COMPONENT(Outline, Component);

  public:
    Paint color;
    float width = 2;             ///< pixels on a screen 720 pixels high
    bool throughWalls = false;   ///< shows through what hides the object
    void SetColor(Paint value) { color = value; }
    void SetWidth(float value) { width = value; }

    /// Enables it and fades it in, or fades it out and disables it.
    void FadeOutline(bool active);
    static constexpr float kFadeSeconds = 0.15f;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    int fade_ = -1;  ///< the running tween
};

}  // namespace engine
