// A machine of the kitchen, at one of its tiers. The player presses one of its buttons, it cooks, and the
// dish stands on its spot, to be carried to whoever ordered it. After some uses it may break.
#pragma once

#include "interaction/TriggerEventBaseClass.h"
#include "venue_services/FoodMachinesManager.h"

namespace engine {
class Animator;
class Collider;
}  // namespace engine
class EnemyHealthDisplay;
class OnTriggerInteractFire;
class StaffFood;
class TargetInteractPickableMinigame;
struct FoodStaffHeldFood;

/// A button and what it makes.
struct FoodMachineInteractableContainer {
    RECORD(FoodMachineInteractableContainer);
    FoodTypeEnum foodType = FoodTypeEnum::Qamua;
    Asset<BuildSystem::BuildItem> pickableToSpawn;
    Ref<Object> spawnPos;                    ///< where the dish comes to stand
    std::string animationTriggerName;        ///< of the machine's animator
    Ref<Object> interactactionTrigger;       ///< what the player presses
    Ref<Collider> spawnAreaTriggerDetector;  ///< fills the place of the dish; on only while the machine looks
    std::vector<Ref<Object>> interactingVisualGameobjects;  ///< shown while it cooks
    Ref<Object> interactingParticle;  ///< steam, and the sound of cooking; may be absent

    void SetCooking(bool isCooking) const;  ///< what is seen and heard of it
};

class FoodMachineScript : public Component {
    COMPONENT(FoodMachineScript, Component);

  public:
    std::vector<FoodMachineInteractableContainer> interactables;
    Ref<Animator> anim;
    Ref<EnemyHealthDisplay> progressBar;                                   ///< of the dish; may be absent
    Ref<TargetInteractPickableMinigame> onTargetInteractPickableMinigame;  ///< the repair; may be absent
    Ref<OnTriggerInteractFire> onFireInteract;                             ///< may be absent
    int totalCounterForMalfunction = 10;                                   ///< uses before it can break
    Ref<Object> staffInteractPos;                                          ///< where the cook stands

    bool IsInteracting() const {
        return isInteracting;
    }  ///< from the press of a button until its door is closed again
    float CurrCookingDur() const { return currCookingDur; }  ///< seconds; -1: nothing cooks
    bool Makes(const Asset<BuildSystem::BuildItem>& food) const;
    bool IsRusak() const;  ///< broken

    void Interact(FoodTypeEnum foodType);
    /// Cooks the next dish that is missing from what the cook holds, into their hands. False when none is.
    bool FoodStaffInteract(const Ref<StaffFood>& staff, const std::vector<FoodStaffHeldFood>& heldFood);
    const Ref<StaffFood>& FoodStaffInteracting() const { return foodStaffInteracting; }
    void SetRusak();
    void FixEventRusak();
    /// The dish is lost.
    void ForceFinish();

    // --- events of its animation
    void AnimEventSpawnPickable();
    void AnimEventAnimationDone();

  protected:
    void OnCreated() override;
    void OnUpdate() override;

  private:
    Routine CheckSpotAndCook(FoodTypeEnum foodType);
    void SetButtons(bool on);  ///< those of a broken machine stay off
    void StartCooking();
    void StopCooking();
    void BecomeIdle();

    bool isInteracting = false;
    Ref<StaffFood> foodStaffInteracting;  ///< the cook who uses it; absent when the player does
    int foodToSpawn = -1;                 ///< the button at work; -1: none
    float currCookingDur = -1;
    float timer = 0;                ///< seconds cooked
    int counterForMalfunction = 0;  ///< uses since the last repair, up to the limit
};

/// A button of a machine.
class OnTriggerInteractFoodMachine : public TriggerEventBaseClass {
    COMPONENT(OnTriggerInteractFoodMachine, TriggerEventBaseClass);

  public:
    Ref<FoodMachineScript> foodMachine;
    FoodTypeEnum foodType = FoodTypeEnum::Qamua;
    void Execute() override;
};
