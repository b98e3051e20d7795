/*
 * Picks the nearest active stain, walks there, sweeps it after animDuration and turns home,
 * looking for the next stain on the way. The states share currTarget, which the player may sweep
 * first, so it is tested again before it is used. LookForWork is the only place that chooses a
 * target, and it runs in every frame of Idle and WalkToIdle.
 */
#include "venue_services/staff/StaffCleaner.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "events/EventChanceSpawnStains.h"
#include "interaction/tools/StainTargetInteractBroom.h"
#include "venue/LanoraManager.h"
#include "venue_services/arcade/CoinArcadeManager.h"

DESCRIBE(StaffCleaner) {
    FIELDS(animDuration, distToTarget);
}

using S = StaffRobotPembersihStateEnum;

void StaffCleaner::InitFSM() {
    _fsm.Initialize({
        {S::Idle,
         {nullptr,
          [this] {
              SpendIdleTime();
              LookForWork();  // also what lay there before, or was loaded later
          }}},
        {S::WalkToTarget,
         {nullptr,
          [this] {
              SpendWorkingTime();
              // Tested before the distance, so that the cleaner turns back at once and never faces
              // a stain that is gone.
              if (IsTargetGone()) return WalkHome();
              if (!HasReached(distToTarget)) return;
              StopMoving(false);
              walker->TurnTowards(currTarget);
              _fsm.ChangeState(S::Cleaning);
          }}},
        {S::Cleaning,
         {[this] { _anim->SetInteracting(true, false, 0); },
          [this] {
              SpendWorkingTime();
              if (_fsm.StateElapseTime > animDuration) Sweep();
          },
          nullptr, [this] { _anim->SetInteracting(false); }}},
        {S::WalkToIdle,
         {nullptr,
          [this] {
              SpendWorkingTime();
              // May already have switched to Idle or IdleInactive; LookForWork accepts the first
              // and refuses the second.
              ReturnToPost();
              LookForWork();
          }}},
        {S::IdleInactive, {}},
    });
}

/// Swept by the player meanwhile.
bool StaffCleaner::IsTargetGone() const {
    return !currTarget || !currTarget->IsActive();
}

void StaffCleaner::LookForWork() {
    constexpr float kOtherFloor = 100;  // how much farther away a height counts
    // A target is never swapped in the middle of a walk to it or of the sweeping.
    if (staffRemainingDur <= 0 || !_fsm.StateInitialized || (State() != S::Idle && State() != S::WalkToIdle)) return;
    float nearest = std::numeric_limits<float>::max();
    currTarget = nullptr;
    for (const auto& stains : {LanoraManager::Instance()->spawnStainManager, CoinArcadeManager::Stains()}) {
        if (!stains) continue;
        for (const Ref<Object>& stain : stains->ActiveStains()) {
            if (!stain || !stain->IsActive()) continue;
            // A stain 3 metres higher counts as 300 metres away, so one 20 metres off on the same
            // floor is taken first.
            float far = glm::length((stain->Position() - object()->Position()) * Vec3(1, kOtherFloor, 1));
            if (far >= nearest) continue;
            nearest = far;
            currTarget = stain;
        }
    }
    if (!currTarget) return;
    SetDestinationToTarget(currTarget, false);
    _fsm.ChangeState(S::WalkToTarget);
}

void StaffCleaner::Sweep() {
    // If the stain vanished during the animation, there is nothing to interact with and the
    // cleaner just goes home.
    if (!IsTargetGone()) currTarget->Get<StainTargetInteractBroom>()->Interacted({});
    WalkHome();
}

void StaffCleaner::WalkHome() {
    SetDestinationToTarget(idlePos, false);
    _fsm.ChangeState(S::WalkToIdle);
}
