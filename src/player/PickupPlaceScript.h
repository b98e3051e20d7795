// The player's hand: a row of slots with one real object each, of which the selected one is held in view.
//
// The first eight slots are the hotbar. Behind them lie the tools, which only the tool wheel selects. The hand
// follows the inventory's hand list and the other way round; the inventory's is what is saved.
//     PickupPlaceScript.cpp  slots and selection, the held tool, the inventory
//     PickupPlaceWorld.cpp   looking at loose things, taking, placing and throwing them
#pragma once

#include "core/ItemSourceChangeEnum.h"
#include "engine/World.h"
#include "engine/physics/Physics.h"

namespace engine {
class Camera;
class Image;
}  // namespace engine
namespace BuildSystem {
class BuildItem;
class ObjectPlacer;
}  // namespace BuildSystem
class AnimationOpenClose;
class HotbarButtonScript;
class IItemProperties;
class InteractableHeldPickableBaseClass;
class PickablesScript;
class UITextLanguage;
using namespace engine;

class PickupPlaceScript : public Component {
    COMPONENT(PickupPlaceScript, Component);

  public:
    // --- settings
    Ref<Camera> playerCamera;            ///< all its rays begin there
    LayerMask raycastLayerMask = LayerMask::All().Without({layer::kHeld, layer::kPlayer, layer::kGhost});
    LayerMask pickupLayers{layer::kPickable};
    float raycastDist = 4;               ///< metres
    Ref<BuildSystem::ObjectPlacer> objPlacerScript;  ///< shows where the held thing would stand
    Ref<Object> objectParent;            ///< held things hang below it
    int maxHandItems = 8;                ///< slots of the hotbar
    LayerMask detectThrowLayers{layer::kDefault};
    float throwForce = 9.75f;            ///< as an impulse, for 1 kg and more; lighter things get the speed of 1 kg
    float disableThrowRaycastDist = 1.35f;  ///< nothing is thrown at a wall so near
    float disableThrowMaxXLookAngle = 60;   ///< nor when looking down by more degrees
    Ref<Object> handObject;              ///< the bare hand, lowered while something is held
    float handMoveDur = 0.125f;          ///< seconds
    float handDownY = -0.25f;
    float heldItemMoveY = -0.5f;         ///< where held things wait during a change
    float pickupObjAnimDur = 0.1f;
    float _initialHandsYPosition = 0;    ///< height of the bare hand at rest
    Ref<Image> crosshair;
    Ref<UITextLanguage> itemNameText;    ///< names what the player looks at
    Ref<Object> hotbar;
    std::vector<Ref<HotbarButtonScript>> hotbarButtons;  ///< one for each of the first slots
    /// What is in the hand now, by its definition; empty for nothing.
    Event<Asset<BuildSystem::BuildItem>> OnPickupBuildItem;

    // --- the selected slot
    /// Refused while the hand is busy. bypassHotbarInactive: even when neither hotbar nor inventory shows.
    void TrySwitchItem(int idx, bool bypassHotbarInactive, bool playHandAnimIfEmptyToEmpty);
    void RefreshHeldItem();              ///< takes the selected thing anew
    int NextItem() const;
    int PrevItem() const;
    int CurrSelectedItemIdx() const { return _currSelectedItemIdx; }
    void SetHotbarBG();                  ///< marks the selected button
    void SetEnableSwitchItem(bool isEnabled);
    void SetActiveHotbar(bool isActive);

    // --- what is held
    bool isHoldingObject() const { return bool(_heldObj); }
    Ref<Object> GetCurrHeldItem() const;
    Asset<BuildSystem::BuildItem> GetCurrHeldItemData() const;
    Ref<IItemProperties> GetCurrHeldItemProperty() const;
    /// Forgets it; it stays in the world.
    void RemoveCurrentlyHeldItem();
    /// Used up, given away, sold. Things that can't be destroyed stay in the hand.
    void DestroyCurrHeldItem();
    const std::vector<Ref<Object>>& HandItems() const { return handItems; }

    // --- the held tool
    void TryInteractPickable();
    void TryReleaseInteractPickable();
    void TrySecondaryInteractPicable();
    bool isHeldInteractInteracting() const;
    bool isHeldInteractSecondaryInteracting() const;
    /// False while something is taken, thrown or changed: meanwhile the hand does nothing else.
    bool canPickupThrowSwitch() const { return _canPickupThrowSwitch; }
    /// Where the held tool points. -1: the hand's own reach.
    Hit GetRaycastHitInteractPickable(float customRaycastDist, bool checkTrigger, bool useCustomLayerMask);
    /// For the next such ray only.
    void SetCustomLayerMask(LayerMask customLayerMask) { customRaycastLayerMask = customLayerMask; }
    Vec3 GetCenterOfScreen() const;      ///< a point far ahead

    // --- loose things
    void TryPickupOrPlace();
    void ThrowHeldObj();
    void ReleaseHeldObj(std::string sfxIDToPlay);  ///< destroys it
    /// The placement ghost calls it when it has put the held thing down.
    void PlaceObject(Ref<Object> placedObj, bool isKinematicAfterPlace);
    /// As things are while somebody carries them: kinematic, on the layer of held things or on the default one.
    void SetPickedUpObjectProperties(const Ref<Object>& obj, bool setLayerToDefault);
    /// Back to the layers that it had, one physics step later.
    void RestoreObjectPropertiesAndLayers(const Ref<Object>& obj, bool restoreToDefaultLayer);

    /// Makes the things of the saved hand, once.
    void LoadObjectsInHand();

    PickupPlaceScript();

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;

  private:
    // PickupPlaceScript.cpp
    void FollowInventory();
    void Select(int idx, bool playHandAnimIfEmptyToEmpty);
    void SwitchItem(bool wasHolding, bool playHandAnimIfEmptyToEmpty);
    void HoldTool(const Ref<InteractableHeldPickableBaseClass>& tool);
    void ShowHoldingHints(const Ref<Object>& obj);
    void HideHoldingHints();
    Ref<Object> MakeSlotObject(int slot);
    void ShowSlot(int slot);
    void OnRefreshHotbarItemSlot(int index, ItemSourceChangeEnum sourceChange);
    void MovedItemSlot(int fromHandSlot, int toHandSlot);  ///< -1: the other end isn't the hand
    /// What belongs to a movement of the hand happens after it, unless another one begins before.
    void After(float seconds, bool realTime, std::function<void()> done);
    void BringIntoView(const Ref<Object>& obj, float seconds, bool realTime);

    // PickupPlaceWorld.cpp
    void Look();
    void SetCanPickupUI(bool state);
    void SetCanPlaceUI();
    void SetCanThrowUI(bool state);
    void SetIsHoldObjectUI(bool state);
    void ClearItemName();
    Ref<PickablesScript> NearestTo(Vec3 point) const;
    Ref<PickablesScript> InReach() const;
    void Pickup(const Ref<PickablesScript>& pickable);
    bool CanThrow() const;
    bool IsHoldingTool() const { return _heldObj && _currSelectedItemIdx >= maxHandItems; }
    bool PutToolAway();
    void EmptyHand(const std::string& sound);
    void SwitchGhostOff();
    Routine RestoreLayers(Ref<Object> obj, bool toDefault);

    std::vector<Ref<Object>> handItems;
    Ref<Object> _heldObj;
    int _currSelectedItemIdx = 0;
    Ref<InteractableHeldPickableBaseClass> _heldInteractable;
    bool _canPickupThrowSwitch = true;
    bool _canSwitch = true;
    bool hasLoadedHandObj = false;
    int handTween = -1;                  ///< see After
    LayerMask customRaycastLayerMask;
    Ref<AnimationOpenClose> itemNameAnim;
    Ref<PickablesScript> previouslyLookedAtObject;
    bool isNaming = false;               ///< the name of something shows
};
