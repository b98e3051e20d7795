// Where the player taps to lift: each tap moves the barbell, the faster the more often.
#pragma once

#include "engine/ui/Control.h"

namespace engine {
class Animator;
}
using namespace engine;

class GymTapObject : public Control {
    COMPONENT(GymTapObject, Control);

  public:
    Event<> OnClicked;  ///< a tap that counts

    /// The barbell, shown only while it is lifted.
    void SetTarget(const Ref<Object>& barbell) { target_ = barbell; }
    void SetTargetActive(bool shows);
    void SetActive(bool takesTaps) { active_ = takesTaps; }
    bool IsActive() const { return active_; }
    /// Points for a tap; the more it brings, the slower the barbell speeds up.
    void Set(float value);
    void Tap();
    void SlowDown();  ///< one frame without a tap
    float Speed() const { return counterAddSpeed; }

    void OnPointerDown(const PointerEvent& event) override;
    void OnSubmit() override { Tap(); }

  private:
    void ShowSpeed();

    Ref<Object> target_;
    Ref<Animator> animator;
    bool active_ = false;
    float defaultScore = 0;
    float dividedSpeed = 70;
    float counterAddSpeed = 1;  ///< of the barbell's motion, 1 to 3
};
