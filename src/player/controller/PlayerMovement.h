// Walks the player: a body that is only ever pushed, never put somewhere, so that walls, floors and moving
// platforms do what they do to everything else.
//
// Each physics step works out the velocity that the player wants from the input actions and from the ground below
// them, and pushes the body by what is missing. Crouching, jumping and water are looked at once a frame. The whole
// order is in PlayerMovement.cpp; what belongs to one way of moving is in a file of its own:
//     PlayerGround.cpp    the ground below: slopes, steps, falls
//     PlayerSpeed.cpp     walking speeds, sprint, crouch, dash, slow walk, lean
//     PlayerClimbing.cpp  ladders
//     PlayerSwimming.cpp  water
#pragma once

#include "engine/World.h"
#include "engine/input/InputAction.h"
#include "engine/physics/Physics.h"

namespace engine {
class Animator;
class AudioClip;
class AudioSource;
}  // namespace engine
using namespace engine;

namespace Gaitwork {

class InputManager;
class Player;
namespace Extras {
class Ladder;
}

/// What the sprint key does. Both: a tap switches it, holding it sprints until release.
ENUM(sprintType, Hold = 0, Toggle = 1, Both = 2);
ENUM(ClimbingState, None = 0, Grabbing = 1, Grabbed = 2, Releasing = 3);

class PlayerMovement : public Component {
    COMPONENT(PlayerMovement, Component);

  public:
    // ================ settings: metres, seconds, metres a second, degrees
    bool debug = false;
    Ref<CapsuleCollider> capsule;
    LayerMask groundMask{layer::kDefault};  ///< ground, walls and ceilings
    float inputLerpSpeed = 90;              ///< share a second by which the input is followed
    Asset<PhysicsMaterial> groundedPhysMaterial, stayPhysMaterial, flyPhysMaterial;
    float gravityMultiplier = 2;
    float gravityMax = 30;                  ///< fastest fall
    float airSpeedMultiplier = 0.5f;
    float walkSpeed = 4;
    float diagonalStrafeAmt = 0.7071f;
    float backwardSpeedPercentage = 0.6f;
    float strafeSpeedPercentage = 0.8f;
    int slopeLimit = 40;
    Curve slopeSpeed;                       ///< share of the speed, by the slope's share of slopeLimit
    float maxStepHeight = 0.8f;
    float stepHeightRadius = 1.6f;          ///< how far ahead a step needs room above it, in radii
    float standingCamHeight = 0.89f;        ///< from the middle of the body, as all camera heights
    float standingCapsuleHeight = 2;
    bool movementDisabled = false;          ///< the player's input doesn't count; the body still falls and is carried

    // --- crouching
    bool allowCrouch = true;
    float crouchSpeedMult = 0.55f;
    float crouchCooldown = 0.57f;
    float crouchingCamHeight = 0.45f;
    float crouchCapsuleHeight = 1.25f;

    // --- jumping
    bool allowJumping = true;
    float jumpSpeed = 4;
    bool jumpCancelsSprint = false;
    float antiBunnyHopFactor = 0.1f;        ///< seconds between a landing and the next jump

    // --- sprinting
    bool allowSprinting = true;
    float sprintSpeed = 9;
    sprintType sprintMode = sprintType::Both;
    bool forwardSprintOnly = true;

    // --- dash: a burst of speed
    bool allowDash = false;
    float dashSpeed = 9;                    ///< on top of the speed that they have
    Curve dashSpeedCurve;
    float dashTime = 1;                     ///< that the curve is stretched to
    float dashActiveTime = 0.75f;           ///< that it moves the body
    float dashCooldown = 1;
    std::vector<Asset<AudioClip>> dashSounds;
    float dashSoundVolume = 0.5f;

    // --- slow walk
    bool allowSlowWalking = true;
    float slowWalkSpeedMult = 0.55f;

    // --- swimming
    float swimSpeed = 4;
    float holdBreathDuration = 15;
    float drownDamage = 7;                  ///< told to the log only: drowning hurts nobody
    float swimmingCamHeight = -0.2f;
    float swimmingCapsuleHeight = 1.25f;
    Ref<AudioSource> underwaterAudioSource, swimmingAudioSource;
    Asset<AudioClip> swimOnSurfaceSound, swimUnderSurfaceSound;
    std::vector<Asset<AudioClip>> fallInWaterSounds;
    Asset<AudioClip> fallInDeepWaterSound;
    std::vector<Asset<AudioClip>> divingInSounds, divingOutSounds;

    // --- leaning round corners
    bool allowLeaning = true;
    float leanDistance = 0.75f;
    float standLeanAmt = 1, crouchLeanAmt = 1;  ///< share of leanDistance
    float rotationLeanAmt = 20;                 ///< roll of the view, per metre

    // --- ladders
    bool allowClimbing = true;
    float climbingSpeed = 150;              ///< metres a second for each second of a physics step: 150 climbs at 3 m/s
    float angleToClimb = 45;                ///< the ladder must be so near to straight ahead
    float grabbingTime = 0.25f;
    bool clampClimbingCameraRotate = true;
    float clampClimbingCameraAngle = 45;
    bool rotateClibbingCamera = true;       ///< turns the view to the ladder while grabbing it
    bool climbOnInteract = true;            ///< else a touch is enough
    Ref<AudioSource> climbingAudioSource;

    // --- falls
    bool allowFallDamage = true;
    float fallDamageThreshold = 5.5f;
    float fallDamageMultiplier = 2;         ///< damage for each metre; below 1: none

    Ref<Animator> handAnimator;             ///< that of the hands in view; changes with them

    // ================ running state, for others to read
    bool grounded = false;
    bool moving = false;
    bool crouched = false;
    bool sprint = false;                    ///< the player wants to
    bool sprintActive = true;               ///< and does
    bool dashActive = false;
    bool slowWalking = false;
    bool jumping = false;
    bool falling = false;
    bool inWater = false;                   ///< with a foot at least
    bool swimming = false;
    bool belowWater = false;                ///< the eyes are under the surface
    bool holdingBreath = false;
    bool canWaterJump = true;
    bool hoverClimbable = false;            ///< a ladder is in reach: "Interact" grabs it
    ClimbingState climbingState = ClimbingState::None;
    bool climbing() const { return climbingState != ClimbingState::None; }
    Vec3 velocity{0};                       ///< of the body, at the start of the last physics step
    float inputX = 0, inputY = 0;           ///< sideways and forward
    float leanAmt = 0, leanPos = 0;         ///< metres to the right: wanted, and reached
    float midPos = 0.9f;                    ///< height of the eyes above the middle of the body for this posture
    float camDampSpeed = 0;                 ///< seconds in which the camera follows midPos
    Vec3 camPos{0};
    float fallStartLevel = 0, fallingDistance = 0;
    Vec3 lastOnGroundPosition{0};           ///< at most a second old while on the ground
    Hit groundHitInfo;
    float slopeAngle = 0;                   ///< of the way that the player goes: above 0 uphill
    Ref<Extras::Ladder> activeLadder;
    float speedMult = 1;                    ///< for others to slow the player down

    Event<bool> OnWater;
    Event<> OnJump, OnLand;
    Event<bool> OnCrouch;
    Event<int> OnFallDamage;                ///< nobody listens: falls hurt nobody

    // ================ what others may do
    void Stop();
    void ClearFall() { falling = false, fallingDistance = 0; }
    Vec3 GetPlayerBottomPosition() const;
    /// Whether they would fit there, upright, with their feet on the point.
    bool HasStandingRoom(Vec3 feet) const;
    void Climb(Ref<Extras::Ladder> ladder);
    void StopClimbing();                    ///< unless they are on the way onto the ladder or off it
    void LetGoOfLadder();                   ///< whatever they do on it
    void LeaveAllWater();                   ///< before they are carried
    void CalculateFallingDamage(float fallDistance);

    PlayerMovement();

  protected:
    void OnEnabled() override;
    void OnStarted() override;
    void OnUpdate() override;
    void OnLateUpdate() override;
    void OnFixedStep() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    // PlayerMovement.cpp
    void ReadInput();
    void ChooseMaterial();
    void Push(Vec3 change);
    void AnimateHand();
    void HandleJump();
    void Jump();
    void Land();
    void ControlInAir();

    // PlayerSpeed.cpp
    void HandleCrouch();
    bool HasHeadRoom(float radius) const;
    void StandUp(float cameraSeconds);
    void SetPostureHeight();
    void RampSpeed();
    void RampSpeedFactors();
    void ChooseSprint();
    void ToggleSlowWalk();
    void TryDash();
    Routine DashCoroutine();
    float DashOn();
    void Lean();
    float StepSpeed() const;

    // PlayerGround.cpp
    void CheckGround(Vec3 direction);
    float VerticalVelocity() const;
    void CheckSlope(Vec3 direction);
    Vec3 GetMoveDir(Vec3 direction) const;
    bool HasRoomOn(Vec3 point) const;
    bool CanStep(Vec3 direction) const;
    bool CanMoveToSlope() const;
    void SlowDownOnSlope();
    void SlideAndRide();
    void TrackFall();
    void EndFall();

    // PlayerClimbing.cpp
    void StayInTriggers();
    void TryClimbing(const Ref<Extras::Ladder>& ladder);
    void Climbing(float delta);
    void Glide();
    void Unclimb();

    // PlayerSwimming.cpp
    void EnterWater(const Ref<Collider>& water);
    void LeaveWater(const Ref<Collider>& water);
    void CheckWater();
    void HoldBreath();
    float Buoyancy() const;
    void SwimUpAndDown();
    void SetInWater(bool value);
    void SetSwimming(bool value);
    void SetBelowWater(bool value);

    // No action counts while the player mustn't move: its key may mean something else just then.
    bool IsHeld(const Ref<InputAction>& action) const { return !movementDisabled && action && action->IsHeld(); }
    bool WasPressed(const Ref<InputAction>& action) const { return !movementDisabled && action && action->WasPressed(); }
    void FireCamera(const char* trigger) const;

    Ref<Player> player;
    Ref<InputManager> inputManager;
    Ref<RigidBody> rigidbody;
    Ref<Object> mainCameraTransform;

    // --- the step in progress
    Vec3 moveDirection{0};  ///< at the end the wanted velocity
    Vec3 velocityChange{0};
    Vec3 futureDirection{0};  ///< where the input leads along the ground
    Vec3 groundNormal{0, 1, 0}, groundPoint{0};
    Vec3 playerBottomPos{0}, playerMiddlePos{0}, playerTopPos{0};
    bool canStep = false;
    float currSpeedMult = 1;
    int maxVelocityChange = 5;

    // --- walking
    float inputXSmoothed = 0, inputYSmoothed = 0;
    float yVelocity = 0;
    Vec3 playerAirVelocity{0};
    float speed = 0, moveSpeedMult = 1;
    float crouchSpeedAmt = 1, speedAmtY = 1, speedAmtX = 1;
    float playerHeightMod = 0;
    float postureVelocity = 0;  ///< upwards, while the body grows or shrinks
    float stickVelocity = 0;    ///< downwards, to stay on the ground
    Vec3 rideVelocity{0};       ///< that moving ground gave them in the last step
    float groundGap = 0;        ///< metres between the feet and the ground; far when there is none
    double lastOnGroundPositionTime = 0;

    // --- posture, jump, sprint
    bool crouchRisen = false, crouchState = false;
    double lastCrouchTime = 0;
    float crouchCapsuleCheckRadius = 0.5f, crouchCapsuleCastHeight = 0.8f;
    bool jumpBtn = true;
    double jumpTimer = 0, landStartTime = -999;
    double sprintStart = -2, sprintEnd = 0;
    float sprintDelay = 0.4f;
    bool sprintStartState = false, sprintEndState = false;
    // Pressed since the last physics step: a short tap may fall between two of them.
    bool sprintTapped = false, slowTapped = false;

    // --- dash and lean
    bool dashState = false;
    float dashCurrentForce = 0;
    Vec3 dashDirection{0};
    RoutineHandle dashRoutine;
    float leanVel = 0;

    // --- ladders
    Vec3 ladderStartPosition{0}, ladderTargetPosition{0};
    Quat ladderStartRotation{1, 0, 0, 0}, ladderTargetRotation{1, 0, 0, 0};
    float ladderTime = 0;
    float climbingTargetVolume = 0;
    bool climbInteract = false;  ///< let go with a key that is still held: no new grab
    bool grabKeyHeld = false;    ///< the key that began the grab hasn't been let go yet: it doesn't end it

    // --- water
    std::vector<Ref<Collider>> allWaterColliders;
    Ref<Collider> currentWaterCollider;
    double diveStartTime = 0, drownStartTime = 0, enterWaterTime = 0;
    float swimmingVerticalSpeed = 0;
};

}  // namespace Gaitwork
