// Steps and landings are heard, by the ground they fall on and by how far the player went.
#pragma once

#include "engine/World.h"
#include "engine/physics/Physics.h"

namespace engine {
class AudioClip;
class AudioSource;
struct AnimationEvent;
}  // namespace engine
using namespace engine;

namespace Gaitwork {

class Player;

/// The sounds of one kind of ground; the place in the list is its number in SurfaceManager.
struct SurfaceDefinition {
    RECORD(SurfaceDefinition);
    std::vector<Asset<AudioClip>> footsteps;
};

class PlayerFootsteps : public Component {
    COMPONENT(PlayerFootsteps, Component);

  public:
    std::vector<Asset<AudioClip>> waterFootsteps;
    std::vector<SurfaceDefinition> definedSurfaces;
    int defaultSurfaceIndex = 0;         ///< for ground that SurfaceManager doesn't know
    bool allowAnimEvent = false;         ///< clips of the player may make steps too
    int animationsInBlend = 1;           ///< when the clip has at least this part of the blend
    float distanceBetweenStepsWalk = 1.8f, distanceBetweenStepsSlow = 1.8f, distanceBetweenStepsSprint = 1.8f,
          distanceBetweenStepsDash = 1.8f;  ///< metres
    Ref<AudioSource> audioSource;
    Vec2 volume{0.25f, 0.5f};            ///< drawn from this range
    float landVolumeMult = 2, silentVolumeMult = 0.5f, sprintVolumeMult = 1.2f, dashVolumeMult = 1.8f;
    bool isMuteAllFootsteps = false;     ///< cutscenes and the motorcycle set it

    void SetMuteAllFootsteps(bool mute) { isMuteAllFootsteps = mute; }
    void Footstep(AnimationEvent event);
    Asset<AudioClip> GetFootstep(const Ref<Collider>& ground, Vec3 worldPosition) const;
    void PlayFootstep();
    void PlayLandSound();

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;

  private:
    Routine WaitForPlayer();
    void Controller_OnWater(bool inWater);
    void Advance(float distance);
    void Play(float volumeScale);

    Ref<Player> player;
    Hit currentGroundInfo;
    bool isGrounded = false, previouslyGrounded = false, firstGrounded = false, inited = false;
    float stepCycleProgress = 0, distanceBetweenSteps = 0;
};

}  // namespace Gaitwork
