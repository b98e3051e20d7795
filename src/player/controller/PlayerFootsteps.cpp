/*
 * Turns the distance the player covers on the ground into step sounds, and touching down into a
 * landing sound. OnUpdate copies the ground state from PlayerMovement and hands the metres of the
 * frame to Advance, which plays a step once a stride is full. Animation events and walking into
 * water can make steps too. All of them end in Play, which picks a clip for the ground last copied
 * into currentGroundInfo.
 */
#include "player/controller/PlayerFootsteps.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "player/controller/GameUtils.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/SurfaceManager.h"

DESCRIBE(Gaitwork::SurfaceDefinition) {
    FIELDS(footsteps);
}
DESCRIBE(Gaitwork::PlayerFootsteps) {
    FIELDS(waterFootsteps, definedSurfaces, defaultSurfaceIndex, allowAnimEvent, animationsInBlend,
           distanceBetweenStepsWalk, distanceBetweenStepsSlow, distanceBetweenStepsSprint, distanceBetweenStepsDash,
           audioSource, volume, landVolumeMult, silentVolumeMult, sprintVolumeMult, dashVolumeMult);
    OPERATIONS(SetMuteAllFootsteps, Footstep, PlayFootstep, PlayLandSound);
}

namespace Gaitwork {

using Utils::GameUtils;

void PlayerFootsteps::OnCreated() {
    player = Get<Player>();
}

void PlayerFootsteps::OnStarted() {
    StartRoutine(WaitForPlayer());
}

Routine PlayerFootsteps::WaitForPlayer() {
    co_await Until([] { return bool(Player::Instance()); });
    co_await Seconds(1);
    // inited is set after the subscription. Until then OnUpdate stops early and isGrounded stays
    // false, which holds back animation events as well.
    player->controller->OnWater.Add(this, &PlayerFootsteps::Controller_OnWater);
    inited = true;
}

void PlayerFootsteps::Controller_OnWater(bool inWater) {
    const PlayerMovement& walker = *player->controller;
    if (!inWater || !walker.grounded || walker.falling || walker.jumping) return;
    // This sound counts as a step, so the next one is a whole stride away.
    stepCycleProgress = 0;
    PlayFootstep();
}

void PlayerFootsteps::OnUpdate() {
    const PlayerMovement& walker = *player->controller;
    if (!inited || walker.swimming || isMuteAllFootsteps) return;
    previouslyGrounded = isGrounded;
    currentGroundInfo = walker.groundHitInfo;
    // grounded can still be true just after take-off, because the ground check of a jumping player
    // reaches 0.1 m below the feet.
    isGrounded = walker.grounded && !walker.jumping && !walker.falling;
    if (isGrounded && !previouslyGrounded) {
        // The first ground is the one they stand on from the start.
        if (std::exchange(firstGrounded, true)) PlayLandSound();
    }
    // On the frame of a landing previouslyGrounded is false, so no step is added to the landing
    // sound.
    if (!isGrounded || !previouslyGrounded) return;
    if (walker.moving || walker.dashActive) Advance(Length(walker.velocity) * Time::Delta());
}

void PlayerFootsteps::Advance(float distance) {
    const PlayerMovement& walker = *player->controller;
    stepCycleProgress += distance;
    float stride = walker.dashActive ? distanceBetweenStepsDash
                   : walker.sprint   ? distanceBetweenStepsSprint
                   : walker.crouched ? distanceBetweenStepsSlow
                                     : distanceBetweenStepsWalk;
    // The stride starts at 0 and eases towards the chosen one, so a change of pace doesn't jump
    // the rhythm. Once settled, 4 m/s over 1.8 m gives a step about every 0.45 s.
    distanceBetweenSteps = Lerp(distanceBetweenSteps, stride, 5 * Time::Delta());
    if (stepCycleProgress <= distanceBetweenSteps) return;
    stepCycleProgress = 0;
    PlayFootstep();
}

void PlayerFootsteps::Footstep(AnimationEvent event) {
    // With animationsInBlend at 2 a clip needs a weight of 0.5.
    if (allowAnimEvent && isGrounded && event.weight >= 1.f / float(animationsInBlend)) PlayFootstep();
}

Asset<AudioClip> PlayerFootsteps::GetFootstep(const Ref<Collider>& ground, Vec3 worldPosition) const {
    if (player->controller->inWater) return GameUtils::Random(waterFootsteps);
    Ref<SurfaceManager> surfaces = SurfaceManager::Instance();
    int surface = surfaces ? surfaces->GetSurfaceIndex(ground, worldPosition) : -1;
    if (surface < 0 || surface >= int(definedSurfaces.size())) surface = defaultSurfaceIndex;
    // Checked again because the default may be out of range too, as with an empty list. Play then
    // gets no clip and stays silent.
    if (surface < 0 || surface >= int(definedSurfaces.size())) return {};
    return GameUtils::Random(definedSurfaces[size_t(surface)].footsteps);
}

void PlayerFootsteps::PlayFootstep() {
    const PlayerMovement& walker = *player->controller;
    // The factors multiply: a dash while sprinting gives 1.2 * 1.8 = 2.16.
    float scale = (walker.slowWalking ? silentVolumeMult : 1) * (walker.sprint ? sprintVolumeMult : 1) *
                  (walker.dashActive ? dashVolumeMult : 1);
    Play(scale);
}

void PlayerFootsteps::PlayLandSound() {
    Play(landVolumeMult);
}

void PlayerFootsteps::Play(float volumeScale) {
    Asset<AudioClip> clip = GetFootstep(currentGroundInfo.collider, currentGroundInfo.point);
    if (clip && audioSource) audioSource->PlayOneShot(clip, GameUtils::Random(volume) * volumeScale);
}

}  // namespace Gaitwork
