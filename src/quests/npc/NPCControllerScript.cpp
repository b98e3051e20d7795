/*
 * Brings an NPC to a place, on foot or at once, and then switches on what the player can do with
 * them there. MoveToTarget stores the offers and a callback and starts the walk; OnUpdate or the
 * walker's onStuck ends it through TakePlace, and Arrive applies what was stored. TeleportNPC
 * skips the walk and goes straight to Offer. Giving and paying take precedence over talking in
 * both ways.
 */
#include "quests/npc/NPCControllerScript.h"

#include "characters/NPCAnimatorControllerScript.h"
#include "characters/NPCRigSystem.h"
#include "characters/Walker.h"
#include "engine/Tween.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/NPCQuestUtility.h"
#include "ui/dialogue/DialogueSceneInstance.h"

DESCRIBE(NPCControllerScript) {
    FIELDS(targetMinDist, rotInPlaceDur, questUtility, questScript);
    OPERATIONS(StopMoving, ChangeGiveItemInteractible, ChangePayMoneyInteractible, SetInteractionTriggerAndCanvas,
               SetRotInPlaceDur, RotateInPlace);
}

void NPCControllerScript::OnCreated() {
    FindParts();
    // A story doesn't wait for a crowd.
    if (walker) walker->onStuck.Add(this, [this] { TakePlace(); });
}

/// A story may place somebody who never woke.
void NPCControllerScript::FindParts() {
    // Only empty references are looked up, so calling this again is cheap and keeps parts that
    // were set beforehand.
    if (!walker) walker = Get<Walker>();
    if (!anim) anim = Get<NPCAnimatorControllerScript>();
    if (!questUtility) questUtility = Get<NPCQuestUtility>();
    if (!questScript) questScript = Get<NPCQuestScript>();
}

void NPCControllerScript::SetState(NPCQuestControllerState state) {
    FindParts();
    _state = state;
    bool isWalking = state == NPCQuestControllerState::Walk;
    if (walker) isWalking ? walker->Follow(idlePos) : walker->Stop();
    if (anim) isWalking ? anim->PlayWalking(true, 0) : anim->PlayIdleStanding(true, 0);
}

// --- walking

void NPCControllerScript::MoveToTarget(const Ref<Object>& target, NPCOffers onArrival, std::function<void()> afterwards) {
    // SetState hands idlePos to the walker, so the target has to be stored first.
    idlePos = target;
    SetState(NPCQuestControllerState::Walk);
    if (questUtility) {
        // Nothing is offered on the way; Arrive brings back what belongs to the new place.
        questUtility->HideAll();
        questUtility->SetActiveGiveItemInteraction(false);
        questUtility->SetActivePayMoneyInteraction(false);
    }
    SetIgnoresPlayer(false);
    onArrival_ = onArrival;
    // A new target replaces the offers and callback of a walk still under way, and the earlier
    // callback isn't run.
    toDoAfterArrive = std::move(afterwards);
}

void NPCControllerScript::OnUpdate() {
    if (_state != NPCQuestControllerState::Walk) return;
    // Without a target there is nowhere to arrive, so the walk ends without offers or callback.
    if (!idlePos) return StopMoving();
    if (walker->IsNear(targetMinDist)) TakePlace();
}

void NPCControllerScript::TakePlace() {
    // Stopping comes before the snap, because Arrive takes the Walk state as a sign that a new
    // walk has begun meanwhile.
    StopMoving();
    walker->SnapTo(idlePos, [this] { Arrive(); });
}

void NPCControllerScript::Arrive() {
    if (_state == NPCQuestControllerState::Walk) return;  // sent on meanwhile
    // Talk is shown only when neither an item nor a payment is wanted, since those have
    // interactions of their own.
    if (onArrival_.interactionTrigger && !onArrival_.giveItem && !onArrival_.payMoney) ShowTalk();
    if (questScript && onArrival_.giveItem) questScript->RefreshCurrOngoingQuestGiveItem();
    if (questScript && onArrival_.payMoney) questScript->RefreshCurrOngoingQuestPayMoney();
    SetIgnoresPlayer(onArrival_.ignoresPlayer);
    // The member is emptied before the call, so a callback that sends them on with MoveToTarget
    // can store the next one without losing it.
    if (auto afterwards = std::exchange(toDoAfterArrive, {})) afterwards();
}

// --- standing

void NPCControllerScript::TeleportNPC(const Ref<Object>& place, NPCOffers offers) {
    FindParts();
    // The callback belonged to the walk that this cuts short, so it must not run after a later
    // arrival.
    toDoAfterArrive = {};
    StopMoving();
    walker ? walker->Warp(place) : object()->SetPose(place->Position(), place->Rotation());
    Offer(offers);
}

void NPCControllerScript::Offer(NPCOffers offers) {
    FindParts();
    if (offers.interactionTrigger) {
        ShowTalk();
    } else if (questUtility) {
        questUtility->HideAll();
    }
    // These two come after the talk part, because an item or a payment on offer switches off the
    // talk trigger that ShowTalk may have switched on.
    ChangeGiveItemInteractible(offers.giveItem);
    ChangePayMoneyInteractible(offers.payMoney);
    SetIgnoresPlayer(offers.ignoresPlayer);
}

void NPCControllerScript::ShowTalk() {
    // With a quest script, that script decides what is shown; without one, trigger, canvas and map
    // icon are all switched on.
    questScript ? questScript->RefreshCurrQuest() : SetInteractionTriggerAndCanvas(true);
}

void NPCControllerScript::ChangeGiveItemInteractible(bool isActive) {
    if (!questUtility) return;
    questUtility->SetActiveGiveItemInteraction(isActive);
    // Switching off leaves the talk trigger as it is, so Offer can pass false here without undoing
    // ShowTalk.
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
    // Without a look rig the setting is dropped, not kept for later.
    if (questUtility && questUtility->npcLookRigScript) questUtility->npcLookRigScript->disablePlayerDetection = ignores;
}

void NPCControllerScript::SetDialogueText(const DialogueData& dialogue) {
    DialogueSceneInstance::Instance()->AddQueueDialogue(dialogue);
}

void NPCControllerScript::RotateInPlace(Ref<Object> like) {
    // Only the rotation of the other object is taken, read once at the call; the NPC stays where
    // they are.
    Tween::Rotate(object(), like->EulerAngles(), rotInPlaceDur).Ease(Easing::InOutCubic);
}
