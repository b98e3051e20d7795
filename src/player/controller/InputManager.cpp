/*
 * Binds a fixed table of named actions to the manager's fields and answers questions about them:
 * where the player looks, which slot was picked, how a key is written on the screen. On waking,
 * each field in the table is looked up by name and then enabled; a name that isn't found leaves
 * its field empty, and the readers treat that as no input. For key hints, FindBinding picks a
 * binding by its default control, and KeyText then turns the control bound there now into text.
 * Looking takes the mouse or the stick, not their sum.
 */
#include "player/controller/InputManager.h"

DESCRIBE(Gaitwork::InputManager) {
    FIELDS(invertVerticalLook);
}

namespace Gaitwork {

namespace {

// A pointer to a member rather than to a value, so one constant table serves both the lookup and
// the switching.
struct NamedAction {
    Ref<InputAction> InputManager::*place;
    const char* name;
};

// A new action needs a row here as well as its field: without one it is neither looked up nor
// reached by SetActiveAllControls.
constexpr NamedAction kActions[] = {
    {&InputManager::mouseLookInputAction, "Mouse Look"},
    {&InputManager::controllerLookInputAction, "Controller Look"},
    {&InputManager::movementInputAction, "Movement"},
    {&InputManager::sprintInputAction, "Sprint"},
    {&InputManager::dashInputAction, "Dash"},
    {&InputManager::jumpInputAction, "Jump"},
    {&InputManager::crouchInputAction, "Crouch"},
    {&InputManager::interactInputAction, "Interact"},
    {&InputManager::reloadInputAction, "Reload"},
    {&InputManager::menuInputAction, "Menu"},
    {&InputManager::leanLeftInputAction, "Lean Left"},
    {&InputManager::leanRightInputAction, "Lean Right"},
    {&InputManager::slowInputAction, "Slow"},
    {&InputManager::dropInputAction, "Drop"},
    {&InputManager::fireInputAction, "Fire"},
    {&InputManager::fireAlternativeInputAction, "Fire Alternative"},
    {&InputManager::zoomInputAction, "Zoom"},
    {&InputManager::holsterInputAction, "Holster"},
    {&InputManager::itemChangeAction, "Item Change"},
    {&InputManager::toolWheelAction, "Tool Wheel"},
    {&InputManager::item1Select, "Item 1 Select"},
    {&InputManager::item2Select, "Item 2 Select"},
    {&InputManager::item3Select, "Item 3 Select"},
    {&InputManager::item4Select, "Item 4 Select"},
    {&InputManager::item5Select, "Item 5 Select"},
    {&InputManager::item6Select, "Item 6 Select"},
    {&InputManager::item7Select, "Item 7 Select"},
    {&InputManager::item8Select, "Item 8 Select"},
    {&InputManager::item9Select, "Item 9 Select"},
    {&InputManager::submitAction, "Submit"},
    {&InputManager::cancelAction, "Cancel"},
    {&InputManager::investigateRotationAction, "Investigate Rotation"},
    {&InputManager::investigateZoomAction, "Investigate Zoom"},
    {&InputManager::pickupAction, "Pickup"},
    {&InputManager::rotatePickupAction, "Rotate Pickup"},
    {&InputManager::rotatePositiveAction, "Rotate Positive"},
    {&InputManager::rotateNegativeAction, "Rotate Negative"},
    {&InputManager::achievementAction, "Achievement"},
    {&InputManager::tutorialCollectionAction, "Tutorial Collection"},
    {&InputManager::questJournalAction, "Quest Journal"},
    {&InputManager::inventoryAction, "Inventory"},
    {&InputManager::mapAction, "Map Screen"},
    {&InputManager::f1Action, "F1"},
    {&InputManager::tabletAction, "Tablet"},
};

}  // namespace

// The lookup has to come first, since SetActiveAllControls skips fields that are still empty.
void InputManager::InitializeAwake() {
    for (const NamedAction& action : kActions) this->*action.place = Input::Find(action.name);
    SetActiveAllControls(true);
}

void InputManager::SetActiveAllControls(bool value) {
    for (const NamedAction& action : kActions) {
        if (const Ref<InputAction>& found = this->*action.place) found->SetEnabled(value);
    }
}

bool InputManager::IsGamepad() {
    return Input::LastDevice() == InputDevice::Gamepad;
}

// Built on the first call and kept from then on, so the reference stays valid. The keys must match
// the control strings of the bindings letter for letter.
const std::map<std::string, std::string>& InputManager::KeyNames() {
    static const std::map<std::string, std::string> names{
        {"mouse:Left", "<sprite=ui-mouse-left>"},
        {"mouse:Right", "<sprite=ui-mouse-right>"},
        {"mouse:Middle", "<sprite=ui-mouse-middle>"},
        {"key:Escape", "Esc"},
        {"key:LeftControl", "Left Control"},
        {"key:LeftShift", "Left Shift"},
        {"key:LeftAlt", "Left Alt"},
        {"key:RightControl", "Right Control"},
        {"key:RightShift", "Right Shift"},
        {"key:RightAlt", "Right Alt"},
        {"key:Left", "Left Arrow"},
        {"key:Right", "Right Arrow"},
        {"key:Up", "Up Arrow"},
        {"key:Down", "Down Arrow"},
        {"pad:South", "A"},
        {"pad:East", "B"},
        {"pad:West", "X"},
        {"pad:North", "Y"},
        {"pad:LeftShoulder", "LB"},
        {"pad:RightShoulder", "RB"},
        {"pad:LeftTrigger", "LT"},
        {"pad:RightTrigger", "RT"},
        {"pad:LeftStickPress", "LS"},
        {"pad:RightStickPress", "RS"},
        {"pad:Select", "Select"},
        {"pad:Start", "Start"},
        {"pad:Left", "<sprite=ui-controller> <sprite=ui-arrow-left>"},
        {"pad:Right", "<sprite=ui-controller> <sprite=ui-arrow-right>"},
        {"pad:Up", "<sprite=ui-controller> <sprite=ui-arrow-up>"},
        {"pad:Down", "<sprite=ui-controller> <sprite=ui-arrow-down>"},
    };
    return names;
}

// For an action that isn't a button, only bindings that start on a key pass, so asking for its
// gamepad binding gives -1. There, gives tells the directions apart: {0, 1} and {0, -1} find
// different keys of one movement action. The comparison is exact, and the first match wins.
int InputManager::FindBinding(const InputAction& action, bool gamepad, Vec2 gives) {
    for (int i = 0; i < int(action.Bindings().size()); ++i) {
        // By its first control: it stays the one that is seen, whatever the player puts there.
        const std::string& control = action.DefaultControl(i);
        bool isPad = control.starts_with("pad:"), isKey = control.starts_with("key:") || control.starts_with("mouse:");
        if (action.Kind() != ActionKind::Button && !control.starts_with("key:")) continue;  // sticks and the mouse itself
        if ((gamepad ? isPad : isKey) && action.Bindings()[size_t(i)].gives == gives) return i;
    }
    return -1;
}

// The binding is found by its default control but written by its present one, so a key the player
// has changed shows as the new key. A binding left without a control gets the dash too. Controls
// missing from KeyNames are named by the input system.
std::string InputManager::KeyText(const InputAction& action, bool gamepad, Vec2 gives) {
    int binding = FindBinding(action, gamepad, gives);
    std::string control = binding < 0 ? "" : action.Bindings()[size_t(binding)].control;
    if (control.empty()) return "–";
    auto named = KeyNames().find(control);
    return named == KeyNames().end() ? Input::ControlText(control) : named->second;
}

// The stick counts only when the mouse gives exactly zero on both axes, so the slightest mouse
// movement hides it for that frame. Switching the mouse off makes it read as zero, which lets the
// stick through. Inversion comes last and so covers both devices.
Vec2 InputManager::GetLookInput(bool useInvert, bool bypassDisableMouseLook) const {
    Vec2 look = disableMouseLook && !bypassDisableMouseLook ? Vec2(0) : GetMouseLookInput();
    if (look == Vec2(0)) look = GetControllerLookInput();
    if (useInvert && invertVerticalLook) look.y = -look.y;
    return look;
}

// Looks at the stick alone: it can be true while GetLookInput is still taking the mouse.
bool InputManager::LookIsGamepad() const {
    return GetControllerLookInput() != Vec2(0);
}

// When several are pressed in the same frame the lowest slot wins: 3 and 5 together give 3. Absent
// actions are passed over.
int InputManager::GetSelectItemInput() const {
    const Ref<InputAction>* slots[] = {&item1Select, &item2Select, &item3Select, &item4Select, &item5Select, &item6Select, &item7Select, &item8Select};
    for (int i = 0; i < 8; ++i) {
        if (*slots[i] && (*slots[i])->WasPressed()) return i + 1;
    }
    return -1;
}

// Follows the same inversion setting as looking, but disableMouseLook has no say here.
Vec2 InputManager::GetInvestigateRotationInput(bool useInvert) const {
    Vec2 turn = VectorOf(investigateRotationAction);
    if (useInvert && invertVerticalLook) turn.y = -turn.y;
    return turn;
}

}  // namespace Gaitwork
