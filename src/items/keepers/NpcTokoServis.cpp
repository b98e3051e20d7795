/*
 * Repairs a broken part for money, over a number of hammer strokes. Interact chooses the talk,
 * FixPart takes the payment and locks the part and the trigger, and Finish unlocks both after the
 * last stroke. Strokes are counted in OnStroke, called by the keeper's animation or, while the
 * keeper is away, by the Hammer routine.
 */
#include "items/keepers/NpcTokoServis.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/TownsPerson.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/render/ParticleEmitter.h"
#include "items/keepers/Counter.h"
#include "items/keepers/OnTriggerEnterServicePlaceable.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"
#include "venue/stations/IPickableRusak.h"

DESCRIBE(NpcTokoServis) {
    FIELDS(servicePlaceable, interactTrigger, dialogScript, interactDialogID, noHaveItemDialogID, noHaveMoneyDialogID,
           fixingParticle, _anim, strokes);
    OPERATIONS(Interact, FixPart, OnStroke);
}

void NpcTokoServis::Interact() {
    if (!servicePlaceable->IsRusak()) return Counter::Talk(dialogScript, noHaveItemDialogID);
    float price = servicePlaceable->GetHarga();
    if (GameManager::Instance()->moneyLp() < price) return Counter::Talk(dialogScript, noHaveMoneyDialogID);
    CutsceneCalls calls;
    calls.substitutions = {{"{money}", std::to_string(int(price))}};
    Counter::Talk(dialogScript, interactDialogID, calls);
}

void NpcTokoServis::FixPart() {
    // An answer given during a repair must not charge again or restart the count.
    if (strokesLeft > 0 || !servicePlaceable->IsRusak()) return;
    // Nothing has been changed yet, so a failed payment leaves the part and the shop as they were.
    if (!GameManager::Instance()->ReduceCurrency(MoneyType::Lp, servicePlaceable->GetHarga(), true)) return;
    AudioManager::Instance()->PlaySFX("Buy");
    servicePlaceable->Part()->Get<IPickableRusak>()->RepairBegins();
    strokesLeft = strokes;
    servicePlaceable->SetPickable(false);
    interactTrigger->object()->SetActive(false);
    if (fixingParticle) fixingParticle->Play();
    // Looked up at the first repair and kept for later ones.
    if (!_anim) _anim = TownsPerson::Find(Get<Counter>()->keeper)->Get<NPCAnimatorControllerScript>();
    StartRoutine(Hammer());
}

/// The end of a talk puts its people back into their usual pose.
Routine NpcTokoServis::Hammer() {
    while (dialogScript->IsPlaying()) co_await NextFrame();
    // One more frame, so that the pose set next isn't undone by the end of the talk.
    co_await NextFrame();
    _anim->SetInteracting(true, false, 0);
    constexpr float kStroke = 1;  // seconds: their apprentice works at the back
    while (strokesLeft > 0) {
        co_await Seconds(kStroke);
        // While the keeper is here their motion does the counting, and a stroke from here as well
        // would count double. Away, 6 strokes take about 6 seconds.
        if (!Get<Counter>()->IsKeeperHere()) OnStroke();
    }
}

void NpcTokoServis::OnStroke() {
    // The motion may hit once more after the last stroke; that must not take the count below zero
    // or finish twice.
    if (strokesLeft == 0) return;
    AudioManager::Instance()->PlaySFXAtPoint("Hammer", object()->Position());
    if (--strokesLeft == 0) Finish();
}

void NpcTokoServis::Finish() {
    // Asked again because the strokes took time since FixPart checked it.
    if (servicePlaceable->IsRusak()) servicePlaceable->Part()->Get<IPickableRusak>()->FixRusak();
    servicePlaceable->SetPickable(true);
    interactTrigger->object()->SetActive(true);
    if (fixingParticle) fixingParticle->Stop();
    _anim->SetInteracting(false);
}
