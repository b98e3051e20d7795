// Waiting routines: a method that pauses in the middle and goes on frames later.
//
//     Routine Door::OpenAndClose() {
//         Open();
//         co_await Seconds(2);
//         Close();
//     }
//     ... StartRoutine(OpenAndClose());
//
// It runs at once up to its first wait, belongs to the component that started it, and ends when that
// component is destroyed or its object is deactivated. Parameters are copied; pass no references.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>

namespace engine {

namespace detail {
struct RoutineState;
}

/// Names a started routine, to stop it or to wait for it. Absent ones can be used freely.
class RoutineHandle {
  public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();  ///< it never continues; nothing when it has ended

  private:
    friend class Routine;
    friend class Component;
    explicit RoutineHandle(std::shared_ptr<detail::RoutineState> state) : state_(std::move(state)) {}
    std::shared_ptr<detail::RoutineState> state_;
};

/// What a routine waits for.
struct Wait {
    enum class Kind { NextFrame, EndOfFrame, NextFixedStep, Seconds, RealSeconds, Until } kind = Kind::NextFrame;
    double seconds = 0;
    std::function<bool()> until;
};

inline Wait NextFrame() { return {}; }
inline Wait EndOfFrame() { return {Wait::Kind::EndOfFrame, 0, {}}; }
inline Wait NextFixedStep() { return {Wait::Kind::NextFixedStep, 0, {}}; }
inline Wait Seconds(double seconds) { return {Wait::Kind::Seconds, seconds, {}}; }
inline Wait RealSeconds(double seconds) { return {Wait::Kind::RealSeconds, seconds, {}}; }
inline Wait Until(std::function<bool()> condition) { return {Wait::Kind::Until, 0, std::move(condition)}; }

/// The return type of a method that waits.
class [[nodiscard]] Routine {
  public:
    struct promise_type {
        detail::RoutineState* state = nullptr;  ///< owned by the Routine returned
        Routine get_return_object();
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { throw; }

        struct Pause {
            bool await_ready() const noexcept { return false; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        Pause await_transform(Wait wait);
        /// Runs another routine to its end, then goes on. It ends with this one.
        Pause await_transform(Routine inner);
        /// Waits until a routine started elsewhere has ended.
        Pause await_transform(RoutineHandle other);
    };

    std::shared_ptr<detail::RoutineState> state;
};

}  // namespace engine
