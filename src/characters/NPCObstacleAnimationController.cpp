/*
 * Passes simple orders on to the Animator of a character: a trigger for spawning, flags for acting
 * and being dead, and a blended number for how it moves. Only that number changes over time, so a
 * single tween id is enough to keep track of it.
 */
#include "characters/NPCObstacleAnimationController.h"

#include "engine/animation/Animator.h"

DESCRIBE(NPCObstacleAnimationController) {
    FIELDS(animController, blendShapeController);
}

Animator& NPCObstacleAnimationController::Body() {
    // Found on first use and kept; the character must have an Animator, as the next line
    // dereferences it.
    if (!animController) animController = object()->GetInChildren<Animator>(true);
    return *animController;
}

void NPCObstacleAnimationController::PlayMovingAnim(float type) {
    // Two blends at once would both write MoveType. The new one starts from the value reached so
    // far, so going from 1 to 3 halfway through a blend doesn't jump.
    Tween::Cancel(moving);
    Ref<Animator> body = &Body();
    moving = Tween::Value(object(), body->Value("MoveType"), type, BLEND_TREE_TWEEN_DUR, [body](float value) {
                 body->Set("MoveType", value);
             }).Id();
}

void NPCObstacleAnimationController::PlaySpawnAnim() { Body().Fire("Spawn"); }
void NPCObstacleAnimationController::PlayDoingAction(bool on) { Body().Set("isDoingAction", on); }
void NPCObstacleAnimationController::PlayDeadAnimation(bool on) { Body().Set("isDead", on); }
float NPCObstacleAnimationController::GetAnimationDuration(const std::string& animationName) {
    return Body().ClipLength(animationName);
}
void NPCObstacleAnimationController::SetBlendShapeEyeClosed(bool on) {
    // The face is not searched for: without one set, this does nothing.
    if (blendShapeController) blendShapeController->Set("isEyeClose", on);
}
void NPCObstacleAnimationController::SetBodyEnabled(bool on) { Body().SetEnabled(on); }
