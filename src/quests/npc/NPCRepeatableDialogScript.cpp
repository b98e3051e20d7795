/*
 * Lets a character be talked to again and again. A talk closes the trigger and starts a cutscene,
 * and TalkDone opens the trigger again after a delay.
 */
#include "quests/npc/NPCRepeatableDialogScript.h"

#include "engine/Tween.h"
#include "engine/animation/Animator.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestUtility.h"

DESCRIBE(NPCRepeatableDialogScript) {
    FIELDS(npcController, dialogScript, showCanvas, delayInteractableAfterDoneDialogue, anim);
    OPERATIONS(InteractRepeatableDialogueNPC);
}

void NPCRepeatableDialogScript::OnStarted() {
    if (!npcController) npcController = Get<NPCControllerScript>();
    if (!dialogScript) dialogScript = Get<QuestDialogScript>();
    SetTalkable(true);
}

void NPCRepeatableDialogScript::SetTalkable(bool isTalkable) {
    // The controller and its questUtility must both be there by OnStarted, as they are used
    // without a test.
    Ref<NPCQuestUtility> parts = npcController->questUtility;
    parts->SetInteractionTrigger(isTalkable);
    parts->SetQuestCanvas(isTalkable && showCanvas);
    if (isTalkable && showCanvas) parts->ShowQuest("");
}

void NPCRepeatableDialogScript::SetInDialogue(bool isTalking) {
    if (anim) anim->Set("IsInDialogueState", isTalking);
}

void NPCRepeatableDialogScript::InteractRepeatableDialogueNPC() {
    SetInDialogue(true);
    SetTalkable(false);
    // The cutscene may outlast this component, so the callback holds a Ref and tests it before
    // use.
    auto done = [self = Ref(this)] {
        if (self) self->TalkDone();
    };
    // Both outcomes lead to TalkDone. Without onNoCutscene, a character with nothing to say would
    // stay closed to talk.
    dialogScript->StartAnyStartingCutscene({.onNoCutscene = done, .onFinish = done});
}

void NPCRepeatableDialogScript::TalkDone() {
    SetInDialogue(false);
    Tween::Later(object(), delayInteractableAfterDoneDialogue, [this] { SetTalkable(true); });
}
