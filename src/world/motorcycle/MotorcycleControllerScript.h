// A motorcycle to ride.
//
// An unseen ball rolls over the ground and carries the speed; the model follows it, turns, and leans into curves. Who
// gets off while it rolls lets it roll out. Parked, it stands still and can be walked against.
//     MotorcycleControllerScript.cpp  getting on and off, fuel, looks
//     MotorcycleRide.cpp              speed, steering, the view
#pragma once

#include <functional>

#include "engine/audio/Sounds.h"
#include "engine/physics/Physics.h"
#include "player/PlayerHold.h"
#include "world/motorcycle/MotorcycleTierVisual.h"

namespace engine {
class InputAction;
class RigidBody;
}  // namespace engine
class MotorHandScript;
struct MotorcycleUpgradeTier;
using namespace engine;

class MotorcycleControllerScript : public Component {
    COMPONENT(MotorcycleControllerScript, Component);

  public:
    // --- from the tier
    float maxSpeed = 10, acceleration = 1, brakingDeceleration = 2;  ///< MotorcycleUpgradeTier
    float steerStrength = 90, maxFuel = 10;

    // --- settings
    static constexpr float PLAYER_NOT_IN_MOTOR_DECELERATION = 10;
    float maxSpeedReverse = 3;         ///< metres a second
    float deceleration = 0.6f;         ///< rolling out with a rider
    float gravity = 12;                ///< metres a second each second, in the air, on top of the usual one
    float bikeXTiltIncrement = 0.12f;  ///< share of the way to the right tilt in each physics step
    float zTiltAngle = 45;             ///< degrees, steering fully at full speed
    float fuelDecreasePerSecond = 0.05f;  ///< litres, with an open throttle
    float handleRotValue = 30;         ///< degrees
    float handleRotSpeed = 0.15f;      ///< share of the way in each physics step
    float wheelRotSpeed = 10000;       ///< degrees a second at full speed
    Ref<Object> handleObj, frontWheel, backWheel;
    Ref<RigidBody> sphereRB, bikeModelRB;
    LayerMask driveableSurface = LayerMask::All();
    Ref<Object> riderSeat;             ///< the ground below the rider
    Ref<Object> riderVCam;
    float cameraSnapSpeed = 4, cameraSnapBehindAngle = 160;  ///< degrees, while reversing
    Ref<MotorHandScript> motorHand;
    Ref<Object> handModelOriginalPos, handModelDownPos;
    float handModelUpSpeed = 6, handModelDownSpeed = 6;
    SoundName naikMotorSfxId;
    Ref<Object> idleAudioSource, jalanAudioSource;
    Ref<Object> playerExitPosLeft, playerExitPosRight, playerExitPosBehind, playerExitPosAhead;  ///< tried in this order
    LayerMask layerMaskCheckExitPos = LayerMask::All();
    std::vector<MotorcycleTierVisual> tiers;
    float fallYThreshold = -30;        ///< metres; from further down it comes back to the garage

    // --- running state
    float moveInput = 0, steerInput = 0;
    float currFuel = 0;                ///< litres
    float currVelocityOffset = 0;      ///< speed ahead as a share of maxSpeed
    bool accelerationDisabled = false; ///< the throttle does nothing
    bool stops = false;                ///< it brakes by itself, whatever its rider does

    /// Gets on, or off.
    void Interacted();
    /// onExitAnimComplete runs when the player has control again.
    void InteractOut(std::function<void()> onExitAnimComplete = {});
    bool IsPlayerInMotor() const { return isPlayerInMotor; }

    void Spawned();
    /// For show: nobody can ride it.
    void SpawnedAsUIMotorDisplay(int tierVisual);
    void DespawnMotor();
    void SetStat(const MotorcycleUpgradeTier* stats);
    void RefreshVisual(int currTier) { MotorcycleTierVisual::Show(tiers, currTier); }
    void TeleportMotor(const Ref<Object>& target);  ///< at rest

    /// Empties the held can into the tank.
    void GiveItemFuel(Ref<Object> fuelCan);
    bool RefillFuel(float fill);

  protected:
    void OnCreated() override;
    void OnUpdate() override;
    void OnFixedStep() override;
    void OnDisabled() override;

  private:
    // --- MotorcycleControllerScript.cpp
    Routine InteractIn();
    void TakeRiderOff();  ///< at once, wherever it is
    void LeaveSeat(const Ref<Object>& exit);
    void GiveControlsBack();
    Ref<Object> FreeExit() const;  ///< none: there is no room on any side
    void Park();
    void SetLoop(const Ref<Object>& loop, bool on) const;

    // --- MotorcycleRide.cpp
    void MeasureSpeed();
    void ShowPose();
    bool CheckFallenBelowMap();
    bool GroundCheck();
    void Acceleration();
    void Rotation();
    void BikeTilt();
    void ReduceFuel();
    void SnapCameraView();
    void PlaySFX();
    Vec3 Ahead() const;

    bool isPlayerInMotor = false, isGettingOn = false;
    PlayerHold ownHands;                ///< those on the handlebar show in their place
    bool isRolling = false;             ///< its ball obeys physics
    bool spawnedAsUiMotorDisplay = false;
    Vec3 velocity{0};                   ///< in its own frame
    float rayLength = 0;
    Vec3 groundNormal = kUp;
    Vec3 bikeOffsetFromSphere{0};
    float camSnapBackTimer = 0;         ///< seconds spent reversing fast
    float steered = 0;                  ///< degrees that the handlebar stands at
    /// Degrees, after the last physics step and after the one before.
    struct Tilt {
        float heading = 0, pitch = 0, lean = 0;
    } now, before;
};
