// The base of what gets a line around it while the player looks at it or can use it. The line never shows while
// the HUD is hidden; hidden together with it, it stays away until the thing is looked at anew.
#pragma once

#include "engine/render/Palette.h"
#include "engine/World.h"

namespace engine {
class Outline;
}
using namespace engine;

class OutlinedComponent : public Component {
    COMPONENT(OutlinedComponent, Component);

  public:
    Ref<Outline> outline;  ///< that of its object when unset; there may be none

    void SetOutline(bool active);

  protected:
    OutlinedComponent() = default;
    void OnCreated() override;
    void SetOutlineLook(Color color, float width);

  private:
    void F1Listener(bool active);
};
