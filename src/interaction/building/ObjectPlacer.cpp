/*
 * Shows a ghost of the chosen item where the player aims and puts the held object there on
 * request. An item is set first, then a ghost is made for it; each frame the ghost follows a ray
 * from the camera, and two flags record whether it has a fitting surface and whether it collides.
 * Placing relies on those flags from the last move, takes the ghost's pose and hands the object to
 * the pickup script if there is one. The rotation angle is shared by turning, snapping and facing
 * the player.
 */
#include "interaction/building/ObjectPlacer.h"

#include "core/sound/AudioManager.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "interaction/building/BuildItem.h"
#include "interaction/building/ObjectRemover.h"
#include "interaction/building/PlacementGhost.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "player/PickupPlaceScript.h"

namespace BuildSystem {

DESCRIBE(ObjectPlacer) {
    FIELDS(cam, placeableLayer, raycastLayers, maxPlaceDistance, placeInScreenCenter, faceMeOnPickupUntilManualRotate,
           faceMeOnlyOnPickup, faceMe, snapRotationAngle, resetRotationAfterPlace, useContinuousRotation,
           continuousRotationSpeed, placeableMat, unplaceableMat, OnGhostObjectCreation, OnGhostObjectDestroy,
           OnGhostObjectPlace);
    OPERATIONS(PlaceGhostObject, SnapRotate);
}

namespace {

constexpr Vec3 kOutOfSight{0, -100, 0};

/// World up onto the normal by the shortest way; what hangs from a ceiling isn't upside down.
Quat StandOn(Vec3 normal) {
    // Turning a downward normal round keeps w at 1 or more, so the quaternion never has zero
    // length before it is normalised. A flat ceiling's normal (0, -1, 0) becomes (0, 1, 0) and
    // gives no rotation.
    if (normal.y < 0) normal = -normal;
    return glm::normalize(Quat(1 + normal.y, normal.z, 0, -normal.x));
}

}  // namespace

void ObjectPlacer::OnStarted() {
    if (!cam) cam = Camera::Main();
    if (!cam) log::Warning("Missing cam, please assign it!");
    _pickupScript = Get<PickupPlaceScript>();
    // Facing the player is applied again each frame and would work against turning by hand, so
    // faceMe gives way.
    if (faceMe && useContinuousRotation) {
        log::Warning("Settings conflict, faceMe mode can't be enabled in continuous rotation");
        faceMe = false;
    }
}

void ObjectPlacer::OnUpdate() {
    if (!_canPlace || !ghostPivot) return;
    if (faceMe || facesUntilTurned) FacePlayer();
    MoveGhostObject();
}

void ObjectPlacer::SetObjectToPlace(Asset<BuildItem> item, Ref<Object> obj) {
    // An invalid item leaves the earlier item and held object as they were.
    if (!item || !item->isValid()) {
        log::Error("Invalid item!");
        return;
    }
    objectToPlace = std::move(item);
    heldObj = std::move(obj);
}

void ObjectPlacer::SetObjectToPlaceAndCreateGhost(Asset<BuildItem> item) {
    // Checked here as well, because otherwise a refused item would still rebuild the ghost for the
    // earlier one.
    if (!item || !item->isValid()) {
        log::Error("invalid Item!");
        return;
    }
    SetObjectToPlace(std::move(item), nullptr);
    CreateGhostObject();
}

void ObjectPlacer::Toggle(bool val) {
    _canPlace = val;
    if (val) {
        if (Ref<ObjectRemover> remover = Get<ObjectRemover>()) remover->Activate(false);
        CreateGhostObject();
    } else {
        DestroyGhost();
    }
}

void ObjectPlacer::Enable(bool val) {
    isActive = val;
    // Enabling also ends with the ghost gone; it takes Toggle(true) to show one.
    Toggle(false);
}

void ObjectPlacer::CreateGhostObject() {
    DestroyGhost();
    if (!objectToPlace) {
        log::Warning("No item to instantiate! Aborting ghost creation.");
        return;
    }
    ghostPivot = MakeGhost(*objectToPlace);
    if (!ghostPivot) return;
    ghost = ghostPivot->Child(0);
    Ref<PlaceObjCollisionDetector> detector = ghostPivot->Add<PlaceObjCollisionDetector>();
    detector->placeableMat = placeableMat;
    detector->unplaceableMat = unplaceableMat;
    detector->Show(true);
    // The reset comes before the turn towards the player, which it would otherwise undo.
    if (resetRotationAfterPlace) objectSnapCurrentRotaion = 0;
    OnGhostObjectCreation();

    // A wall object's angle is a roll about the wall's normal, so facing the player would tilt it
    // instead.
    facesUntilTurned = faceMeOnPickupUntilManualRotate && !objectToPlace->isWallObject;
    if (facesUntilTurned || (faceMeOnlyOnPickup && !objectToPlace->isWallObject)) FacePlayer();
    MoveGhostObject();
}

void ObjectPlacer::DestroyGhost() {
    // The flags are cleared even without a ghost, so an old aim can't permit a placement. The
    // event runs only when a ghost was really removed.
    _isGhostColliding = _isOnSurface = false;
    if (!ghostPivot) return;
    ghostPivot->Destroy();
    ghostPivot = ghost = nullptr;
    OnGhostObjectDestroy();
}

// The table tag is tested before the item's kind, so wall and ceiling items may stand on tables
// too unless notPlaceableOnTable is set.
bool ObjectPlacer::Accepts(const Object& surface) const {
    if (!placeableLayer.Has(surface.Layer())) return false;
    if (surface.tag == "PlaceableTableGround") return !objectToPlace->notPlaceableOnTable;
    if (objectToPlace->isWallObject) return surface.tag == "PlaceableWall";
    return surface.tag == (objectToPlace->isCeilingObject ? "PlaceableCeiling" : "PlaceableGround");
}

void ObjectPlacer::MoveGhostObject() {
    if (!cam) return;
    Ray aim = placeInScreenCenter ? Ray{cam->object()->Position(), cam->object()->Forward()}
                                  : cam->ScreenToRay(Input::PointerPosition());
    // The ray may hit layers that don't accept items, and these then block the aim. Apart from
    // walls, a surface must lie within 60 degrees of level, as the cosine of 60 is 0.5; the
    // absolute value lets ceilings pass.
    Hit hit = Physics::CastRay(aim.origin, aim.direction, maxPlaceDistance, raycastLayers);
    // Nothing sticks to the edge of a table top.
    _isOnSurface = hit && Accepts(*hit.object) && (hit.object->tag == "PlaceableWall" || std::abs(hit.normal.y) > 0.5f);
    if (!_isOnSurface) {
        // The ghost is moved away rather than destroyed, so it returns as soon as the aim finds a
        // fitting surface.
        ghostPivot->SetPosition(kOutOfSight);
        _isGhostColliding = false;
        return;
    }
    Quat rotation = objectToPlace->isWallObject
                        ? LookRotation(hit.normal) * FromEuler({0, 0, objectSnapCurrentRotaion})
                        : StandOn(hit.normal) * FromEuler({0, objectSnapCurrentRotaion, 0});
    ghostPivot->SetPose(hit.point, rotation);
    Ref<PlaceObjCollisionDetector> detector = ghostPivot->Get<PlaceObjCollisionDetector>();
    _isGhostColliding = detector->IsColliding();
    detector->Show(!_isGhostColliding);
}

/// The angle at which a thing's front looks at the player.
float ObjectPlacer::FacingPlayer() const {
    if (!cam) return 0;
    Vec3 look = cam->object()->Forward();
    // The view direction is negated to point back at the camera: looking along +x gives atan2(-1,
    // 0), which is -90 degrees.
    return glm::degrees(std::atan2(-look.x, -look.z));
}

void ObjectPlacer::TryAddRotation(bool isPositive) {
    AddRotation(isPositive ? 1 : -1, continuousRotationSpeed * Time::Delta());
}

void ObjectPlacer::AddRotation(float mult, float amount) {
    facesUntilTurned = false;
    objectSnapCurrentRotaion += mult * amount;
}

void ObjectPlacer::SnapRotate() {
    constexpr float kQuarter = 90, kNear = 0.5f;  // degrees
    facesUntilTurned = false;
    float angle = std::fmod(objectSnapCurrentRotaion, 360.f);
    // fmod keeps the sign, so -30 becomes 330 here. The next stop is then 360, which wraps to 0;
    // from 45 it is 90, and from 89.7 it is 180.
    if (angle < 0) angle += 360;
    // A hair before a quarter it is as good as there: the press must show.
    objectSnapCurrentRotaion = std::fmod((std::floor((angle + kNear) / kQuarter) + 1) * kQuarter, 360.f);
}

void ObjectPlacer::SetPlaceMode(PlaceMode pm) {
    placeInScreenCenter = pm == PlaceMode::screenCenter;
}

void ObjectPlacer::SetRotaionMode(RotationMode rm) {
    faceMe = rm == RotationMode::facePlacer;
    useContinuousRotation = rm == RotationMode::continuous;
}

void ObjectPlacer::PlaceGhostObject() {
    // A held object is required, so a ghost from SetObjectToPlaceAndCreateGhost, which passes
    // none, is just a preview.
    if (!ghost || _isGhostColliding || !_isOnSurface || !heldObj) return;
    Ref<Object> placed = heldObj;
    bool staysStill = objectToPlace->isKinematicOnPlace();
    placed->SetParent(PlacedObjectStorage::Instance()->objectParent);
    placed->SetPose(ghost->Position(), ghost->Rotation());
    if (Ref<PickablesScript> thing = placed->Get<PickablesScript>()) thing->SetHeldSize(false);
    // The object and its stillness are kept in locals, because heldObj is cleared before listeners
    // run and the pickup script needs both afterwards.
    heldObj = nullptr;
    OnGhostObjectPlace();
    if (_pickupScript) {
        // The pose was copied above, so the ghost can go before the pickup script takes over.
        DestroyGhost();
        _pickupScript->PlaceObject(placed, staysStill);
    } else {
        CreateGhostObject();
    }
}

}  // namespace BuildSystem
