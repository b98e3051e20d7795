// Fishing at one of the spots: cast, wait for the bite, strike, and win the fight on the bar.
//
// Each cast goes STARTFISHING, FISHING, and after a strike on time PULLINGFISH; DONEFISHING takes the line in and
// brings the player back to the shore.
#pragma once

#include "core/SceneInstance.h"
#include "core/simpleFSM.h"
#include "interaction/building/BuildItem.h"
#include "minigames/AudioClass.h"
#include "minigames/Visit.h"
#include "minigames/WorldMinigames.h"
#include "player/PlayerHold.h"

namespace engine {
class Animator;
class AudioSource;
class Image;
}  // namespace engine
class FishingBar;
class FishingRod;
class FishingSpot;
class UITextLanguage;

struct FishingAudio {
    RECORD(FishingAudio);
    AudioClass clip;
    bool loop = false;
};

class FishingSystem : public SceneInstance<FishingSystem> {
    COMPONENT(FishingSystem, SceneInstance);

  public:
    CLASS_ENUM(fishingState, IDLE = 0, STARTFISHING = 1, FISHING = 2, PULLINGFISH = 3, DONEFISHING = 4);

    MinigameID minigameID = MinigameID::MinigameFishing;
    float minFishWaitTime = 2, maxFishWaitTime = 6;  ///< seconds until the bite

    // --- the screen
    Ref<Object> UIFishing;
    Ref<FishingBar> fishingBar;
    Ref<Object> fishingButton;
    Ref<UITextLanguage> fishingButtonText;
    Ref<UITextLanguage> hintText;  ///< what to do now
    Ref<Object> biteSign;          ///< shows from the bite to the strike
    Ref<Object> GotFishUI;
    Ref<UITextLanguage> gotFishUIText;
    Ref<Image> gotFishIcon;

    // --- the hand with its rods; the normal one stays hidden
    Ref<Object> fishingHand;
    Ref<Animator> handAnimation;
    std::string castingParam = "isCasting", pullingParam = "isPulling", pullParam = "Pull";
    Ref<FishingRod> normalRod, goldenRod;
    bool usingGoldenRod = true, usingPremiumBait = false;

    // --- sounds; the reel has a source of its own
    Ref<AudioSource> audioSource, reelingAudioSource;
    FishingAudio reelAudio, fishBiteAudio, lureDipAudio;

    Ref<FishingSpot> currentSpot;  ///< absent while nobody fishes

    void StartFishing();     ///< at currentSpot
    void FishingInteract();  ///< the strike, and each press of the fight
    fishingState State() const { return _fsm.currentstate; }

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void StartFishingEnter();
    void StartFishingUpdate();
    void FishingEnter();
    void FishingUpdate();
    void PullingFishEnter();
    void PullingFishUpdate();
    void PullingFishExit();
    void DoneFishingEnter();
    void DoneFishingUpdate();
    void DoneFishingExit();

    void PullRod();
    void PullReel();
    void EndFight(void (FishingSystem::*outcome)());
    void FishCaught();
    void Fishloose();
    void StopFishing();
    void ResetFishingSystem();
    void Leave(bool withEmptyHands);
    void Abandon();  ///< at once, when the player can't go on
    /// Behind a fade, at the spot.
    void SetActiveFishingHand(bool val, std::function<void()> onDoneSetting);
    void ShowHand(bool shows);
    void SetButton(fishingState state);
    void SetHint(const std::string& stringID);
    void EquipRod();
    void PlayAudio(const FishingAudio& audio);
    void PlayReelingAudio();
    void StopAudio();
    void StopReelingAudio();
    void WaitForHand();  ///< as long as the hand's motion takes

    simpleFSM<fishingState> _fsm;
    Ref<FishingRod> _usedRod;
    float _baitingTimeCounter = 0;    ///< seconds to the bite
    float _fishingAnimaDuration = 0;  ///< seconds of the cast or the pull left
    Asset<BuildSystem::BuildItem> _fish;
    bool _waitingForFish = false;
    void (FishingSystem::*_onFishingRodPulled)() = nullptr;
    PlayerHold freedom_, hands_;
    Visit visit_{this};  ///< to the water
};
