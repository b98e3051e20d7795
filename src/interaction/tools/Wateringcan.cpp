/*
 * Waters what the can points at, once when pouring starts and then at a fixed interval until it
 * stops. Interact only turns on the animation; the pouring itself runs between StartInteracting
 * and StopInteracting.
 */
#include "interaction/tools/Wateringcan.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/ParticleEmitter.h"

DESCRIBE(Wateringcan) {
    FIELDS(wateringParticle, wateringSFXSource, wateringValue);
    OPERATIONS(StartInteracting, StopInteracting, PlayWateringParticle, StopWateringParticle);
}

namespace {
constexpr float kInterval = 0.5f;  // seconds
}

void Wateringcan::Interact() {
    if (!MayStart()) return;
    isInteracting = _hasPressedThisFrame = true;
    anim->TurnOn("interacting");
}

void Wateringcan::ReleaseInteract() {
    // A release in the same frame as a press is ignored; OnLateUpdate clears the flag.
    if (!_hasPressedThisFrame) anim->TurnOff("interacting");
}

void Wateringcan::OnEnabled() {
    InteractablePickableWithAnimRaycastBaseClass::OnEnabled();
    // A can disabled while pouring must not go on when it comes back.
    StopInteracting();
}

void Wateringcan::StartInteracting() {
    CheckRaycastAndInteract();
    _isPressInteracting = true;
    _timer = kInterval;
}

void Wateringcan::StopInteracting() {
    _isPressInteracting = false;
}

void Wateringcan::OnUpdate() {
    InteractablePickableWithAnimRaycastBaseClass::OnUpdate();
    if (!_isPressInteracting) return;
    _timer -= Time::Delta();
    if (_timer > 0) return;
    // Starts a full interval again, so a long frame gives one hit and not several.
    _timer = kInterval;
    CheckRaycastAndInteract();
}

void Wateringcan::PlayWateringParticle() {
    if (wateringParticle) wateringParticle->Play();
    if (wateringSFXSource) wateringSFXSource->Play();
}

void Wateringcan::StopWateringParticle() {
    if (wateringParticle) wateringParticle->Stop();
    if (wateringSFXSource) wateringSFXSource->Stop();
}
