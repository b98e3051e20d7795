/*
 * Runs one customer's visit as a state machine, set up by Spawned or SpawnedOnPC and driven from
 * OnUpdate. The usual path leads from the walk to the seat, where the station takes over until it
 * calls CustomerDonePakeSetup, then perhaps by a toilet stall to the place to pay, and through
 * BikinExit to the despawn point. Walking states poll HasArrived, and the timed ones share a
 * single timer that is reset before they begin. A customer holds a station or a stall on its way,
 * and whichever exit it takes has to give that back.
 */
#include "venue/customers/CustomerScript.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/RagdollController.h"
#include "characters/Walker.h"
#include "core/CoreExtension.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "engine/physics/Collider.h"
#include "events/EventChanceSpawnStains.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "persistence/OfflineDataManager.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScript.h"
#include "quests/QuestManager.h"
#include "venue/ToiletSystem.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue/customers/ObjectsOnCustomerScript.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue_services/RatingManager.h"

DESCRIBE(CustomerScript) {
    FIELDS(sitPosOffset, sitPosOffsetConsole, sitPosOffsetStanding, canvas,
           standingCanvasPos, pcSitCanvasPos, consoleSitCanvasPos, chanceToOrderFood,
           foodOrderRandomDelay, foodToOrder, giveItemInteraction, foodPayMultiplier, OnDoneOrderingFood,
           inToiletRandomDur, triggerInteractBayar, modelDuitDiTangan, percentageChanceKabur, baseballHitTrigger,
           objectsOnHead, objectsOnRightHand, objectsOnLeftHand, canBeHackerman);
    OPERATIONS(OnInteractAcceptBayar, FoodGiven, BaseballBatHit);
}

namespace {
constexpr float kArrival = 1;        // metres
constexpr float kDeadDuration = 7;   // seconds on the ground
constexpr float kAsOwed = -1;        // in place of a new amount
constexpr const char* kSittingClip = "Armature_Sitting Idle";

void Show(const Ref<Object>& object, bool shown) {
    if (object) object->SetActive(shown);
}
// Takes a pointer to a member, so that the amount is read only when a RatingManager exists. The
// unary star binds first: the argument below means (*rating).*amount.
void LoseRating(float RatingManager::*amount) {
    if (!RatingManager::HasInstance()) return;
    Ref<RatingManager> rating = RatingManager::Instance();
    rating->ReduceXP(*rating.*amount);
}
}  // namespace

void CustomerScript::OnCreated() {
    walker = Get<Walker>();
    walker->onStuck.Add(this, &CustomerScript::GiveUpBeingStuck);
    anim = Get<NPCAnimatorControllerScript>();
    collider = Get<Collider>();
    // Fixed once per customer: a later change of custPatienceIncrease doesn't reach those already
    // here.
    durNungguBayar = CustomerSpawnerScript::DUR_CUST_NUNGGU_BAYAR + LanoraManager::Instance()->custPatienceIncrease;
    foodOrderDelay = Random::Range(foodOrderRandomDelay.x, foodOrderRandomDelay.y);
    Show(modelDuitDiTangan, false);
    Show(baseballHitTrigger, false);
}

// The slots of a state are enter, update, one that stays empty here, and exit. The helper binds a
// method to this customer; trailing slots may be left out.
void CustomerScript::InitFSM() {
    auto call = [this](void (CustomerScript::*method)()) { return [this, method] { (this->*method)(); }; };
    using C = CustomerScript;
    using S = CustomerState;
    fsm.Initialize({
        {S::WalkToPC, {nullptr, call(&C::WalkToPCUpdate)}},
        {S::OnPC, {call(&C::OnPcEnter), call(&C::OnPCUpdate), nullptr, call(&C::OnPCExit)}},
        {S::WalkToTempatBayar, {nullptr, call(&C::WalkToTempatBayarUpdate)}},
        {S::NungguBayar, {call(&C::NungguBayarEnter), call(&C::NungguBayarUpdate), nullptr, call(&C::NungguBayarExit)}},
        {S::WalkToDespawn, {nullptr, call(&C::WalkToDespawnUpdate)}},
        {S::HackingPC, {[this] { Show(baseballHitTrigger, true); }, nullptr, nullptr, call(&C::HackingExit)}},
        {S::Annoyed, {call(&C::AnnoyedEnter), nullptr, nullptr, call(&C::AnnoyedExit)}},
        {S::Dead, {call(&C::DeadEnter), call(&C::DeadUpdate)}},
        {S::WalkToToilet, {nullptr, call(&C::WalkToToiletUpdate)}},
        {S::IdleInToilet, {nullptr, call(&C::IdleInToiletUpdate)}},
    });
}

// A customer exists before Spawned or SpawnedOnPC has called InitFSM, and until then there is no
// state to update.
void CustomerScript::OnUpdate() {
    if (fsm.StateInitialized) fsm.Update();
}

// --- coming

void CustomerScript::Spawned(const Ref<Object>& spawnPoint, const Ref<LanoraTableScript>& targetPC,
                             const Ref<Object>& exit) {
    InitFSM();
    despawnPoint = exit;
    targetedSetup = targetPC;
    // Cleared before the paths are tested, so that a customer who is turned away doesn't leave the
    // station marked.
    targetPC->SetSpawningCust(false);
    Ref<Object> seat = targetPC->GetCustPos();
    // Both legs count, from the street to the seat and from the seat to the place to pay;
    // otherwise a customer could play and never reach the desk. The test stands before the
    // reservation, so Despawn has no station to give back.
    if (!walker->CanWalk(spawnPoint->Position(), seat->Position()) ||
        !walker->CanWalk(seat->Position(), LanoraManager::Instance()->pcOP->GetRandomCustBayarPos())) {
        return Despawn();
    }
    targetPC->CustomerReserveSetup(this);
    Show(triggerInteractBayar, false);
    ShowOrder(false);
    TakeClipsOfSetup();
    GoTo(seat->Position(), CustomerState::WalkToPC);
}

void CustomerScript::SpawnedOnPC(const Ref<LanoraTableScript>& targetPC, const Ref<Object>& exit) {
    InitFSM();
    despawnPoint = exit;
    targetedSetup = targetPC;
    targetPC->SetSpawningCust(false);
    if (!walker->CanWalk(targetPC->object()->Position(), LanoraManager::Instance()->pcOP->GetRandomCustBayarPos())) {
        // The parameter is a reference to somebody else's Ref; a copy of its own keeps the station
        // at hand after Despawn.
        Ref<LanoraTableScript> setup = targetPC;
        Despawn();
        return setup->CustomerNotSpawned();
    }
    targetPC->LoadCustomerSpawnedOnPC(this);
    Show(triggerInteractBayar, false);
    ShowOrder(false);
    TakeClipsOfSetup();
    SnapToSeat();
    StopMoving(true, true, 0);
    // Goes straight to the seat without CallBilling, unlike WalkToPCUpdate: no new billing is
    // proposed for this customer.
    fsm.ChangeState(CustomerState::OnPC);
    anim->PlayIdleSitting(false, kSitPlaying);
}

/// Each kind of station has its own ways of waiting and playing.
void CustomerScript::TakeClipsOfSetup() {
    Ref<Animator> body = object()->GetInChildren<Animator>();
    auto take = [&](const char* name, const std::vector<Asset<AnimationClip>>& clips) {
        // An empty list leaves the clip as it is, so a station needs to supply just the poses in
        // which it differs.
        if (!clips.empty()) body->ReplaceClip(name, CoreExtension::GetRandomItem(clips));
    };
    const CustomerSetupAnimClass& clips = LanoraManager::Instance()->GetCustOnSetupAnim(targetedSetup);
    take(kSittingClip, clips.waitForBillingAnim);
    take("Armature_Sitting Playing PC", clips.playingAnim);
    take("Armature_Sitting Annoyed", clips.annoyedAnim);
    take("Idle Baru 1", LanoraManager::Instance()->custNungguBayarIdleAnims);
}

// Two distances must agree. With the seat 0.8 m away through the wall but 12 m of path left, the
// customer walks on; at 0.8 m and 1 m it sits down.
void CustomerScript::WalkToPCUpdate() {
    constexpr float kLastSteps = 1.5f;  // metres: from the street, a seat at the window is near, but the way is long
    if (!HasArrived() || Get<NavAgent>()->RemainingDistance() > kLastSteps) return;
    SnapToSeat();
    StopMoving(true, true, 0);
    fsm.ChangeState(CustomerState::OnPC);
    timer = 0;
    canvas->ActivatePatienceWaitBillingPanel(targetedSetup);
    targetedSetup->CallBilling(LanoraManager::Instance()->GetRandomBillingDuration());
    LanoraManager::Instance()->OnCustomerSeated(this);
}

// --- at the station

void CustomerScript::OnPcEnter() {
    Ref<Object> place = standingCanvasPos;
    if (targetedSetup && targetedSetup->Kind() == StationKind::PC) place = pcSitCanvasPos;
    if (targetedSetup && targetedSetup->Kind() == StationKind::Console) place = consoleSitCanvasPos;
    // Without a marker for this kind of station, the canvas stays where it was.
    if (place) canvas->object()->SetPosition(place->Position());
}

// A change to HackingPC or Annoyed leaves OnPC as well, so the food order ends and the held
// objects vanish then too, although the customer keeps its station.
void CustomerScript::OnPCExit() {
    if (standingCanvasPos) canvas->object()->SetPosition(standingCanvasPos->Position());
    EndOrder();
    LeaveSeat();
}

// BikinExit and MatiKenaBomb call this besides the exit of OnPC, so one departure may pass here
// twice.
void CustomerScript::LeaveSeat() {
    for (const auto& socket : {objectsOnHead, objectsOnRightHand, objectsOnLeftHand}) {
        if (socket) socket->DespawnAllObjects();
    }
}

void CustomerScript::BillingAccepted(bool calledOnLoad, bool loadAsHacker, bool loadBocil) {
    hasBillingAccepted = true;
    anim->PlayIdleSitting(false, kSitPlaying);
    canvas->HideAllPanel(0);
    if (calledOnLoad) {
        // If both flags are set, the hacker wins.
        if (loadAsHacker || loadBocil) SetTrouble(loadAsHacker ? CustomerTrouble::Hacker : CustomerTrouble::Kid);
        LanoraManager::Instance()->OnCustomerRestored(this);
    } else {
        LanoraManager::Instance()->OnBillingAccepted(this);
    }
    // Comes last because SetTrouble, called above on loading, lowers chanceToOrderFood, and that
    // has to be in place before the customer makes up its mind.
    CheckAndInitFoodOrder();
}

// The chance isn't put back when the trouble passes: AnnoyedExit and HackingExit reset just the
// trouble.
void CustomerScript::SetTrouble(CustomerTrouble by) {
    trouble = by;
    if (by != CustomerTrouble::None) chanceToOrderFood = -1;
}

// Complaints add up: a customer annoyed by the kid on a dirty floor costs two rating reductions.
// One of them is enough to clear isGoodRating, and then the payment brings no rating XP either.
void CustomerScript::CustomerDonePakeSetup(float billing, float bonus) {
    Ref<LanoraManager> venue = LanoraManager::Instance();
    venue->OnCustomerDone(this);
    if (_isAnnoyed) {
        LoseRating(&RatingManager::xpReductionCustomerDigangguBocil);
        isGoodRating = false;
        isAngry = true;
    }
    if (venue->spawnStainManager && venue->spawnStainManager->IsDirty()) {
        LoseRating(&RatingManager::xpReductionLantaiKotor);
        isGoodRating = false;
        isJijik = true;
    }
    if (venue->isInternetDown) {
        LoseRating(&RatingManager::xpReductionCustomerDoneBillingMatiInternet);
        canvas->ActivateAngry();
        isGoodRating = false;
        isAngry = true;
    }
    // Comes after the IsDirty test, so what happens to the floor now can't count against this same
    // customer.
    if (venue->spawnStainManager) venue->spawnStainManager->Execute(object());
    // Kept before the customer sets off, because AmountOwed reads both from the walk to the toilet
    // onwards.
    bayarBillingHour = billing;
    bayarBonusBilling = bonus;
    Ref<ToiletSystem> toilets = venue->toiletSystem;
    // A newcomer waits for the first money and has nothing else to do.
    targetedToilet = toilets && !QuestManager::IsTutorialRunning() ? toilets->GetEmptyStall() : nullptr;
    // Whatever the player put before the toilets' door.
    if (targetedToilet && !walker->CanWalk(object()->Position(), targetedToilet->custWalkTarget->Position())) targetedToilet = nullptr;
    if (targetedToilet) {
        inToiletDur = Random::Range(inToiletRandomDur.x, inToiletRandomDur.y);
        GoTo(targetedToilet->custWalkTarget->Position(), CustomerState::WalkToToilet);
        toilets->CustomerReserveStall(targetedToilet, this);
    } else {
        GoToPay();
    }
}

// --- the toilet

void CustomerScript::WalkToToiletUpdate() {
    if (!HasArrived()) return;
    // IdleInToiletUpdate measures the stay with this timer, up to the inToiletDur drawn
    // beforehand.
    timer = 0;
    object()->GetInChildren<Animator>()->ReplaceClip(kSittingClip, {});  // at some stations one stands
    StopMoving(true, true, 0);
    walker->Warp(targetedToilet->custInStallPos);
    fsm.ChangeState(CustomerState::IdleInToilet);
    canvas->HideAllPanel(0);
}

void CustomerScript::IdleInToiletUpdate() {
    timer += Time::Delta();
    if (timer <= inToiletDur) return;
    timer = 0;
    // The stall was entered by a warp and not on foot, so the customer is put back on the walkable
    // spot before GoToPay sends it on.
    walker->Warp(targetedToilet->custWalkTarget);
    GoToPay();
    LanoraManager::Instance()->toiletSystem->CustomerLeaveStall(targetedToilet);
}

// --- leaving

void CustomerScript::Kabur(float billing, float bonus) {
    // Tells Punched that there is money to collect from this customer.
    isKabur = true;
    // Both amounts have to be given; if either is -1, the earlier pair stays, as when patience
    // runs out at the desk.
    if (billing != kAsOwed && bonus != kAsOwed) {
        bayarBillingHour = billing;
        bayarBonusBilling = bonus;
    }
    BikinExit(-1, true, false, 0);
    // Shown after BikinExit, since leaving HackingPC passes through HackingExit, which hides this
    // same trigger.
    Show(baseballHitTrigger, true);
}

// The common way out, whatever the customer was doing. The state at the start decides what it has
// to give back: the station, the stall, or neither. The rating isn't reduced for one who never sat
// down or is already on its way out.
void CustomerScript::BikinExit(float reduceRating, bool isRunning, bool isRandomAnim, int notRandomAnimType) {
    CustomerState from = State();
    if (reduceRating > 0 && from != CustomerState::WalkToPC && from != CustomerState::WalkToDespawn &&
        RatingManager::HasInstance()) {
        RatingManager::Instance()->ReduceXP(reduceRating);
    }
    LeaveSeat();
    switch (from) {
        // The dead stay where they lie until DeadUpdate removes them; MatiKenaBomb has already
        // told the venue.
        case CustomerState::Dead: return;
        // Remembered because the state is about to change: Punched then knows that nothing is
        // owed. The station is given back as for the others below.
        case CustomerState::HackingPC: _isHacker = true; [[fallthrough]];
        case CustomerState::WalkToPC:
        case CustomerState::OnPC:
        case CustomerState::Annoyed: targetedSetup->CustomerLeft(this); break;
        case CustomerState::WalkToTempatBayar:
        case CustomerState::NungguBayar: walker->SetAvoidance(true); break;
        case CustomerState::WalkToToilet:
        case CustomerState::IdleInToilet: LanoraManager::Instance()->toiletSystem->CustomerLeaveStall(targetedToilet); break;
        case CustomerState::WalkToDespawn: break;
    }
    Show(triggerInteractBayar, false);
    GoTo(despawnPoint->Position(), CustomerState::WalkToDespawn, isRunning, isRandomAnim, notRandomAnimType);
    LanoraManager::Instance()->OnCustomerLeaves(this);
}

// Sends away those still on their way to the seat; anyone further along is left alone.
void CustomerScript::UsirCustBelomSampe() {
    if (State() == CustomerState::WalkToPC) BikinExit(-1, false, false, 0);
}

void CustomerScript::WalkToDespawnUpdate() {
    if (HasArrived()) Despawn();
}

void CustomerScript::Despawn() {
    CustomerSpawnerScript::Instance()->DespawnCustomer(this);
}

// --- troubles

void CustomerScript::SetStateMatiListrik() {
    // A change of looks alone: the state stays OnPC, so the food order isn't ended. Hackers and
    // annoyed customers keep their own pose.
    if (State() != CustomerState::OnPC) return;
    anim->PlayIdleSitting(false, kSitAnnoyed);
    canvas->ActivateFrustrated();
}

// Picks up by the station's state: in use means playing again, anything else means waiting for the
// billing with the patience panel.
void CustomerScript::ReturnStateFromMatiListrik() {
    if (State() != CustomerState::OnPC || !targetedSetup) return;
    bool isPlaying = targetedSetup->State() == PCState::InUse;
    anim->PlayIdleSitting(false, isPlaying ? kSitPlaying : kSitWaiting);
    if (!isPlaying) return canvas->ActivatePatienceWaitBillingPanel(targetedSetup);
    canvas->HideAllPanel(0);
    // HideAllPanel has just cleared the canvas, so a running order has to be shown again.
    if (IsOrderingFood()) ShowOrder(true);
}

void CustomerScript::AnnoyedEnter() {
    anim->PlayIdleSitting(false, kSitAnnoyed);
    canvas->ActivateFrustrated();
}
void CustomerScript::AnnoyedExit() {
    anim->PlayIdleSitting(false, kSitPlaying);
    canvas->HideAllPanel(0);
    trouble = CustomerTrouble::None;
}
// Runs on being caught as well as on getting away, so the bat's trigger doesn't outlast the
// hacking.
void CustomerScript::HackingExit() {
    Show(baseballHitTrigger, false);
    trouble = CustomerTrouble::None;
}
void CustomerScript::PlayHackingAnim(bool value) { anim->PlayIdleSitting(false, value ? kSitHacking : kSitPlaying); }
void CustomerScript::SetCustomerScared() { canvas->SetScared(); }

// Owes() is 0 for a customer still playing, so it runs out without paying. One who owes runs on to
// the target it already had, in the same state; if it stands at the desk or in a stall, it stays
// there.
void CustomerScript::TakeFright() {
    constexpr int kScaredRun = 1;
    SetCustomerScared();
    if (Owes() <= 0) return BikinExit(-1, true, false, kScaredRun);
    if (walker->IsWalking()) GoTo(walker->Target(), State(), true, false, kScaredRun);
}

void CustomerScript::MatiKenaBomb(const Ref<Object>& bombPos) {
    if (State() == CustomerState::Dead) return;
    constexpr float kForce = 100;
    LeaveSeat();
    // After its time is up the customer still points to the station, which may have somebody else
    // by now; hence the comparison.
    if (targetedSetup && targetedSetup->Customer() == this) targetedSetup->CustomerLeft(this);
    if (LanoraManager::Instance()->toiletSystem) LanoraManager::Instance()->toiletSystem->CustomerLeaveStall(targetedToilet);
    fsm.ChangeState(CustomerState::Dead);
    LanoraManager::Instance()->OnCustomerLeaves(this);
    auto ragdoll = Get<RagdollController>();
    // Without a ragdoll the customer keeps its animator and collider, and still disappears when
    // deadTimer runs out.
    if (!ragdoll) return;
    // An animator left on would go on posing the body against the ragdoll.
    if (auto body = object()->GetInChildren<Animator>()) body->SetEnabled(false);
    // Has to follow the change to Dead, because NungguBayarExit turns the collider on again.
    if (collider) collider->SetEnabled(false);
    ragdoll->SetRagdoll(true, bombPos, kForce);
}

void CustomerScript::DeadEnter() {
    StopMoving(false, true, 0);
    canvas->HideAllPanel(0);
    deadTimer = kDeadDuration;
}
void CustomerScript::DeadUpdate() {
    deadTimer -= Time::Delta();
    if (deadTimer <= 0) Despawn();
}

// --- what it plays with

void CustomerScript::SpawnObjectOnHead(const std::string& itemID) {
    if (objectsOnHead) objectsOnHead->SpawnObject(itemID, targetedSetup);
}
void CustomerScript::SpawnObjectOnRightHand(const std::string& itemID) {
    if (objectsOnRightHand) objectsOnRightHand->SpawnObject(itemID, targetedSetup);
}
void CustomerScript::SpawnObjectOnLeftHand(const std::string& itemID) {
    if (objectsOnLeftHand) objectsOnLeftHand->SpawnObject(itemID, targetedSetup);
}

// A metre is enough for seat and stall, where SnapToSeat or a warp does the rest; waiting to pay
// asks for 0.3 m on top.
bool CustomerScript::HasArrived() const { return walker->IsNear(kArrival); }

void CustomerScript::SnapToSeat() {
    Ref<Object> seat = targetedSetup->GetCustPos();
    StationKind kind = targetedSetup->Kind();
    Vec3 offset = kind == StationKind::PC        ? sitPosOffset
                  : kind == StationKind::Console ? sitPosOffsetConsole
                                                 : sitPosOffsetStanding;
    // The offset is turned with the seat: (0, 0, 1) at a seat rotated by 180 degrees about the
    // vertical moves the customer by (0, 0, -1).
    walker->SnapTo(seat->Position() + seat->Rotation() * offset, seat->EulerAngles());
}
