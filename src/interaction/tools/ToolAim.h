// What a held tool points at, and whether it can do something there.
#pragma once

#include "engine/physics/Physics.h"
#include "interaction/tools/InteractablePickableTypeEnum.h"

class TargetInteractablePickableBaseClass;
using namespace engine;

class ToolAim {
  public:
    // --- settings of the tool
    bool canOnlyStartInteractWhenLookingAtTarget = false;
    bool highlightTargetWhenLookedAt = false;
    InteractablePickableTypeEnum typeEnum = InteractablePickableTypeEnum::None;
    bool overrideDefaultRaycastDist = false;  ///< customRaycastDist counts, not the hand's own reach
    float customRaycastDist = 0;              ///< metres

    bool IsLookingAtInteractTarget() const { return _isLookingAtInteractTarget; }

  protected:
    /// Each frame. Thing: the object of the body that is hit, else that of the collider.
    enum class Take { Collider, Thing };
    void TrackLook(bool currentlyHeld, Take take);
    float Reach() const { return overrideDefaultRaycastDist ? customRaycastDist : -1; }
    /// What the hand points at now, triggers included. Empty without a player.
    Hit Cast() const;
    Hit Cast(LayerMask customLayers) const;
    /// The target of the tool's own kind on the object that was hit.
    Ref<TargetInteractablePickableBaseClass> TargetOf(const Hit& hit) const;

    Hit rayHit;

  private:
    bool _isLookingAtInteractTarget = false;
    Ref<Object> _prevLookedAtObj;
    Ref<TargetInteractablePickableBaseClass> _prevLookedAtTarget;  ///< of any kind
};
