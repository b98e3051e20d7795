/*
 * Follows a pickable from being taken through the hand to a throw and its possible end. The layer
 * drives its size: on the held layer it is shrunk, off it the old scale returns. A throw may start
 * a timer that destroys the object, and picking it up again stops that timer.
 */
#include "interaction/PickablesScript.h"

#include "core/GameManager.h"
#include "engine/physics/Layers.h"
#include "engine/render/ModelRenderer.h"
#include "interaction/building/BuildItem.h"
#include "venue_services/RatingManager.h"

DESCRIBE(PickablesScript) {
    FIELDS(itemToPlace, positionOnCam, rotationOnCam, scaleOnCam, trashedEffect, isNotDestroyable, destroyOnSpecificSpot,
           onItemPickedUp, OnPlaced, OnThrown, OnLoadedAsPlacedItem, OnLoadedAsHandItem, OnDestroyed, OnHovered,
           OnUnhovered, destroyOnThrowDelay, onThrowDestroy);
    OPERATIONS(SetPickable, SetOutline, Thrown);
}

void PickablesScript::OnStarted() {
    if (!GameManager::HasInstance()) return;
    Ref<GameManager> game = GameManager::Instance();
    SetOutlineLook(game->pickableOutlineColor, game->pickableOutlineWidth);
}

void PickablesScript::OnItemPickedUp() {
    Tween::Cancel(throwEnd);  // caught in time
    onItemPickedUp();
    // What the thing adds to the rating counts while it is placed; it is taken off under the same
    // item and object ids that PlacedObjectStorage adds it with.
    if (itemToPlace && itemToPlace->ratingIncrease > 0 && RatingManager::HasInstance()) {
        RatingManager::Instance()->RemoveXPIncrease(itemToPlace->ItemID(), object()->Id());
    }
}

void PickablesScript::SetPickable(bool state) {
    object()->SetLayer(state ? layer::kPickable : layer::kDefault);
}

void PickablesScript::Hovered() {
    OnHovered();
    SetOutline(true);
}

void PickablesScript::Unhovered() {
    OnUnhovered();
    SetOutline(false);
}

void PickablesScript::OnLayerChanged() {
    SetHeldSize(object()->Layer() == layer::kHeld);
}

void PickablesScript::SetHeldSize(bool held) {
    // fullSize is set exactly while the thing has its held size. Repeated calls end here, so the
    // small scale is never stored as the full one.
    if (held == fullSize.has_value()) return;
    if (held) {
        fullSize = object()->LocalScale();
        object()->SetLocalScale(*fullSize * HeldScale());
    } else {
        object()->SetLocalScale(*std::exchange(fullSize, {}));
    }
}

float PickablesScript::HeldScale() const {
    constexpr float kLargest = 0.25f;  // metres
    if (scaleOnCam > 0) return scaleOnCam;
    Bounds bounds;
    for (const Ref<ModelRenderer>& part : object()->GetAllInChildren<ModelRenderer>(true)) {
        if (part->object()->IsActiveSelf()) bounds.Add(part->GetBounds());
    }
    if (bounds.IsEmpty()) return 1;
    Vec3 size = bounds.Size();
    // Never enlarges: a largest side of 1 m gives 0.25, one of 0.1 m stays at 1.
    return std::min(1.f, kLargest / std::max({size.x, size.y, size.z}));
}

void PickablesScript::Thrown() {
    // Comes first, so that listeners of OnThrown find it in its full size.
    SetHeldSize(false);
    OnThrown();
    if (destroyOnThrowDelay < 0) return;
    // A second throw starts the time anew instead of leaving two timers.
    Tween::Cancel(throwEnd);
    throwEnd = Tween::Later(Ref<Object>(object()), destroyOnThrowDelay, [this] {
                   // The effect needs the object's position, so the object is destroyed last.
                   SpawnDestroyParticle(false, true);
                   onThrowDestroy();
                   object()->Destroy();
               }).Id();
}

void PickablesScript::SpawnDestroyParticle(bool onGround, bool callOnDestroyedEvent) {
    constexpr float kGroundHeight = 0.1f;  // metres
    if (trashedEffect) {
        Vec3 place = object()->Position();
        if (onGround) place.y = kGroundHeight;
        // Uses the rotation of the effect's own template, however the thing is turned.
        TheWorld().Copy(trashedEffect, place, trashedEffect->original->Rotation());
    }
    if (callOnDestroyedEvent) OnDestroyed();
}

namespace {

void AddLayers(const Object& object, std::vector<int>& layers) {
    // The object itself comes before its children, each child followed by what is below it.
    // Whoever reads the list must walk the tree the same way.
    layers.push_back(object.Layer());
    for (const Object* child : object.Children()) AddLayers(*child, layers);
}

}  // namespace

void PickablesScript::SetListLayers() {
    _objLayers.clear();
    AddLayers(*object(), _objLayers);
}
