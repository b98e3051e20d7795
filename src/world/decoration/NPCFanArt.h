// The painter at the beach. For a fixed price he paints what he likes, and waits until it has been taken. The painting
// is there from the moment it is paid, though nobody sees it before he is done: no save falls in between.
#pragma once

#include "items/chests/ItemDropChances.h"
#include "player/GenericHoverableScript.h"

namespace engine {
class AudioSource;
class ParticleEmitter;
}  // namespace engine
class NPCAnimatorControllerScript;
class OnTriggerEnterEventQuest;
class PickablesScript;
class QuestDialogScript;
class UIMinigameRewardCanvas;

class NPCFanArt : public Component {
    COMPONENT(NPCFanArt, Component);

  public:
    float paintingPrice = 500;                 ///< Lp
    Ref<OnTriggerEnterEventQuest> interactTrigger;
    Ref<QuestDialogScript> dialogScript;
    std::string interactDialogID, noHaveMoneyDialogID;
    Ref<NPCAnimatorControllerScript> anim;
    Ref<ParticleEmitter> paintingParticle;     ///< while he paints
    Ref<AudioSource> fixingAudio;
    Ref<Object> paintingSpawnPos;
    ItemDropChances dropChances;               ///< of paintings

    void Interact();
    void PaintFanArt();                        ///< the player agreed
    void OnAnimationComplete();                ///< called by his clip

  protected:
    void OnStarted() override;

  private:
    void ShowPainting(bool on);
    void MakePainting();
    void WaitUntilTaken(const Ref<PickablesScript>& painting);
    void OnPaintingTake();
    bool isPainting = false;
    Ref<PickablesScript> _spawnedPainting;
};

/// His board: shows all that he can paint to who looks at it.
class OnTriggerFanArtItemList : public GenericHoverableScript {
    COMPONENT(OnTriggerFanArtItemList, GenericHoverableScript);

  public:
    Ref<UIMinigameRewardCanvas> rewardDisplay;
    void DisplayUI();
    void HideUI();
};
