#pragma once

#include "engine/World.h"

class NPCControllerScript;
class QuestDialogScript;
using namespace engine;

/// Somebody at the court who talks about the game and starts it.
class NPCMinigameBasket : public Component {
    COMPONENT(NPCMinigameBasket, Component);

  public:
    Ref<Object> interactionTrigger;
    Ref<QuestDialogScript> dialogScript;
    Ref<NPCControllerScript> controller;  ///< may be absent

    void InteractDialogue();
    bool CanPlayMinigame() const { return false; }
    void StartGame();
    void ReactivateInteractionAndCanvas();
};
