#pragma once

#include "engine/World.h"

namespace engine {
class Rect;
class Text;
}  // namespace engine
using namespace engine;

/// Counts the player's health up to what the workout has made of it.
class GymUIVisualHP : public Component {
    COMPONENT(GymUIVisualHP, Component);

  public:
    Vec2 target{0};          ///< where the bar slides to; only x counts
    Ref<Rect> sliderVisual;
    Ref<Text> hpText;
    Ref<Text> healthIncreaseText;  ///< may be absent

    void Init();
    void Set();              ///< before a workout
    void Action(std::function<void()> done);

  private:
    float initHp = 0;
    Vec2 startPosition{0}, startSize{0};
};
