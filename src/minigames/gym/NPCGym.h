#pragma once

#include "engine/World.h"
#include "player/PlayerHold.h"

class InteractedGymNPC;
class QuestDialogScript;
using namespace engine;

/// The trainer: one workout a day, for money.
class NPCGym : public Component {
    COMPONENT(NPCGym, Component);

  public:
    Ref<QuestDialogScript> dialogScript;
    Ref<InteractedGymNPC> dumbellGym;
    Ref<Object> playerPos;           ///< at the barbell
    Ref<Object> interactionTrigger;  ///< lets the player talk to the trainer

    void Interact();

    // For the events of the talk.
    void GivePayment(int pay);       ///< 0: it is free
    void TeleportToDumbell();
    void ExecuteMiniGame();
    // For the events that end a workout.
    void SetInteractionTrigger(bool active);
    virtual void ResetState(bool isPlayerOnMiniGame);

  private:
    void CheckAndStartDialogue();
    PlayerHold hold_;
};
