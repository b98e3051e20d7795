#pragma once

#include "engine/World.h"

class ItemCraftingSystem;
class QuestDialogScript;
using namespace engine;

/// Stirs the pot when it is full, and else says what could go in.
class NPCTokoWitch : public Component {
    COMPONENT(NPCTokoWitch, Component);

  public:
    Ref<ItemCraftingSystem> craftingSystem;
    Ref<QuestDialogScript> dialogScript;
    std::string readyDialogueID, busyDialogueID;
    std::vector<std::string> hintDialogueIDs;  ///< one by chance

    void Interact();
};
