// What the player's hands do, as the game asks for it: named actions and what follows from them.
//
//     if (InputManager::Instance()->jumpInputAction->WasPressed()) ...
//
// All actions are on from the start. The tutorial alone switches single ones off and on again; the modes of the
// game take what they need with a PlayerHold.
#pragma once

#include <map>

#include "core/Singleton.h"
#include "engine/input/Input.h"

namespace Gaitwork {

class InputManager : public Singleton<InputManager> {
    COMPONENT(InputManager, Singleton);

  public:
    bool invertVerticalLook = false;
    /// The mouse and the finger turn the view no more; the gamepad's stick still does.
    bool disableMouseLook = false;

    /// The last input came from a gamepad.
    static bool IsGamepad();
    /// How some controls are written on the screen; the others by their own names.
    static const std::map<std::string, std::string>& KeyNames();
    /// Which of an action's bindings the player sees and changes: the first key or mouse button that drives it
    /// this way, or the first button of the gamepad. -1 for none.
    static int FindBinding(const InputAction& action, bool gamepad, Vec2 gives = {1, 0});
    /// That binding as written on the screen, "–" for none.
    static std::string KeyText(const InputAction& action, bool gamepad, Vec2 gives = {1, 0});

    // --- the actions, by the names in assets/input/actions.json; one that isn't there stays absent
    Ref<InputAction> mouseLookInputAction, controllerLookInputAction, movementInputAction, sprintInputAction,
        dashInputAction, jumpInputAction, crouchInputAction, interactInputAction, reloadInputAction, menuInputAction,
        leanLeftInputAction, leanRightInputAction, slowInputAction, dropInputAction, fireInputAction,
        fireAlternativeInputAction, zoomInputAction, holsterInputAction, itemChangeAction, toolWheelAction,
        item1Select, item2Select, item3Select, item4Select, item5Select, item6Select, item7Select, item8Select,
        item9Select, submitAction, cancelAction, investigateRotationAction, investigateZoomAction, pickupAction,
        rotatePickupAction, rotatePositiveAction, rotateNegativeAction, achievementAction, tutorialCollectionAction,
        questJournalAction, inventoryAction, mapAction, f1Action, tabletAction;

    // --- values, zero for an absent action
    Vec2 GetMouseLookInput() const { return VectorOf(mouseLookInputAction); }
    Vec2 GetControllerLookInput() const { return VectorOf(controllerLookInputAction); }
    /// The mouse first, the stick when the mouse rests.
    Vec2 GetLookInput(bool useInvert, bool bypassDisableMouseLook) const;
    /// The look stick is pushed now.
    bool LookIsGamepad() const;
    Vec2 GetMovementInput() const { return VectorOf(movementInputAction); }
    /// Below 0: on to the next slot; above: back.
    float GetItemChangeInput() const { return itemChangeAction ? itemChangeAction->Value() : 0; }
    /// The slot whose key was pressed this frame, 1 to 8; -1 for none.
    int GetSelectItemInput() const;
    Vec2 GetInvestigateRotationInput(bool useInvert) const;
    float GetInvestigateZoomInput() const { return investigateZoomAction ? investigateZoomAction->Value() : 0; }
    void SetActiveAllControls(bool value);

  protected:
    void InitializeAwake() override;

  private:
    static Vec2 VectorOf(const Ref<InputAction>& action) { return action ? action->Vector() : Vec2(0); }
};

}  // namespace Gaitwork
