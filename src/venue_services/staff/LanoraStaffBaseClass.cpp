#include "venue_services/staff/LanoraStaffBaseClass.h"

#include <algorithm>
#include <cmath>

#include "characters/NPCAnimatorControllerScript.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Random.h"
#include "engine/navigation/NavAgent.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"

DESCRIBE(LanoraStaffBaseClass) {
    FIELDS(npcIcon, staffDescStringID, idlePos, seat, walkSpeed, runSpeed);
}

namespace {
constexpr float kRepath = 0.5f;      // seconds
constexpr float kSnap = 0.25f;       // seconds
constexpr float kNearlyFull = 7190;  // seconds: no payment from here on
}  // namespace

void LanoraStaffBaseClass::OnCreated() {
    _anim = Get<NPCAnimatorControllerScript>();
    _nmAgent = Get<NavAgent>();
    _nmAgent->priority = Random::Range(0, 99);
    _nmAgent->SetEnabled(false);
}

// --- hired and paid

void LanoraStaffBaseClass::LoadStaff(bool isUnlocked) {
    isUnlocked ? Init() : object()->SetActive(false);
}

void LanoraStaffBaseClass::UnlockStaff(bool resetStaffDuration) {
    if (resetStaffDuration) staffRemainingDur = DUR_WHEN_UNLOCKED;
    object()->SetActive(true);
    Init();
}

void LanoraStaffBaseClass::Init() {
    InitFSM();
    bool isPaid = staffRemainingDur > 0;
    isPaid ? BecomeIdle() : BecomeInactive();
    StopMoving(!isPaid);
    object()->SetPose(idlePos->Position(), idlePos->Rotation());
}

void LanoraStaffBaseClass::PayStaffAddDuration(bool usePopupMaxed) {
    Ref<GameManager> game = GameManager::Instance();
    if (staffRemainingDur >= kNearlyFull) {
        if (usePopupMaxed) PopupTextManager::Instance()->Refuse("popup-staff-duration-maxed");
    } else if (game->ReduceCurrency(MoneyType::Lp, STAFF_PAY_PRICE, false)) {
        staffRemainingDur = std::min(staffRemainingDur + PAY_ADD_DURATION, STAFF_MAXIMUM_DURATION);
        if (usePopupMaxed) AudioManager::Instance()->PlaySFX("Buy");
    } else if (usePopupMaxed) {
        PopupTextManager::Instance()->Refuse("popup-no-money");
    } else {
        PopupTextManager::Instance()->topPopup->AddNotify("popup-no-money");
    }
    if (!IsInactive() || staffRemainingDur <= 0) return;
    BecomeIdle();
    StopMoving(false);
    LookForWork();
}

void LanoraStaffBaseClass::SpendIdleTime() {
    if (!LanoraManager::Instance()->IsLanoraOpen()) return;
    SpendWorkingTime();
    if (staffRemainingDur > 0) return;
    BecomeInactive();
    StopMoving(true);
}

void LanoraStaffBaseClass::SpendWorkingTime() {
    staffRemainingDur = std::max(0.f, staffRemainingDur - Time::Delta());
}

// --- moving

void LanoraStaffBaseClass::SetDestinationToTarget(const Ref<Object>& target, bool isRunning) {
    _target = target;
    Tween::CancelAll(object());
    _nmAgent->SetEnabled(true);
    following.Stop();
    following = StartRoutine(KeepDestination());
    float speed = isRunning ? runSpeed : walkSpeed;
    _nmAgent->speed = speed * (1 + LanoraManager::Instance()->staffSpeedBonus / 100);
    isRunning ? _anim->PlayRunning(true, 0) : _anim->PlayWalking(true, 0);
}

Routine LanoraStaffBaseClass::KeepDestination() {
    while (_target) {
        _nmAgent->SetDestination(_target->Position());
        co_await Seconds(kRepath);
    }
}

void LanoraStaffBaseClass::StopMoving(bool isSitting) {
    following.Stop();
    _nmAgent->SetEnabled(false);
    if (seat) seat->SetActive(isSitting);
    isSitting ? _anim->PlayIdleSitting(true, 0) : _anim->PlayIdleStanding(true, 0);
}

bool LanoraStaffBaseClass::IsNearTarget(float metres) const {
    if (!_target) return false;
    Vec3 way = _target->Position() - object()->Position();
    return std::hypot(way.x, way.z) < metres;
}

void LanoraStaffBaseClass::SnapToPosition(const Ref<Object>& pos) {
    Tween::CancelAll(object());
    Tween::Move(object(), pos->Position(), kSnap);
    Tween::Rotate(object(), pos->EulerAngles(), kSnap);
}

void LanoraStaffBaseClass::RotateToFaceDirection(const Ref<Object>& toFace) {
    Vec3 way = toFace->Position() - object()->Position();
    Tween::Rotate(object(), {0, std::atan2(way.x, way.z) * 180 / kPi, 0}, kSnap);
}

bool LanoraStaffBaseClass::ReturnToPost() {
    if (!IsNearTarget(kDistToSpot)) return false;
    bool isPaid = staffRemainingDur > 0;
    isPaid ? BecomeIdle() : BecomeInactive();
    StopMoving(!isPaid);
    SnapToPosition(idlePos);
    return true;
}
