/*
 * Ties the parts of the first-person controller together: it counts who blocks control, places the
 * player and finds what they look at. The current player, the started flag and the blocker count
 * are kept per world, so the static functions work without a reference to the player. Starting up
 * publishes the instance, announces it while control is blocked, then frees control and teleports
 * the player to where they already stand. Each update with free control first rescues a player who
 * is too low, then hovers or triggers the interactable in view. PlayerActivator switches the parts
 * on and off as one.
 */
#include "player/controller/Player.h"

#include <glm/glm.hpp>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/Camera.h"
#include "player/controller/CameraBobAnims.h"
#include "player/controller/CameraControl.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/PlayerFootsteps.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SmoothLook.h"
#include "player/controller/extras/InteractReceiver.h"

DESCRIBE(Gaitwork::Player) {
    FIELDS(interactLayerMask, interactDistance, interactCastRadius, weaponRoot, cameraRoot, audioSources, cameraAnimator,
           playerCamera, audioListener, controller, cameraBobAnims, cameraRootAnimations, cameraControl, smoothLook,
           footsteps, deadlyHeight, effectsAudioSource, returnToGroundAltitude);
    OPERATIONS(Kill, ReturnToLastGroundPosition);
}
DESCRIBE(Gaitwork::PlayerActivator) {
    FIELDS(activeOnAwake);
    OPERATIONS(Activate, Deactivate, SetActivate);
}

namespace Gaitwork {

static PerWorld<Event<>> onPlayerInited;

Event<>& Player::OnPlayerInited() {
    return *onPlayerInited;
}

void Player::SetControl(bool value, bool force) {
    if (value) {
        // The floor at 0 keeps a surplus release from cancelling a later block. With two blockers,
        // one plain release leaves 1 and control stays blocked; a forced one frees it at once.
        controlBlockers = force ? 0 : std::max(0, *controlBlockers - 1);
    } else {
        controlBlockers = force ? 1 : *controlBlockers + 1;
    }
    Ref<Player> player = *instance;
    // Runs on any call that leaves control blocked, also on a release while others still block.
    // The count is kept even when no player exists yet.
    if (CanControl() || !player) return;
    if (player->controller) player->controller->Stop();
    if (player->rigidbody) player->rigidbody->Stop();
    if (player->cameraBobAnims) player->cameraBobAnims->PlayIdleAnim();
}

float Player::Leaning() const {
    return controller->leanDistance > 0 ? controller->leanAmt / controller->leanDistance : 0;
}

void Player::OnCreated() {
    rigidbody = Get<RigidBody>();
    capsule = Get<CapsuleCollider>();
    inputManager = InputManager::Instance();
    // Counts from creation until the first scene load is reported, then anew from each load.
    sceneLoadTime = Time::Now();
    TheWorld().onSceneLoaded.Add(this, [this](std::string, LoadMode) { sceneLoadTime = Time::Now(); });
}

float Player::SinceSceneLoad() const {
    return float(Time::Now() - sceneLoadTime);
}

// The instance is set before control is blocked, so that SetControl finds this player and stops
// them. Listeners run before Inited turns true, and the forced release afterwards also clears
// blockers they added.
void Player::OnStarted() {
    instance = Ref<Player>(this);
    SetControl(false, true);
    OnPlayerInited()();
    if (cameraControl) cameraControl->SetEnabled(true);
    controller->speedMult = 1;
    controller->allowCrouch = true;
    if (audioSources && cameraRoot) audioSources->SetParent(cameraRoot);
    inited = true;
    SetControl(true, true);
    Teleport(object()->Position(), object()->Rotation());
}

void Player::OnDestroyed() {
    // Another player may have taken over the instance by now; the old one must not wipe the new
    // one's state.
    if (!(*instance == this)) return;
    OnPlayerInited().RemoveListeners();
    instance = Ref<Player>();
    inited = false;
}

// Smoothing is off for the jump and for one second after, so the view doesn't glide over from the
// old place. Without a rotation the player keeps facing as before.
void Player::Teleport(Vec3 position, std::optional<Quat> rotation) {
    auto setSmoothing = [this](bool smooth) {
        if (cameraControl) cameraControl->smooth = smooth;
        if (smoothLook) smoothLook->smooth = smooth;
    };
    setSmoothing(false);
    if (controller) {
        controller->ClearFall();
        controller->LetGoOfLadder();
    }
    // At once, also while the game is paused: nobody sees the way there.
    object()->SetPosition(position);
    if (rotation) Rotate(*rotation);
    Utils::GameUtils::WaitAndCall(this, 1, [setSmoothing] { setSmoothing(true); });
}

// Pitch and roll are dropped. The look angles are zeroed together with the new base rotation, so
// the view starts from the yaw alone.
void Player::Rotate(const Quat& rotation) {
    float yaw = ToEuler(rotation).y;
    object()->SetEulerAngles({0, yaw, 0});
    if (!smoothLook) return;
    smoothLook->rotationX = smoothLook->rotationY = smoothLook->rotationZ = smoothLook->inputY = 0;
    smoothLook->originalRotation = FromEuler({0, yaw, 0});
}

void Player::ReturnToLastGroundPosition() {
    Vec3 ground = controller->lastOnGroundPosition;
    // Takes the nearest walkable point within 3, or the remembered one if there is none.
    ground = Navigation::Sample(ground, 3).value_or(ground);
    Teleport(ground + kUp * (controller->standingCamHeight + 0.5f));
}

void Player::Kill() {
    controller->inputX = controller->inputY = 0;
    SetControl(false, true);
}

void Player::OnUpdate() {
    float height = object()->Position().y;
    // With the default heights, a player at -50 is put back on the ground, while one falling at
    // -1200 is left alone.
    if (controller->falling && height < deadlyHeight) return;
    if (!CanControl()) return;
    if (height < returnToGroundAltitude) ReturnToLastGroundPosition();
    Interact();
}

void Player::Interact() {
    Ref<Object> target = FindInteractable();
    Ref<Extras::InteractReceiver> receiver = target ? target->Get<Extras::InteractReceiver>() : nullptr;
    if (!receiver || !receiver->IsEnabled()) return;
    const Ref<InputAction>& interact = inputManager->interactInputAction;
    // The release triggers it, not the press; in that frame the receiver gets the request instead
    // of the hover.
    if (interact && interact->WasReleased()) {
        receiver->InteractRequest();
    } else {
        receiver->HoverRequest();
    }
}

// A thin ray goes first, so what is exactly in the middle wins; the wider sphere is tried only
// when the ray finds nothing interactable.
Ref<Object> Player::FindInteractable() const {
    if (!playerCamera) return {};
    Vec3 eye = playerCamera->object()->Position(), ahead = playerCamera->object()->Forward();
    Hit ray = Physics::CastRay(eye, ahead, interactDistance, interactLayerMask);
    if (ray && ray.object->tag == "Interactable") return ray.object;

    // Looked past by a hair: the nearest one to where the view went by.
    Hit near = Physics::CastSphere(eye, interactCastRadius, ahead, interactDistance, interactLayerMask);
    if (!near) return {};
    // If the ray hit something else, the search centre stays between the eye and that hit, not
    // beyond it.
    Vec3 center = ray ? Utils::GameUtils::GetClosestPointOnLine(near.point, eye, ray.point)
                      : Utils::GameUtils::GetClosestPointOnRay(near.point, eye, ahead);
    Ref<Object> best;
    float bestDistance = 0;
    for (const Ref<Collider>& collider : Physics::OverlapSphere(center, interactCastRadius, interactLayerMask)) {
        if (collider->object()->tag != "Interactable") continue;
        // Measured to the surface, so a large object isn't put at a disadvantage by a distant
        // middle. On a tie the first one found stays.
        float distance = Distance(center, collider->ClosestPoint(center));
        if (best && distance >= bestDistance) continue;
        best = collider->object();
        bestDistance = distance;
    }
    return best;
}

void PlayerActivator::OnCreated() {
    player = Get<Player>();
    if (!activeOnAwake) SetActivate(false);
}

void PlayerActivator::SetActivate(bool active) {
    // SetActivate may be called before OnCreated has looked the player up. The parts switched
    // below must all be assigned.
    if (!player) player = Get<Player>();
    player->weaponRoot->SetActive(active);
    player->cameraRoot->SetActive(active);
    player->controller->SetEnabled(active);
    player->cameraBobAnims->SetEnabled(active);
    player->footsteps->SetEnabled(active);
    player->SetEnabled(active);
}

}  // namespace Gaitwork
