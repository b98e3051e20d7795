/*
 * Finds the two Aims of a person, points them at a target and fades their weights, which decide
 * how far they turn. When the player comes near, the target is set first and then the chosen parts
 * fade in; when the player leaves, only the weights fade out. Head and body each have their own
 * tween, so they can fade independently.
 */
#include "characters/NPCRigSystem.h"

#include "engine/Tween.h"
#include "engine/animation/Aim.h"
#include "engine/render/Camera.h"
#include "player/PlayerScript.h"

DESCRIBE(NPCRigSystem) {
    FIELDS(bodyConstraint, headConstraint, onlyHead, onlyBody, useCustomWeight, headWeight, bodyWeight);
    OPERATIONS(SetPlayerDetection, PlayerTriggerEnter, PlayerTriggerExit, EnableHeadRigging, DisableHeadRigging,
               EnableBodyRigging, DisableBodyRigging);
}

static constexpr float kLookSeconds = 0.5f, kLookAwaySeconds = 0.25f;

void NPCRigSystem::FindConstraints() {
    if (bodyConstraint && headConstraint) return;
    std::vector<Ref<Aim>> aims = object()->GetAllInChildren<Aim>(true);
    // The order in the hierarchy decides: the first Aim is the body, the second the head. With a
    // single Aim there is a body and no head, and callers have to expect an empty Ref.
    if (!bodyConstraint && !aims.empty()) bodyConstraint = aims.front();
    if (!headConstraint && aims.size() > 1) headConstraint = aims[1];
}

Ref<Aim> NPCRigSystem::Head() {
    FindConstraints();
    return headConstraint;
}
Ref<Aim> NPCRigSystem::Body() {
    FindConstraints();
    return bodyConstraint;
}

void NPCRigSystem::OnStarted() {
    disablePlayerDetection = false;
    // Both weights drop to 0 without a fade, so nobody starts out turned towards something.
    DisableHeadRigging();
    DisableBodyRigging();
}

void NPCRigSystem::PlayerTriggerEnter() {
    if (disablePlayerDetection || !PlayerScript::HasInstance()) return;
    const auto& eyes = PlayerScript::Instance()->mainCameras;
    if (eyes.empty()) return;
    // Both Aims get the target, but only those chosen below gain weight.
    SetOnlyOneTarget(eyes.front()->object());
    if (onlyBody) RiggingBodyAnimation(false);
    if (onlyHead) RiggingHeadAnimation(false);
}

void NPCRigSystem::PlayerTriggerExit() {
    if (disablePlayerDetection) return;
    // The target stays set, so the look fades away from the player instead of losing its direction
    // at once.
    if (onlyBody) RiggingBodyAnimation(true);
    if (onlyHead) RiggingHeadAnimation(true);
}

void NPCRigSystem::SetOnlyOneTarget(const Ref<Object>& target, float defaultWeight) {
    for (const Ref<Aim>& aim : {Head(), Body()}) {
        // The weight serves only as a switch here: above 0 sets the target, 0 or less clears it.
        // The Aim's own weight is left alone.
        if (aim) aim->SetTarget(defaultWeight > 0 ? target : Ref<Object>());
    }
}

void NPCRigSystem::RiggingHeadAnimation(bool reverse) {
    // With useCustomWeight and a headWeight of 0.6 it fades to 0.6 in 0.5 seconds, and back to 0
    // in 0.25.
    Fade(Head(), reverse ? MinWeight : useCustomWeight ? headWeight : DefaultWeight, reverse ? kLookAwaySeconds : kLookSeconds,
         ltIDHead);
}
void NPCRigSystem::RiggingBodyAnimation(bool reverse) {
    Fade(Body(), reverse ? MinWeight : useCustomWeight ? bodyWeight : DefaultWeight, reverse ? kLookAwaySeconds : kLookSeconds,
         ltIDBody);
}
void NPCRigSystem::RiggingBodyHeadAnimation(bool reverse) {
    RiggingBodyAnimation(reverse);
    RiggingHeadAnimation(reverse);
}

void NPCRigSystem::SetWeight(const Ref<Aim>& aim, float weight) {
    if (aim) aim->SetWeight(weight);
}

void NPCRigSystem::Fade(const Ref<Aim>& aim, float to, float seconds, int& tween) {
    // The old fade has to stop before the next begins, or both would write the weight. Starting
    // from the present weight keeps a quick in and out smooth.
    Tween::Cancel(tween);
    if (!aim) return;
    tween = Tween::Value(object(), aim->weight, to, seconds, [aim](float weight) { SetWeight(aim, weight); }).Id();
}
