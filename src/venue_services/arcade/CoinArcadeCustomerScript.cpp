/*
 * Leads an arcade guest from the spawn point to his machine and out again. He walks and pays, but
 * the machine keeps the time: after Play he idles until it calls CustomerDonePakeSetup or
 * BikinExit. Begin has to run first on either way in, as it fills the references that the rest
 * uses and reserves the machine.
 */
#include "venue_services/arcade/CoinArcadeCustomerScript.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/Walker.h"
#include "core/LevelXPManager.h"
#include "engine/animation/Animator.h"
#include "events/EventChanceSpawnStains.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue_services/RatingManager.h"
#include "venue_services/arcade/CoinArcadeMachineScript.h"
#include "venue_services/arcade/CoinArcadeManager.h"

DESCRIBE(CoinArcadeCustomerScript) { FIELDS(canvas); }

void CoinArcadeCustomerScript::Begin(const Ref<CoinArcadeMachineScript>& machine, const Ref<Object>& exit) {
    targetedSetup = machine;
    despawnPoint = exit;
    walker = Get<Walker>();
    walker->onStuck.Add(walker.Get(), &Walker::SkipWay);
    anim = Get<NPCAnimatorControllerScript>();
    object()->GetInChildren<Animator>()->ReplaceClip("Armature_Sitting Playing PC", machine->custPlayingAnim);
    machine->Reserve(Ref<CoinArcadeCustomerScript>(this));
}

void CoinArcadeCustomerScript::Spawned(const Ref<CoinArcadeMachineScript>& machine, const Ref<Object>& exit) {
    Begin(machine, exit);
    Vec3 game = machine->custStandPos->Position();
    if (!walker->CanWalk(object()->Position(), game) || !walker->CanWalk(game, exit->Position())) {
        // Begin has already reserved the machine, so it must be released here or it would wait for
        // this guest forever.
        machine->CustomerLeft(Ref<CoinArcadeCustomerScript>(this));
        return CoinArcadeManager::Instance()->DespawnCustomer(Ref<CoinArcadeCustomerScript>(this));
    }
    walker->Follow(machine->custStandPos);
    anim->PlayWalking(true, 0);
}

// For a guest restored from a save. He starts no billing; the machine puts back the paid and
// played time itself.
void CoinArcadeCustomerScript::SpawnedOnPC(const Ref<CoinArcadeMachineScript>& machine, const Ref<Object>& exit) {
    Begin(machine, exit);
    Play();
}

void CoinArcadeCustomerScript::Play() {
    state = CustomerState::OnPC;
    walker->Stop();
    walker->SnapTo(targetedSetup->custStandPos);
    anim->PlayIdleSitting(false, 1);
}

void CoinArcadeCustomerScript::OnUpdate() {
    if (!walker) return;
    // The machine can vanish while he walks or plays. Without this check a playing guest would sit
    // there for good, as nothing would end his time.
    if (!targetedSetup && state != CustomerState::WalkToDespawn) return BikinExit();  // taken away whole
    if (state == CustomerState::OnPC) return;
    if (!walker->IsNear(1) && !walker->HasArrived()) return;
    if (state == CustomerState::WalkToDespawn) {
        return CoinArcadeManager::Instance()->DespawnCustomer(Ref<CoinArcadeCustomerScript>(this));
    }
    // He takes his place first; CallBilling then starts the machine's clock.
    Play();
    targetedSetup->CallBilling(CoinArcadeManager::Instance()->GetRandomBillingDuration());
}

void CoinArcadeCustomerScript::CustomerDonePakeSetup(float billing, float bonus) {
    Ref<EventChanceSpawnStains> stains = CoinArcadeManager::Stains();
    // Read before Execute, so that whatever it does to the floor doesn't count against this same
    // guest. Without a stains object the floor counts as clean.
    bool isDirty = stains && stains->IsDirty();
    if (isDirty) RatingManager::Instance()->ReduceXP(RatingManager::Instance()->xpReductionLantaiKotor);
    if (stains) stains->Execute(Ref<Object>(object()));
    const CoinArcadeManager::BillingClass& offer = CoinArcadeManager::Instance()->GetBillingClass(billing);
    float price = offer.BillingPriceCoin + bonus;
    targetedSetup->CustomerBayar(price);
    canvas->ActivateBayarPanel(price, LevelXPManager::Instance()->AddXP(offer.xpReward), MoneyType::Coin, false, isDirty);
    canvas->HideAllPanel(4);
    BikinExit();
}

void CoinArcadeCustomerScript::BikinExit() {
    // A guest who is already leaving must not release the machine or set out a second time.
    if (state == CustomerState::WalkToDespawn) return;
    // After a finished game or a pickup the machine has already let go of him, and this call
    // changes nothing.
    if (targetedSetup) targetedSetup->CustomerLeft(Ref<CoinArcadeCustomerScript>(this));
    state = CustomerState::WalkToDespawn;
    walker->SetAvoidance(false);
    walker->Follow(despawnPoint);
    anim->PlayWalking(true, 0);
}
