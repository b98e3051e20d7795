// The root of the first-person controller: who may control the player, where they are put, and what they look at.
//
// Control is free while nobody blocks it. Each SetControl(false, false) is taken back by one SetControl(true, false).
// The rest of the game goes through PlayerScript, which knows this as playerMovementScript.
#pragma once

#include <optional>

#include "engine/World.h"
#include "engine/physics/Layers.h"

namespace engine {
class Animator;
class AudioListener;
class AudioSource;
class Camera;
class CapsuleCollider;
class RigidBody;
}  // namespace engine
using namespace engine;

namespace Gaitwork {

class CameraBobAnims;
class CameraControl;
class CameraRootAnimations;
class InputManager;
class PlayerFootsteps;
class PlayerMovement;
class SmoothLook;

class Player : public Component {
    COMPONENT(Player, Component);

  public:
    // --- whoever plays now
    static Ref<Player> Instance() { return *instance; }
    static bool CanControl() { return *controlBlockers == 0; }
    /// Started: look and camera wait for it.
    static bool Inited() { return *inited; }
    static Event<>& OnPlayerInited();
    /// false adds a blocker, true takes one away. force: there is exactly one then, or none.
    static void SetControl(bool value, bool force);

    // --- settings
    LayerMask interactLayerMask{layer::kDefault};
    float interactDistance = 2.1f;     ///< metres
    float interactCastRadius = 0.05f;  ///< metres: what is looked past by a hair counts too
    Ref<Object> weaponRoot, cameraRoot;
    Ref<Object> audioSources;          ///< moves below cameraRoot
    Ref<Animator> cameraAnimator;
    Ref<Camera> playerCamera;
    Ref<AudioListener> audioListener;
    Ref<PlayerMovement> controller;
    Ref<CameraBobAnims> cameraBobAnims;
    Ref<CameraRootAnimations> cameraRootAnimations;
    Ref<CameraControl> cameraControl;
    Ref<SmoothLook> smoothLook;
    Ref<PlayerFootsteps> footsteps;
    float deadlyHeight = -1000;            ///< who falls below it is left alone
    Ref<AudioSource> effectsAudioSource;
    float returnToGroundAltitude = -30;    ///< who is lower than this is put back on the ground

    bool dead = false;
    /// Game seconds since a scene was loaded: leaning and the camera's calm begin a little later.
    float SinceSceneLoad() const;
    float Leaning() const;  ///< -1 fully left, 1 fully right
    Ref<RigidBody> Body() const { return rigidbody; }
    Ref<CapsuleCollider> Capsule() const { return capsule; }

    // --- moving them
    void Teleport(Vec3 position, std::optional<Quat> rotation = {});
    /// Turns body and view to the rotation's yaw.
    void Rotate(const Quat& rotation);
    void ReturnToLastGroundPosition();
    void Kill();

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;
    void OnDestroyed() override;

  private:
    void Interact();
    Ref<Object> FindInteractable() const;

    Ref<RigidBody> rigidbody;
    Ref<InputManager> inputManager;
    Ref<CapsuleCollider> capsule;
    double sceneLoadTime = 0;

    inline static PerWorld<Ref<Player>> instance;
    inline static PerWorld<bool> inited{false};
    inline static PerWorld<int> controlBlockers{0};
};

/// Switches the whole controller on or off.
class PlayerActivator : public Component {
    COMPONENT(PlayerActivator, Component);

  public:
    bool activeOnAwake = true;

    void Activate() { SetActivate(true); }
    void Deactivate() { SetActivate(false); }
    void SetActivate(bool active);

  protected:
    void OnCreated() override;

  private:
    Ref<Player> player;
};

}  // namespace Gaitwork
