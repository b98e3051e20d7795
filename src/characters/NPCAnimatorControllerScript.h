// Drives the shared motions of all people: standing, sitting, walking, running, and what they express meanwhile.
// The controller's parameters carry the names used here.
#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
using namespace engine;

class NPCAnimatorControllerScript : public Component {
    COMPONENT(NPCAnimatorControllerScript, Component);

  public:
    static constexpr float BLEND_TREE_TWEEN_DUR = 0.25f;  ///< seconds

    Ref<Animator> animController;     ///< the first on its object or below when not set
    Ref<Animator> blendShapeAnimator; ///< of the face; the one below the body when not set
    // Variants that this person always takes in place of a random one.
    bool notRandomStandingIdle = false, notRandomSittingIdle = false, notRandomWalking = false, notRandomRunning = false;
    int standingIdleAnimType = 0, sittingIdleAnimType = 0, walkingAnimType = 0, runningAnimType = 0;

    // isRandom: any variant, or this person's own; else the given one.
    void PlayIdleStanding(bool isRandom, int notRandomAnimType);
    void PlayIdleSitting(bool isRandom, float notRandomAnimType);
    void PlayWalking(bool isRandom, int notRandomAnimType);
    void PlayRunning(bool isRandom, int notRandomAnimType);
    void PlayGrafitiAnim();
    void PlaySittingObstacle(int animType, bool isTweening);
    // Of the four expressions one shows at a time.
    void SetTalking(bool on, bool isRandom = true, int notRandomAnimType = 0);
    void SetHappy(bool on, bool isRandom = true, int notRandomAnimType = 0);
    void SetAngry(bool on, bool isRandom = true, int notRandomAnimType = 0);
    void SetInteracting(bool on, bool isRandom = true, int notRandomAnimType = 0);
    void SetInteractingSpeed(float factor);  ///< 1: as it was made
    void ResetAnimToDefaultIdleMoveState();
    void CancelAllLT();
    float GetAnimationDuration(const std::string& animationName) const;  ///< seconds; 0 when there is none

    void SetBlendShapeEyeClosed(bool on) { SetFace("isEyeClose", on); }
    void SetBlendShapeAngry(bool on) { SetFace("isAngry", on); }
    void SetBlendShapeTalking(bool on) { SetFace("isTalking", on); }
    void SetBlendShapeHappy(bool on) { SetFace("isHappy", on); }
    void SetBlendShapeSleeping(bool on) { SetFace("isSleeping", on); }
    void ResetAllBlendShapeStates();

  private:
    Animator& Body();
    void Blend(const char* parameter, float to);
    void Express(const char* flag, const char* types, bool on, float variant);
    void SetFace(const char* flag, bool on);
    void FindFace();
    std::vector<int> ltID;  ///< its running blends
};
