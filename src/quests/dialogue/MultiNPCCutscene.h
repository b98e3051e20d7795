// Cutscenes as designers write them: who takes part, where they stand, and line by line what they say and do.
#pragma once

#include "engine/World.h"
#include "items/RewardData.h"
#include "ui/dialogue/DialogueData.h"

class NPCAnimatorControllerScript;
class NPCControllerScript;
class NPCQuestUtility;
class NPCRigSystem;

ENUM(CutsceneCamSwitchTypeEnum, Cut = 0, Tween1s = 1, Tween2s = 2, Tween3s = 3, Tween5s = 4);
ENUM(DialogueNPCAnimTypeEnum, Talking = 0, Idle = 1, Happy = 2, Angry = 3);
ENUM(DialogueNPCLookAtTypeEnum, None = 0, Player = 1, Object = 2);

/// What somebody does while a line is said. It goes on when the next line has the same again.
struct DialogueNPCAnim {
    RECORD(DialogueNPCAnim);
    Ref<NPCAnimatorControllerScript> npc;
    DialogueNPCAnimTypeEnum animType = DialogueNPCAnimTypeEnum::Talking;
    bool notRandomAnim = false;
    int specificAnimType = 0;  ///< the variant, when not random

    void ApplyAnim() const;
    void ResetAnimToDefaultIdleMoveState() const;
    bool operator==(const DialogueNPCAnim&) const = default;
};

/// Whom somebody looks at.
struct DialogueNPCLookAt {
    RECORD(DialogueNPCLookAt);
    static constexpr float ANGLE_LIMIT_FOR_NPC_TO_TURN = 60;  ///< degrees; beyond it the whole body turns

    Ref<NPCQuestUtility> npcQuestUtil;  ///< or the next two
    Ref<NPCRigSystem> npcRigSystem;
    Ref<Object> npcGameobject;          ///< the body to turn
    bool headLookAt = false, bodyLookAt = false;
    DialogueNPCLookAtTypeEnum lookAtType = DialogueNPCLookAtTypeEnum::None;
    Ref<Object> lookAtObject;

    void ApplyLookAt() const;
    void ResetLookAtToNone() const;
    bool operator==(const DialogueNPCLookAt& other) const;

  private:
    Ref<NPCRigSystem> Rig() const;
};

struct MultiNPCCutsceneDialogue {
    RECORD(MultiNPCCutsceneDialogue);
    TextKey dialogueStringID;      ///< the line's text, and its name for jumps
    std::string speaker;           ///< one of the cast; settles all that is left out below
    DialogueNPCAnimTypeEnum feels = DialogueNPCAnimTypeEnum::Talking;  ///< the speaker
    DialogueData dialogueData;     ///< who speaks; its text is the one above
    std::vector<DialogueNPCAnim> npcAnims;
    std::vector<DialogueNPCLookAt> npcLookAt;
    Ref<Object> closeUpOf;         ///< a head; running state, from the speaker
    Ref<Object> staticCam;         ///< a scene camera, or the player's own view turns to:
    CutsceneCamSwitchTypeEnum prevCamToThisSwitchType = CutsceneCamSwitchTypeEnum::Cut;
    Ref<Object> mainCamTarget;
    float mainCamLookAtTweenDur = 1;  ///< seconds
    std::vector<DialogueOption> options;  ///< at most four
    std::string nextDialogueID;    ///< empty: the next line; "---": the end
    bool showDialogue = true;      ///< false: nothing is said; it passes by itself
    float duration = 0;            ///< seconds until it goes on by itself; 0: when the player does
    std::vector<RewardData> dialogueLineStartItemPopUp, dialogueLineEndsItemPopUp;  ///< shown, not given
};

/// Somebody who takes part: an NPC, or a mere object.
struct MultiNPCCutscenePos {
    RECORD(MultiNPCCutscenePos);
    Ref<NPCControllerScript> NPC;
    Ref<Object> npcGameobject;
    Ref<Object> cutscenePos, donePos;      ///< where they stand during it and after it
    bool rotateToPlayerAtStart = false;    ///< only an object; an NPC looks as its lines say
    float rotateToPlayerTweenDur = 0.25f;  ///< seconds
    bool isQuestNPC = false;               ///< can be talked to after the start of a quest

    Ref<Object> Who() const;
};

struct MultiNPCCutsceneStuff {
    RECORD(MultiNPCCutsceneStuff);
    std::string questID;  ///< its name. Several ends of one quest: "town-1~happy", "town-1~sad"
    bool fades = true;    ///< false: begins and ends at once, for a few words in passing
    // Seconds to black, in black, and back. Without the first or the last it begins, or ends, at once.
    float beginCutsceneFadeToBlackDur = 0.5f, beginCutsceneDelayAntarFade = 0.5f, beginCutsceneFadeInDur = 0.5f;
    float endCutsceneFadeToBlackDur = 0.5f, endCutsceneDelayAntarFade = 0.5f, endCutsceneFadeInDur = 0.5f;
    std::vector<MultiNPCCutscenePos> NPCPositions;
    Ref<Object> playerCutscenePos, playerDonePos;
    Ref<Object> allDialoguesCam;  ///< one camera for all lines
    CutsceneCamSwitchTypeEnum allDialoguesCamSwitchType = CutsceneCamSwitchTypeEnum::Cut;
    std::vector<MultiNPCCutsceneDialogue> dialogues;

    void SetDialogueStringIDs();
    void SetAllCams();
};

/// A camera's name says how the view changes to it.
void NameCutsceneCamera(const Ref<Object>& camera, CutsceneCamSwitchTypeEnum type);
