// Water: a volume on the water layer. Its surface is the top of its box. Several may overlap.
#include <glm/glm.hpp>

#include "engine/audio/AudioSource.h"
#include "engine/physics/RigidBody.h"
#include "player/controller/GameUtils.h"
#include "player/controller/InputManager.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/extras/Ladder.h"

namespace Gaitwork {

using Utils::GameUtils;

static void Splash(const std::vector<Asset<AudioClip>>& sounds, Vec3 place) {
    if (!sounds.empty()) AudioSource::PlayAt(GameUtils::Random(sounds), place, 1, 1, 50);
}

// A ladder comes first: when one is found, the collider isn't looked at as water any more.
void PlayerMovement::OnTriggerEnter(Ref<Collider> other) {
    if (allowClimbing && !climbing() && !climbOnInteract && other->object()->tag == "Climbable") {
        if (Ref<Extras::Ladder> ladder = other->object()->Get<Extras::Ladder>()) return TryClimbing(ladder);
    }
    if (other->IsTrigger() && other->object()->Layer() == layer::kWater) EnterWater(other);
}

// Any trigger may end up here; LeaveWater ignores those that aren't in allWaterColliders.
void PlayerMovement::OnTriggerExit(Ref<Collider> other) {
    if (other->IsTrigger()) LeaveWater(other);
}

void PlayerMovement::EnterWater(const Ref<Collider>& water) {
    if (std::find(allWaterColliders.begin(), allWaterColliders.end(), water) == allWaterColliders.end()) {
        allWaterColliders.push_back(water);
    }
    // Has to come before SetInWater, which sets the flag that is tested here. Going from one
    // volume into an overlapping one makes no splash.
    if (falling && fallingDistance > 1 && !inWater) Splash(fallInWaterSounds, object()->Position());
    enterWaterTime = Time::Now();
    currentWaterCollider = water;
    SetInWater(true);
    ClearFall();
}

// Keeps currentWaterCollider one of allWaterColliders, or null when there are none. Leaving
// another volume than the current one only shortens the list; leaving the current one hands over
// to the first that remains. The state is reset only after the last.
void PlayerMovement::LeaveWater(const Ref<Collider>& water) {
    if (std::erase(allWaterColliders, water) == 0 || !(water == currentWaterCollider)) return;
    currentWaterCollider = allWaterColliders.empty() ? nullptr : allWaterColliders[0];
    if (currentWaterCollider) return;
    SetInWater(false);
    SetSwimming(false);
    SetBelowWater(false);
    canWaterJump = true;
    holdingBreath = false;
    if (underwaterAudioSource) underwaterAudioSource->Pause();
}

// Passes a copy, because LeaveWater takes a reference and erases from the very list that the
// element lives in.
void PlayerMovement::LeaveAllWater() {
    while (!allWaterColliders.empty()) LeaveWater(Ref<Collider>(allWaterColliders[0]));
}

// OnWater is called even if the value stays the same, as when a second volume is entered.
void PlayerMovement::SetInWater(bool value) {
    inWater = value;
    OnWater(value);
}

// CheckWater calls this again and again. Switching gravity off may be repeated, but the way out
// acts only on a change, so that the fade starts once.
void PlayerMovement::SetSwimming(bool value) {
    bool changed = swimming != value;
    swimming = value;
    if (value) {
        rigidbody->useGravity = false;
        sprintActive = sprint = false;
    } else if (changed) {
        // On a ladder gravity is left as it is.
        if (!climbing()) rigidbody->useGravity = true;
        if (swimmingAudioSource) {
            GameUtils::SmoothVolume(this, swimmingAudioSource, 0, 0.25f, [source = swimmingAudioSource] { source->Pause(); });
        }
    }
}

void PlayerMovement::SetBelowWater(bool value) {
    belowWater = value;
    const Asset<AudioClip>& sound = value ? swimUnderSurfaceSound : swimOnSurfaceSound;
    // Without the comparison of paths each call would cut off the stroke that is playing.
    if (!swimmingAudioSource || swimmingAudioSource->clip.Path() == sound.Path()) return;
    swimmingAudioSource->Stop();  // the next stroke begins the other sound
    swimmingAudioSource->clip = sound;
}

void PlayerMovement::CheckWater() {
    // Water that was taken away tells nobody.
    auto isGone = [](const Ref<Collider>& water) { return !water || !water->IsRunning(); };
    // The search starts afresh after each find, since LeaveWater erases from the list and so
    // spoils the iterator. This has to be done before currentWaterCollider is used below.
    for (auto gone = allWaterColliders.begin(); (gone = std::ranges::find_if(allWaterColliders, isGone)) != allWaterColliders.end();) {
        LeaveWater(Ref<Collider>(*gone));
    }
    if (!inWater) return;

    float surface = currentWaterCollider->WorldBounds().high.y;
    double now = Time::Now();
    Vec3 eyes = object()->Position() + kUp * midPos;
    // The body's middle decides about swimming, the eyes about being below. With the surface at 2,
    // the middle at 1.8 and the eyes at 2.4 they swim with the head out.
    if (capsule->WorldBounds().Center().y <= surface) {
        SetSwimming(true);
        SetBelowWater(eyes.y <= surface);
    } else {
        SetSwimming(false);
        SetBelowWater(false);
    }

    if (eyes.y <= surface) {
        // holdingBreath marks a dive that has already begun, so its start time and sounds are set
        // once for each dive.
        if (!holdingBreath) {
            diveStartTime = now;
            holdingBreath = true;
            // Only when the eyes go under within 0.3 s of entering, as in a fall into deep water;
            // wading in slowly stays without this sound.
            if (now < enterWaterTime + 0.3 && player->effectsAudioSource) {
                player->effectsAudioSource->PlayOneShot(fallInDeepWaterSound, 1);
            }
            if (underwaterAudioSource) {
                if (!underwaterAudioSource->IsPlaying()) underwaterAudioSource->Play();
                underwaterAudioSource->Resume();
            }
            if (enterWaterTime > 1) Splash(divingInSounds, eyes);
        }
    } else if (holdingBreath) {
        // A dip of 0.2 s or less comes up without a splash.
        if (now > diveStartTime + 0.2) Splash(divingOutSounds, eyes);
        if (underwaterAudioSource) underwaterAudioSource->Pause();
        holdingBreath = false;
    }
    if (!swimming && !climbing() && grounded) rigidbody->useGravity = true;
}

/// Nobody is hurt by it; the log tells designers when it would begin.
void PlayerMovement::HoldBreath() {
    double now = Time::Now();
    if (!holdingBreath || now - diveStartTime <= holdBreathDuration || now <= drownStartTime) return;
    if (debug) log::Info("ApplyDamage: {}", drownDamage);
    // Holds the time before which nothing more is logged. With a dive at 100 and a
    // holdBreathDuration of 15 the first message comes after 115, the next at least 1.75 s later.
    drownStartTime = now + 1.75;
}

/// Keeps the eyes of a swimmer clear of the surface: half in the water one sees neither above nor below it.
float PlayerMovement::Buoyancy() const {
    // Needs a currentWaterCollider. Eyes 0.2 or more above the surface give no lift, 0.1 above
    // gives 0.2, level with it 0.4, and from 0.05 below it stays at 0.5.
    constexpr float kClear = 0.2f;
    float eyes = object()->Position().y + midPos - currentWaterCollider->WorldBounds().high.y;
    return std::clamp((kClear - eyes) * 2, 0.f, 0.5f);
}

void PlayerMovement::SwimUpAndDown() {
    double now = Time::Now();
    if (now <= enterWaterTime + 0.2) {
        // Waded in rather than fallen: nothing pulls down yet.
        bool landed = now < landStartTime + 0.3;
        // Past this point come only those who landed less than 0.3 s ago and have no ground close
        // below. They are pushed with the vertical speed they already had.
        if (!landed || Physics::CastCapsule(playerMiddlePos, playerTopPos, crouchCapsuleCheckRadius * 0.9f, -kUp,
                                            crouchCapsuleCastHeight, groundMask)) {
            return;
        }
    } else {
        float step = 4 * Time::kFixedDelta;
        if (IsHeld(inputManager->jumpInputAction)) {
            // Under water the speed builds up to 3 in 0.75 s from rest. With the eyes out,
            // Buoyancy replaces it at once, so that the momentum doesn't carry them out of the
            // water.
            swimmingVerticalSpeed = belowWater ? MoveTowards(swimmingVerticalSpeed, 3, step) : Buoyancy();
            // Coming up with the jump key held blocks the water jump until the key is let go at
            // the surface.
            if (belowWater && holdingBreath) canWaterJump = false;
        } else if (IsHeld(inputManager->crouchInputAction)) {
            swimmingVerticalSpeed = MoveTowards(swimmingVerticalSpeed, -3, step);
            if (!belowWater) canWaterJump = true;
        } else {
            swimmingVerticalSpeed = belowWater ? MoveTowards(swimmingVerticalSpeed, -0.1f, step) : Buoyancy();
            if (!belowWater) canWaterJump = true;
        }
        if (swimmingAudioSource && swimmingAudioSource->clip) {
            if (moving && !swimmingAudioSource->IsPlaying()) {
                if (swimmingAudioSource->IsPaused()) {
                    swimmingAudioSource->Resume();
                } else {
                    swimmingAudioSource->Play();
                }
            }
            swimmingAudioSource->volume = MoveTowards(swimmingAudioSource->volume, moving ? 1 : 0, 4 * Time::kFixedDelta);
            // Paused only when the fade is complete, so that the stroke can be resumed from there.
            if (swimmingAudioSource->volume == 0) swimmingAudioSource->Pause();
        }
    }
    Push(kUp * swimmingVerticalSpeed);
}

}  // namespace Gaitwork
