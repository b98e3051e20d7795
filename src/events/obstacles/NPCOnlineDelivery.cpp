/*
 * Drives a visitor through walking in, one action and walking out, as states of _fsm that SpawnNPC
 * sets up. A blow of the bat goes from HitByBat to TakeDamage, and the end of his health arrives
 * in OnZeroHP. Only there is DropItem called, and only while he is still on his way in.
 */
#include "events/obstacles/NPCOnlineDelivery.h"

#include "characters/NPCObstacleAnimationController.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/RigidBody.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"

DESCRIBE(NPCOnlineDelivery) { FIELDS(itemSpawnForce, itemDropChances, itemSpawnPos); }

void NPCOnlineDelivery::SpawnNPC() {
    constexpr float kRuns = 3;
    using S = ObstacleNPCState;
    BaseObstacleNPC::SpawnNPC();
    talkDuration = animator->GetAnimationDuration("Action");
    // Each state has two functions: the first runs on entry, the second is its update. The table
    // must be in place before ChangeState below.
    _fsm.Initialize({{S::WalkToDestination, {nullptr, [this] {
                                                 if (!HasReachedTarget()) return;
                                                 StopMoving();
                                                 _fsm.ChangeState(S::DoingAction);
                                             }}},
                     {S::DoingAction, {[this] {
                                           animator->PlayIdleAnim();
                                           animator->PlayDoingAction(true);
                                           AudioManager::Instance()->PlaySFXAtPoint("Talk", object()->Position());
                                       },
                                       [this] {
                                           // The action lasts as long as its animation: with a
                                           // duration of 3 seconds he stays until 3 have passed in
                                           // this state.
                                           if (_fsm.StateElapseTime < talkDuration) return;
                                           animator->PlayDoingAction(false);
                                           ReturnToSpawn(true);
                                       }}},
                     {S::WalkToSpawn, WalkToSpawnState()},
                     {S::Dead, DeadState()}});
    SetDestinationToTarget(_spawnDestination, kRuns);
    _fsm.ChangeState(S::WalkToDestination);
}

bool NPCOnlineDelivery::HitByBat(int damage) {
    // A dead man takes no more damage, and false tells the caller that the blow did not count.
    if (State() == ObstacleNPCState::Dead) return false;
    TakeDamage(damage);
    return true;
}

void NPCOnlineDelivery::OnZeroHP() {
    // Must be asked before the change to Dead, since State() is where he was when struck.
    if (State() == ObstacleNPCState::WalkToDestination) DropItem();
    _fsm.ChangeState(ObstacleNPCState::Dead);
}

void NPCOnlineDelivery::DropItem() {
    Asset<BuildSystem::BuildItem> item = itemDropChances.GetRandomItem();
    // The draw may give nothing, and then he drops nothing.
    if (!item) return;
    // Without a spawn position the item appears where he stands.
    Vec3 at = (itemSpawnPos ? itemSpawnPos : Ref<Object>(object()))->Position();
    Ref<Object> made = TheWorld().Copy(item->templatePath, at, Quat(1, 0, 0, 0), PlacedObjectStorage::Instance()->objectParent);
    Ref<RigidBody> body = made->Get<RigidBody>();
    if (!body) return;
    // A kinematic body ignores forces, so this comes before the impulse.
    body->SetKinematic(false);
    body->AddForce(kUp * itemSpawnForce, ForceMode::Impulse);
}
