#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
}
class NPCControllerScript;
class QuestDialogScript;
using namespace engine;

/// Somebody who is always good for a chat: one of the starting cutscenes each time.
class NPCRepeatableDialogScript : public Component {
    COMPONENT(NPCRepeatableDialogScript, Component);

  public:
    Ref<NPCControllerScript> npcController;  ///< these two are found on the same object
    Ref<QuestDialogScript> dialogScript;
    bool showCanvas = false;                 ///< a sign says that they can be talked to
    float delayInteractableAfterDoneDialogue = 1;  ///< seconds
    Ref<Animator> anim;

    void InteractRepeatableDialogueNPC();

  protected:
    void OnStarted() override;

  private:
    void SetTalkable(bool isTalkable);
    void SetInDialogue(bool isTalking);
    void TalkDone();
};
