#pragma once

#include <array>

#include "engine/World.h"

namespace engine {
class Rect;
}
using namespace engine;

/// Darkens the screen but for one control, which alone can be tapped, and which keys press. While that control can't be
/// seen there is nothing to see of this either, so that nobody is locked in.
class TutorialSpotlight : public Component {
    COMPONENT(TutorialSpotlight, Component);

  public:
    std::string control;  ///< names on the way to it, only what shows counts: "Parts shop/Tabs/#2" is the third of the tabs
    std::array<Ref<Rect>, 4> shades;  ///< left, right, below and above it
    Ref<Rect> ring;
    float margin = 10;    ///< units around the control

  protected:
    void OnLateUpdate() override;

  private:
    Ref<Rect> Find() const;
    void Show(bool isShown) const;
};
