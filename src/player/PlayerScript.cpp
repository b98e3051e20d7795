/*
 * Joins the parts of the player and is where other code reaches them. Each frame it turns input
 * into calls on the hand, the options and the placer, unless time stands still or actions are
 * held; then it moves a seated body and refreshes obstacle and icons. The setters for buttons and
 * timelines share one PlayerHold through SetFree, while Obey carries a changed set of held parts
 * out on movement, look, HUD, cameras and hands. Skill percentages are read anew at initialization
 * and when a relevant skill changes.
 */
#include "player/PlayerScript.h"

#include "core/GameManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/CameraBrain.h"
#include "engine/audio/AudioSource.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/GameInputManager.h"
#include "interaction/InteractionButtonManager.h"
#include "interaction/building/ObjectPlacer.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerHolds.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerPunchScript.h"
#include "player/buffs/PlayerBuffManager.h"
#include "player/controller/CameraControl.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SmoothLook.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "venue_services/PlayerHandChangeSystem.h"
#include "venue_services/SkillManager.h"

DESCRIBE(PlayerScript) {
    FIELDS(playerCamera, pickupScript, playerInteractScript, playerPunchScript, playerBuffManager, playerHealth,
           playerHandChangeSystem, mainPlayerHand, mainPlayerHandAnimator, playerMovementScript, navMeshObsctacle,
           maxDistFromGroundToTurnOffNavObstacle, view, crouchSprintIconActiveColor, crouchIcon, sprintIcon, underwater, toggleF1Objects,
           OnF1Toggle, f1CameraLayerMask, mainCameras, dialogueCamera, dialogueVirtualCam, photoModeCamera,
           photoModeCameraParent, objectsToDeactivateDuringTimeline);
    OPERATIONS(SetPlayerCanMove, SetLook, SetPlayerActions, SetCursor, SetPlayerHandVisible, SetDialogueCam,
               SetObjectDuringTimeline, OverrideCameraViewDistance, InteractHeldPickable,
               ReleaseInteractHeldPickable);
}

void PlayerScript::OnCreated() {
    SingletonSceneSpecific::OnCreated();
    // After the base call this component or its object may no longer be alive; then no parts are
    // looked up.
    if (!IsAlive() || !object()->IsAlive()) return;
    if (!playerCamera) playerCamera = Get<Camera>();
    if (!pickupScript) pickupScript = Get<PickupPlaceScript>();
    if (!playerInteractScript) playerInteractScript = Get<PlayerInteractScript>();
    inputManager = Gaitwork::InputManager::Instance();
    if (dialogueCamera) dialogueCameraBlendBrain = dialogueCamera->Get<CameraBrain>();
}

void PlayerScript::OnStarted() {
    TheWorld().Get<PlayerHolds>().RefreshAll();
    // Who hid the HUD and left for the main menu finds it here again, with its notices.
    if (PopupTextManager::HasInstance()) PopupTextManager::Instance()->StopNotify = false;
    // These two run from the action's events and not from OnUpdate, so the checks made there do
    // not cover them. InteractHeldPickable therefore asks PlayerActionsDisabled itself.
    if (const Ref<InputAction>& use = inputManager->fireInputAction) {
        use->onPressed.Add(this, &PlayerScript::InteractHeldPickable);
        use->onReleased.Add(this, &PlayerScript::ReleaseInteractHeldPickable);
    }
    // Remembered before ToggleF1 can overwrite the mask of the first main camera; this is what the
    // camera gets back when the HUD shows again.
    if (!mainCameras.empty()) normalCameraLayerMask = mainCameras[0]->sees;
    GameManager::WaitUntilInitialize(this, [this] { Initialize(); });
}

void PlayerScript::Initialize() {
    RecalculateSkillBuff();
    if (!SkillManager::HasInstance()) return;
    auto& changed = SkillManager::Instance()->OnTotalStatBuffChanged;
    // Removed before it is added, so that a second run does not leave the listener subscribed
    // twice.
    changed.Remove(this, &PlayerScript::SkillBuffChangedListener);
    changed.Add(this, &PlayerScript::SkillBuffChangedListener);
}

// --- what the player does

void PlayerScript::OnUpdate() {
    if (Time::Scale() != 0 && !PlayerActionsDisabled()) {
        ReadHandActions();
        ReadGhostActions();
        if (inputManager->f1Action && inputManager->f1Action->WasPressed()) ToggleF1();
    }
    // Outside the check above on purpose of order: a seat may move, and icons and obstacle may
    // change, while the player's actions are held.
    StayInSeat();
    UpdateObstacle();
    UpdateIcons();
}

void PlayerScript::ReadHandActions() {
    auto pressed = [](const Ref<InputAction>& action) { return action && action->WasPressed(); };
    if (!pickupScript || (playerPunchScript && playerPunchScript->isPunching()) || pickupScript->isHeldInteractInteracting()) {
        return;
    }
    // The chain below does at most one thing a frame, the first that applies. With fewer than two
    // options a change of -1 switches to NextItem; with three options it calls Choose(1) instead,
    // unless a slot key is pressed too, which goes first. The secondary use and the interact key
    // stand outside the chain and can act in the same frame.
    Ref<InteractionButtonManager> options = InteractionButtonManager::Instance();
    float change = inputManager->GetItemChangeInput();
    int slot = inputManager->GetSelectItemInput();
    if (pressed(inputManager->pickupAction)) {
        pickupScript->TryPickupOrPlace();
    } else if (pressed(inputManager->dropInputAction)) {
        pickupScript->ThrowHeldObj();
    } else if (change != 0 && options->CurrOptionsAmount() < 2) {
        pickupScript->TrySwitchItem(change < 0 ? pickupScript->NextItem() : pickupScript->PrevItem(), false, false);
    } else if (slot > 0) {
        // Slot input counts from 1 and the hand's slots from 0: input 1 selects index 0, and 0
        // means that no slot was asked for.
        pickupScript->TrySwitchItem(slot - 1, false, false);
    } else if (change != 0) {
        options->Choose(change < 0 ? 1 : -1);
    }
    if (pressed(inputManager->fireAlternativeInputAction)) pickupScript->TrySecondaryInteractPicable();
    if (pressed(inputManager->interactInputAction)) options->PressChosen();
}

void PlayerScript::ReadGhostActions() {
    Ref<BuildSystem::ObjectPlacer> placer = pickupScript ? pickupScript->objPlacerScript : nullptr;
    if (!placer || !placer->canPlace()) return;
    auto held = [](const Ref<InputAction>& action) { return action && action->IsHeld(); };
    // The snap turns once for each press, while the other two are called every frame for as long
    // as their key is down.
    if (inputManager->rotatePickupAction && inputManager->rotatePickupAction->WasPressed()) placer->SnapRotate();
    if (held(inputManager->rotatePositiveAction)) placer->TryAddRotation(true);
    if (held(inputManager->rotateNegativeAction)) placer->TryAddRotation(false);
}

void PlayerScript::InteractHeldPickable() {
    if (PlayerActionsDisabled()) return;
    pickupScript->TryInteractPickable();
}

void PlayerScript::ReleaseInteractHeldPickable() {
    // Not guarded by PlayerActionsDisabled: a use that began before something took hold of the
    // player must still be able to end.
    pickupScript->TryReleaseInteractPickable();
}

// --- what the player may do

void PlayerScript::SetFree(PlayerPart part, bool isFree) {
    // Works on the bits of these setters alone. With kWalk held, SetLook(false) gives kWalk |
    // kLook, and SetPlayerCanMove(true) after it leaves kLook. A call that changes nothing returns
    // before the hold is touched.
    unsigned parts = isFree ? partsHeldByData & ~part : partsHeldByData | part;
    if (parts == std::exchange(partsHeldByData, parts)) return;
    // One hold carries all the bits, so a part is let go by replacing the whole hold with one that
    // lacks it. The part becomes free only if no other holder has it.
    heldByData = parts ? PlayerHold(this, parts) : PlayerHold();
}

void PlayerScript::Obey(unsigned held, unsigned changed) {
    // held is the full state and changed says which parts to touch; whatever has not changed keeps
    // its present setting. The camera depends on two bits, so a change of either one has it chosen
    // again from the full state.
    auto isFree = [held](PlayerPart part) { return !(held & part); };
    if (changed & kWalk && playerMovementScript) playerMovementScript->controller->movementDisabled = !isFree(kWalk);
    if (changed & kLook) Gaitwork::InputManager::Instance()->disableMouseLook = !isFree(kLook);
    if (changed & kHud && view) view->alpha = isFree(kHud) ? 1 : 0;
    if (changed & (kEyes | kPicture)) ChooseCamera(held);
    if (changed & kPicture) {
        for (const Ref<Object>& hidden : objectsToDeactivateDuringTimeline) {
            if (hidden) hidden->SetActive(isFree(kPicture));
        }
    }
    if (changed & kHands) {
        if (mainPlayerHand) mainPlayerHand->SetActive(isFree(kHands));
        if (pickupScript && pickupScript->objectParent) pickupScript->objectParent->SetActive(isFree(kHands));
    }
}

void PlayerScript::OnDestroyed() {
    TheWorld().Get<PlayerHolds>().RefreshAll();
    SingletonSceneSpecific::OnDestroyed();
}

void PlayerScript::SetLookSensitivity(float value) {
    constexpr float kMost = 0.4f;  // degrees for a pixel
    // The lower bound keeps the view turning even at the lowest setting: 0 gives 0.05 * 0.4 =
    // 0.02, the usual 0.5 gives 0.2.
    if (playerMovementScript) playerMovementScript->smoothLook->sensitivityMouse = std::max(value, 0.05f) * kMost;
}

void PlayerScript::SetPlayerScale(float scale) {
    object()->SetLocalScale(Vec3(scale));
}

// --- cameras

void PlayerScript::ChooseCamera(unsigned held) {
    // Three outcomes: nothing held, the main cameras are on; only kEyes held, the dialogue objects
    // are on; kPicture held, both are off whatever kEyes says, because a cutscene brings its own
    // cameras.
    const bool ownEyes = !(held & (kEyes | kPicture)), sceneCameras = held & kEyes && !(held & kPicture);
    for (const Ref<Object>& part : {dialogueCamera, dialogueVirtualCam}) {
        if (part) part->SetActive(sceneCameras);
    }
    for (const Ref<Camera>& camera : mainCameras) {
        if (camera) camera->SetEnabled(ownEyes);
    }
    if (ownEyes && dialogueCamera && !mainCameras.empty()) {
        // Copies the position only, as it is at the moment the player's own eyes take over again;
        // the rotation of the dialogue camera stays as it was.
        dialogueCamera->SetPosition(mainCameras[0]->object()->Position());
    }
}

void PlayerScript::ResetDialougeCamTransform() {
    if (!dialogueVirtualCam) return;
    dialogueVirtualCam->SetLocalPosition(Vec3(0));
    dialogueVirtualCam->SetLocalRotation(Quat(1, 0, 0, 0));
}

void PlayerScript::BlendViewIn(float seconds) {
    if (dialogueCameraBlendBrain) dialogueCameraBlendBrain->BlendNextIn(seconds);
}

void PlayerScript::OverrideCameraViewDistance(float viewDistance) {
    // -1 is the mark for going back to the setting, so every other value is taken as a distance.
    // When the settings screen is missing or FarClip has no answer, the far clip stays as it is.
    if (viewDistance != -1) {
        playerCamera->farClip = viewDistance;
        return;
    }
    Ref<SettingsScript> settings = GameUIScreensManager::HasInstance() ? GameUIScreensManager::Instance()->settingsScreen : nullptr;
    if (!settings) return;
    if (auto chosen = settings->FarClip(OfflineDataManager::Instance()->viewDistance)) playerCamera->farClip = *chosen;
}

Routine PlayerScript::ResetCamSmoothSpeed() {
    // Smoothing comes back only once the frame has ended, so the rest of the current frame still
    // runs with the smoothing it had.
    co_await EndOfFrame();
    playerMovementScript->cameraControl->SetSmoothing(true);
}

// --- the HUD

bool PlayerScript::IsF1ObjActive() const {
    // The first entry speaks for the whole list. If the list is empty or that entry is gone, the
    // HUD counts as shown.
    return toggleF1Objects.empty() || !toggleF1Objects[0] || toggleF1Objects[0]->IsActive();
}

void PlayerScript::ToggleF1() {
    // Must be read before the loop, since the loop changes the very object that IsF1ObjActive
    // looks at.
    bool shows = !IsF1ObjActive();
    for (const Ref<Object>& hud : toggleF1Objects) {
        if (hud) hud->SetActive(shows);
    }
    Ref<PopupTextManager> notices = PopupTextManager::Instance();
    notices->HideAllActivePopup(!shows);
    notices->StopNotify = !shows;
    OnF1Toggle(shows);
    if (!mainCameras.empty()) mainCameras[0]->sees = shows ? normalCameraLayerMask : f1CameraLayerMask;
}

void PlayerScript::UpdateIcons() {
    if (!playerMovementScript) return;
    const Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
    if (underwater) underwater->SetActive(walker.holdingBreath);
    if (crouchIcon) crouchIcon->color = walker.crouched ? crouchSprintIconActiveColor : Paint();
    if (sprintIcon) sprintIcon->color = walker.sprint ? crouchSprintIconActiveColor : Paint();
}

// --- where the player is

void PlayerScript::SetOverrideDisableNavObstacle(bool value) {
    overrideDisableNavObstacle = value;
    // Takes effect at once in both directions. After false, UpdateObstacle decides again from the
    // ground in the next frame; after true it returns early and leaves the obstacle off.
    if (navMeshObsctacle) navMeshObsctacle->SetEnabled(!value);
}

void PlayerScript::UpdateObstacle() {
    if (overrideDisableNavObstacle || !navMeshObsctacle || !playerMovementScript) return;
    const Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
    // The ray is cast only when the walker is not grounded. With the default of 1.5 m a small hop
    // with the middle of the body 1.2 m above the ground keeps the obstacle, and at 2 m it goes
    // off.
    navMeshObsctacle->SetEnabled(
        walker.grounded || Physics::CastRay(walker.object()->Position(), -kUp, maxDistFromGroundToTurnOffNavObstacle, walker.groundMask));
}

void PlayerScript::TeleportPlayer(Vec3 pos, Vec3 rot, bool setRotation, bool fixStandingHeight) {
    if (!playerMovementScript) {
        object()->SetPosition(pos);
        if (setRotation) object()->SetEulerAngles({0, rot.y, 0});
        return;
    }
    const Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
    // Places are often marked on the floor: nobody arrives halfway in it.
    if (Hit ground = Physics::CastRay(pos + kUp * 0.25f, -kUp, 5, walker.groundMask)) {
        // The position means the middle of the body, so half the scaled capsule is added to the
        // ground. For a capsule 2 m high at scale 1 over ground at 0, standing is 1: a target at 0
        // is lifted to 1, a target at 3 stays there, or comes down to 1 with fixStandingHeight.
        // The ray starts 0.25 m above the target and is 5 m long; if it finds no ground, the
        // height is used as given.
        float standing = ground.point.y + walker.capsule->Height() * 0.5f * object()->LocalScale().y;
        pos.y = fixStandingHeight ? standing : std::max(pos.y, standing);
    }
    playerMovementScript->Teleport(pos);
    if (setRotation) playerMovementScript->smoothLook->SetRotation(rot.x, rot.y);
}

Hit PlayerScript::GetRaycastHitInFrontOfPlayer(float customRaycastDist, bool checkTrigger) const {
    return Physics::CastRay(playerCamera->object()->Position(), playerMovementScript->object()->Forward(), customRaycastDist,
                            pickupScript->raycastLayerMask, checkTrigger ? Triggers::Include : Triggers::Ignore);
}

// --- skills

void PlayerScript::SkillBuffChangedListener(SkillStatBuffTypeEnum buffType) {
    // Relies on the order of the enum: only types from Damage to SellPrice, both included, lead to
    // a new calculation. A type used in RecalculateSkillBuff but declared outside that range would
    // not be noticed when it changes.
    if (buffType >= SkillStatBuffTypeEnum::Damage && buffType <= SkillStatBuffTypeEnum::SellPrice) RecalculateSkillBuff();
}

void PlayerScript::RecalculateSkillBuff() {
    auto skill = [](SkillStatBuffTypeEnum type) { return SkillManager::Percentage(type).value_or(0); };
    parryDmgReturnSkillBuff = skill(SkillStatBuffTypeEnum::ParryReturnDmg);
    buyPricePickableReductionSkillBuff = skill(SkillStatBuffTypeEnum::BuyPricePickable);
    sellPriceIncreaseSkillBuff = skill(SkillStatBuffTypeEnum::SellPrice);
    if (!playerMovementScript) return;

    Gaitwork::PlayerMovement& walker = *playerMovementScript->controller;
    // The untouched speeds are taken once, before the first factor is written. Reading them again
    // each time would pile the factors up: 5 with 10 percent gives 5.5, and the next call would
    // make it 6.05.
    if (baseMoveSpeed == 0) {
        baseMoveSpeed = walker.walkSpeed;
        baseSprintSpeed = walker.sprintSpeed;
    }
    // Skill and buff multiply. A base speed of 5 with a 10 percent skill and a buff factor of 2
    // gives 5 * 1.1 * 2 = 11. Without a buff manager the skill counts alone.
    float factor = 1 + skill(SkillStatBuffTypeEnum::MovementSpeed) / 100;
    if (playerBuffManager) factor *= playerBuffManager->Factor(PlayerBuffTypeEnum::MoveSpeed);
    walker.walkSpeed = baseMoveSpeed * factor;
    walker.sprintSpeed = baseSprintSpeed * factor;
}

void PlayerScript::LoadFrom(OfflineDataManager& hub) {
    if (pickupScript) pickupScript->LoadObjectsInHand();
    if (playerHealth) {
        playerHealth->LoadMaxHealth(hub.currMaxHealth);
        playerHealth->LoadHealth(hub.currHealth);
    }
    if (playerHandChangeSystem) playerHandChangeSystem->LoadCurrentHandSkin();
}

void PlayerScript::SaveTo(OfflineDataManager& hub) {
    // Without a health part the hub keeps the health values it already has.
    if (!playerHealth) return;
    hub.currHealth = playerHealth->SaveHealth();
    hub.currMaxHealth = playerHealth->SaveMaxHealth();
}
