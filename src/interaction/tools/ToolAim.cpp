/*
 * Finds what the hand points at and remembers whether the tool can work there. TrackLook keeps
 * that answer and the outline up to date for the held tool, while Cast and TargetOf look afresh
 * when an action needs its target.
 */
#include "interaction/tools/ToolAim.h"

#include "engine/physics/RigidBody.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

Hit ToolAim::Cast() const {
    if (!PlayerScript::HasInstance()) return {};
    return PlayerScript::Instance()->pickupScript->GetRaycastHitInteractPickable(Reach(), true, false);
}

Hit ToolAim::Cast(LayerMask customLayers) const {
    if (!PlayerScript::HasInstance()) return {};
    Ref<PickupPlaceScript> hand = PlayerScript::Instance()->pickupScript;
    // The mask is stored in the hand, so it must be set before the cast that uses it.
    hand->SetCustomLayerMask(customLayers);
    return hand->GetRaycastHitInteractPickable(Reach(), true, true);
}

// Looks only on the object that was hit, not on its parents. A target of another kind gives an
// empty result.
Ref<TargetInteractablePickableBaseClass> ToolAim::TargetOf(const Hit& hit) const {
    if (!hit) return {};
    Ref<TargetInteractablePickableBaseClass> target = hit.object->Get<TargetInteractablePickableBaseClass>();
    return target && target->typeEnum == typeEnum ? target : Ref<TargetInteractablePickableBaseClass>();
}

void ToolAim::TrackLook(bool currentlyHeld, Take take) {
    // A tool that isn't held looks at nothing, which also removes the outline it left behind.
    rayHit = currentlyHeld ? Cast() : Hit();
    Ref<Object> looked = take == Take::Thing && rayHit.body ? Ref<Object>(rayHit.body->object()) : rayHit.object;
    // The rest runs only when the object changes. One destroyed while being looked at gets past
    // this too, so the old answer doesn't linger.
    if (looked == _prevLookedAtObj && !_prevLookedAtObj.WasDestroyed()) return;
    // The old target loses its outline before it is overwritten, or nothing would be left to
    // switch it off.
    if (_prevLookedAtTarget && highlightTargetWhenLookedAt) _prevLookedAtTarget->Unhovered();
    _prevLookedAtObj = looked;
    _prevLookedAtTarget = looked ? looked->Get<TargetInteractablePickableBaseClass>() : nullptr;
    _isLookingAtInteractTarget = _prevLookedAtTarget && _prevLookedAtTarget->typeEnum == typeEnum;
    if (_isLookingAtInteractTarget && highlightTargetWhenLookedAt) _prevLookedAtTarget->Hovered();
}
