// Drives the motions of the characters that random events bring. Their controllers carry the names used here.
#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
using namespace engine;

class NPCObstacleAnimationController : public Component {
    COMPONENT(NPCObstacleAnimationController, Component);

  public:
    static constexpr float BLEND_TREE_TWEEN_DUR = 0.25f;  ///< seconds

    Ref<Animator> animController;        ///< the first on its object or below when not set
    Ref<Animator> blendShapeController;  ///< of the face

    void PlaySpawnAnim();
    void PlayIdleAnim() { PlayMovingAnim(0); }
    /// 1 walks, 2 hurries, 3 runs, 4 flees.
    void PlayMovingAnim(float type);
    void PlayDoingAction(bool on);
    void PlayDeadAnimation(bool on);
    float GetAnimationDuration(const std::string& animationName);  ///< seconds; 0 when there is none
    void SetBlendShapeEyeClosed(bool on);
    /// Off for those who fall like a doll.
    void SetBodyEnabled(bool on);

  private:
    Animator& Body();
    int moving = -1;  ///< the running blend
};
