/*
 * Takes one machine through its cycle: idle, a look at the spot, cooking, the dish, the end of the
 * animation, then idle or broken. The player enters through Interact and the cook through
 * FoodStaffInteract; both meet in StartCooking. Who cooks what is kept in isInteracting,
 * foodToSpawn and foodStaffInteracting until BecomeIdle clears them. OnUpdate's timer brings out
 * the dish, but the machine is free again only after AnimEventAnimationDone. Broken has no flag of
 * its own: it is read from whether the repair object is active.
 */
#include "venue_services/FoodMachineScript.h"

#include "characters/EnemyHealthDisplay.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/render/ParticleEmitter.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/tools/Wrench.h"
#include "player/PlayerHold.h"
#include "ui/PopupTextManager.h"
#include "venue_services/OnTriggerInteractFire.h"
#include "venue_services/staff/StaffFood.h"

DESCRIBE(FoodMachineInteractableContainer) {
    FIELDS(foodType, pickableToSpawn, spawnPos, animationTriggerName, interactactionTrigger,
           spawnAreaTriggerDetector, interactingVisualGameobjects, interactingParticle);
}
DESCRIBE(FoodMachineScript) {
    FIELDS(interactables, anim, progressBar, onTargetInteractPickableMinigame, onFireInteract,
           totalCounterForMalfunction, staffInteractPos);
    OPERATIONS(Interact, SetRusak, FixEventRusak, ForceFinish, AnimEventSpawnPickable,
               AnimEventAnimationDone);
}
DESCRIBE(OnTriggerInteractFoodMachine) {
    FIELDS(foodMachine, foodType);
}

void OnTriggerInteractFoodMachine::Execute() {
    TriggerEventBaseClass::Execute();
    foodMachine->Interact(foodType);
}

void FoodMachineInteractableContainer::SetCooking(bool isCooking) const {
    for (const Ref<Object>& visual : interactingVisualGameobjects) {
        if (visual) visual->SetActive(isCooking);
    }
    if (!interactingParticle) return;
    for (const auto& particles : interactingParticle->GetAllInChildren<ParticleEmitter>(true)) {
        particles->SetEmission(isCooking);
    }
    if (Ref<AudioSource> sound = interactingParticle->Get<AudioSource>())
        isCooking ? sound->Play() : sound->Stop();
}

void FoodMachineScript::OnCreated() {
    for (const FoodMachineInteractableContainer& button : interactables) button.SetCooking(false);
    BecomeIdle();
    if (onTargetInteractPickableMinigame) onTargetInteractPickableMinigame->object()->SetActive(false);
    if (onFireInteract) onFireInteract->object()->SetActive(false);
}

// Dishes are compared by itemID, not by asset. No food gives false, and a button without a dish is
// passed over.
bool FoodMachineScript::Makes(const Asset<BuildSystem::BuildItem>& food) const {
    return food && std::any_of(interactables.begin(), interactables.end(), [&](const auto& button) {
               return button.pickableToSpawn && button.pickableToSpawn->itemID == food->itemID;
           });
}

void FoodMachineScript::SetButtons(bool on) {
    for (const FoodMachineInteractableContainer& button : interactables) {
        button.interactactionTrigger->SetActive(on && !IsRusak());
    }
}

// Forgets the dish and the cook, so whatever still needs them, such as StopCooking or the
// hand-over to the cook, has to run before this.
void FoodMachineScript::BecomeIdle() {
    isInteracting = false;
    foodToSpawn = -1;
    foodStaffInteracting = nullptr;
    for (const FoodMachineInteractableContainer& button : interactables) {
        button.spawnAreaTriggerDetector->object()->SetActive(false);
    }
    SetButtons(true);
}

// --- cooking

void FoodMachineScript::Interact(FoodTypeEnum foodType) {
    if (!isInteracting) StartRoutine(CheckSpotAndCook(foodType));
}

Routine FoodMachineScript::CheckSpotAndCook(FoodTypeEnum foodType) {
    // The search doesn't stop at a hit: if two buttons have the same type, the last one cooks.
    // Without a hit nothing has changed yet and the machine stays idle.
    for (int i = 0; i < int(interactables.size()); ++i) {
        if (interactables[size_t(i)].foodType == foodType) foodToSpawn = i;
    }
    if (foodToSpawn < 0) co_return;
    // Set before the first wait, so that Interact turns away another press during the frames in
    // which the spot is checked.
    isInteracting = true;
    SetButtons(false);
    Ref<Collider> spot = interactables[size_t(foodToSpawn)].spawnAreaTriggerDetector;
    spot->object()->SetActive(true);
    // The detector was off until now and needs a few frames to notice what stands in it. The list
    // is taken before it goes off again.
    for (int i = 0; i < 3; ++i) co_await EndOfFrame();
    std::vector<Ref<Collider>> inside = spot->Inside();
    spot->object()->SetActive(false);
    // Only things on the pickable layer, such as an earlier dish, block the spot.
    if (std::any_of(inside.begin(), inside.end(), [](const Ref<Collider>& thing) {
            return thing->object()->Layer() == layer::kPickable;
        })) {
        PopupTextManager::Instance()->topPopup->AddNotify("popup-food-machine-spawn-blocked");
        BecomeIdle();
        co_return;
    }
    StartCooking();
}

// Takes the first button, in list order, whose dish the cook is short of: 1 held of 2 needed
// counts, 2 of 2 doesn't. The spot isn't checked, because this dish goes to the cook and never
// stands there.
bool FoodMachineScript::FoodStaffInteract(const Ref<StaffFood>& staff,
                                          const std::vector<FoodStaffHeldFood>& heldFood) {
    for (size_t i = 0; i < interactables.size(); ++i) {
        bool isMissing = std::any_of(heldFood.begin(), heldFood.end(), [&](const FoodStaffHeldFood& line) {
            return line.buildItem->itemID == interactables[i].pickableToSpawn->itemID &&
                   line.amountHeld < line.amountNeeded;
        });
        if (!isMissing) continue;
        SetButtons(false);
        isInteracting = true;
        foodToSpawn = int(i);
        foodStaffInteracting = staff;
        StartCooking();
        return true;
    }
    return false;
}

void FoodMachineScript::StartCooking() {
    const FoodMachineInteractableContainer& button = interactables[size_t(foodToSpawn)];
    if (anim) anim->Fire(button.animationTriggerName);
    button.SetCooking(true);
    timer = 0;
    // Read once per dish and used as the bar's full value, so the bar counts in seconds: after 2
    // of 5 seconds it stands at 2 of 5.
    currCookingDur = FoodMachinesManager::Instance()->GetInteractDur(*this);
    if (!progressBar) return;
    progressBar->SetHP(currCookingDur);
    progressBar->DisplayHealth();
}

void FoodMachineScript::OnUpdate() {
    if (currCookingDur <= 0) return;
    timer += Time::Delta();
    if (progressBar) progressBar->UpdateHealthUI(timer);
    if (timer < currCookingDur) return;
    // This sets currCookingDur to -1 through StopCooking, so the next frame returns at the top and
    // a dish comes out only once.
    AnimEventSpawnPickable();
    if (anim) anim->Fire("done");
}

// Ends the cooking but keeps foodToSpawn, which AnimEventSpawnPickable reads right after. The
// duration is reset last because it tells whether the bar is showing.
void FoodMachineScript::StopCooking() {
    if (foodToSpawn >= 0) interactables[size_t(foodToSpawn)].SetCooking(false);
    if (progressBar && currCookingDur > 0) progressBar->HideHealth(false);
    currCookingDur = -1;
    timer = 0;
}

void FoodMachineScript::AnimEventSpawnPickable() {
    StopCooking();
    // After BecomeIdle there is no button at work, so a late call brings out nothing.
    if (foodToSpawn < 0) return;
    const FoodMachineInteractableContainer& button = interactables[size_t(foodToSpawn)];
    // The cook gets the dish directly and no object is placed in the world.
    if (foodStaffInteracting) return foodStaffInteracting->FoodMachineDoneInteract(button.pickableToSpawn);
    Ref<Object> placedObjects =
        PlacedObjectStorage::HasInstance() ? PlacedObjectStorage::Instance()->objectParent : nullptr;
    TheWorld().Copy(button.pickableToSpawn->Template(), button.spawnPos->Position(),
                    button.spawnPos->Rotation(), placedObjects);
}

void FoodMachineScript::AnimEventAnimationDone() {
    BecomeIdle();
    // With a limit of 10 the first ten uses only count; from the eleventh on each use rolls
    // against the chance, where 5 means 5 in 100. The count stays at the limit until a repair sets
    // it to 0. While kDuty holds the player, nothing breaks.
    if (counterForMalfunction < totalCounterForMalfunction) {
        ++counterForMalfunction;
    } else if (!PlayerHold::IsHeld(kDuty) && Random::Range(0.f, 100.f) < FoodMachinesManager::Instance()->GetMalfunctionChance(*this)) {
        SetRusak();
    }
}

void FoodMachineScript::ForceFinish() {
    if (!isInteracting) return;
    // Also ends a spot check that is still waiting, which would otherwise go on to StartCooking.
    // StopCooking must come before BecomeIdle, since it needs foodToSpawn to switch off the right
    // button's steam and sound.
    StopRoutines();
    StopCooking();
    if (anim) anim->Unfire("done");
    BecomeIdle();
}

// --- breaking

bool FoodMachineScript::IsRusak() const {
    // With a minigame present it alone decides; the fire counts only on machines without one.
    if (onTargetInteractPickableMinigame) return onTargetInteractPickableMinigame->object()->IsActiveSelf();
    return onFireInteract && onFireInteract->object()->IsActiveSelf();
}

void FoodMachineScript::SetRusak() {
    const char* cure = onTargetInteractPickableMinigame ? "food-machine-tighten" : "food-machine-extinguish";
    PopupTextManager::Instance()->topPopup->AddNotify("food-machine-rusak", cure, true, {}, 3, {}, true);
    if (onTargetInteractPickableMinigame) {
        onTargetInteractPickableMinigame->object()->SetActive(true);
        onTargetInteractPickableMinigame->SetEvent(this, {}, [this] { FixEventRusak(); }, {}, {});
    }
    if (onFireInteract) {
        onFireInteract->object()->SetActive(true);
        // The callback is in place before the fire is initialised. Putting it out leads to the
        // same FixEventRusak as the minigame.
        onFireInteract->onFireExtinguish = [self = Ref<FoodMachineScript>(this)] { self->FixEventRusak(); };
        onFireInteract->Initialize();
    }
    SetButtons(false);
}

void FoodMachineScript::FixEventRusak() {
    if (onTargetInteractPickableMinigame) onTargetInteractPickableMinigame->object()->SetActive(false);
    if (onFireInteract) onFireInteract->object()->SetActive(false);
    // The repair objects must be off by now: SetButtons asks IsRusak and would keep the buttons
    // off. If a dish is still cooking they stay off too, until BecomeIdle.
    SetButtons(!isInteracting);
    counterForMalfunction = 0;
    // Comes last, so that the cook finds a machine that works.
    FoodMachinesManager::CallFoodStaffToServe();
}
