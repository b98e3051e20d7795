// The running game: scenes, their objects, and the frame that moves them.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <vector>

#include "engine/Asset.h"
#include "engine/Component.h"

namespace engine {

ENUM(LoadMode, Single = 0, Additive = 1);

class Scene {
  public:
    std::string name;
    const std::vector<Object*>& Roots() const { return roots_; }
    /// A new top-level object here.
    Ref<Object> Create(const std::string& objectName);

  private:
    friend class World;
    friend class Object;
    friend class SceneReader;
    std::vector<Object*> roots_;
};

/// A part of the engine that works once a frame for the whole world: physics, animation, sound ...
/// One of each registered class lives and dies with the world.
class System {
  public:
    virtual ~System() = default;
    virtual void BeginFrame() {}        ///< first of all: input
    virtual void FixedStep() {}         ///< after the components' fixed-step callbacks
    virtual void BeforeUpdates() {}     ///< after the physics steps of the frame, before starts
    virtual void AfterUpdates() {}      ///< after updates, routines and tweens, before late updates: animation
    virtual void EndFrame() {}          ///< after late updates: layout, sound, drawing
    virtual void SceneEnded(Scene&) {}  ///< its objects are gone
};

/// Progress of a scene being loaded.
class SceneLoad {
  public:
    float progress = 0;  ///< 1 when its objects have started
    bool done = false;
    bool failed = false;
};

class World {
  public:
    World();
    ~World();
    World(const World&) = delete;
    static World& Current();
    static bool Exists();

    /// One frame that took so many real seconds.
    void Frame(float realSeconds);
    /// Frames of 1/60 s until so many seconds have passed: for tests and tools.
    void Run(float seconds, float frameSeconds = 1.f / 60);

    // --- scenes: a file assets/scenes/<name>.json, or an empty one made by code
    Scene& CreateScene(const std::string& name);
    /// At once. Single ends all others first. Complains and answers false when there is no such scene.
    bool LoadScene(const std::string& name, LoadMode mode = LoadMode::Single);
    /// Begins next frame and takes a few.
    std::shared_ptr<SceneLoad> LoadSceneLater(const std::string& name, LoadMode mode = LoadMode::Single);
    void UnloadSceneLater(const std::string& name);
    static bool SceneExists(const std::string& name);
    Scene& ActiveScene();                       ///< the one that new objects go to
    std::vector<std::string> LoadedScenes() const;  ///< in the order of loading; the persistent one is not among them
    Scene* FindScene(const std::string& name);
    Event<std::string, LoadMode> onSceneLoaded;  ///< its objects were created, none has started
    Event<std::string> onSceneUnloaded;
    /// Makes a top-level object survive scene changes.
    void KeepAcrossScenes(const Ref<Object>& object);

    // --- objects
    Ref<Object> Create(const std::string& name, const Ref<Object>& parent = nullptr);
    /// From a description as scene files hold it; for tests and tools.
    Ref<Object> CreateFrom(std::string_view description, const std::string& name = "description");
    /// A copy of a template file or of any object, with everything below it. Active as the original's own flag says.
    Ref<Object> Copy(const Asset<Template>& original, const Ref<Object>& parent = nullptr);
    Ref<Object> Copy(const Ref<Object>& original, const Ref<Object>& parent = nullptr);
    /// The same, placed before anything in it is created.
    Ref<Object> Copy(const Asset<Template>& original, Vec3 position, const Quat& rotation, const Ref<Object>& parent = nullptr);
    /// At the end of the frame, yet it reads as absent from now on. Absent things are ignored.
    void Destroy(const Ref<Thing>& thing);
    void DestroyNow(const Ref<Thing>& thing);
    /// By name or path in all loaded scenes, inactive ones too.
    Ref<Object> Find(std::string_view path) const;

    // --- components in all loaded scenes, by class, base class or interface
    template <class T>
    std::vector<Ref<T>> FindAll(bool inactiveToo = false) const {
        std::vector<Ref<T>> found;
        Visit<T>(inactiveToo, [&](T* one) { return found.push_back(Ref<T>(one)), true; });
        return found;
    }
    template <class T>
    Ref<T> FindFirst(bool inactiveToo = false) const {
        Ref<T> found;
        Visit<T>(inactiveToo, [&](T* one) { return found = Ref<T>(one), false; });
        return found;
    }

    template <class T>
    T& Get() const {
        return static_cast<T&>(GetSystem(typeid(T)));
    }

    /// Runs a callback of a component: an absent reference or another failure ends it with a log line.
    static void Guard(const Component* component, const char* callback, const std::function<void()>& call);

  private:
    friend class Object;
    friend class Component;
    friend class Assets;
    friend class Template;
    friend class Time;
    friend class Random;
    friend class Tween;
    friend class SceneReader;
    friend class Scene;
    struct State;
    std::unique_ptr<State> state_;

    void Start();
    void Finish(Thing* thing);
    void Bury();
    void EndScene(Scene& scene);
    void DoSceneChanges();
    Object* MakeObject(const std::string& name);
    Object* Duplicate(const Object* from, CopyMap& copies);
    Object* CopyTree(const Object* original);
    void Settle(Object* object, Object* parent, Scene* scene);
    System& GetSystem(const std::type_info& type) const;
    /// `fits` is asked once for each class, `see` for each component until it answers false.
    void VisitComponents(bool inactiveToo, bool (*fits)(Component*), const std::function<bool(Component*)>& see) const;
    template <class T>
    void Visit(bool inactiveToo, const std::function<bool(T*)>& see) const {
        VisitComponents(
            inactiveToo, [](Component* component) { return Object::CastFor<T>(component) != nullptr; },
            [&](Component* component) { return see(Object::CastFor<T>(component)); });
    }
};

/// The usual shorthands of game code.
inline World& TheWorld() { return World::Current(); }
inline void Destroy(const Ref<Thing>& thing) { World::Current().Destroy(thing); }

namespace detail {
void RegisterSystem(const std::type_info& type, int order, std::unique_ptr<System> (*make)());
void OnWorldEnd(std::function<void()> reset);
}  // namespace detail

/// In a .cpp: adds a System class to every world. Lower orders work first.
#define REGISTER_SYSTEM(Class, order)                                                                   \
    [[maybe_unused]] static const int ENGINE_JOIN(system_, __COUNTER__) =                               \
        (::engine::detail::RegisterSystem(                                                              \
             typeid(Class), order, []() -> std::unique_ptr<::engine::System> { return std::make_unique<Class>(); }), \
         0)

/// A static of a manager that returns to its first value when the world ends:
/// inline static PerWorld<Ref<GameManager>> instance_;
template <class T>
class PerWorld {
  public:
    PerWorld(T initial = T()) : value_(initial) {
        detail::OnWorldEnd([this, initial] { value_ = initial; });
    }
    PerWorld(const PerWorld&) = delete;
    PerWorld& operator=(T value) {
        value_ = std::move(value);
        return *this;
    }
    operator const T&() const { return value_; }
    T* operator->() { return &value_; }
    T& operator*() { return value_; }

  private:
    T value_;
};

}  // namespace engine
