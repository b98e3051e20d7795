// Knows what the player can use right now: what they look at, and what a trigger around them touches. Each such
// thing gets a button on the screen and an outline.
#pragma once

#include "engine/World.h"
#include "engine/physics/Physics.h"

class TriggerEventBaseClass;
using namespace engine;

class PlayerInteractScript : public Component {
    COMPONENT(PlayerInteractScript, Component);

  public:
    Ref<Object> playerCamera;
    LayerMask raycastLayerMask = LayerMask::All().Without({layer::kHeld, layer::kPlayer, layer::kGhost});
    LayerMask interactLayers = LayerMask::All();
    float raycastDist = 4;  ///< metres
    Event<> OnTriggerEventChange;  ///< something was taken off the list from outside

    const std::vector<Ref<TriggerEventBaseClass>>& triggerEventsList() const { return triggers; }

    void TriggerEnter(const Ref<Collider>& other);
    void TriggerExit(const Ref<Collider>& other);
    /// False when the object has nothing to use or is listed already.
    bool TriggerEnter(const Ref<Object>& obj);
    void TriggerExit(const Ref<Object>& obj);
    void AddTriggerToList(const Ref<TriggerEventBaseClass>& trigger);
    void RemoveTriggerFromList(const Ref<TriggerEventBaseClass>& trigger);
    /// For whoever ends a use from outside: its button goes at once.
    void ClearTriggerEvent(const Ref<TriggerEventBaseClass>& eventToClear);
    /// Before cutscenes and fights.
    void ClearAllTriggerEvents();
    bool Hovered(const Ref<Object>& obj);
    void Unhovered(const Ref<Object>& obj);
    /// Looked at afresh in the next frame, if the player looks at it.
    void ClearSceneObjectInteraction(const Ref<Object>& obj);
    /// What asks for an item looks into the hand again.
    void ClearGiveItemInteraction();
    static bool IsInLayerMask(int layer, LayerMask layermask) { return layermask.Has(layer); }

  protected:
    void OnUpdate() override;

  private:
    void LookAtNew(const Ref<Object>& seen);
    std::vector<Ref<TriggerEventBaseClass>> triggers;  ///< in the order they came
    bool wasElsewhere = false;  ///< in a screen, a talk, a cutscene
    Ref<Object> prevLookedAtObj;
};

/// On a trigger collider of the player: what it touches can be used too.
class PlayerInteractColliderScript : public Component {
    COMPONENT(PlayerInteractColliderScript, Component);

  public:
    Ref<PlayerInteractScript> playerInteractScript;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;
};
