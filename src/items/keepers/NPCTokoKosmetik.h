#pragma once

#include "engine/World.h"

class QuestDialogScript;
using namespace engine;

/// Changes how the player looks, for money.
class NPCTokoKosmetik : public Component {
    COMPONENT(NPCTokoKosmetik, Component);

  public:
    Ref<QuestDialogScript> dialogScript;
    float changeCost = 100;  ///< Lp
    std::string dialogueID, noMoneyDialogueID;

    void StartDialogue();
    // Answers in the talk.
    void OpenWardrobeUI();
    void ReceiveEasterEggItem();

  private:
    void TakeMoney();  ///< once a look is chosen
};
