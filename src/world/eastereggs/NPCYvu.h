#pragma once

#include "characters/PersonHold.h"

using namespace engine;

class QuestDialogScript;

/// The developer in the hidden room. After the first talk the door behind her opens.
class NPCYvu : public Component {
    COMPONENT(NPCYvu, Component);

  public:
    Ref<QuestDialogScript> dialogueScript;  ///< finishing ones for later talks
    std::string fistTimeDialogueID;

    void Talk();
    void UnlockDeveloperRoom();             ///< when the first talk ends

  protected:
    void OnStarted() override;

  private:
    PersonHold self_;  ///< she isn't in the street meanwhile
    bool alreadyTalk = false;
};
