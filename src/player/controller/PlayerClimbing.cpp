// Ladders: taking hold, going up and down, letting go.
#include <glm/glm.hpp>

#include "engine/Random.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/RigidBody.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SmoothLook.h"
#include "player/controller/extras/Ladder.h"

namespace Gaitwork {

using Utils::GameUtils;

/// Physics tells when a trigger is entered and left; ladders matter in between.
void PlayerMovement::StayInTriggers() {
    bool interact = IsHeld(inputManager->interactInputAction);
    // Either key lets go, but only interact takes hold.
    bool letGo = interact || IsHeld(inputManager->jumpInputAction);
    for (const Ref<Collider>& trigger : capsule->Inside()) {
        if (trigger->object()->tag != "Climbable") continue;
        // The press that took hold must not let go again, hence grabKeyHeld. Setting climbInteract
        // stops the same press from grabbing anew, also through another trigger later in this
        // loop.
        if (climbingState == ClimbingState::Grabbed && !climbInteract && !grabKeyHeld && letGo) {
            climbInteract = true;
            LetGoOfLadder();
        } else if (climbingState == ClimbingState::None && climbOnInteract && !climbInteract) {
            if (Ref<Extras::Ladder> ladder = trigger->object()->Get<Extras::Ladder>()) TryClimbing(ladder);
        }
    }
}

void PlayerMovement::TryClimbing(const Ref<Extras::Ladder>& ladder) {
    Vec3 towards = ladder->centerPoint->Position() - object()->Position();
    // Only the direction on the ground counts, so a ladder whose centre is high above is judged
    // like one at eye level. With angleToClimb at 60 the limit is 0.5: 45 degrees off gives 0.71
    // and passes, 70 gives 0.34 and doesn't.
    towards.y = 0;
    float facing = glm::dot(Normalized(towards), object()->Forward());
    if (facing <= std::cos(glm::radians(angleToClimb))) return;
    // In this mode facing the ladder only offers it, and the key must be held to go on. Otherwise
    // facing it is enough.
    if (climbOnInteract) {
        hoverClimbable = true;
        ladder->Offer();
        if (!IsHeld(inputManager->interactInputAction)) return;
    }
    Climb(ladder);
}

// Prepares the glide onto the ladder and takes the body away from physics; Climbing does the rest
// frame by frame. What is changed here on the body and the view is put back in Unclimb, so a new
// change needs its counterpart there.
void PlayerMovement::Climb(Ref<Extras::Ladder> ladder) {
    if (climbing()) return;
    activeLadder = ladder;
    climbingState = ClimbingState::Grabbing;
    grabKeyHeld = IsHeld(inputManager->interactInputAction);
    ladderTime = 0;

    Vec3 feet = GetPlayerBottomPosition();
    Ref<Object> end = ladder->GetClosestPointByPosition(feet);
    // The target lies 0.4 in from the nearer end, down from the top or up from the bottom. That is
    // more than the 0.2 at which Climbing starts the release, so taking hold doesn't end at once.
    Vec3 inwards = ladder->object()->Up() * (end == ladder->topPoint ? -1.f : 1.f);
    ladderStartPosition = object()->Position();
    ladderTargetPosition = ladder->ClosestPointOnPath(feet) + inwards * 0.4f + kUp * (capsule->Height() * 0.5f);
    ladderStartRotation = player->smoothLook->object()->Rotation();
    ladderTargetRotation = end->Rotation();

    rigidbody->useGravity = false;
    // Glide sets the position directly, so physics mustn't move the body meanwhile.
    rigidbody->SetKinematic(true);
    if (clampClimbingCameraRotate) player->smoothLook->maxXAngle = clampClimbingCameraAngle;
    if (rotateClibbingCamera) player->smoothLook->SetEnabled(false);
    jumping = sprintActive = sprint = false;
    ClearFall();
    SetSwimming(false);
    FireCamera("Climb");
    if (climbingAudioSource && ladder->climbSound) {
        climbingAudioSource->volume = 1;
        climbingAudioSource->PlayOneShot(ladder->climbSound, Random::Range(0.5f, 1.f));
    }
    Stop();
}

// Leaves the glides at both ends to finish by themselves.
void PlayerMovement::StopClimbing() {
    if (climbingState == ClimbingState::Grabbed) LetGoOfLadder();
}

// The way out from every phase, also used by Player::Teleport, so it has to bear being called off
// the ladder. The ladder reference is kept, as Unclimb still asks it for its sound.
void PlayerMovement::LetGoOfLadder() {
    if (!climbing()) return;
    climbingState = ClimbingState::None;
    Unclimb();
}

// Goes from Grabbing to Grabbed to Releasing and then to None. The first and third are timed
// glides of grabbingTime each; the middle one lasts until an end is reached or the player lets go.
void PlayerMovement::Climbing(float delta) {
    bool hasSound = climbingAudioSource && activeLadder->climbingSound;
    switch (climbingState) {
        case ClimbingState::None: break;
        case ClimbingState::Grabbing:
            ladderTime += delta;
            Glide();
            if (ladderTime < grabbingTime) {
                if (rotateClibbingCamera) {
                    player->smoothLook->object()->SetRotation(
                        glm::slerp(ladderStartRotation, ladderTargetRotation, ladderTime / grabbingTime));
                }
                break;
            }
            // From here on velocity moves the body, which a kinematic one wouldn't follow. Gravity
            // stays off until Unclimb, or the player would slide down.
            rigidbody->SetKinematic(false);
            if (rotateClibbingCamera) {
                player->Rotate(ladderTargetRotation);
                player->smoothLook->SetEnabled(true);
            }
            ladderTime = 0;
            climbingState = ClimbingState::Grabbed;
            climbingTargetVolume = 0;
            if (hasSound) {
                // Started silent and paused at once, so that the Grabbed phase only has to resume
                // it and raise the volume.
                climbingAudioSource->loop = true;
                climbingAudioSource->volume = 0;
                climbingAudioSource->PlayClip(activeLadder->climbingSound);
                climbingAudioSource->Pause();
            }
            break;
        case ClimbingState::Grabbed: {
            Vec3 feet = GetPlayerBottomPosition();
            Ref<Object> end = activeLadder->GetClosestPointByPosition(feet);
            // Both points are taken on the ladder's path, so standing off to the side doesn't
            // count. Feet 0.15 short of the top start the release, and the bottom works the same
            // way.
            if (Distance(activeLadder->ClosestPointOnPath(feet), activeLadder->ClosestPointOnPath(end->Position())) <= 0.2f) {
                ladderTime = 0;
                climbingState = ClimbingState::Releasing;
                rigidbody->SetKinematic(true);
                ladderStartPosition = object()->Position();
                // Half the capsule's height above the end point, so the feet come to rest on it.
                ladderTargetPosition = end->Position() + kUp * (capsule->Height() * 0.5f);
                break;
            }
            // Replaces the whole velocity, so nothing carries the player sideways off the ladder,
            // and without input they hang still.
            rigidbody->SetVelocity(activeLadder->object()->Up() * (inputY * climbingSpeed * Time::kFixedDelta));
            if (!hasSound) break;
            climbingTargetVolume = GameUtils::IsZero(inputY) ? 0 : 1;
            // Closes part of the gap each frame: at a delta of 0.02 it goes from 1 to 0.8 to 0.64.
            // It only creeps towards 0, which is why the pause below starts under 0.01.
            climbingAudioSource->volume = Lerp(climbingAudioSource->volume, climbingTargetVolume, 10 * delta);
            if (climbingAudioSource->volume < 0.01f && climbingTargetVolume == 0) {
                climbingAudioSource->Pause();
            } else {
                climbingAudioSource->Resume();
            }
            break;
        }
        case ClimbingState::Releasing:
            ladderTime += delta;
            Glide();
            if (ladderTime >= grabbingTime) LetGoOfLadder();
            break;
    }
}

// Serves both glides; start, target and ladderTime must be set anew before each.
void PlayerMovement::Glide() {
    object()->SetPosition(Lerp(ladderStartPosition, ladderTargetPosition, ladderTime / grabbingTime));
}

// Can follow any phase, so it resets everything without asking how far the climb had come. Let go
// during Grabbing, the look would otherwise stay disabled.
void PlayerMovement::Unclimb() {
    rigidbody->SetKinematic(false);
    rigidbody->useGravity = true;
    if (clampClimbingCameraRotate) player->smoothLook->maxXAngle = player->smoothLook->defaults.maxXAngle;
    if (rotateClibbingCamera) player->smoothLook->SetEnabled(true);
    if (climbingAudioSource && activeLadder && activeLadder->climbingSound) {
        // Faded over half a second and only then stopped, so the sound doesn't break off.
        GameUtils::SmoothVolume(this, climbingAudioSource, 0, 0.5f, [source = climbingAudioSource] { source->Stop(); });
    }
}

}  // namespace Gaitwork
