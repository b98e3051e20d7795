#pragma once

#include "interaction/building/BuildItem.h"

namespace engine {
class Animator;
}
class PickablesScript;
class QuestDialogScript;

/// The beggar: smiles at each gift, and after the last one stands up and has something to say.
class EasterEggPengemis : public Component {
    COMPONENT(EasterEggPengemis, Component);

  public:
    std::string easterEggID;
    float giftPoint = 1;                   ///< of each gift
    Ref<Animator> pengemisAnimator, blendShapeAnimator;  ///< body and face
    Ref<Object> pengemisVisual;
    Ref<Object> pengemisInteract;          ///< gives something
    Ref<Object> dialogueInteract;          ///< talks
    Ref<Object> cameramanCrew;
    Ref<QuestDialogScript> dialogue;
    Asset<BuildSystem::BuildItem> reward;
    Ref<Object> rewardSpawnPos;

    void Gift();
    void StartDialogue();
    // called by the talk
    void ActivateCameramanCrew();
    void SpawnReward();
    void DeactivatePengemis();

  protected:
    void OnStarted() override;

  private:
    void CheckIfMaxValueReach();
    void OnRewardPickUp();
    float _currentGiftPoint = 0;
    Ref<PickablesScript> _spawnedReward;
};
