/*
 * Puts into effect what cutscene records say: it plays a person's animation and face, turns their
 * head and body to a target, and prepares lines and cameras before a cutscene runs. Applying and
 * resetting come in pairs, and the runner resets a step that the next line drops. Equality decides
 * whether a step counts as going on or starts afresh. How the view switches to a camera is passed
 * on through the camera object's name.
 */
#include "quests/dialogue/MultiNPCCutscene.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/NPCRigSystem.h"
#include "engine/Tween.h"
#include "engine/render/Camera.h"
#include "player/PlayerScript.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestUtility.h"

DESCRIBE(DialogueNPCAnim) { FIELDS(npc, animType, notRandomAnim, specificAnimType); }
DESCRIBE(DialogueNPCLookAt) {
    FIELDS(npcQuestUtil, npcRigSystem, npcGameobject, headLookAt, bodyLookAt, lookAtType, lookAtObject);
}
DESCRIBE(MultiNPCCutsceneDialogue) {
    FIELDS(dialogueStringID, speaker, feels, dialogueData, npcAnims, npcLookAt, staticCam, prevCamToThisSwitchType, mainCamTarget,
           mainCamLookAtTweenDur, options, nextDialogueID, showDialogue, duration, dialogueLineStartItemPopUp,
           dialogueLineEndsItemPopUp);
}
DESCRIBE(MultiNPCCutscenePos) {
    FIELDS(NPC, npcGameobject, cutscenePos, donePos, rotateToPlayerAtStart, rotateToPlayerTweenDur, isQuestNPC);
}
DESCRIBE(MultiNPCCutsceneStuff) {
    FIELDS(questID, fades, beginCutsceneFadeToBlackDur, beginCutsceneDelayAntarFade, beginCutsceneFadeInDur,
           endCutsceneFadeToBlackDur, endCutsceneDelayAntarFade, endCutsceneFadeInDur, NPCPositions, playerCutscenePos,
           playerDonePos, allDialoguesCam, allDialoguesCamSwitchType, dialogues);
}

// --- moving and faces

void DialogueNPCAnim::ApplyAnim() const {
    if (!npc) return;
    using enum DialogueNPCAnimTypeEnum;
    switch (animType) {
        case Talking: npc->SetTalking(true, !notRandomAnim, specificAnimType); break;
        case Idle: npc->PlayIdleStanding(!notRandomAnim, specificAnimType); break;
        case Happy: npc->SetHappy(true, !notRandomAnim, specificAnimType); break;
        case Angry: npc->SetAngry(true, !notRandomAnim, specificAnimType); break;
    }
    // The face is set in full, so nothing stays from the last line: Happy gives talking and happy
    // on, angry off; Idle turns the three off.
    npc->SetBlendShapeTalking(animType != Idle);
    npc->SetBlendShapeAngry(animType == Angry);
    npc->SetBlendShapeHappy(animType == Happy);
}

void DialogueNPCAnim::ResetAnimToDefaultIdleMoveState() const {
    if (!npc) return;
    npc->ResetAnimToDefaultIdleMoveState();
    npc->ResetAllBlendShapeStates();
}

// --- looks

bool DialogueNPCLookAt::operator==(const DialogueNPCLookAt& other) const {
    // npcGameobject is not compared, so two looks that differ only in the body to turn count as
    // one.
    return npcQuestUtil == other.npcQuestUtil && npcRigSystem == other.npcRigSystem && lookAtType == other.lookAtType &&
           bodyLookAt == other.bodyLookAt && headLookAt == other.headLookAt && lookAtObject == other.lookAtObject;
}

Ref<NPCRigSystem> DialogueNPCLookAt::Rig() const {
    return npcQuestUtil && npcQuestUtil->npcLookRigScript ? npcQuestUtil->npcLookRigScript : npcRigSystem;
}

/// Only when the point is far to the side: the head does the rest.
static void TurnBodyTo(const Ref<Object>& body, Vec3 point) {
    Vec3 way = point - body->Position();
    // Standing on the point gives no direction, and normalizing a zero vector would give NaN.
    if (glm::length(way) < 1e-5f) return;
    way = glm::normalize(way);
    // Rounding can put the dot product just above 1, where acos gives NaN.
    float angle = glm::degrees(std::acos(glm::clamp(glm::dot(way, body->Forward()), -1.0f, 1.0f)));
    if (angle <= DialogueNPCLookAt::ANGLE_LIMIT_FOR_NPC_TO_TURN) return;
    // The yaw counts from +z towards +x: a way of (1, 0, 0) gives 90 degrees, (0, 0, -1) gives
    // 180. Height is dropped, so the body stays upright.
    Tween::Rotate(body, {0, glm::degrees(std::atan2(way.x, way.z)), 0}, 0.25f).Ease(Easing::InOutQuad);
}

void DialogueNPCLookAt::ApplyLookAt() const {
    using enum DialogueNPCLookAtTypeEnum;
    Ref<NPCRigSystem> rig = Rig();
    if (!rig) return;
    if (lookAtType == None) return ResetLookAtToNone();
    Ref<engine::Object> target = lookAtObject;
    Vec3 bodyTarget;
    if (lookAtType == Player) {
        if (!PlayerScript::HasInstance() || PlayerScript::Instance()->mainCameras.empty()) return;
        // The rig aims at the camera, while the body turns towards the player's own object.
        target = PlayerScript::Instance()->mainCameras.front()->object();
        bodyTarget = PlayerScript::Instance()->object()->Position();
    } else if (target) {
        bodyTarget = target->Position();
    } else {
        return;
    }
    // The body has to belong to the rig that was chosen: npcGameobject goes with npcRigSystem, the
    // utility's own object with its rig. Without a body only the rig moves.
    Ref<engine::Object> body = rig == npcRigSystem ? npcGameobject : Ref<engine::Object>(npcQuestUtil->object());
    if (body) TurnBodyTo(body, bodyTarget);
    rig->SetOnlyOneTarget(target);
    if (headLookAt) rig->RiggingHeadAnimation(false);
    if (bodyLookAt) rig->RiggingBodyAnimation(false);
}

void DialogueNPCLookAt::ResetLookAtToNone() const {
    if (Ref<NPCRigSystem> rig = Rig()) rig->RiggingBodyHeadAnimation(true);
}

// --- cutscenes

Ref<Object> MultiNPCCutscenePos::Who() const { return NPC ? Ref<engine::Object>(NPC->object()) : npcGameobject; }

void NameCutsceneCamera(const Ref<Object>& camera, CutsceneCamSwitchTypeEnum type) {
    using enum CutsceneCamSwitchTypeEnum;
    static const std::map<CutsceneCamSwitchTypeEnum, const char*> kNames = {
        {Cut, "Cam Cutscene Cut"},         {Tween1s, "Cam Cutscene Tween 1s"}, {Tween2s, "Cam Cutscene Tween 2s"},
        {Tween3s, "Cam Cutscene Tween 3s"}, {Tween5s, "Cam Cutscene Tween 5s"}};
    if (auto name = kNames.find(type); name != kNames.end()) camera->name = name->second;
}

void MultiNPCCutsceneStuff::SetDialogueStringIDs() {
    for (MultiNPCCutsceneDialogue& line : dialogues) line.dialogueData.dialogueStringID = line.dialogueStringID;
}

// allDialoguesCam overrides the lines' own cameras. A camera shared by lines with different switch
// types ends up named for the last of them, so SetupCamera names it again when its line comes.
void MultiNPCCutsceneStuff::SetAllCams() {
    for (MultiNPCCutsceneDialogue& line : dialogues) {
        if (allDialoguesCam) {
            line.staticCam = allDialoguesCam;
            line.prevCamToThisSwitchType = allDialoguesCamSwitchType;
        }
        if (line.staticCam) NameCutsceneCamera(line.staticCam, line.prevCamToThisSwitchType);
    }
}
