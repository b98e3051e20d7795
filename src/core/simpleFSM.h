// The state machine of characters, staff, enemies, notices and mini-games: a table from an enum to the
// callbacks of each state. Which state follows which is decided in the callbacks.
//
//     _fsm.Initialize({{Mood::Idle, {nullptr, [this] { LookAround(); }}},
//                      {Mood::Angry, {[this] { Shout(); }, [this] { Chase(); }, nullptr, [this] { Calm(); }}}});
//     _fsm.ChangeState(Mood::Idle);
//     ... and _fsm.Update() from the owner's OnUpdate
#pragma once

#include <functional>
#include <map>

#include "engine/Time.h"

struct State {
    std::function<void()> OnEnter;
    std::function<void()> OnUpdate;
    std::function<void()> OnLateUpdate;  ///< kept for owners that fill it; the machine never runs it
    std::function<void()> OnExit;
};

template <class T>
class simpleFSM {
  public:
    std::map<T, State> States;
    T currentstate{};
    float StateElapseTime = 0;  ///< game seconds in the current state
    bool StateInitialized = false;

    /// Enters no state. Every state in use needs an entry, also the zero value when Update runs before
    /// the first ChangeState.
    void Initialize(std::map<T, State> stateList) {
        States = std::move(stateList);
        currentstate = T{};
        StateElapseTime = 0;
    }

    void Update() {
        StateElapseTime += engine::Time::Delta();
        ValidateState(States.at(currentstate).OnUpdate);
    }

    /// The first change runs no exit. Changing to the current state runs its enter again, and no exit.
    void ChangeState(T state) {
        if (state != currentstate && StateInitialized) ValidateState(States.at(currentstate).OnExit);
        currentstate = state;
        ValidateState(States.at(state).OnEnter);
        StateElapseTime = 0;
        StateInitialized = true;
    }

    /// By value: a callback may fill the table anew while it runs.
    static void ValidateState(std::function<void()> action) {
        if (action) action();
    }
};
