/*
 * Runs a free camera in two parts: cameraParent carries place and yaw, the camera itself pitch.
 * StartPhotoMode puts both at the player's eyes and starts a routine that moves them once a frame.
 * Capture stops that routine, renders into a texture and hands the picture to the gallery, after
 * which buttons and movement return. EndPhotoMode has to follow StartPhotoMode, as it releases the
 * hold taken there.
 */
#include "player/photo/PhotoModeScript.h"

#include <glm/glm.hpp>

#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Texture.h"
#include "platform/Gallery.h"
#include "platform/PhoneBridge.h"
#include "player/PlayerScript.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/SmoothLook.h"
#include "player/photo/PhotoModeUI.h"
#include "ui/PopupTextManager.h"

DESCRIBE(PhotoModeScript) {
    FIELDS(uiScript, cameraMovementRaycastLayerMask, cameraHeightFromFloor, cameraHeightWhenCrouched, playerCollisionRadius,
           cameraMoveSpeed, maxCamDistanceFromPlayer, photoModeCamera, cameraParent);
    OPERATIONS(StartPhotoMode, EndPhotoMode, ToggleCrouch, Capture);
}

/// The eyes that stay with the player.
static const Object& Eyes() {
    return *PlayerScript::Instance()->mainCameras.at(0)->object();
}

void PhotoModeScript::StartPhotoMode() {
    Ref<PlayerScript> player = PlayerScript::Instance();
    inputManager = Gaitwork::InputManager::Instance();
    if (!photoModeCamera) photoModeCamera = player->photoModeCamera;
    if (!cameraParent) cameraParent = player->photoModeCameraParent;
    cameraParent->SetPosition(Eyes().Position());
    // Yaw only: with pitch in it, walking ahead would lead into the floor or the air.
    cameraParent->SetEulerAngles({0, Eyes().EulerAngles().y, 0});
    photoModeCamera->object()->SetPosition(Eyes().Position());
    photoModeCamera->object()->SetRotation(Eyes().Rotation());
    photoModeCamera->object()->SetActive(true);
    picture = PlayerHold(this, kPicture);
    isCrouched = false;
    uiScript->SetCrouched(false);
    StartMovement();
}

void PhotoModeScript::EndPhotoMode() {
    StopMovement();
    photoModeCamera->object()->SetActive(false);
    cameraParent->SetPosition(Eyes().Position());
    picture.Release();
}

void PhotoModeScript::ToggleCrouch() {
    isCrouched = !isCrouched;
    uiScript->SetCrouched(isCrouched);
}

// --- moving

void PhotoModeScript::StartMovement() {
    // A second start replaces the running routine; two at once would double the speed.
    StopMovement();
    movementRoutine = StartRoutine(MovementRoutine());
}

Routine PhotoModeScript::MovementRoutine() {
    constexpr double kStep = 0.033;  // that cameraMoveSpeed counts for
    // Measured in real time, since game time can't be relied on while the game stands still.
    for (double last = Time::RealNow();; last = Time::RealNow()) {
        co_await NextFrame();
        // After a long frame it would pass through walls.
        Step(std::min(float((Time::RealNow() - last) / kStep), 4.f));
    }
}

bool PhotoModeScript::IsBlocked(Vec3 direction) const {
    Vec3 at = cameraParent->Position();
    // Standing, the ray runs 1.75 - 1.3125 = 0.4375 m above the floor and finds low obstacles that
    // the sphere at eye height may miss.
    Vec3 knee = at - kUp * (0.75f * (isCrouched ? cameraHeightWhenCrouched : cameraHeightFromFloor));
    LayerMask solid = cameraMovementRaycastLayerMask;
    return Physics::CastSphere(at, playerCollisionRadius, direction, playerCollisionRadius, solid) ||
           Physics::CastRay(knee, direction, playerCollisionRadius, solid);
}

/// steps: how many of the fixed steps have passed; frames are smoother than those.
void PhotoModeScript::Step(float steps) {
    Vec2 input = inputManager->GetMovementInput();
    Vec3 ahead = cameraParent->Forward(), right = cameraParent->Right();
    // Each axis is tested by itself, so the camera slides along a wall instead of sticking to it.
    if (input.y != 0 && IsBlocked(input.y > 0 ? ahead : -ahead)) input.y = 0;
    if (input.x != 0 && IsBlocked(input.x > 0 ? right : -right)) input.x = 0;
    Vec3 at = cameraParent->Position() + (ahead * input.y + right * input.x) * (cameraMoveSpeed * steps);

    Vec3 leash = at - Eyes().Position();
    leash.y = 0;
    // Takes off just the excess: at 13 m with a limit of 10 the camera is drawn back 3 m. Height
    // doesn't count.
    if (Length(leash) > maxCamDistanceFromPlayer) at -= leash - Normalized(leash) * maxCamDistanceFromPlayer;
    Hit water = Physics::CastRay(at, -kUp, 10, {layer::kWater}, Triggers::Include);  // nothing for a diver's camera
    // With no floor within 10 m below, the camera keeps its height.
    if (Hit floor = Physics::CastRay(at, -kUp, 10, cameraMovementRaycastLayerMask)) {
        at.y = floor.point.y + (isCrouched ? cameraHeightWhenCrouched : cameraHeightFromFloor);
    }
    constexpr float kAboveWater = 0.3f;
    if (water) at.y = std::max(at.y, water.point.y + kAboveWater);
    cameraParent->SetPosition(at);

    Vec2 look = inputManager->GetLookInput(false, true);
    Gaitwork::SmoothLook& sensitivity = *PlayerScript::Instance()->playerMovementScript->smoothLook;
    // The mouse sensitivity is divided out here because the lines below multiply by it. A stick
    // gives a rate, so it also needs the frame's time; a mouse gives a distance.
    if (inputManager->LookIsGamepad()) look *= sensitivity.sensitivityGamepad * Time::RealDelta() / sensitivity.sensitivityMouse;
    cameraParent->Rotate({0, look.x * sensitivity.sensitivityMouse, 0});
    Object& camera = *photoModeCamera->object();
    // Euler angles may come back as 350 for -10; DeltaAngle brings them around zero, so that the
    // clamp works. It stops short of 90, where the view would tip over.
    float pitch = DeltaAngle(0, camera.LocalEulerAngles().x) - look.y * sensitivity.sensitivityMouse;
    camera.SetLocalEulerAngles({std::clamp(pitch, -89.f, 89.f), 0, 0});
}

// --- the photo

void PhotoModeScript::Capture() {
    if (!photoModeCamera->object()->IsActive()) return;  // closed during the flash
    // Keeps the view still until SaveImageToGallery starts the movement again.
    StopMovement();
    Vec2 size = photoModeCamera->PictureSize();
    std::shared_ptr<Texture> target = Texture::CreateTarget(int(size.x), int(size.y));
    photoModeCamera->SetTarget(target);
    photoModeCamera->Render();
    photoModeCamera->SetTarget(nullptr);
    SaveImageToGallery(std::make_shared<Picture>(target->Read()));
}

bool PhotoModeScript::IsGalleryPermissionNotNeeded() {
    // True from Android 10 (API 29) on. Where the version can't be read, 0 leads to the permission
    // request.
    return PhoneBridge::Get().StaticInt("android.os.Build$VERSION", "SDK_INT").value_or(0) > 28;
}

static void Tell(const char* text) {
    PopupTextManager::Instance()->topPopup->AddNotify(text);
}

void PhotoModeScript::SaveImageToGallery(std::shared_ptr<Picture> image) {
    if (IsGalleryPermissionNotNeeded() || Gallery::Get().IsAuthorized()) {
        DoSaveImageToGallery(*image);
    } else {
        // The callback shares ownership of the picture, as the answer may come after this method
        // has returned.
        Gallery::Get().RequestAccess([image](bool authorized, std::string error) {
            if (authorized) return DoSaveImageToGallery(*image);
            log::Info("Gallery access not granted : {}", error);
            Tell("photo-mode-capture-failed");
        });
    }
    // Doesn't wait for the permission or the saving; their outcome is told by a popup.
    uiScript->SetUIElements(true);
    StartMovement();
}

void PhotoModeScript::DoSaveImageToGallery(const Picture& image) {
    // An empty error means success.
    Gallery::Get().Save(image, [](std::string error) {
        if (error.empty()) {
            log::Info("Save image to gallery finished successfully");
            Tell("photo-mode-capture-success");
        } else {
            log::Info("Save image to gallery failed with error : {}", error);
            Tell("photo-mode-capture-failed");
        }
    });
}
