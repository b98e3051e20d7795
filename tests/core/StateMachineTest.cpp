/*
 * Runs simpleFSM with callbacks that append to one string, so the order of entering, updating and
 * leaving can be compared as text. A second test looks at StateElapseTime.
 */
#include "TestWorld.h"
#include "core/simpleFSM.h"

enum class Mood { Idle, Angry };

struct StateMachineTest : TestWorld {
    std::string calls;
    std::function<void()> Say(const char* text) {
        return [this, text] { calls += text; };
    }
};

TEST_F(StateMachineTest, RunsTheCallbacksOfEachChange) {
    simpleFSM<Mood> fsm;
    // The callbacks are given in the order enter, update, a third that neither Update nor
    // ChangeState calls, and leave.
    fsm.Initialize({{Mood::Idle, {Say("+idle "), Say("idle "), Say("never "), Say("-idle ")}},
                    {Mood::Angry, {Say("+angry "), Say("angry "), Say("never "), Say("-angry ")}}});
    Frame();
    fsm.Update();
    fsm.ChangeState(Mood::Angry);  // the first change leaves nothing
    fsm.Update();
    // Changing to the state it is already in runs the enter callback again, without the leave
    // callback, and resets the time.
    fsm.ChangeState(Mood::Angry);
    EXPECT_EQ(fsm.StateElapseTime, 0);
    fsm.ChangeState(Mood::Idle);
    EXPECT_EQ(calls, "idle +angry angry +angry -angry +idle ");
}

TEST_F(StateMachineTest, TheTimeOfAStateIncludesTheFrameThatAsks) {
    simpleFSM<Mood> fsm;
    float seen = 0;
    // Callbacks may be null or left out altogether.
    fsm.Initialize({{Mood::Idle, {nullptr, [&] { seen = fsm.StateElapseTime; }}}, {Mood::Angry, {}}});
    world().Frame(0.05f);
    fsm.Update();
    // Update adds the frame's time before it calls the state, so the first call sees 0.05 and not
    // 0.
    EXPECT_FLOAT_EQ(seen, 0.05f);
    fsm.ChangeState(Mood::Angry);
    fsm.Update();
    fsm.ChangeState(Mood::Idle);
    EXPECT_EQ(fsm.StateElapseTime, 0);
}
