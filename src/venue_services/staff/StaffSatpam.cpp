/*
 * Runs the guard as a state machine: idle, walk to a target, punch it, walk back to the post.
 * LookForWork picks a target from the watched area and starts the chase. The hit and the end of
 * the punch come from animation events, so the states themselves also watch for a target that is
 * gone or a punch that lasts too long. Hunts alone decides who counts as a target, and a subclass
 * may override it.
 */
#include "venue_services/staff/StaffSatpam.h"

#include <algorithm>

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Collider.h"
#include "events/obstacles/BaseObstacleNPC.h"

DESCRIBE(StaffSatpam) {
    FIELDS(watchedArea);
    OPERATIONS(AnimEventPunchTarget, AnimEventPunchDone);
}

using S = StaffSatpamStateEnum;

void StaffSatpam::InitFSM() {
    constexpr float kFastPunch = 1.5f;
    _anim->SetInteractingSpeed(kFastPunch);
    _fsm.Initialize({
        {S::Idle,
         {nullptr,
          [this] {
              SpendIdleTime();
              LookForWork();
          }}},
        {S::WalkToTarget,
         {nullptr,
          [this] {
              SpendWorkingTime();
              // The target may leave the area or die while the guard is still running; he then
              // turns back without a punch.
              if (IsTargetGone()) return AnimEventPunchDone();
              if (!walker->IsNear(DIST_TO_TARGET)) return;
              StopMoving(false);
              _fsm.ChangeState(S::PunchingTarget);
          }}},
        {S::PunchingTarget,
         {[this] { _anim->SetInteracting(true, false, 0); },
          [this] {
              SpendWorkingTime();
              constexpr float kLongestPunch = 1.5f;  // seconds; a clip that was cut short never tells its end
              if (_fsm.StateElapseTime > kLongestPunch) return AnimEventPunchDone();
              if (!currTarget) return;
              Vec3 at = currTarget->object()->Position();
              // The guard's own height is kept, so he turns towards the target without tilting up
              // or down.
              object()->LookAt({at.x, object()->Position().y, at.z});
          },
          nullptr, [this] { _anim->SetInteracting(false); }}},
        {S::WalkToIdle,
         {nullptr,
          [this] {
              SpendWorkingTime();
              ReturnToPost();
              LookForWork();
          }}},
        {S::IdleInactive, {}},
    });
}

bool StaffSatpam::Hunts(const Ref<BaseObstacleNPC>& npc) const { return npc->IsHuntedByGuard(); }

std::vector<Ref<BaseObstacleNPC>> StaffSatpam::Targets() const {
    std::vector<Ref<BaseObstacleNPC>> found;
    for (const Ref<Collider>& inside : watchedArea->Inside()) {
        Ref<BaseObstacleNPC> npc = inside->Get<BaseObstacleNPC>();
        if (npc && Hunts(npc) && npc->State() != ObstacleNPCState::Dead) found.push_back(npc);
    }
    return found;
}

// Searches the area afresh, so a target counts as gone when it has left, is dead or is no longer
// hunted. An empty currTarget counts as gone too, since Targets holds no empty entries.
bool StaffSatpam::IsTargetGone() const {
    std::vector<Ref<BaseObstacleNPC>> targets = Targets();
    return std::find(targets.begin(), targets.end(), currTarget) == targets.end();
}

void StaffSatpam::LookForWork() {
    // A chase or punch under way isn't swapped for another target, and without paid time no new
    // chase begins.
    if (staffRemainingDur <= 0 || (State() != S::Idle && State() != S::WalkToIdle)) return;
    std::vector<Ref<BaseObstacleNPC>> targets = Targets();
    if (targets.empty()) return;
    currTarget = targets.front();
    SetDestinationToTarget(Ref<Object>(currTarget->object()), true);
    _fsm.ChangeState(S::WalkToTarget);
}

void StaffSatpam::AnimEventPunchTarget() {
    constexpr int kDamage = 999;
    // The event may arrive after the state has changed or the target has slipped out; then nobody
    // is hit.
    if (State() != S::PunchingTarget || IsTargetGone()) return;
    AudioManager::Instance()->PlaySFXAtPoint("PunchHit", object()->Position());
    currTarget->TakeDamage(kDamage);
}

void StaffSatpam::AnimEventPunchDone() {
    if (State() != S::PunchingTarget && State() != S::WalkToTarget) return;
    SetDestinationToTarget(idlePos, false);
    // Has to come before LookForWork, which refuses to start from PunchingTarget or WalkToTarget.
    _fsm.ChangeState(S::WalkToIdle);
    LookForWork();
}
