// The player as everybody else sees them: where they are, what they may do now, and the way to all their parts.
//
//     PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
//     PlayerScript::Instance()->playerHealth->ReduceHealth(10, false);
//
// Whoever needs the player to stand still, or their hands, their HUD or the time, takes a PlayerHold.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/render/Palette.h"
#include "persistence/ISaved.h"
#include "player/ViewHold.h"

namespace engine {
class Animator;
class Camera;
class CameraBrain;
class CanvasGroup;
class Image;
class NavObstacle;
}  // namespace engine
namespace Gaitwork {
class InputManager;
class Player;
}  // namespace Gaitwork
class PickupPlaceScript;
class PlayerBuffManager;
class PlayerHandChangeSystem;
class PlayerHealthSystem;
class PlayerInteractScript;
class PlayerPunchScript;
enum class SkillStatBuffTypeEnum : int;

class PlayerScript : public SingletonSceneSpecific<PlayerScript>, public ISaved {
    COMPONENT(PlayerScript, SingletonSceneSpecific);

  public:
    // --- parts; those on its own object are found by themselves
    Ref<Camera> playerCamera;
    Ref<PickupPlaceScript> pickupScript;              ///< the hand and its slots
    Ref<PlayerInteractScript> playerInteractScript;   ///< what can be used now
    Ref<PlayerPunchScript> playerPunchScript;
    Ref<PlayerBuffManager> playerBuffManager;
    Ref<PlayerHealthSystem> playerHealth;
    Ref<PlayerHandChangeSystem> playerHandChangeSystem;  ///< replaces the next two
    Ref<Object> mainPlayerHand;
    Ref<Animator> mainPlayerHandAnimator;
    Ref<Gaitwork::Player> playerMovementScript;       ///< walking, looking, the camera

    // --- characters walk round the player while they are near the ground
    Ref<NavObstacle> navMeshObsctacle;
    float maxDistFromGroundToTurnOffNavObstacle = 1.5f;  ///< metres below the middle of the body

    // --- HUD
    Ref<CanvasGroup> view;                            ///< the player's own part; gone while the HUD is disabled
    Paint crouchSprintIconActiveColor{1, 0.8f, 0.2f, 1};
    Ref<Image> crouchIcon, sprintIcon;
    Ref<Object> underwater;                           ///< over the picture while the eyes are under water
    std::vector<Ref<Object>> toggleF1Objects;         ///< what the F1 key hides; the first one says whether it shows
    Event<bool> OnF1Toggle;                           ///< true: the HUD shows again
    LayerMask f1CameraLayerMask = LayerMask::All();   ///< what the first main camera sees without the HUD

    // --- cameras
    std::vector<Ref<Camera>> mainCameras;
    Ref<Object> dialogueCamera, dialogueVirtualCam;
    Ref<Camera> photoModeCamera;
    Ref<Object> photoModeCameraParent;
    std::vector<Ref<Object>> objectsToDeactivateDuringTimeline;

    // --- from the skill tree, in percent; 0 without the skill
    float parryDmgReturnSkillBuff = 0;
    float buyPricePickableReductionSkillBuff = 0;     ///< off buy prices in Lp
    float sellPriceIncreaseSkillBuff = 0;

    // --- what the player may do: what nobody holds
    bool CanMove() const { return !PlayerHold::IsHeld(kWalk); }
    bool CanLook() const { return !PlayerHold::IsHeld(kLook); }
    /// Picking up, using, hitting.
    bool PlayerActionsDisabled() const { return PlayerHold::IsHeld(kAct | kHud); }

    // --- for buttons, triggers and timelines: together they are one more holder
    void SetPlayerCanMove(bool canMove) { SetFree(kWalk, canMove); }
    void SetLook(bool isLookEnabled) { SetFree(kLook, isLookEnabled); }
    void SetPlayerActions(bool playerActionsEnabled) { SetFree(kAct, playerActionsEnabled); }
    void SetCursor(bool isCursorVisible) { SetFree(kPointer, !isCursorVisible); }
    void SetPlayerHandVisible(bool isHandModelVisible) { SetFree(kHands, isHandModelVisible); }
    /// Scene cameras make the picture.
    void SetDialogueCam(bool isActive) { SetFree(kEyes, !isActive); }
    /// false while a cutscene shows the world through cameras of its own.
    void SetObjectDuringTimeline(bool isActive) { SetFree(kPicture, isActive); }

    /// 0 to 1, as the player sets it; 0.5 is the usual one.
    void SetLookSensitivity(float value);
    void SetPlayerScale(float scale);
    /// true: characters walk through the player, whatever the ground does. The motorcycle sets it.
    void SetOverrideDisableNavObstacle(bool value);
    bool OverrideDisableNavObstacle() const { return overrideDisableNavObstacle; }

    // --- cameras
    void ResetDialougeCamTransform();
    /// The next change from one scene camera to another takes so many seconds.
    void BlendViewIn(float seconds);
    /// Metres; -1 goes back to the player's setting.
    void OverrideCameraViewDistance(float viewDistance);
    Routine ResetCamSmoothSpeed();
    bool IsF1ObjActive() const;  ///< the HUD shows

    // --- where they are
    /// Rotation in degrees. fixStandingHeight: on the ground below the position.
    void TeleportPlayer(Vec3 pos, Vec3 rot, bool setRotation, bool fixStandingHeight);
    /// From the eyes, the way the body faces.
    Hit GetRaycastHitInFrontOfPlayer(float customRaycastDist, bool checkTrigger) const;

    // --- sitting: the body follows the place. Triggers feel it, but it touches nothing solid
    /// place: the ground below them; none: they stay where they are, for the view of the camera alone.
    /// camera: a scene camera to look through; none: their own eyes, and they may look round.
    void Sit(const Ref<Object>& place, const Ref<Object>& camera);
    /// place: where they stand then; none: where they stood before.
    void GetUp(const Ref<Object>& place);
    bool IsSitting() const { return satDown || seatCamera; }

    // --- the held tool's main use
    void InteractHeldPickable();
    void ReleaseInteractHeldPickable();

    /// Takes the skills as they are now; the speed buff on top of them stays.
    void RecalculateSkillBuff();

    SaveTurn Turn() const override { return SaveTurn::Player; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;
    void OnDestroyed() override;

  private:
    friend class PlayerHolds;
    void Obey(unsigned held, unsigned changed);
    void SetFree(PlayerPart part, bool isFree);
    void ChooseCamera(unsigned held);
    void Initialize();
    void SkillBuffChangedListener(SkillStatBuffTypeEnum buffType);
    void ReadHandActions();
    void ReadGhostActions();
    void ToggleF1();
    void LeaveSeat();
    void SetBodyFree(bool isFree);
    void StayInSeat();
    void UpdateObstacle();
    void UpdateIcons();

    Ref<Gaitwork::InputManager> inputManager;
    Ref<CameraBrain> dialogueCameraBlendBrain;
    LayerMask normalCameraLayerMask = LayerMask::All();
    float baseMoveSpeed = 0, baseSprintSpeed = 0;  ///< before any skill; 0 until they are known
    bool overrideDisableNavObstacle = false;

    Ref<Object> seat, seatCamera;
    bool satDown = false;        ///< on a place, not for the camera alone
    float seatYaw = 0;
    Vec3 stoodAt{0};             ///< before they sat down
    ViewHold seatView;
    PlayerHold heldBySeat;

    PlayerHold heldByData;
    unsigned partsHeldByData = 0;
};
