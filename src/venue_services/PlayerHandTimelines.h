// The player's hands in cutscenes.
#pragma once

#include "engine/animation/AnimationClip.h"
#include "venue_services/PlayerHandModels.h"

namespace engine {
class Animator;
}
class PlayerHandSkin;

/// Shows a copy of the player's hand, which plays the cutscene's own clips.
class PlayerHandPrefabForTimeline : public PlayerHandModels {
    COMPONENT(PlayerHandPrefabForTimeline, PlayerHandModels);

  public:
    Asset<AnimationClip> overrideAnimIdle, overrideAnim1, overrideAnim2, overrideAnim3;  ///< an empty one changes nothing

    void PlayAnim(int anim);  ///< 1 to 3
    void DespawnModel();
    void OverrideHandAnimation(const Ref<Animator>& animator) const;

  protected:
    void OnStarted() override { LoadCurrentHandSkin(); }
    Ref<Object> CurrentHand() const override { return currSpawnedHand; }
    void UseHand(const Ref<Object>& hand) override;

  private:
    Ref<Object> currSpawnedHand;
    Ref<Animator> _handAnimator;
};

/// Colours the hands on the handlebars.
class PlayerHandMotorPrefabTimeline : public Component {
    COMPONENT(PlayerHandMotorPrefabTimeline, Component);

  public:
    Ref<PlayerHandSkin> skinModel;
    std::vector<SkinColor> skinMaterial;

    void SetSkinColor(int skinID);

  protected:
    void OnStarted() override;
};
