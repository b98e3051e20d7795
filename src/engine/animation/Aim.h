// Turns parts of a character towards something, on top of whatever clip plays: the head, then the chest.
#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {

struct AimPart {
    RECORD(AimPart);
    Ref<Object> part;
    float weight = 1;     ///< how far it turns towards the target: 0 not at all, 1 all the way
    Vec2 limit{60, 35};   ///< most sideways and most up or down, in degrees, from where the character faces
};

class Aim : public Component {
    COMPONENT(Aim, Component);

  public:
    Ref<Object> target;
    std::vector<AimPart> parts;  ///< from the hips outwards
    float weight = 0;            ///< of the whole; fade it to look and to look away
    float smoothing = 0.12f;     ///< seconds that it lags behind a moving target

    void SetTarget(Ref<Object> object) { target = object; }
    void SetWeight(float value) { weight = value; }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class AnimationSystem;
    struct Turn {
        Quat before{1, 0, 0, 0};   ///< the clip's rotation
        Quat written{0, 0, 0, 0};  ///< what it was made into
    };
    void Apply(float seconds);
    std::vector<Turn> turns_;
    Vec3 direction_{0};  ///< smoothed, in the character's frame
    float shown_ = 0;
};

}  // namespace engine
