// On everything that the player can pick up, carry, place and throw: which item it is, how it lies in the hand,
// and events for whatever else its object does about it.
#pragma once

#include <optional>

#include "interaction/OutlinedComponent.h"

namespace BuildSystem {
class BuildItem;
}

class PickablesScript : public OutlinedComponent {
    COMPONENT(PickablesScript, OutlinedComponent);

  public:
    // --- settings
    Asset<BuildSystem::BuildItem> itemToPlace;
    Vec3 positionOnCam{0};              ///< below the hand while it is held
    Vec3 rotationOnCam{0};
    float scaleOnCam = 0;               ///< 0: what is large is carried small, so that the player sees where to go
    Asset<Template> trashedEffect = "items/poof";  ///< seen where it is destroyed
    bool isNotDestroyable = false;      ///< neither sold, trashed nor used up
    bool destroyOnSpecificSpot = false; ///< an OnTriggerPlaceThrown zone destroys it
    float destroyOnThrowDelay = -1;     ///< seconds from a throw to its end; -1: it stays

    // --- events
    Event<> onItemPickedUp;
    Event<> OnPlaced;
    Event<> OnThrown;
    Event<> OnLoadedAsPlacedItem;       ///< made anew from the save where it stood
    Event<> OnLoadedAsHandItem;         ///< made anew from the save in the hand
    Event<> OnDestroyed;                ///< trashed or thrown away
    Event<> OnHovered;
    Event<> OnUnhovered;
    Event<> onThrowDestroy;             ///< its time after a throw is over

    /// Whoever takes it calls this, the player or a thief.
    virtual void OnItemPickedUp();
    /// Can be taken from where it lies: its object alone is on the layer of such things, or on the default one.
    void SetPickable(bool state);
    void Hovered();
    void Unhovered();
    void Thrown();
    /// By itself with the layer of held things. Who lets it go calls this at once: the layer follows a little later.
    void SetHeldSize(bool held);
    /// At height 0.1 when onGround. The caller destroys the object right after.
    void SpawnDestroyParticle(bool onGround, bool callOnDestroyedEvent);

    // --- the layers that the object and all below it had before it was held, in the order of the tree
    const std::vector<int>& ObjLayers() const { return _objLayers; }
    void SetListLayers();
    void ClearListLayers() { _objLayers.clear(); }

  protected:
    void OnStarted() override;
    void OnLayerChanged() override;

  private:
    std::vector<int> _objLayers;
    float HeldScale() const;
    std::optional<Vec3> fullSize;  ///< its own scale, while it has another in the hand
    int throwEnd = -1;  ///< the call that destroys it after a throw
};
