#pragma once

#include "engine/World.h"

using namespace engine;

class QuestDialogScript;

/// The other developer: always has something to say to the player, by name.
class NPCBorrin : public Component {
    COMPONENT(NPCBorrin, Component);

  public:
    Ref<QuestDialogScript> dialogueScript;
    void Talk();
};
