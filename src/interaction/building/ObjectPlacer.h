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

ENUM(PlaceMode, mousePos = 0, screenCenter = 1);
ENUM(RotationMode, snap = 0, facePlacer = 1, continuous = 2);

class ObjectPlacer : public Component {
    COMPONENT(ObjectPlacer, Component);

  public:
    // --- settings
    Ref<Camera> cam;                     ///< the main camera when unset
    LayerMask placeableLayer{layer::kDefault};  ///< whose surfaces take things, by their tags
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
    Ref<Object> Ghost() const { return ghost; }          ///< where the thing would be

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

    void PlaceGhostObject();

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void CreateGhostObject();
    void DestroyGhost();
    void MoveGhostObject();
    bool Accepts(const Object& surface) const;
    float FacingPlayer() const;
    void FacePlayer() { objectSnapCurrentRotaion = FacingPlayer(); }

    Asset<BuildItem> objectToPlace;
    Ref<Object> heldObj;
    Ref<Object> ghostPivot;              ///< stands on the surface; the ghost hangs on it by its foot or its back
    Ref<Object> ghost;
    Ref<PickupPlaceScript> _pickupScript;
    bool isActive = true;
    bool _canPlace = false;
    bool _isGhostColliding = false;
    bool _isOnSurface = false;
    bool facesUntilTurned = false;
    float objectSnapCurrentRotaion = 0;  ///< degrees
};

}  // namespace BuildSystem
