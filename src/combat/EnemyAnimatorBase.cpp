/*
 * Finds the animators of body and face and wraps what their users share: layers, face flags and
 * blends. Derived classes start blends through Blend and keep the ids to cancel them.
 */
#include "combat/EnemyAnimatorBase.h"

#include "engine/animation/Animator.h"

DESCRIBE(EnemyAnimatorBase) {
    FIELDS(animator, blendShapeAnim);
    OPERATIONS(SetBlendShapeEyeClosed, SetBlendShapeAngry, SetBlendShapeTalking, SetBlendShapeSleeping, ResetAllBlendShapeStates);
}

void EnemyAnimatorBase::OnLoaded() {
    if (!animator) animator = object()->GetInChildren<Animator>(true);
    // The search is only made when no face was set; without one, SetFace does nothing.
    Ref<Object> face = blendShapeAnim ? nullptr : object()->FindDeep("Face");
    if (face) blendShapeAnim = face->Get<Animator>();
}

float EnemyAnimatorBase::GetAnimationDuration(const std::string& animationName) const {
    return animator->ClipLength(animationName);
}
void EnemyAnimatorBase::SetAnimatorLayer(int idx, int weight) { animator->SetLayerWeight(idx, float(weight)); }
void EnemyAnimatorBase::SetBodyEnabled(bool on) { animator->SetEnabled(on); }

void EnemyAnimatorBase::SetFace(const char* parameter, bool on) {
    if (blendShapeAnim) blendShapeAnim->Set(parameter, on);
}

void EnemyAnimatorBase::ResetAllBlendShapeStates() {
    for (const char* parameter : {"isEyeClose", "isAngry", "isSleeping", "isTalking"}) SetFace(parameter, false);
}

int EnemyAnimatorBase::Blend(const char* parameter, float to, float seconds) {
    // Starts at the current value, so a blend cut off at 0.4 goes on from 0.4 without a jump. The
    // pointer to the name is kept until the tween ends, so pass a literal or something that lives
    // as long.
    return Tween::Value(object(), animator->Value(parameter), to, seconds,
                        [body = animator, parameter](float value) { body->Set(parameter, value); })
        .Id();
}
