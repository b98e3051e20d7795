// Loose things in the world: what the player looks at, takes, puts down and throws.
#include <glm/glm.hpp>

#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "interaction/IInUse.h"
#include "interaction/IItemProperties.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/tools/InteractableHeldPickableBaseClass.h"
#include "items/InventoryManager.h"
#include "items/inventory/ItemSlotButtons.h"
#include "player/HitFinder.h"
#include "player/PickupPlaceScript.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"

using HandType = InventoryManager::InventoryTypeEnum;

// --- looking

static bool IsInUse(const Ref<PickablesScript>& thing) {
    // A thing without an IInUse script counts as free.
    Ref<IInUse> user = thing->Get<IInUse>();
    return user && user->IsInUse();
}

/// What lies on a floor or a table next to where one looks: a computer's mouse is hard to meet, and harder with a thumb.
Ref<PickablesScript> PickupPlaceScript::NearestTo(Vec3 point) const {
    // Serves as the search radius and then as the distance to beat, shrinking with each nearer
    // find. With colliders at 0.09, 0.05 and 0.07 m, in that order, the first two are accepted in
    // turn, the third fails against 0.05, and the second wins.
    float best = 0.12f;  // metres
    Ref<PickablesScript> nearest;
    for (const Ref<Collider>& collider : Physics::OverlapSphere(point, best, pickupLayers)) {
        float distance = Distance(point, collider->ClosestPoint(point));
        // The collider may belong to a part of the thing, so its script is looked for up the
        // hierarchy.
        Ref<PickablesScript> pickable = collider->object()->GetInParents<PickablesScript>();
        if (!pickable || distance >= best || IsInUse(pickable)) continue;
        best = distance;
        nearest = pickable;
    }
    return nearest;
}

/// The loose thing ahead, when nothing else is in the way.
Ref<PickablesScript> PickupPlaceScript::InReach() const {
    // A single ray decides, so whatever it meets first hides the things behind it. The result is
    // null for no hit, for something that can't be taken and for something in use; callers need no
    // check of their own.
    const Object& eye = *playerCamera->object();
    Hit hit = Physics::CastRay(eye.Position(), eye.Forward(), raycastDist, raycastLayerMask);
    if (!hit) return nullptr;
    // Something loose beside the hit point wins over what was hit, even over a table that could
    // itself be taken. Only if nothing lies there does the search go on with the body that was
    // hit.
    if (!pickupLayers.Has(hit.object->Layer())) {
        if (Ref<PickablesScript> beside = NearestTo(hit.point)) return beside;
    }
    // A table is also taken by its top, whose surface has a layer of its own.
    const Object& thing = hit.body ? *hit.body->object() : *hit.object;
    // The layer of the body's object counts here, not that of the collider that was met.
    Ref<PickablesScript> met = pickupLayers.Has(thing.Layer()) ? FindHit<PickablesScript>(hit) : nullptr;
    return met && IsInUse(met) ? nullptr : met;
}

void PickupPlaceScript::Look() {
    // CanThrow is asked only with something in the hand. Tools pass through here too, before the
    // two cases part below.
    SetCanThrowUI(_heldObj && CanThrow());
    // While a placeable thing is held, nothing else can be taken, so the pickup sign goes off and
    // the ghost's state drives the buttons. An empty hand or a tool goes on to look for loose
    // things.
    if (_heldObj && !IsHoldingTool()) {
        SetCanPickupUI(false);
        SetCanPlaceUI();
        ClearItemName();
        return;
    }
    Ref<PickablesScript> seen = InReach();
    SetCanPickupUI(bool(seen));
    if (!seen) return ClearItemName();
    // Looking on at the same thing must not start its hover and the name's animation over again.
    if (seen == previouslyLookedAtObject) return;
    if (previouslyLookedAtObject) previouslyLookedAtObject->Unhovered();
    previouslyLookedAtObject = seen;
    if (itemNameText && seen->itemToPlace) {
        itemNameText->SetStringID(seen->itemToPlace->ItemNameID());
        itemNameText->SetColor(seen->itemToPlace->itemNameTextColor);
        itemNameText->object()->SetActive(true);
        if (itemNameAnim) itemNameAnim->AnimationOpen();
        isNaming = true;
    }
    seen->Hovered();
}

// Can be called again and again: after the first call there is nothing left to unhover, and the
// cleared flag keeps the closing animation from starting twice.
void PickupPlaceScript::ClearItemName() {
    if (previouslyLookedAtObject) previouslyLookedAtObject->Unhovered();
    previouslyLookedAtObject = nullptr;
    if (!std::exchange(isNaming, false)) return;
    // The name panel is captured by value, so the callback doesn't depend on this component when
    // the animation runs it.
    auto hide = [panel = itemNameText] { panel->object()->SetActive(false); };
    if (itemNameAnim) {
        itemNameAnim->AnimationClose({}, {}, hide);
    } else {
        hide();
    }
}

void PickupPlaceScript::SetCanPickupUI(bool state) {
    if (crosshair) crosshair->color = state ? Paint(0, 1, 0) : Paint();
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->SetPickupBtnMobile(state);
}

void PickupPlaceScript::SetCanPlaceUI() {
    if (!GameUIScreensManager::HasInstance()) return;
    bool onSurface = objPlacerScript && objPlacerScript->IsEnabled() && objPlacerScript->isOnSurface();
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    // onSurface is true only if the placer exists, so the second test never meets a null one. On a
    // surface but colliding, placing is off while rotation and the hint stay on.
    screens->SetPlaceUIMobile(onSurface && !objPlacerScript->isGhostColliding());
    screens->SetRotationUIMobile(onSurface);
    screens->SetPlacePCHint(onSurface);
}

void PickupPlaceScript::SetCanThrowUI(bool state) {
    if (!GameUIScreensManager::HasInstance()) return;
    GameUIScreensManager::Instance()->SetThrowUIMobile(state);
    GameUIScreensManager::Instance()->SetThrowPCHint(state);
}

void PickupPlaceScript::SetIsHoldObjectUI(bool state) {
    if (!GameUIScreensManager::HasInstance()) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->SetHoldingObject(state);
    if (state) {
        SetCanPlaceUI();
    } else {
        // These are cleared by hand because Look refreshes them only while a placeable thing is
        // held; otherwise they would stay as they last were.
        screens->SetPlaceUIMobile(false);
        screens->SetRotationUIMobile(false);
        screens->SetPlacePCHint(false);
    }
}

// --- taking

void PickupPlaceScript::TryPickupOrPlace() {
    // With a placeable thing in the hand this call only ever tries to place, and ends here even if
    // the item forbids it. The tutorial check below therefore concerns taking alone.
    if (_heldObj && !IsHoldingTool()) {
        Asset<BuildSystem::BuildItem> item = GetCurrHeldItemData();
        if (item && !item->cantBePlaced && objPlacerScript) objPlacerScript->PlaceGhostObject();
        return;
    }
    Ref<PickablesScript> found = InReach();
    if (!found || !_canPickupThrowSwitch) return;
    if (QuestManager::HasInstance()) {
        Ref<QuestManager> quests = QuestManager::Instance();
        // Taking is refused from the moment the first quest's reward is claimed until the second
        // quest is complete, and only during the tutorial.
        if (quests->isInTutorial && quests->IsCompletedQuestClaimed("Story0-9") && !quests->IsQuestComplete("Story0-11")) {
            PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
            return;
        }
    }
    // An empty hand takes the thing into the selected slot. A tool must first make way, and if it
    // can't, nothing is taken.
    if (!_heldObj || PutToolAway()) Pickup(found);
}

/// At once, for something else: the hand takes it with a free slot of the hotbar.
bool PickupPlaceScript::PutToolAway() {
    if (!_canSwitch) return false;
    // Needs at least maxHandItems entries in handItems. Only the hotbar is searched: with slots 0
    // and 1 full and 2 empty, slot 2 becomes the selected one.
    auto hotbarEnd = handItems.begin() + maxHandItems;
    auto free = std::find(handItems.begin(), hotbarEnd, nullptr);
    if (free == hotbarEnd) {
        PopupTextManager::Instance()->Refuse("popup-hand-inventory-full");
        return false;
    }
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->DeactivateAllToolHUDs();
    HoldTool(nullptr);
    // The tool is only hidden and no longer held. It keeps its own entry in handItems.
    _heldObj->SetActive(false);
    _heldObj = nullptr;
    // Must be done before Pickup, which writes to the selected slot and would otherwise overwrite
    // the tool's entry.
    _currSelectedItemIdx = int(free - handItems.begin());
    SetHotbarBG();
    return true;
}

void PickupPlaceScript::Pickup(const Ref<PickablesScript>& pickable) {
    // Claims the hand; a second call while it is busy does nothing.
    if (!std::exchange(_canPickupThrowSwitch, false)) return;
    Ref<Object> obj = pickable->object();
    Asset<BuildSystem::BuildItem> item = pickable->itemToPlace;
    // The slot and _heldObj must name the same object. The slot is free here, since
    // TryPickupOrPlace comes only with an empty hand or after PutToolAway.
    _heldObj = handItems[size_t(_currSelectedItemIdx)] = obj;
    ClearItemName();
    // Comes before the movements below, whose targets are local to this parent.
    obj->SetParent(objectParent);
    HoldTool(obj->Get<InteractableHeldPickableBaseClass>());
    pickable->OnItemPickedUp();

    Tween::MoveLocal(obj, pickable->positionOnCam, pickupObjAnimDur);
    Tween::RotateLocal(obj, pickable->rotationOnCam, pickupObjAnimDur);
    if (handObject) {
        // Stops a raising of the hand that may still run, so that two movements don't pull at it.
        // Only the height changes; x and z stay.
        Tween::CancelAll(handObject);
        Vec3 place = handObject->LocalPosition();
        Tween::MoveLocal(handObject, {place.x, handDownY, place.z}, handMoveDur);
    }
    BringIntoView(obj, pickupObjAnimDur, false);
    SetPickedUpObjectProperties(obj, false);

    if (InventoryManager::HasInstance()) {
        // The inventory gets the same slot index as handItems, which keeps both lists in step.
        InventoryManager::Instance()->AddItemToSlot(item, obj, _currSelectedItemIdx, HandType::Hand, ItemSourceChangeEnum::Pickables);
    }
    ShowSlot(_currSelectedItemIdx);
    ShowHoldingHints(obj);
    OnPickupBuildItem(item);
    AudioManager::Instance()->PlaySFX("Pickup");
}

void PickupPlaceScript::SetPickedUpObjectProperties(const Ref<Object>& obj, bool setLayerToDefault) {
    // The layers must be noted before the next line overwrites them throughout the tree;
    // RestoreLayers needs them later.
    if (Ref<PickablesScript> pickable = obj->Get<PickablesScript>()) pickable->SetListLayers();
    obj->SetLayerOfTree(setLayerToDefault ? layer::kDefault : layer::kHeld);
    if (Ref<RigidBody> body = obj->Get<RigidBody>()) body->SetKinematic(true);
}

void PickupPlaceScript::RestoreObjectPropertiesAndLayers(const Ref<Object>& obj, bool restoreToDefaultLayer) {
    // Returns at once: the object still has its held layers when the caller goes on.
    StartRoutine(RestoreLayers(obj, restoreToDefaultLayer));
}

/// In the order in which they were noted.
static void SetLayers(Object& object, const std::vector<int>& layers, size_t& next) {
    // Parent first, then each child with all below it, sharing one counter. For a root with
    // children A and B, and A1 below A, the entries 0 to 3 go to root, A, A1 and B. Objects beyond
    // the end of the list keep their present layer.
    if (next < layers.size()) object.SetLayer(layers[next++]);
    for (Object* child : std::vector<Object*>(object.Children())) SetLayers(*child, layers, next);
}

Routine PickupPlaceScript::RestoreLayers(Ref<Object> obj, bool toDefault) {
    // One step later it has left the player, whom it would push otherwise.
    co_await NextFixedStep();
    // The object may have been destroyed during the wait.
    Ref<PickablesScript> pickable = obj ? obj->Get<PickablesScript>() : nullptr;
    if (!pickable) co_return;
    size_t next = 0;
    if (toDefault) {
        obj->SetLayerOfTree(layer::kDefault);
    } else {
        SetLayers(*obj, std::vector<int>(pickable->ObjLayers()), next);
    }
    pickable->ClearListLayers();
}

// --- letting go

void PickupPlaceScript::SwitchGhostOff() {
    if (!objPlacerScript) return;
    // Once the placer is disabled, SetCanPlaceUI reports no surface.
    objPlacerScript->Toggle(false);
    objPlacerScript->SetEnabled(false);
}

/// What placing, throwing and giving away have in common: the bare hand comes back.
void PickupPlaceScript::EmptyHand(const std::string& sound) {
    // Callers must be done with _heldObj before this, or keep a reference of their own as
    // ThrowHeldObj does.
    HideHoldingHints();
    RemoveCurrentlyHeldItem();
    OnPickupBuildItem({});
    AudioManager::Instance()->PlaySFX(sound);
    if (!handObject) return;
    Tween::CancelAll(handObject);
    Vec3 place = handObject->LocalPosition();
    Tween::MoveLocal(handObject, {place.x, _initialHandsYPosition, place.z}, handMoveDur);
}

/// What carries something doesn't slide away from under it.
static void HoldWhatCarries(const Object& thing) {
    constexpr float kAbove = 0.1f, kBelow = 0.3f;  // metres
    // The ray starts 0.1 m above the thing's origin and is 0.4 m long: for an origin at height 1.0
    // it runs from 1.1 down to 0.7. Parts of the thing itself are skipped, as are hits without a
    // loose body, and only the first match is held still.
    for (const Hit& hit : Physics::CastRayAll(thing.Position() + kUp * kAbove, -kUp, kAbove + kBelow)) {
        if (hit.object->IsChildOf(&thing) || !hit.body || !hit.body->Get<PickablesScript>()) continue;
        hit.body->SetKinematic(true);
        return;
    }
}

void PickupPlaceScript::PlaceObject(Ref<Object> placedObj, bool isKinematicAfterPlace) {
    // Needs something in the hand, so it has to come before EmptyHand.
    if (Ref<RigidBody> body = _heldObj->Get<RigidBody>()) body->SetKinematic(isKinematicAfterPlace);
    SwitchGhostOff();
    RestoreObjectPropertiesAndLayers(placedObj, false);
    HoldWhatCarries(*placedObj);
    if (Ref<PickablesScript> pickable = placedObj->Get<PickablesScript>()) pickable->OnPlaced();
    EmptyHand("Place");
}

/// The player, and all that they hold, outlives scenes. What they let go belongs to the present one.
static void PutInScene(const Ref<Object>& obj) {
    // Without a storage object, a helper made in the present scene takes the thing in and lets it
    // go again, which leaves it at the top of that scene. It must be let go before the helper is
    // destroyed.
    if (PlacedObjectStorage::HasInstance()) return obj->SetParent(PlacedObjectStorage::Instance()->objectParent);
    Ref<Object> here = TheWorld().Create("Here");
    obj->SetParent(here);
    obj->SetParent(nullptr);
    TheWorld().DestroyNow(here);
}

/// Neither at one's own feet nor at a wall right ahead.
bool PickupPlaceScript::CanThrow() const {
    Asset<BuildSystem::BuildItem> item = GetCurrHeldItemData();
    if (item && item->cantBeThrown) return false;
    const Object& eye = *playerCamera->object();
    const float pitch = eye.EulerAngles().x;
    // Angles run from 0 to 360 and grow downwards, so looking up by 20 degrees reads as 340 and
    // passes. With the limit at 60, 45 passes and 75 is refused.
    return (pitch <= disableThrowMaxXLookAngle || pitch > 270) &&
           !Physics::CastRay(eye.Position(), eye.Forward(), disableThrowRaycastDist, detectThrowLayers);
}

void PickupPlaceScript::ThrowHeldObj() {
    if (!_heldObj) return;
    if (QuestManager::IsTutorialRunning()) {
        PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
        return;
    }
    Ref<Object> thrown = _heldObj;
    Ref<PickablesScript> pickable = thrown->Get<PickablesScript>();
    Asset<BuildSystem::BuildItem> item = GetCurrHeldItemData();
    if (!_canPickupThrowSwitch || !CanThrow()) return;
    const Object& eye = *playerCamera->object();
    _canPickupThrowSwitch = false;
    SwitchGhostOff();
    // A pickup movement still under way would otherwise drag the thing back towards its place in
    // the hand.
    Tween::CancelAll(thrown);
    PutInScene(thrown);
    // One metre ahead, which is nearer than the 1.35 m that CanThrow has just found free by
    // default.
    thrown->SetPosition(eye.Position() + eye.Forward());
    // Turns the thing's front to the player and sets it upright: a view at 90 degrees gives -90.
    // Wall objects keep their rotation.
    if (!item || !item->isWallObject) thrown->SetEulerAngles({0, eye.EulerAngles().y - 180, 0});
    if (Ref<RigidBody> body = thrown->Get<RigidBody>()) {
        // A kinematic body doesn't react to forces, so this comes before the impulse.
        body->SetKinematic(false);
        body->FreezePosition(false);
        body->FreezeRotation(false);
        // A hand is only so fast: what weighs next to nothing flies no further than a ball.
        float impulse = throwForce * std::min(body->mass, 1.f);
        // With a force of 9.75, a body of 2 kg leaves at 4.875 m/s, while one of 0.2 kg gets an
        // impulse of 1.95 and leaves at 9.75 m/s. The direction is that of the picture's centre.
        body->AddForce(playerCamera->ScreenToRay(playerCamera->PictureSize() * 0.5f).direction * impulse, ForceMode::Impulse);
    }
    RestoreObjectPropertiesAndLayers(thrown, false);
    // The hand stays busy for as long as the bare hand takes to come back up, 0.125 s by default.
    After(handMoveDur, false, [this] { _canPickupThrowSwitch = true; });
    EmptyHand("Throw");
    // Told last, when the hand is already empty; the script was fetched before EmptyHand for this.
    if (pickable) pickable->Thrown();
}

void PickupPlaceScript::ReleaseHeldObj(std::string sfxIDToPlay) {
    if (!_heldObj) return;
    TheWorld().Destroy(_heldObj);
    ClearItemName();
    SwitchGhostOff();
    EmptyHand(sfxIDToPlay.empty() ? "Place" : sfxIDToPlay);
}
