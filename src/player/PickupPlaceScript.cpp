// The slots of the hand, which one is in view, and the inventory's list that they mirror.
#include "player/PickupPlaceScript.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "interaction/IItemProperties.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"
#include "interaction/building/ObjectPlacer.h"
#include "interaction/tools/InteractableHeldPickableBaseClass.h"
#include "items/InventoryManager.h"
#include "items/inventory/ItemSlotButtons.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(PickupPlaceScript) {
    FIELDS(playerCamera, raycastLayerMask, pickupLayers, raycastDist, objPlacerScript, objectParent, maxHandItems,
           detectThrowLayers, throwForce, disableThrowRaycastDist, disableThrowMaxXLookAngle, handObject, handMoveDur,
           handDownY, heldItemMoveY, pickupObjAnimDur, _initialHandsYPosition, crosshair, itemNameText, hotbar,
           hotbarButtons, OnPickupBuildItem);
    OPERATIONS(TryPickupOrPlace, ThrowHeldObj, ReleaseHeldObj, DestroyCurrHeldItem, RefreshHeldItem, SetEnableSwitchItem,
               SetActiveHotbar);
}

using HandType = InventoryManager::InventoryTypeEnum;

/// Mirrors the slots of the hand and the tools behind them, with room for more.
static constexpr size_t kSlots = 30;

// The slots exist from the start, all empty, so an index below 30 is valid before the inventory
// has been read.
PickupPlaceScript::PickupPlaceScript() : handItems(kSlots) {}

void PickupPlaceScript::OnCreated() {
    if (!objPlacerScript) objPlacerScript = Get<BuildSystem::ObjectPlacer>();
    if (itemNameText) itemNameAnim = itemNameText->Get<AnimationOpenClose>();
    HideHoldingHints();
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->SetPickupBtnMobile(false);
}

void PickupPlaceScript::OnStarted() {
    // The hotbar is part of the game's HUD, which knows nothing of the player.
    if (!hotbar && GameUIScreensManager::HasInstance()) hotbar = GameUIScreensManager::Instance()->hotbar;
    if (hotbarButtons.empty() && hotbar) hotbarButtons = hotbar->GetAllInChildren<HotbarButtonScript>(true);
    // A button's place in the list is its slot number; ShowSlot and SetHotbarBG rely on that.
    for (size_t i = 0; i < hotbarButtons.size(); ++i) hotbarButtons[i]->SetItemSlotIndex(int(i));
    FollowInventory();
    // Only the mark is cleared here. The hand keeps its things until the next LoadObjectsInHand,
    // which then builds them anew.
    OfflineDataManager::Instance()->onProgressReplaced.Add(this, [this] { hasLoadedHandObj = false; });
}

// Called from OnStarted and again from LoadObjectsInHand. The old subscriptions go first, or one
// change would be handled twice.
void PickupPlaceScript::FollowInventory() {
    if (!InventoryManager::HasInstance()) return;
    Ref<InventoryManager> inventory = InventoryManager::Instance();
    inventory->onListHandItemAdded.RemoveAll(this);
    inventory->onListHandItemDestroyed.RemoveAll(this);
    inventory->onRuntimeItemMoved.RemoveAll(this);
    inventory->onListHandItemAdded.Add(this, &PickupPlaceScript::OnRefreshHotbarItemSlot);
    inventory->onListHandItemDestroyed.Add(this, &PickupPlaceScript::OnRefreshHotbarItemSlot);
    inventory->onRuntimeItemMoved.Add(this, [this](HandType from, int slotFrom, HandType to, int slotTo) {
        // -1 stands for a side that isn't the hand, which MovedItemSlot tells apart from a move
        // within the hand.
        MovedItemSlot(from == HandType::Hand ? slotFrom : -1, to == HandType::Hand ? slotTo : -1);
    });
}

void PickupPlaceScript::OnUpdate() {
    Look();
}

// There is one wait for the whole hand: a new one replaces the old, whose done then never runs.
// Since the steps of a switch lock the hand, whatever replaces a wait has to unlock it in the end.
void PickupPlaceScript::After(float seconds, bool realTime, std::function<void()> done) {
    Tween::Cancel(handTween);
    // Tied to the hand itself: whatever becomes of the thing that moves, the hand is free again afterwards.
    handTween = Tween::Later(object(), seconds, std::move(done)).RealTime(realTime).Id();
}

static void Slide(const Ref<Object>& object, float localHeight, float seconds, bool realTime) {
    if (!object) return;
    // An older movement of the same object would pull against the new one. Only the height is
    // given; x and z stay as they are at this moment.
    Tween::CancelAll(object);
    Vec3 place = object->LocalPosition();
    place.y = localHeight;
    Tween::MoveLocal(object, place, seconds).RealTime(realTime);
}

// --- selecting

int PickupPlaceScript::NextItem() const {
    // With 6 items, 5 is followed by 0.
    return _currSelectedItemIdx + 1 >= maxHandItems ? 0 : _currSelectedItemIdx + 1;
}

int PickupPlaceScript::PrevItem() const {
    // With 6 items, 0 is preceded by 5. A selection beyond the limit, such as 8, comes back to 5
    // as well, since min(8, 6) - 1 is 5.
    return _currSelectedItemIdx <= 0 ? maxHandItems - 1 : std::min(_currSelectedItemIdx, maxHandItems) - 1;
}

// The player's way to another slot. It does nothing while a switch is running, while switching is
// disabled, or for the slot already selected. Code that must renew the current slot calls Select,
// which has none of these checks.
void PickupPlaceScript::TrySwitchItem(int idx, bool bypassHotbarInactive, bool playHandAnimIfEmptyToEmpty) {
    if (idx < 0 || size_t(idx) >= handItems.size() || !_canPickupThrowSwitch || !_canSwitch || idx == _currSelectedItemIdx) return;
    // With neither the hotbar nor the inventory on the screen, the player couldn't see what is
    // being selected.
    if (!bypassHotbarInactive && GameUIScreensManager::HasInstance()) {
        Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
        if (!screens->IsHotbarActive() && !screens->IsInventoryOpen()) return;
    }
    Select(idx, playHandAnimIfEmptyToEmpty);
}

void PickupPlaceScript::RefreshHeldItem() {
    Select(_currSelectedItemIdx, true);
}

// Starts a switch in two halves: the hand goes down, SwitchItem changes what it holds, and it
// comes up again. With handMoveDur at 0.2 the hand is locked for about 0.4 seconds. The index, the
// hints and the hotbar change at once, _heldObj only between the halves. idx must be a valid slot;
// it may be the current one, which then plays the whole movement again.
void PickupPlaceScript::Select(int idx, bool playHandAnimIfEmptyToEmpty) {
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->DeactivateAllToolHUDs();
    _canPickupThrowSwitch = false;
    _currSelectedItemIdx = idx;
    SwitchGhostOff();
    // The old tool is let go before the hand moves, so it can't be used on the way down.
    HoldTool(nullptr);

    Ref<Object> next = handItems[size_t(idx)];
    bool wasHolding = bool(_heldObj);
    if (wasHolding || next || playHandAnimIfEmptyToEmpty) {
        Slide(objectParent, heldItemMoveY, handMoveDur, true);
        // The bare hand is up only when it holds nothing; with a thing in it, it is down already.
        if (!wasHolding) Slide(handObject, handDownY, handMoveDur, true);
        After(handMoveDur, true, [this, wasHolding, playHandAnimIfEmptyToEmpty] {
            SwitchItem(wasHolding, playHandAnimIfEmptyToEmpty);
        });
    } else {
        // From empty to empty without animation there is nothing to wait for, and SwitchItem
        // unlocks the hand within this call.
        SwitchItem(false, false);
    }

    if (next) {
        ShowHoldingHints(next);
    } else {
        HideHoldingHints();
    }
    SetHotbarBG();
    // Listeners are told at once, before the thing is in view. The item is absent for an empty
    // slot, and the same one can come again when a slot is renewed.
    OnPickupBuildItem(GetCurrHeldItemData());
}

/// The hand is down: what it holds changes, and it comes up again.
void PickupPlaceScript::SwitchItem(bool wasHolding, bool playHandAnimIfEmptyToEmpty) {
    // Read now and not when the switch began, so a slot that changed while the hand went down
    // shows its newest thing.
    _heldObj = handItems[size_t(_currSelectedItemIdx)];
    // Of all the things in the hand, just the selected one stays active.
    for (const Ref<Object>& item : handItems) {
        if (item) item->SetActive(item == _heldObj);
    }
    HoldTool(_heldObj ? _heldObj->Get<InteractableHeldPickableBaseClass>() : nullptr);
    if (_heldObj) {
        Slide(objectParent, 0, handMoveDur, true);
        // This branch leaves the unlocking to BringIntoView; the two others do it themselves.
        BringIntoView(_heldObj, handMoveDur, true);
    } else if (wasHolding || playHandAnimIfEmptyToEmpty) {
        Slide(handObject, _initialHandsYPosition, handMoveDur, true);
        Slide(objectParent, 0, handMoveDur, true);
        // Runs inside the wait that has just ended and starts the second one, so the hand stays
        // locked until it is up.
        After(handMoveDur, true, [this] { _canPickupThrowSwitch = true; });
    } else {
        _canPickupThrowSwitch = true;
    }
    if (Ref<PlayerInteractScript> probe = Get<PlayerInteractScript>()) probe->ClearGiveItemInteraction();
}

/// The placement ghost comes with a thing that can be placed, once the thing is in view.
void PickupPlaceScript::BringIntoView(const Ref<Object>& obj, float seconds, bool realTime) {
    Asset<BuildSystem::BuildItem> item = GetCurrHeldItemData();
    bool canPlace = item && !item->cantBePlaced && objPlacerScript;
    if (canPlace) {
        objPlacerScript->SetObjectToPlace(item, obj);
        objPlacerScript->SetEnabled(true);
    }
    // canPlace is the answer from the start of the movement, so the ghost is switched on only for
    // a thing that was handed to the placer above.
    After(seconds, realTime, [this, canPlace] {
        _canPickupThrowSwitch = true;
        if (canPlace) objPlacerScript->Toggle(true);
    });
}

void PickupPlaceScript::HoldTool(const Ref<InteractableHeldPickableBaseClass>& tool) {
    // The old tool hears that it is let go before the new one hears that it is held, so two tools
    // are never told to be held at once. Null just lets go.
    if (_heldInteractable) _heldInteractable->SetCurrentlyHeld(false);
    _heldInteractable = tool;
    if (tool) tool->SetCurrentlyHeld(true);
}

void PickupPlaceScript::SetHotbarBG() {
    for (size_t i = 0; i < hotbarButtons.size(); ++i) hotbarButtons[i]->SetSelected(int(i) == _currSelectedItemIdx);
}

void PickupPlaceScript::SetEnableSwitchItem(bool isEnabled) {
    SetActiveHotbar(isEnabled);
    // Holds back TrySwitchItem only. Changes from the inventory and RefreshHeldItem still go
    // through, with the hotbar hidden.
    _canSwitch = isEnabled;
}

void PickupPlaceScript::SetActiveHotbar(bool isActive) {
    if (hotbar) hotbar->SetActive(isActive);
}

// --- what the screen says about the held thing

void PickupPlaceScript::ShowHoldingHints(const Ref<Object>& obj) {
    SetIsHoldObjectUI(true);
    if (!GameUIScreensManager::HasInstance()) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->SetHotbarItemNameText(obj->Get<PickablesScript>());
    Ref<InteractableHeldPickableBaseClass> tool = obj->Get<InteractableHeldPickableBaseClass>();
    // Absent for a tool with one function and for a thing that is no tool; the second button and
    // its hint are then hidden.
    auto second = tool.As<MultiInteractHeldPickableBaseClass>();
    screens->SetMainInteractablePickableBtn(bool(tool), tool ? tool->interactionBtnSprite : Asset<Sprite>());
    screens->SetSecondaryInteractablePickableBtn(bool(second), second ? second->secondaryInteractionBtnSprite : Asset<Sprite>());
    if (tool) {
        // Both branches are needed: without the reset, the hint of the tool held before would
        // stay.
        screens->SetMouse1HintStringID(tool->interactionPCHintStringID);
    } else {
        screens->ResetMouse1HintStringID();
    }
    if (second) {
        screens->SetMouse2HintStringID(second->secondaryInteractPCHintStringID);
    } else {
        screens->SetMouse2PCHint(false);
    }
}

void PickupPlaceScript::HideHoldingHints() {
    SetIsHoldObjectUI(false);
    if (!GameUIScreensManager::HasInstance()) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    screens->SetMainInteractablePickableBtn(false);
    screens->SetSecondaryInteractablePickableBtn(false);
    screens->ResetMouse1HintStringID();
    screens->SetMouse2PCHint(false);
    screens->SetHotbarItemNameText(nullptr);
}

// --- what is held

Ref<Object> PickupPlaceScript::GetCurrHeldItem() const {
    // Tells what the selected slot contains, which during a switch can differ from _heldObj, the
    // thing still in view.
    return handItems[size_t(_currSelectedItemIdx)];
}

Asset<BuildSystem::BuildItem> PickupPlaceScript::GetCurrHeldItemData() const {
    Ref<Object> held = GetCurrHeldItem();
    Ref<PickablesScript> pickable = held ? held->Get<PickablesScript>() : nullptr;
    return pickable ? pickable->itemToPlace : Asset<BuildSystem::BuildItem>();
}

Ref<IItemProperties> PickupPlaceScript::GetCurrHeldItemProperty() const {
    Ref<Object> held = GetCurrHeldItem();
    return held ? held->Get<IItemProperties>() : nullptr;
}

// Empties the slot on both sides without destroying the object or moving the hand.
// DestroyCurrHeldItem does both around this call; another caller has to see to them itself.
void PickupPlaceScript::RemoveCurrentlyHeldItem() {
    HoldTool(nullptr);
    _heldObj = handItems[size_t(_currSelectedItemIdx)] = nullptr;
    if (InventoryManager::HasInstance()) {
        // The source Pickables marks the change as the hand's own, which OnRefreshHotbarItemSlot
        // passes over. With another source it would rebuild the slot and start a switch in the
        // middle of this one.
        InventoryManager::Instance()->DestroyItem(_currSelectedItemIdx, HandType::Hand, ItemSourceChangeEnum::Pickables);
    }
    // Comes after the slot was emptied, since ShowSlot looks there to decide whether the button
    // shows anything.
    ShowSlot(_currSelectedItemIdx);
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->SetHotbarItemNameText(nullptr);
}

void PickupPlaceScript::DestroyCurrHeldItem() {
    Ref<Object> held = GetCurrHeldItem();
    if (!held) return;
    Ref<PickablesScript> pickable = held->Get<PickablesScript>();
    // Such a thing stays in its slot, and the hand doesn't move.
    if (pickable && pickable->isNotDestroyable) return;
    TheWorld().Destroy(held);
    RemoveCurrentlyHeldItem();
    // _heldObj is already empty here, so this counts as going from empty to empty. Without true,
    // nothing would bring the bare hand up again.
    Select(_currSelectedItemIdx, true);
}

// --- the held tool

bool PickupPlaceScript::isHeldInteractInteracting() const {
    return _heldInteractable && _heldInteractable->IsInteracting();
}

bool PickupPlaceScript::isHeldInteractSecondaryInteracting() const {
    auto tool = _heldInteractable.As<MultiInteractHeldPickableBaseClass>();
    return tool && tool->isSecondaryInteracting();
}

void PickupPlaceScript::TryInteractPickable() {
    // A use can't begin while another is running or while the hand is switching.
    if (_heldInteractable && !_heldInteractable->IsInteracting() && _canPickupThrowSwitch) _heldInteractable->Interact();
}

void PickupPlaceScript::TryReleaseInteractPickable() {
    if (isHeldInteractInteracting() && _canPickupThrowSwitch) _heldInteractable->ReleaseInteract();
}

void PickupPlaceScript::TrySecondaryInteractPicable() {
    auto tool = _heldInteractable.As<MultiInteractHeldPickableBaseClass>();
    // A running main use keeps the second function from starting.
    if (tool && !tool->IsInteracting() && _canPickupThrowSwitch) tool->SecondaryInteract();
}

// Casts from the camera straight ahead. A distance of -1 means raycastDist.
Hit PickupPlaceScript::GetRaycastHitInteractPickable(float customRaycastDist, bool checkTrigger, bool useCustomLayerMask) {
    LayerMask layers = useCustomLayerMask ? customRaycastLayerMask : raycastLayerMask;
    // A custom mask serves one call: it is put back here even when this call didn't use it, so it
    // has to be set right before each cast that needs it.
    customRaycastLayerMask = raycastLayerMask;
    const Object& eye = *playerCamera->object();
    return Physics::CastRay(eye.Position(), eye.Forward(), customRaycastDist == -1 ? raycastDist : customRaycastDist, layers,
                            checkTrigger ? Triggers::Include : Triggers::Ignore);
}

Vec3 PickupPlaceScript::GetCenterOfScreen() const {
    Vec2 size = playerCamera->PictureSize();
    // The middle is a whole pixel: a picture 1081 wide gives 540. The result lies at 1000 along
    // the ray through it, whether or not something stands in between.
    return playerCamera->ScreenToRay({float(int(size.x) / 2), float(int(size.y) / 2)}).At(1000);
}

// --- the inventory

void PickupPlaceScript::LoadObjectsInHand() {
    FollowInventory();
    // The order matters: without an inventory the mark stays clear, so a later call can still
    // load. Once loaded, further calls only renew the subscriptions.
    if (!InventoryManager::HasInstance() || std::exchange(hasLoadedHandObj, true)) return;
    int slots = int(InventoryManager::Instance()->GetListInventory(HandType::Hand).size());
    // An inventory with more slots than handItems is read only as far as there is room.
    for (int slot = 0; slot < std::min(slots, int(handItems.size())); ++slot) {
        TheWorld().Destroy(handItems[size_t(slot)]);
        handItems[size_t(slot)] = MakeSlotObject(slot);
        ShowSlot(slot);
    }
    // The things held so far have been replaced, so the switch to slot 0 begins as from an empty
    // hand and lowers it.
    _heldObj = nullptr;
    Select(0, true);
}

/// The real thing of a slot, in the hand but out of view. None for an empty slot, or for an item without an object.
Ref<Object> PickupPlaceScript::MakeSlotObject(int slot) {
    ItemDataRuntime* stored = InventoryManager::Instance()->GetItemRuntime(slot, HandType::Hand);
    if (!stored || stored->IsEmpty() || !stored->ItemData->Template()) return {};
    // A copy of its own, taken before the object is made, so nothing that its creation does to the
    // stored item can change what is restored below.
    std::string properties = stored->ItemProperties;
    Ref<Object> made = TheWorld().Copy(stored->ItemData->Template(), objectParent);
    if (Ref<IItemProperties> state = made->Get<IItemProperties>()) state->SetItemProperties(properties);
    SetPickedUpObjectProperties(made, false);
    if (Ref<PickablesScript> pickable = made->Get<PickablesScript>()) {
        // Each kind of thing brings its own place and angle in front of the camera. It stays
        // inactive until SwitchItem selects it.
        made->SetLocalPosition(pickable->positionOnCam);
        made->SetLocalEulerAngles(pickable->rotationOnCam);
        made->SetActive(false);
        pickable->OnLoadedAsHandItem();
    }
    return made;
}

void PickupPlaceScript::ShowSlot(int slot) {
    // There can be fewer buttons than slots; a slot without one is simply not shown.
    if (slot < 0 || size_t(slot) >= hotbarButtons.size()) return;
    bool filled = handItems[size_t(slot)] && InventoryManager::HasInstance();
    // Null clears the button. A stored item that has no object in the hand is shown as empty too.
    hotbarButtons[size_t(slot)]->SetData(filled ? InventoryManager::Instance()->GetItemRuntime(slot, HandType::Hand) : nullptr);
}

void PickupPlaceScript::OnRefreshHotbarItemSlot(int index, ItemSourceChangeEnum sourceChange) {
    // What the hand itself changed is in order already.
    if (sourceChange == ItemSourceChangeEnum::Pickables || index < 0 || size_t(index) >= handItems.size()) return;
    Ref<Object> made = MakeSlotObject(index);
    TheWorld().Destroy(handItems[size_t(index)]);
    handItems[size_t(index)] = made;
    ShowSlot(index);
    // A change in another slot needs no movement. Here the switch puts the new object in view, and
    // the tool is looked up anew.
    if (index == _currSelectedItemIdx) Select(index, true);
}

// Within the hand the two objects trade places and keep their state; nothing is made or destroyed.
// When the other side is outside the hand, the slot is built anew from the inventory.
void PickupPlaceScript::MovedItemSlot(int fromHandSlot, int toHandSlot) {
    if (fromHandSlot < 0 || toHandSlot < 0) {
        // Moving from elsewhere to hand slot 3 gives -1 and 3, and the greater one is the hand's.
        // With -1 on both sides the result is -1, which is ignored there.
        OnRefreshHotbarItemSlot(std::max(fromHandSlot, toHandSlot), ItemSourceChangeEnum::Inventory);
        return;
    }
    std::swap(handItems.at(size_t(fromHandSlot)), handItems.at(size_t(toHandSlot)));
    for (int slot : {fromHandSlot, toHandSlot}) {
        ShowSlot(slot);
        // The selection stays on its slot and doesn't follow the thing, so the hand switches to
        // whatever has come there.
        if (slot == _currSelectedItemIdx) Select(slot, true);
    }
}
