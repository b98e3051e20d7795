#pragma once

#include "core/language/TextKey.h"
#include "engine/Event.h"
#include "quests/NPCIconData.h"

/// One line of a conversation.
struct DialogueData {
    RECORD(DialogueData);
    TextKey dialogueStringID;
    Asset<NPCIconData> NPCData;  ///< who speaks; empty for a narrator
    Event<> onDialogueStart;
    Event<> onDialogueEnd;

    bool IsEndDialogue(int) const { return true; }
};

/// An answer that the player may give.
struct DialogueOption {
    RECORD(DialogueOption);
    TextKey textStringID;
    std::string nextDialogueID;  ///< "---" ends the conversation; an unknown one goes on as without an answer
    Event<> OnOptionSelected;    ///< only when it ends the conversation
};
