#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
using namespace engine;

/// Drives the motions of the chicken.
class EasterEggAyamAnimator : public Component {
    COMPONENT(EasterEggAyamAnimator, Component);

  public:
    static constexpr float BLEND_TREE_TWEEN_DUR = 0.25f;  ///< seconds
    Ref<Animator> anim;

    void SetDancing(bool on);
    void SetDancingSpeed(float speed);
    void SetPunch(bool value);
    void SetIdle(float value);  ///< 0 stands, 1 walks, 2 is ready to fight

  private:
    int blend = -1;
    float leadsTo = -1;
};
