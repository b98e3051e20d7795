/*
 * Runs coroutines piece by piece on behalf of components. StartRoutine lists a routine in the
 * world's state and resumes it up to its first wait; RunRoutines then goes through the list for a
 * given phase of the frame and resumes those whose wait is over. A co_await only writes down in
 * RoutineState what is awaited, for IsDue to read. Stopping merely sets ended; the coroutine is
 * destroyed later, when it isn't running.
 */
#include "engine/Routine.h"

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/WorldState.h"

namespace engine {

using detail::RoutineState;

RoutineState::~RoutineState() {
    if (handle) handle.destroy();
}

bool RoutineHandle::IsRunning() const { return state_ && !state_->ended; }
void RoutineHandle::Stop() {
    if (state_) state_->ended = true;
}

Routine Routine::promise_type::get_return_object() {
    Routine routine;
    routine.state = std::make_shared<RoutineState>();
    routine.state->handle = std::coroutine_handle<promise_type>::from_promise(*this);
    // A plain pointer, since the state owns the coroutine and with it this promise; a counted one
    // would keep both alive forever.
    state = routine.state.get();
    return routine;
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Wait wait) {
    if (wait.kind == Wait::Kind::Seconds) state->wakeAt = Time::Now() + wait.seconds;
    if (wait.kind == Wait::Kind::RealSeconds) state->wakeAt = Time::RealNow() + wait.seconds;
    state->waitedSince = Time::Frame();
    state->wait = std::move(wait);
    return {};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Routine inner) {
    // Only the outermost routine stands in the world's list, so the inner one gets its owner here
    // and is reached through the outer one.
    inner.state->owner = state->owner;
    state->inner = std::move(inner.state);
    return {};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(RoutineHandle other) {
    state->other = std::move(other.state_);
    state->waitedSince = Time::Frame();
    // With an absent handle there is no other routine to wait for, and this emptied wait lets the
    // routine go on in the next frame.
    state->wait = {};
    return {};
}

namespace {

using Phase = FramePhase;

/// Goes on until the next wait; an inner routine begun by it runs at once too.
void Resume(RoutineState& routine) {
    while (!routine.ended) {
        if (routine.inner) {
            Resume(*routine.inner);
            if (!routine.inner->ended) return;
            routine.inner.reset();
            continue;
        }
        // Keeps Continue from resuming, and RunRoutines from erasing, a routine that is in the
        // middle of its own body.
        routine.running = true;
        bool finished = false;
        World::Guard(routine.owner.Get(), "a routine", [&] {
            routine.handle.resume();
            finished = true;
        });
        routine.running = false;
        if (!finished || routine.handle.done() || routine.ended) {
            // What it held goes now, even if somebody still keeps its handle.
            routine.ended = true;
            routine.handle.destroy();
            routine.handle = nullptr;
            routine.wait = {};
        } else if (!routine.inner) {
            return;
        }
    }
}

bool IsDue(RoutineState& routine, Phase phase) {
    if (routine.other) {
        if (phase != Phase::Updates || !routine.other->ended) return false;
        routine.other.reset();
        return true;
    }
    // A routine that began to wait in frame 10 goes on in frame 11 at the earliest, even after
    // Seconds(0).
    bool newFrame = Time::Frame() > routine.waitedSince;
    switch (routine.wait.kind) {
        case Wait::Kind::NextFrame: return phase == Phase::Updates && newFrame;
        case Wait::Kind::EndOfFrame: return phase == Phase::End;
        case Wait::Kind::NextFixedStep: return phase == Phase::Fixed;
        case Wait::Kind::Seconds: return phase == Phase::Updates && newFrame && Time::Now() >= routine.wakeAt;
        case Wait::Kind::RealSeconds: return phase == Phase::Updates && newFrame && Time::RealNow() >= routine.wakeAt;
        case Wait::Kind::Until: {
            bool met = false;
            if (phase == Phase::Updates) {
                bool asked = false;
                World::Guard(routine.owner.Get(), "a routine's condition", [&] {
                    met = routine.wait.until();
                    asked = true;
                });
                if (!asked) routine.ended = true;
            }
            return met;
        }
    }
    return false;
}

/// The innermost routine is the one that waits.
void Continue(RoutineState& routine, Phase phase) {
    RoutineState* waiting = &routine;
    while (waiting->inner) waiting = waiting->inner.get();
    // The condition asked by IsDue may itself have stopped the routine, hence the look at ended
    // after it. Resume starts from the outermost, which so goes on at once when the inner one
    // ends.
    if (!waiting->running && IsDue(*waiting, phase) && !routine.ended) Resume(routine);
}

}  // namespace

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!object_->IsActive()) {
        log::Warning("{}: a routine of {} can't start on an inactive object", object_->PathName(), GetType().name);
        routine.state->ended = true;
        return RoutineHandle(routine.state);
    }
    routine.state->owner = this;
    // Listed before it runs, so that StopRoutines called from its own body finds it.
    World::Current().state_->routines.push_back(routine.state);
    Resume(*routine.state);
    return RoutineHandle(routine.state);
}

void Component::StopRoutines() {
    for (auto& routine : World::Current().state_->routines) {
        if (routine->owner.GetUnchecked() == this) routine->ended = true;
    }
}

void World::State::RunRoutines(FramePhase phase) {
    // Routines started during the walk have already run to their first wait and are left for the
    // next call. The index and the copied pointer stay good when such a start makes the list grow
    // and move.
    size_t count = routines.size();
    for (size_t i = 0; i < count; ++i) {
        std::shared_ptr<RoutineState> routine = routines[i];
        if (!routine->owner) routine->ended = true;
        if (!routine->ended) Continue(*routine, phase);
    }
    std::erase_if(routines, [](const auto& routine) { return routine->ended && !routine->running; });
}

}  // namespace engine
