// Moves all animated characters once a frame: after the game's updates, before the late ones.
#pragma once

#include <vector>

#include "engine/World.h"

namespace engine {

class Animator;
class Aim;

class AnimationSystem : public System {
  public:
    void AfterUpdates() override;

    /// How many animators took up a pose in the last frame. Those that nobody can see only keep time.
    int PosedCount() const { return posed_; }

  private:
    friend class Animator;
    friend class Aim;
    /// Frames between two poses of something there, as the camera sees it; 0 when it isn't seen at all.
    int PaceAt(Vec3 position) const;

    std::vector<Ref<Animator>> animators_;
    std::vector<Ref<Aim>> aims_;
    int posed_ = 0;
    bool hasEye_ = false;
    Vec3 eye_{0}, look_{0, 0, 1};
    float widestCosine_ = 0;
};

}  // namespace engine
