// The insides of World, shared by the few files that work on them. Not for the game.
#pragma once

#include <deque>
#include <random>
#include <unordered_map>
#include <unordered_set>

#include "engine/Tween.h"
#include "engine/World.h"

namespace engine {

namespace detail {
struct RoutineState {
    std::coroutine_handle<Routine::promise_type> handle;
    Ref<Component> owner;
    Wait wait;
    double wakeAt = 0;
    int64_t waitedSince = 0;               ///< frame of the last pause
    std::shared_ptr<RoutineState> inner;   ///< run to its end before this one goes on
    std::shared_ptr<RoutineState> other;   ///< started elsewhere; only waited for
    bool ended = false;
    bool running = false;
    ~RoutineState();
};
}  // namespace detail

/// A tween or a delayed call under way.
struct RunningTween {
    int id = 0;
    Ref<Object> object;
    bool tied = false;
    bool realTime = false;
    bool begun = false;
    bool cancelled = false;
    float delay = 0;
    float elapsed = 0;
    float duration = 0;
    Easing easing = Easing::Linear;
    std::unique_ptr<Curve> curve;
    int loops = 1;  ///< how often it runs in all; -1 without end
    bool backwards = false;
    int64_t bornInFrame = 0;
    std::function<void()> begin;
    std::function<void(float)> step;
    std::vector<std::function<void()>> then;
};

class ScenePreparation;
enum class FramePhase { Fixed, Updates, End };

struct World::State {
    // --- time
    double now = 0, realNow = 0, fixedNow = 0;
    float delta = 0, realDelta = 0;
    double unstepped = 0;
    float pause = 1, slow = 1;
    int64_t frame = 0;
    bool inFixedStep = false;

    std::mt19937_64 random{12345};

    // --- scenes
    std::vector<std::unique_ptr<Scene>> scenes;
    Scene persistent;
    Scene* active = nullptr;
    struct Loading {
        std::string name;
        LoadMode mode;
        std::shared_ptr<SceneLoad> load;
        int64_t since;
        std::shared_ptr<ScenePreparation> preparation;
    };
    std::deque<Loading> loading;
    std::unordered_set<std::string> prepared;  ///< scenes whose templates were read ahead
    std::vector<std::shared_ptr<SceneLoad>> starting;  ///< loaded, their starts still run
    std::vector<std::string> unloading;

    // --- components
    struct OfClass {
        const TypeInfo* type;
        std::vector<Component*> components;
    };
    std::vector<std::unique_ptr<OfClass>> classes;  ///< in the order of first use
    std::unordered_map<const TypeInfo*, OfClass*> classOf;

    /// Components that get a callback each frame; a slot of one that left is null until the list is tidied.
    struct CallList {
        std::vector<Component*> components;
        bool untidy = false;
        void Add(Component* component) { components.push_back(component); }
        void Remove(Component* component);
        void Tidy();
    };
    CallList updates, lateUpdates, fixedSteps;
    std::vector<Component*> toStart;

    std::vector<Thing*> dying;      ///< destroyed, their last callbacks are still to come
    std::vector<Thing*> graveyard;  ///< finished, memory to be freed at the end of the frame

    std::vector<std::shared_ptr<detail::RoutineState>> routines;
    std::vector<std::unique_ptr<RunningTween>> tweens;
    std::unordered_map<int, RunningTween*> tweenById;
    int lastTween = 0;
    int64_t lastObject = 0;

    struct Call {
        Ref<Thing> owner;
        bool owned;
        int64_t since;
        std::function<void()> call;
    };
    std::vector<Call> nextFrame;

    struct NamedSystem {
        const std::type_info* type;
        std::unique_ptr<System> system;
    };
    std::vector<NamedSystem> systems;

    bool ending = false;

    // --- steps of a frame, each in the file that knows it
    void RunRoutines(FramePhase phase);
    void RunTweens();
};

namespace detail {
/// Registers what components of a class need before they can be used, like a model's triangles. The call gets one of a
/// template, and answers whether there was anything to do.
int PrepareAhead(const char* className, bool (*prepare)(Component&));
}  // namespace detail

/// Reads the templates of a scene ahead, some in each frame, so that the scene itself takes little time.
class ScenePreparation {
  public:
    explicit ScenePreparation(const std::string& scene);
    /// False when there is nothing left to read.
    bool GoOn();

  private:
    void Note(const std::string& text);
    void Collect(const Object& object);
    std::vector<std::string> own_;          ///< templates that the scene itself names
    std::vector<Ref<Component>> things_;  ///< what is active in them and takes time to prepare
    struct Step {
        std::string path;
        bool isOpen;  ///< what it is made of has been read
    };
    std::vector<Step> steps_;  ///< the last one is next
    std::unordered_set<std::string> known_;
};

/// Reads objects from scene and template files.
class SceneReader {
  public:
    /// All objects of a scene file, inactive still. Null when there is no readable file.
    static std::unique_ptr<Scene> ReadScene(const std::string& path, const std::string& name);
    /// missing: references to objects that aren't in the template.
    static Object* ReadTemplate(const std::string& path, std::vector<std::string>& missing);
    /// Built by hand in tests and tools: one object from its text.
    static Object* ReadObject(std::string_view text, const std::string& name, Scene* scene);
    /// One that was loaded later begins in this frame: until it is seen, there is time for its preparations.
    static bool IsSceneArriving() { return !World::Current().state_->starting.empty(); }

  private:
    class Builder;
};

}  // namespace engine
