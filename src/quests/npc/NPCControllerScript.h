// Sends somebody of a story to where they are needed, or puts them there. What the player can do with them rests
// on the way.
#pragma once

#include "engine/World.h"

class NPCAnimatorControllerScript;
class NPCQuestScript;
class NPCQuestUtility;
class Walker;
struct DialogueData;
using namespace engine;

ENUM(NPCQuestControllerState, Idle = 0, Walk = 1);

/// What the player can do with them once they stand.
struct NPCOffers {
    bool interactionTrigger = false, giveItem = false, payMoney = false;
    bool ignoresPlayer = false;  ///< doesn't turn to a player who comes near
};

class NPCControllerScript : public Component {
    COMPONENT(NPCControllerScript, Component);

  public:
    float targetMinDist = 0.4f;      ///< metres from the target where that begins
    float rotInPlaceDur = 0.5f;      ///< seconds
    // Found on the same object when not set.
    Ref<NPCQuestUtility> questUtility;
    Ref<NPCQuestScript> questScript;

    /// Follows a target that moves, and takes up its place and direction in the end.
    void MoveToTarget(const Ref<Object>& target, NPCOffers onArrival, std::function<void()> toDoAfterArrive = {});
    void StopMoving() { SetState(NPCQuestControllerState::Idle); }
    void TeleportNPC(const Ref<Object>& place, NPCOffers offers);
    void Offer(NPCOffers offers);
    NPCQuestControllerState State() const { return _state; }

    // Showing one of these hides the talk.
    void ChangeGiveItemInteractible(bool isActive);
    void ChangePayMoneyInteractible(bool isActive);
    /// Cutscenes take everything away and give it back.
    void SetInteractionTriggerAndCanvas(bool isActive);

    void SetDialogueText(const DialogueData& dialogue);
    void SetRotInPlaceDur(float seconds) { rotInPlaceDur = seconds; }
    void RotateInPlace(Ref<Object> like);

  protected:
    void OnCreated() override;
    void OnUpdate() override;

  private:
    void FindParts();
    void SetState(NPCQuestControllerState state);
    void ShowTalk();
    void SetIgnoresPlayer(bool ignores);
    void TakePlace();
    void Arrive();

    NPCQuestControllerState _state = NPCQuestControllerState::Idle;
    Ref<Walker> walker;
    Ref<NPCAnimatorControllerScript> anim;
    Ref<Object> idlePos;  ///< where they are going
    NPCOffers onArrival_;
    std::function<void()> toDoAfterArrive;
};
