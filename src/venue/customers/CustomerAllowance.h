// How many customers may still come in this period, so that they trickle in. For the stations and the coin arcade.
#pragma once

#include "engine/Math.h"
#include "engine/Random.h"

class CustomerAllowance {
  public:
    void Draw(engine::Vec2 range) { left_ = engine::Random::Range(int(range.x), int(range.y) + 1); }
    /// A new period begins after `period` seconds.
    void Pass(float seconds, float period, engine::Vec2 range) {
        if ((passed_ += seconds) <= period) return;
        passed_ = 0;
        Draw(range);
    }
    bool IsLeft() const { return left_ > 0; }
    void Take() { --left_; }

  private:
    int left_ = 0;
    float passed_ = 0;
};
