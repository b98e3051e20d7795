/*
 * Keeps the hand model given to UseHand, sets it riding, and destroys it on request.
 */
#include "world/motorcycle/MotorHandScript.h"

#include "engine/animation/Animator.h"

DESCRIBE(MotorHandScript) {}

void MotorHandScript::UseHand(const Ref<Object>& hand) {
    spawnedHand = hand;
    hand->Get<Animator>()->Set("isRiding", 1);
}

void MotorHandScript::DestroySpawnedHandModel() {
    TheWorld().Destroy(spawnedHand);
    spawnedHand = nullptr;
}
