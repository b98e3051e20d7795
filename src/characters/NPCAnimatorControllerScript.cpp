/*
 * Turns calls such as "walk" or "be angry" into parameters of the body's Animator, and keeps a
 * second Animator for the face. Motions of the body first stop running blends where they must,
 * then write their state and variant, and end by clearing the four expressions, so an expression
 * has to be set after the motion it goes with. Smooth changes run as tweens whose ids are kept in
 * ltID, which lets a later call cancel them together. The face is driven by flags of its own and
 * is not touched by the body's motions.
 */
#include "characters/NPCAnimatorControllerScript.h"

#include "engine/Random.h"
#include "engine/animation/Animator.h"

DESCRIBE(NPCAnimatorControllerScript) {
    FIELDS(animController, blendShapeAnimator, notRandomStandingIdle, standingIdleAnimType, notRandomSittingIdle,
           sittingIdleAnimType, notRandomWalking, walkingAnimType, notRandomRunning, runningAnimType);
    OPERATIONS(PlayGrafitiAnim, ResetAnimToDefaultIdleMoveState, SetBlendShapeEyeClosed, SetBlendShapeAngry,
               SetBlendShapeTalking, SetBlendShapeSleeping, ResetAllBlendShapeStates);
}

namespace {
constexpr const char* kExpressions[] = {"IsTalking", "IsHappy", "IsAngry", "IsInteracting"};

// Order of choice: the given variant if the caller doesn't want a random one, then the person's
// own, then a drawn one. With isRandom true, own 2 and hasOwn true the result is 2; with isRandom
// false the person's own is ignored.
float Variant(bool isRandom, bool hasOwn, int own, int count, float given) {
    if (!isRandom) return given;
    return float(hasOwn ? own : Random::Range(0, count));
}
}  // namespace

Animator& NPCAnimatorControllerScript::Body() {
    // Looked up on first use and remembered. The result is dereferenced unchecked, so the person
    // must have an Animator on the object or below it.
    if (!animController) animController = object()->GetInChildren<Animator>(true);
    return *animController;
}

void NPCAnimatorControllerScript::PlayIdleStanding(bool isRandom, int notRandomAnimType) {
    // A blend still running from an earlier motion would go on writing MoveState or IdleType over
    // the values set here.
    CancelAllLT();
    Body().Set("MoveState", 0);
    Body().Set("IdleType", 0);
    Body().Set("IdleAnimTypes",
               Variant(isRandom, notRandomStandingIdle, standingIdleAnimType, 4, float(notRandomAnimType)));
    ResetAnimToDefaultIdleMoveState();
}

void NPCAnimatorControllerScript::PlayIdleSitting(bool isRandom, float notRandomAnimType) {
    CancelAllLT();
    // Sitting down glides into the pose over BLEND_TREE_TWEEN_DUR, while the variant below is set
    // at once; standing, walking and running set everything at once.
    Blend("MoveState", 0);
    Blend("IdleType", 1);
    Body().Set("SitAnimTypes", Variant(isRandom, notRandomSittingIdle, sittingIdleAnimType, 1, notRandomAnimType));
    ResetAnimToDefaultIdleMoveState();
}

void NPCAnimatorControllerScript::PlayWalking(bool isRandom, int notRandomAnimType) {
    CancelAllLT();
    Body().Set("MoveState", 0.5f);
    Body().Set("WalkAnimTypes", Variant(isRandom, notRandomWalking, walkingAnimType, 2, float(notRandomAnimType)));
    ResetAnimToDefaultIdleMoveState();
}

void NPCAnimatorControllerScript::PlayRunning(bool isRandom, int notRandomAnimType) {
    CancelAllLT();
    Body().Set("MoveState", 1);
    Body().Set("RunAnimTypes", Variant(isRandom, notRandomRunning, runningAnimType, 2, float(notRandomAnimType)));
    ResetAnimToDefaultIdleMoveState();
}

void NPCAnimatorControllerScript::PlayGrafitiAnim() {
    Body().Set("MoveState", 0);
    Body().Set("IdleType", 3);
    Body().Set("IdleDoingAction", 0);
    ResetAnimToDefaultIdleMoveState();
}

void NPCAnimatorControllerScript::PlaySittingObstacle(int animType, bool isTweening) {
    const std::pair<const char*, float> values[] = {{"MoveState", 0}, {"IdleType", 2}, {"IdleSittingObstacle", float(animType)}};
    // All three parameters go the same way, either blended or at once, so that they arrive
    // together.
    for (const auto& [parameter, value] : values) isTweening ? Blend(parameter, value) : Body().Set(parameter, value);
    ResetAnimToDefaultIdleMoveState();
}

void NPCAnimatorControllerScript::SetTalking(bool on, bool isRandom, int notRandomAnimType) {
    // Expressions have no variant of the person's own, hence the false and 0. A variant is worked
    // out when switching off as well, but Express ignores it then.
    Express("IsTalking", "TalkingAnimTypes", on, Variant(isRandom, false, 0, 4, float(notRandomAnimType)));
}
void NPCAnimatorControllerScript::SetHappy(bool on, bool isRandom, int notRandomAnimType) {
    Express("IsHappy", "HappyAnimTypes", on, Variant(isRandom, false, 0, 2, float(notRandomAnimType)));
}
void NPCAnimatorControllerScript::SetAngry(bool on, bool isRandom, int notRandomAnimType) {
    Express("IsAngry", "AngryAnimTypes", on, Variant(isRandom, false, 0, 2, float(notRandomAnimType)));
}
void NPCAnimatorControllerScript::SetInteracting(bool on, bool isRandom, int notRandomAnimType) {
    Express("IsInteracting", "InteractingAnimTypes", on, Variant(isRandom, false, 0, 1, float(notRandomAnimType)));
}

void NPCAnimatorControllerScript::SetInteractingSpeed(float factor) {
    Body().Set("InteractingSpeedMultiplier", factor);
}

// Switching off only clears the flag and leaves the blends and the other expressions alone.
// Switching on cancels the running blends, raises the flag, blends to the variant and then turns
// off the other three, which keeps one expression showing at a time.
void NPCAnimatorControllerScript::Express(const char* flag, const char* types, bool on, float variant) {
    if (on) CancelAllLT();
    Body().Set(flag, on);
    if (!on) return;
    Blend(types, variant);
    for (const char* other : kExpressions) {
        // The string_view makes this compare the text; two plain const char* would compare
        // addresses, and the flag just raised might be turned off again.
        if (std::string_view(other) != flag) Body().TurnOff(other);
    }
}

// Touches the expressions only; MoveState and the variants stay as the caller left them.
void NPCAnimatorControllerScript::ResetAnimToDefaultIdleMoveState() {
    for (const char* expression : kExpressions) Body().TurnOff(expression);
}

void NPCAnimatorControllerScript::Blend(const char* parameter, float to) {
    // Starts from the parameter's present value, so there is no jump: from 0.5 to 0 it passes 0.25
    // on its way. The lambda keeps its own reference to the Animator, since it runs long after
    // this call.
    Ref<Animator> body = &Body();
    ltID.push_back(Tween::Value(object(), body->Value(parameter), to, BLEND_TREE_TWEEN_DUR, [body, parameter](float value) {
                       body->Set(parameter, value);
                   }).Id());
}

void NPCAnimatorControllerScript::CancelAllLT() {
    // The list is emptied before the first cancel, so no id is left in it to be cancelled a second
    // time.
    for (int id : std::exchange(ltID, {})) Tween::Cancel(id);
}

float NPCAnimatorControllerScript::GetAnimationDuration(const std::string& animationName) const {
    // Being const, this can't remember the Animator it finds as Body() does, so it searches again
    // while none is set. Unlike Body() it copes with there being none, and answers 0.
    Ref<Animator> body = animController ? animController : object()->GetInChildren<Animator>(true);
    return animationName.empty() || !body ? 0 : body->ClipLength(animationName);
}

void NPCAnimatorControllerScript::SetFace(const char* flag, bool on) {
    // Without a face the search is repeated at each call, and the call then has no effect.
    if (!blendShapeAnimator) FindFace();
    if (blendShapeAnimator) blendShapeAnimator->Set(flag, on);
}
void NPCAnimatorControllerScript::FindFace() {
    for (const Ref<Animator>& each : Body().object()->GetAllInChildren<Animator>(true)) {
        // Body() in the loop's head has already filled animController, so the body's own Animator
        // is ruled out here. The face is known by its parameter "isTalking", with a small i,
        // unlike the body's "IsTalking". If several match, the last one stays.
        if (each != animController && each->Has("isTalking")) blendShapeAnimator = each;
    }
}
void NPCAnimatorControllerScript::ResetAllBlendShapeStates() {
    for (const char* flag : {"isEyeClose", "isAngry", "isHappy", "isTalking", "isSleeping"}) SetFace(flag, false);
}
