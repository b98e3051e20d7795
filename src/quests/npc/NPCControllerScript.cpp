#include "quests/npc/NPCControllerScript.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/NPCRigSystem.h"
#include "engine/Tween.h"
#include "engine/navigation/NavAgent.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "ui/dialogue/DialogueSceneInstance.h"

DESCRIBE(NPCControllerScript) {
    FIELDS(tweenToIdlePosDur, targetMinDist, rotInPlaceDur, questUtility, questScript);
    OPERATIONS(StopMoving, ChangeGiveItemInteractible, ChangePayMoneyInteractible, SetInteractionTriggerAndCanvas,
               SetRotInPlaceDur, RotateInPlace);
}

void NPCControllerScript::OnCreated() {
    FindParts();
    if (!nmAgent) return;
    // They walk through others: a story doesn't wait for a crowd.
    nmAgent->priority = 99;
    nmAgent->avoidance = NavAvoidance::None;
    nmAgent->SetEnabled(_state == NPCQuestControllerState::Walk);
}

/// A story may place somebody who never woke.
void NPCControllerScript::FindParts() {
    if (!nmAgent) nmAgent = Get<NavAgent>();
    if (!anim) anim = Get<NPCAnimatorControllerScript>();
    if (!questUtility) questUtility = Get<NPCQuestUtility>();
    if (!questScript) questScript = Get<NPCQuestScript>();
}

void NPCControllerScript::SetState(NPCQuestControllerState state) {
    FindParts();
    _state = state;
    bool isWalking = state == NPCQuestControllerState::Walk;
    if (nmAgent) nmAgent->SetEnabled(isWalking);
    if (anim) isWalking ? anim->PlayWalking(true, 0) : anim->PlayIdleStanding(true, 0);
}

// --- walking

void NPCControllerScript::MoveToTarget(const Ref<Object>& target, NPCOffers onArrival, std::function<void()> afterwards) {
    idlePos = target;
    SetState(NPCQuestControllerState::Walk);
    if (questUtility) {
        questUtility->HideAll();
        questUtility->SetActiveGiveItemInteraction(false);
        questUtility->SetActivePayMoneyInteraction(false);
    }
    SetIgnoresPlayer(false);
    onArrival_ = onArrival;
    toDoAfterArrive = std::move(afterwards);
}

void NPCControllerScript::OnUpdate() {
    if (_state != NPCQuestControllerState::Walk) return;
    if (!idlePos) return StopMoving();
    Vec3 way = idlePos->Position() - object()->Position();
    way.y = 0;
    if (glm::length(way) >= targetMinDist) {
        if (nmAgent) nmAgent->SetDestination(idlePos->Position());
        return;
    }
    StopMoving();
    Tween::Move(object(), idlePos->Position(), tweenToIdlePosDur).Ease(Easing::InOutSine);
    Tween::Rotate(object(), idlePos->EulerAngles(), tweenToIdlePosDur).Ease(Easing::InOutSine).Then([this] { Arrive(); });
}

void NPCControllerScript::Arrive() {
    if (_state == NPCQuestControllerState::Walk) return;  // sent on meanwhile
    if (onArrival_.interactionTrigger && !onArrival_.giveItem && !onArrival_.payMoney) ShowTalk();
    if (questScript && onArrival_.giveItem) questScript->RefreshCurrOngoingQuestGiveItem();
    if (questScript && onArrival_.payMoney) questScript->RefreshCurrOngoingQuestPayMoney();
    SetIgnoresPlayer(onArrival_.ignoresPlayer);
    if (auto afterwards = std::exchange(toDoAfterArrive, {})) afterwards();
}

// --- standing

void NPCControllerScript::TeleportNPC(const Ref<Object>& place, NPCOffers offers) {
    FindParts();
    Tween::CancelAll(object());
    toDoAfterArrive = {};
    object()->SetPose(place->Position(), place->Rotation());
    Offer(offers);
    StopMoving();
}

void NPCControllerScript::Offer(NPCOffers offers) {
    FindParts();
    if (offers.interactionTrigger) {
        ShowTalk();
    } else if (questUtility) {
        questUtility->HideAll();
    }
    ChangeGiveItemInteractible(offers.giveItem);
    ChangePayMoneyInteractible(offers.payMoney);
    SetIgnoresPlayer(offers.ignoresPlayer);
}

void NPCControllerScript::ShowTalk() {
    questScript ? questScript->RefreshCurrQuest() : SetInteractionTriggerAndCanvas(true);
}

void NPCControllerScript::ChangeGiveItemInteractible(bool isActive) {
    if (!questUtility) return;
    questUtility->SetActiveGiveItemInteraction(isActive);
    if (isActive) questUtility->SetInteractionTrigger(false);
}

void NPCControllerScript::ChangePayMoneyInteractible(bool isActive) {
    if (!questUtility) return;
    questUtility->SetActivePayMoneyInteraction(isActive);
    if (isActive) questUtility->SetInteractionTrigger(false);
}

void NPCControllerScript::SetInteractionTriggerAndCanvas(bool isActive) {
    FindParts();
    if (!questUtility) return;
    questUtility->SetInteractionTrigger(isActive);
    questUtility->SetQuestCanvas(isActive);
    questUtility->SetMapIcon(isActive);
}

void NPCControllerScript::SetIgnoresPlayer(bool ignores) {
    if (questUtility && questUtility->npcLookRigScript) questUtility->npcLookRigScript->disablePlayerDetection = ignores;
}

void NPCControllerScript::SetDialogueText(const DialogueData& dialogue) {
    DialogueSceneInstance::Instance()->AddQueueDialogue(dialogue);
}

void NPCControllerScript::RotateInPlace(Ref<Object> like) {
    Tween::Rotate(object(), like->EulerAngles(), rotInPlaceDur).Ease(Easing::InOutCubic);
}
