// Placing the held thing: a ghost of it stands where the player aims, turned and tinted by whether it fits, and
// placing puts the thing exactly there. The hand drives it.
//
//     placer->SetObjectToPlace(item, object);
//     placer->Toggle(true);          // the ghost appears
//     placer->PlaceGhostObject();    // nothing while it has no room
#pragma once

#include "engine/physics/Layers.h"
#include "engine/render/Material.h"
#include "engine/World.h"

namespace engine {
class Camera;
}
class PickupPlaceScript;

namespace BuildSystem {

using namespace engine;

class BuildItem;
class ObjectRemover;

ENUM(PlaceMode, mousePos = 0, screenCenter = 1);
ENUM(RotationMode, snap = 0, facePlacer = 1, continuous = 2);

class ObjectPlacer : public Component {
    COMPONENT(ObjectPlacer, Component);

  public:
    // --- settings
    Ref<Camera> cam;                     ///< the main camera when unset
    LayerMask placeableLayer{layer::kDefault, 16};  ///< whose surfaces take things
    LayerMask raycastLayers = LayerMask::All().Without({layer::kHeld, layer::kPlayer, layer::kGhost});
    float maxPlaceDistance = 10;         ///< metres
    bool placeInScreenCenter = true;     ///< else where the pointer is
    bool faceMeOnPickupUntilManualRotate = true;  ///< the ghost faces the player until it is turned
    bool faceMeOnlyOnPickup = false;     ///< once, when it appears
    bool faceMe = false;                 ///< always
    float snapRotationAngle = 45;
    bool resetRotationAfterPlace = true;
    bool useContinuousRotation = false;
    float continuousRotationSpeed = 7;   ///< degrees a second
    Asset<Material> placeableMat, unplaceableMat;

    // --- what the hand shows on its buttons
    bool canPlace() const { return _canPlace; }          ///< a ghost follows the aim
    bool isGhostColliding() const { return _isGhostColliding; }
    bool isOnSurface() const { return _isOnSurface; }
    bool IsActive() const { return isActive; }
    Ref<Object> Ghost() const { return ghostObjInstance; }  ///< or the pivot that it hangs on

    Event<> OnGhostObjectCreation, OnGhostObjectDestroy, OnGhostObjectPlace;

    void SetObjectToPlace(Asset<BuildItem> item, Ref<Object> obj);
    void SetObjectToPlaceAndCreateGhost(Asset<BuildItem> item);
    void Toggle(bool val);
    void Toggle() { Toggle(!_canPlace); }
    void Enable(bool val);

    void TryAddRotation(bool isPositive);    ///< each frame while a key is held
    void AddRotation(float mult, float amount);
    void SnapRotate();                       ///< to the next quarter turn
    void SetPlaceMode(PlaceMode pm);
    void SetRotaionMode(RotationMode rm);
    void SetSnapAngle(float angle) { snapRotationAngle = angle; }
    float Rotation() const { return objectSnapCurrentRotaion; }  ///< degrees
    static float GetFaceToRotation(const Ref<Object>& target, const Ref<Object>& other);

    void PlaceGhostObject();
    /// The ghost's own report.
    void SetGhostColliding(bool colliding) { _isGhostColliding = colliding; }

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void CreateGhostObject();
    void DestroyGhost();
    void FixPivot(const Ref<Object>& ghost);
    void MoveGhostObject();
    void AlignGhostToSurface(Vec3 normal);
    bool Accepts(const Ref<Object>& surface) const;
    float FacingPlayer() const;

    Asset<BuildItem> objectToPlace;
    Ref<Object> heldObj;
    Ref<Object> ghostObjInstance;
    Ref<ObjectRemover> object_remover;
    Ref<PickupPlaceScript> _pickupScript;
    bool isActive = true;
    bool _canPlace = false;
    bool _isGhostColliding = false;
    bool _isOnSurface = false;
    bool usingFakePivot = false;
    bool facingNow = false;              ///< faceMe, or until the first turn
    float objectSnapCurrentRotaion = 0;  ///< degrees
};

}  // namespace BuildSystem
