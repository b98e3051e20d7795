// What the animators of thugs and bosses have in common: a body with an attack layer, and a face.
#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
using namespace engine;

class EnemyAnimatorBase : public Component {
    COMPONENT(EnemyAnimatorBase, Component);

  public:
    Ref<Animator> animator;        ///< the first below its object when unset
    Ref<Animator> blendShapeAnim;  ///< of the "Face" when unset; there may be none

    float GetAnimationDuration(const std::string& animationName) const;  ///< seconds; 0 when there is none
    void SetAnimatorLayer(int idx, int weight);
    /// Off for those who fall like a doll.
    void SetBodyEnabled(bool on);

    void SetBlendShapeEyeClosed(bool on) { SetFace("isEyeClose", on); }
    void SetBlendShapeAngry(bool on) { SetFace("isAngry", on); }
    void SetBlendShapeTalking(bool on) { SetFace("isTalking", on); }
    void SetBlendShapeSleeping(bool on) { SetFace("isSleeping", on); }
    void ResetAllBlendShapeStates();

  protected:
    static constexpr int kAttackLayer = 1;
    EnemyAnimatorBase() = default;
    void OnLoaded() override;
    /// Blends a parameter of the body from where it is.
    int Blend(const char* parameter, float to, float seconds);

  private:
    void SetFace(const char* parameter, bool on);
};
