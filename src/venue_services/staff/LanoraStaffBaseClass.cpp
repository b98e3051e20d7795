/*
 * Runs what the kinds of staff have in common: the prepaid time, the post they sit or stand at,
 * walking, and stepping out when a story needs the person. Init builds the state table of the kind
 * and starts it idle or inactive, depending on staffRemainingDur. From then on the states call
 * back into the helpers here to use up time, walk and return to the post.
 */
#include "venue_services/staff/LanoraStaffBaseClass.h"

#include <algorithm>

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/TownsPerson.h"
#include "characters/Walker.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"

DESCRIBE(LanoraStaffBaseClass) {
    FIELDS(npcIcon, staffDescStringID, idlePos, seat, person);
}

namespace {
// Stops a full price for a few seconds: at 7189 a payment still fills up to 7200, at 7190 it is
// refused.
constexpr float kNearlyFull = 7190;  // seconds: no payment from here on
}  // namespace

void LanoraStaffBaseClass::OnCreated() {
    _anim = Get<NPCAnimatorControllerScript>();
    walker = Get<Walker>();
    walker->onStuck.Add(walker.Get(), &Walker::SkipWay);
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
    if (!person.empty()) self_ = PersonHold(this, TownsPerson::Find(person), PersonRank::Staff, {.isAway = true});
    // The table must exist before BecomeIdle or BecomeInactive changes its state.
    InitFSM();
    bool isPaid = staffRemainingDur > 0;
    isPaid ? BecomeIdle() : BecomeInactive();
    StopMoving(!isPaid);
    object()->SetPose(idlePos->Position(), idlePos->Rotation());
    // Comes last, because it may start a walk that StopMoving and the pose at the post would undo.
    if (isPaid) LookForWork();
}

bool LanoraStaffBaseClass::IsAway() {
    const bool isAway = self_ && !self_.HasThem();
    // Only a change goes on from here; otherwise the body and the state stay as they are.
    if (std::exchange(isAway_, isAway) == isAway) return isAway;
    object()->Find("Body")->SetActive(!isAway);
    // Coming back is a fresh start at the post, with a new hold on the person.
    if (!isAway) return Init(), false;
    StopMoving(false);
    BecomeInactive();
    return true;
}

void LanoraStaffBaseClass::PayStaffAddDuration(bool usePopupMaxed) {
    Ref<GameManager> game = GameManager::Instance();
    if (staffRemainingDur >= kNearlyFull) {
        if (usePopupMaxed) PopupTextManager::Instance()->Refuse("popup-staff-duration-maxed");
    } else if (game->ReduceCurrency(MoneyType::Lp, STAFF_PAY_PRICE, false)) {
        // The cap swallows the rest: 6900 + 600 gives 7200.
        staffRemainingDur = std::min(staffRemainingDur + PAY_ADD_DURATION, STAFF_MAXIMUM_DURATION);
        if (usePopupMaxed) AudioManager::Instance()->PlaySFX("Buy");
    } else if (usePopupMaxed) {
        PopupTextManager::Instance()->Refuse("popup-no-money");
    } else {
        PopupTextManager::Instance()->topPopup->AddNotify("popup-no-money");
    }
    // Only somebody who sits unpaid is woken. Staff at work just go on with more time, and one who
    // is away is inactive too, so isAway_ keeps them from being woken here.
    if (!IsInactive() || isAway_ || staffRemainingDur <= 0) return;
    BecomeIdle();
    StopMoving(false);
    LookForWork();
}

void LanoraStaffBaseClass::SpendIdleTime() {
    if (!LanoraManager::Instance()->IsLanoraOpen()) return;
    SpendWorkingTime();
    if (staffRemainingDur <= 0) SitDownUnpaid();
}

void LanoraStaffBaseClass::SitDownUnpaid() {
    BecomeInactive();
    StopMoving(true);
    PopupTextManager::Instance()->topPopup->AddNotify("staff-unpaid");
}

void LanoraStaffBaseClass::SpendWorkingTime() {
    // Stops at zero without changing the state, so a job under way is finished first.
    staffRemainingDur = std::max(0.f, staffRemainingDur - Time::Delta());
}

// --- moving

void LanoraStaffBaseClass::SetDestinationToTarget(const Ref<Object>& target, bool isRunning) {
    walker->speedFactor = 1 + LanoraManager::Instance()->staffSpeedBonus / 100;
    walker->Follow(target, isRunning);
    isRunning ? _anim->PlayRunning(true, 0) : _anim->PlayWalking(true, 0);
}

void LanoraStaffBaseClass::StopMoving(bool isSitting) {
    walker->Stop();
    if (seat) seat->SetActive(isSitting);
    isSitting ? _anim->PlayIdleSitting(true, 0) : _anim->PlayIdleStanding(true, 0);
}

bool LanoraStaffBaseClass::HasReached(float metres) const { return walker->IsNear(metres) || walker->HasArrived(); }

bool LanoraStaffBaseClass::ReturnToPost() {
    // kDistToSpot is 0.75 * 1.25, about 0.94 metres; SnapTo below closes that gap.
    if (!HasReached(kDistToSpot)) return false;
    if (staffRemainingDur > 0) {
        BecomeIdle();
        StopMoving(false);
    } else {
        SitDownUnpaid();
    }
    walker->SnapTo(idlePos);
    return true;
}
