// Somebody who works in the venue as long as they are paid in advance: the time runs while they are on duty.
// Without it they sit at their post. What each kind does is a table of states of its own.
#pragma once

#include "characters/PersonHold.h"
#include "core/simpleFSM.h"
#include "engine/World.h"
#include "quests/NPCIconData.h"

class NPCAnimatorControllerScript;
class Walker;

class LanoraStaffBaseClass : public Component {
    COMPONENT(LanoraStaffBaseClass, Component);

  public:
    static constexpr float DUR_WHEN_UNLOCKED = 600;        ///< seconds
    static constexpr float STAFF_MAXIMUM_DURATION = 7200;  ///< seconds
    static constexpr float STAFF_PAY_PRICE = 5;            ///< Lp
    static constexpr float PAY_ADD_DURATION = 600;         ///< seconds for that price

    // --- settings
    Asset<NPCIconData> npcIcon;
    TextKey staffDescStringID;
    Ref<Object> idlePos;                    ///< the post
    Ref<Object> seat;                       ///< there while they sit at it; may be absent
    std::string person;                     ///< who they are in town. When a story needs them there, they aren't at work

    float staffRemainingDur = 0;  ///< seconds that are paid

    /// At the start of the game. Who isn't hired isn't there.
    void LoadStaff(bool isUnlocked);
    void UnlockStaff(bool resetStaffDuration);
    /// More time for money. The single payment tells what came of it, that for everybody only of missing
    /// money.
    void PayStaffAddDuration(bool usePopupMaxed);

  protected:
    LanoraStaffBaseClass() = default;
    void OnCreated() override;
    void OnDisabled() override { self_.Release(); }

    // --- what each kind fills
    virtual void InitFSM() = 0;
    virtual void BecomeIdle() = 0;      ///< ready for work
    virtual void BecomeInactive() = 0;  ///< out of time
    virtual bool IsInactive() const = 0;
    virtual void LookForWork() = 0;

    /// Asked while they have nothing to do. True while somebody else needs them.
    bool IsAway();

    // --- time
    void SpendIdleTime();     ///< only while the venue is open; at its end it becomes inactive
    void SpendWorkingTime();  ///< never interrupts the work
    void SitDownUnpaid();

    // --- moving
    void SetDestinationToTarget(const Ref<Object>& target, bool isRunning);
    void StopMoving(bool isSitting);
    /// Also as near as one can get: a table may stand there.
    bool HasReached(float metres) const;
    /// True once it is back at its post, idle or inactive.
    bool ReturnToPost();

    static constexpr float DIST_TO_TARGET = 1.25f;                ///< metres, from people
    static constexpr float kDistToSpot = 0.75f * DIST_TO_TARGET;  ///< metres, from places
    Ref<NPCAnimatorControllerScript> _anim;
    Ref<Walker> walker;

  private:
    void Init();
    PersonHold self_;
    bool isAway_ = false;
};

/// With the table of states of its kind, which has Idle and IdleInactive.
template <class StateEnum>
class StaffWithStates : public LanoraStaffBaseClass {
  public:
    StateEnum State() const { return _fsm.currentstate; }

  protected:
    void OnUpdate() override {
        if ((IsInactive() || State() == StateEnum::Idle) && IsAway()) return;
        if (_fsm.StateInitialized) _fsm.Update();
    }
    void BecomeIdle() override { _fsm.ChangeState(StateEnum::Idle); }
    void BecomeInactive() override { _fsm.ChangeState(StateEnum::IdleInactive); }
    bool IsInactive() const override { return State() == StateEnum::IdleInactive; }

    simpleFSM<StateEnum> _fsm;
};
