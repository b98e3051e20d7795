/*
 * Drives the world frame by frame and carries objects, components and scenes from creation to
 * deletion, all through the one State that World owns. Frame is the main path: queued calls and
 * scene changes come first, then fixed steps, first starts, updates, routines, tweens and late
 * updates, with burial at the end. Destruction goes in stages: Destroy ends a life and queues the
 * thing in dying, Finish gives the last callbacks and moves it to graveyard, and Bury frees the
 * memory. Copying is staged too: the tree is duplicated, its components are filled, and Settle
 * puts it into a scene.
 */
#include "engine/World.h"

#include <algorithm>

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/WorldState.h"

namespace engine {

namespace {

// Set early in the constructor and cleared at the very end of the destructor, so systems and
// resets can reach the world while they are made or undone.
World* current = nullptr;

struct SystemEntry {
    const std::type_info* type;
    int order;
    std::unique_ptr<System> (*make)();
};
// A static inside a function is built on first use, so a registration that runs during static
// initialisation finds the list whatever order the source files are initialised in.
std::vector<SystemEntry>& SystemEntries() {
    static std::vector<SystemEntry> entries;
    return entries;
}
std::vector<std::function<void()>>& Resets() {
    static std::vector<std::function<void()>> resets;
    return resets;
}

// Nothing here sets it back, so the count runs on from one world to the next.
int failedCalls = 0;

/// Runs something of a component; a failure ends it with a line that names the object and the component.
template <class Call>
void Guarded(const Component* component, const char* callback, Call&& call) {
    // Called only from the handlers, so a call that succeeds never pays for building the path.
    // Without a component the callback's text stands alone.
    auto place = [&] {
        if (!component) return std::string(callback);
        return component->object()->PathName() + ": " + component->GetType().name + ": " + callback;
    };
    // Exceptions of other types are not caught here and go on to the caller.
    try {
        call();
    } catch (const AbsentReference& absent) {
        ++failedCalls;
        log::Error("{}: used a reference that {}", place(), absent.destroyed ? "was destroyed" : "was never set");
    } catch (const std::exception& failure) {
        ++failedCalls;
        log::Error("{}: {}", place(), failure.what());
    }
}

}  // namespace

int FailedCallCount() { return failedCalls; }

void detail::RegisterSystem(const std::type_info& type, int order, std::unique_ptr<System> (*make)()) {
    auto& entries = SystemEntries();
    // Finds the first entry with a greater order, so the list stays sorted and equal orders keep
    // the sequence of their registration. With 10, 20, 20 present, a new 10 goes in second and a
    // new 20 goes last.
    auto place = std::find_if(entries.begin(), entries.end(), [&](const auto& entry) { return entry.order > order; });
    entries.insert(place, {&type, order, make});
}

void detail::OnWorldEnd(std::function<void()> reset) { Resets().push_back(std::move(reset)); }

void World::Guard(const Component* component, const char* callback, const std::function<void()>& call) {
    Guarded(component, callback, call);
}

// The world is made current before the systems are, since their constructors may ask for it. The
// empty scene at the end gives active something to point to, which Create without a parent and
// ActiveScene rely on.
World::World() : state_(std::make_unique<State>()) {
    if (current) log::Error("a second world began before the first had ended");
    current = this;
    state_->persistent.name = "(persistent)";
    for (const SystemEntry& entry : SystemEntries()) state_->systems.push_back({entry.type, entry.make()});
    CreateScene("(empty)");
}

// The order matters: scenes end and their objects are freed while all systems still stand, then
// resets run, then the systems go from last to first, the reverse of how they were made.
World::~World() {
    State& state = *state_;
    state.ending = true;
    for (auto& scene : state.scenes) EndScene(*scene);
    EndScene(state.persistent);
    Bury();
    for (auto& routine : state.routines) routine->ended = true;
    state.routines.clear();
    state.tweens.clear();
    state.tweenById.clear();
    state.nextFrame.clear();
    // Assets go while there is a world for them to go in; then the statics of managers.
    auto resets = Resets();
    // A copy is walked, so a reset that registers another can't upset the loop, and the registered
    // list stays for a later world. What the resets destroy is freed by the Bury that follows.
    for (auto& reset : resets) reset();
    Bury();
    while (!state.systems.empty()) state.systems.pop_back();
    current = nullptr;
}

World& World::Current() {
    if (!current) throw std::logic_error("there is no world");
    return *current;
}
bool World::Exists() { return current != nullptr; }

// Matches the registered type exactly; asking for a base class of a system finds nothing and
// throws.
System& World::GetSystem(const std::type_info& type) const {
    for (const auto& [kind, system] : state_->systems) {
        if (*kind == type) return *system;
    }
    throw std::logic_error(std::string("no such system: ") + type.name());
}

// --- the frame

void World::State::CallList::Remove(Component* component) {
    // Erasing here would shift the later entries under ForEach, which walks by index, and one
    // component would miss its turn. The gap stays until Tidy, which Frame calls after each walk.
    auto found = std::find(components.begin(), components.end(), component);
    if (found == components.end()) return;
    *found = nullptr;  // the list may be walked right now
    untidy = true;
}

void World::State::CallList::Tidy() {
    if (!untidy) return;
    std::erase(components, nullptr);
    untidy = false;
}

void World::Start() {
    State& state = *state_;
    // A start may create components that want to start as well. They land in the emptied toStart
    // and form the next batch, so they start in this same call. StartOrder therefore sorts within
    // one batch only, and equal values keep the order of joining.
    while (!state.toStart.empty()) {
        std::vector<Component*> batch = std::exchange(state.toStart, {});
        std::erase(batch, nullptr);
        std::stable_sort(batch.begin(), batch.end(),
                         [](Component* a, Component* b) { return a->StartOrder() < b->StartOrder(); });
        for (Component* component : batch) {
            // Memory lives to the end of the frame, so an earlier start may have destroyed it safely.
            if (component->started_ || !component->enabledHere_ || !component->IsAlive()) continue;
            // Set before the call, so a component whose OnStarted throws counts as started: it
            // isn't started again and still gets its updates.
            component->started_ = true;
            Guarded(component, "OnStarted", [&] { component->OnStarted(); });
        }
    }
}

template <class Call>
static void ForEach(std::vector<Component*>& components, Call&& call) {
    // Walks by index because a callback may add to the list and move its storage, which would
    // break iterators.
    size_t count = components.size();  // whoever joins now begins next frame
    for (size_t i = 0; i < count; ++i) {
        if (components[i] && components[i]->IsAlive()) call(components[i]);
    }
}

// The real clock takes the full time, the scaled one at most 0.33 s before scaling. After a stall
// of 1 s at scale 1, realNow grows by 1 and now by 0.33. At scale 0 no fixed step becomes due, but
// updates still run.
void World::Frame(float realSeconds) {
    State& state = *state_;
    ++state.frame;
    state.realDelta = realSeconds;
    state.realNow += realSeconds;
    // A long stall is not made up for at once.
    state.delta = std::min(realSeconds, 0.33f) * Time::Scale();
    state.now += state.delta;

    for (auto& [type, system] : state.systems) system->BeginFrame();
    for (size_t i = 0; i < state.nextFrame.size();) {
        // A call queued during this frame carries this frame's number and waits for the next one,
        // so a call that queues itself again can't keep the loop going forever.
        if (state.nextFrame[i].since >= state.frame) {
            ++i;
            continue;
        }
        // Moved out and erased before it runs, because it may queue more calls and so move the
        // vector. The index stays, as the next entry has slid into this place.
        State::Call call = std::move(state.nextFrame[i]);
        state.nextFrame.erase(state.nextFrame.begin() + long(i));
        // A call that had an owner is dropped without a word once the owner is gone.
        if (!call.owned || call.owner) Guarded(nullptr, "a later call", call.call);
    }
    DoSceneChanges();

    state.unstepped += state.delta;
    state.inFixedStep = true;
    // Time too short for a step is carried over. If kFixedDelta were 0.02, a delta of 0.05 would
    // give two steps and leave 0.01 for the next frame.
    while (state.unstepped >= Time::kFixedDelta) {
        state.unstepped -= Time::kFixedDelta;
        state.fixedNow += Time::kFixedDelta;
        ForEach(state.fixedSteps.components, [](Component* component) {
            // Start runs after the fixed steps, so a component that starts in this frame gets its
            // first OnFixedStep in a later one.
            if (component->started_) Guarded(component, "OnFixedStep", [&] { component->OnFixedStep(); });
        });
        state.fixedSteps.Tidy();
        for (auto& [type, system] : state.systems) system->FixedStep();
        state.RunRoutines(FramePhase::Fixed);
    }
    state.inFixedStep = false;
    for (auto& [type, system] : state.systems) system->BeforeUpdates();

    Start();
    // Loads that DoSceneChanges finished in this frame report done only now, when the starts of
    // the new scene have run.
    for (auto& load : std::exchange(state.starting, {})) {
        load->progress = 1;
        load->done = true;
    }
    ForEach(state.updates.components, [](Component* component) {
        if (component->started_) Guarded(component, "OnUpdate", [&] { component->OnUpdate(); });
    });
    state.updates.Tidy();
    state.RunRoutines(FramePhase::Updates);
    state.RunTweens();
    for (auto& [type, system] : state.systems) system->AfterUpdates();
    ForEach(state.lateUpdates.components, [](Component* component) {
        if (component->started_) Guarded(component, "OnLateUpdate", [&] { component->OnLateUpdate(); });
    });
    state.lateUpdates.Tidy();
    for (auto& [type, system] : state.systems) system->EndFrame();
    state.RunRoutines(FramePhase::End);
    // Last of all, so that a pointer to something destroyed during the frame stays valid memory
    // for every callback, system and routine above.
    Bury();
}

void World::Run(float seconds, float frameSeconds) {
    // Rounds to the nearest whole number of frames: 1 s in frames of 0.3 s makes 3, in frames of
    // 0.6 s it makes 2. frameSeconds must be above zero.
    for (int frames = int(seconds / frameSeconds + 0.5f); frames > 0; --frames) Frame(frameSeconds);
}

// --- destruction

/// From now on every reference reads as absent. What is inside goes with it.
static void CollectTree(Object* object, std::vector<Object*>& tree) {
    tree.push_back(object);
    for (Object* child : object->Children()) CollectTree(child, tree);
}

// Callbacks don't run here; they wait for Bury, or for DestroyNow, which calls Finish itself. A
// thing already destroyed reads as absent and is ignored, so it isn't queued twice.
void World::Destroy(const Ref<Thing>& thing) {
    if (!thing) return;
    if (auto* component = dynamic_cast<Component*>(thing.Get())) {
        component->EndLife();
        component->Unlist();
        state_->dying.push_back(component);
        return;
    }
    auto* object = static_cast<Object*>(thing.Get());
    // It leaves the tree where it stands, so that its last callbacks still find it in its place.
    Object* parent = object->parent_;
    // Read before Detach, while the parent still counts. Without a parent, local values are world
    // values: a child at x 2 under a plain parent at x 10 keeps 12. Its own children need no
    // change, since they stay relative to it.
    Vec3 position = object->Position(), scale = object->WorldScale();
    Quat rotation = object->Rotation();
    object->Detach();
    object->parent_ = nullptr;
    object->localPosition_ = position;
    object->localRotation_ = rotation;
    object->localScale_ = scale;
    std::vector<Object*> tree;
    CollectTree(object, tree);
    for (Object* one : tree) {
        one->EndLife();
        for (Component* component : one->components_) {
            component->EndLife();
            component->Unlist();
        }
    }
    state_->dying.push_back(object);
    Object::TellChildrenChanged(parent);
}

void World::DestroyNow(const Ref<Thing>& thing) {
    if (!thing) return;
    // Fetched first, because after Destroy the reference reads as absent.
    Thing* gone = thing.Get();
    Destroy(thing);
    // Taken out of the queue so that Bury doesn't finish it a second time. The callbacks run at
    // once, but the memory still waits for Bury.
    std::erase(state_->dying, gone);
    Finish(gone);
}

/// The last callbacks. Memory stays until the end of the frame: one of its own methods may be running.
void World::Finish(Thing* thing) {
    auto finishComponent = [](Component* component) {
        component->LeaveLists();
        // The flags are cleared before the calls, so each callback comes at most once, even when a
        // component was destroyed by itself and its object followed in the same frame.
        if (component->enabledHere_) {
            component->enabledHere_ = false;
            Guarded(component, "OnDisabled", [&] { component->OnDisabled(); });
        }
        if (component->created_) {
            component->created_ = false;
            Guarded(component, "OnDestroyed", [&] { component->OnDestroyed(); });
        }
    };
    if (auto* component = dynamic_cast<Component*>(thing)) {
        finishComponent(component);
    } else {
        std::vector<Object*> tree;
        CollectTree(static_cast<Object*>(thing), tree);
        // Parents stand before their children in the tree, so their last callbacks come first.
        // Components are walked by index because a callback may add to the list.
        for (Object* one : tree) {
            for (size_t i = 0; i < one->components_.size(); ++i) finishComponent(one->components_[i]);
            one->activeHere_ = false;
        }
    }
    state_->graveyard.push_back(thing);
}

void World::Bury() {
    State& state = *state_;
    // Last callbacks may destroy more.
    while (!state.dying.empty()) {
        for (Thing* thing : std::exchange(state.dying, {})) Finish(thing);
    }
    std::vector<Thing*> graves = std::exchange(state.graveyard, {});
    // Single components first: their objects may be among the rest and would free them too.
    for (Thing*& thing : graves) {
        auto* component = dynamic_cast<Component*>(thing);
        if (!component) continue;
        // Taken off its object first, or the object would keep a pointer to freed memory.
        std::erase(component->object_->components_, component);
        delete component;
        thing = nullptr;
    }
    for (Thing* thing : graves) {
        if (!thing) continue;
        std::vector<Object*> tree;
        CollectTree(static_cast<Object*>(thing), tree);
        // Backwards through the tree, so children are deleted before their parents.
        for (auto one = tree.rbegin(); one != tree.rend(); ++one) delete *one;
    }
}

// --- scenes

Ref<Object> Scene::Create(const std::string& objectName) {
    // A root belongs to the world that is current; without one, Current throws.
    Object* object = World::Current().MakeObject(objectName);
    object->scene_ = this;
    roots_.push_back(object);
    object->RefreshActive();
    return object;
}

Scene& World::CreateScene(const std::string& name) {
    // Scenes are held by pointer, so active and the scene_ of each object stay valid when this
    // vector grows. The new scene becomes the active one at once.
    state_->scenes.push_back(std::make_unique<Scene>());
    state_->active = state_->scenes.back().get();
    state_->active->name = name;
    return *state_->active;
}

bool World::SceneExists(const std::string& name) { return Assets::FileExists("scenes/" + name + ".json"); }

// The loop ends because Destroy detaches each root from the list. Looking at the list afresh each
// time also catches roots that last callbacks add or remove.
void World::EndScene(Scene& scene) {
    while (!scene.roots_.empty()) DestroyNow(Ref<Thing>(static_cast<Thing*>(scene.roots_.back())));
    for (auto& [type, system] : state_->systems) system->SceneEnded(scene);
}

bool World::LoadScene(const std::string& name, LoadMode mode) {
    State& state = *state_;
    // Checked before anything is ended, so a wrong name leaves the loaded scenes as they are.
    if (!SceneExists(name)) {
        log::Error("there is no scene \"{}\"", name);
        return false;
    }
    std::unique_ptr<Scene> scene;
    if (mode == LoadMode::Single) {
        // The new scene is read when the old one is gone: references can only mean what will be there.
        std::vector<std::string> ended;
        for (auto& old : state.scenes) {
            ended.push_back(old->name);
            EndScene(*old);
        }
        Bury();
        state.scenes.clear();
        scene = SceneReader::ReadScene("scenes/" + name, name);
        // The old scenes are gone by now, so an unreadable file leaves an empty scene of that name
        // and the load still counts as done. An added scene that can't be read returns false
        // instead, and adding never changes the active scene.
        if (!scene) {
            scene = std::make_unique<Scene>();
            scene->name = name;
        }
        state.scenes.push_back(std::move(scene));
        state.active = state.scenes.back().get();
        // Raised only when the new scene is in place, from names saved before the old scenes were
        // freed.
        for (const std::string& old : ended) onSceneUnloaded.Raise(old);
    } else {
        scene = SceneReader::ReadScene("scenes/" + name, name);
        if (!scene) return false;
        state.scenes.push_back(std::move(scene));
    }
    Scene& loaded = *state.scenes.back();
    // A copy, because waking may add or remove roots. All roots are brought up to date before the
    // first one wakes, and one that an earlier Wake destroyed is skipped.
    std::vector<Object*> roots = loaded.roots_;
    for (Object* root : roots) root->UpdateActive();
    for (Object* root : roots) {
        if (root->IsAlive()) root->Wake();
    }
    onSceneLoaded.Raise(name, mode);
    return true;
}

std::shared_ptr<SceneLoad> World::LoadSceneLater(const std::string& name, LoadMode mode) {
    auto load = std::make_shared<SceneLoad>();
    // The frame number keeps the load from beginning in the frame that asked for it. The caller
    // follows progress, done and failed through the shared SceneLoad.
    state_->loading.push_back({name, mode, load, state_->frame, nullptr});
    return load;
}

void World::UnloadSceneLater(const std::string& name) { state_->unloading.push_back(name); }

void World::DoSceneChanges() {
    State& state = *state_;
    for (const std::string& name : std::exchange(state.unloading, {})) {
        auto found = std::find_if(state.scenes.begin(), state.scenes.end(), [&](auto& s) { return s->name == name; });
        // The last scene always stays, since active must have one to point to.
        if (found == state.scenes.end() || state.scenes.size() < 2) {
            log::Warning("scene \"{}\" can't be unloaded", name);
            continue;
        }
        EndScene(**found);
        std::unique_ptr<Scene> gone = std::move(*found);
        state.scenes.erase(found);
        if (state.active == gone.get()) state.active = state.scenes.front().get();
        onSceneUnloaded.Raise(name);
    }
    if (state.loading.empty()) return;
    State::Loading& first = state.loading.front();
    if (first.since >= state.frame) return;
    if (!first.preparation) first.preparation = std::make_shared<ScenePreparation>(first.name);
    // A copy, because the entry is popped below and LoadScene may queue further loads while this
    // one is still in use.
    State::Loading next = first;
    // A few frames pass first, in which a loading screen can show itself.
    if (next.load->progress < 0.5f) {
        next.load->progress += 0.25f;
        return;
    }
    // Preparation goes on over several frames until GoOn has no more to do. A scene name prepared
    // once skips this wait on later loads.
    if (!state.prepared.contains(next.name) && next.preparation->GoOn()) return;
    state.prepared.insert(next.name);
    state.loading.pop_front();
    next.load->progress = 0.9f;
    if (LoadScene(next.name, next.mode)) {
        state.starting.push_back(next.load);
    } else {
        next.load->failed = true;
        next.load->done = true;
    }
}

Scene& World::ActiveScene() { return *state_->active; }

std::vector<std::string> World::LoadedScenes() const {
    std::vector<std::string> names;
    for (const auto& scene : state_->scenes) names.push_back(scene->name);
    return names;
}

Scene* World::FindScene(const std::string& name) {
    for (auto& scene : state_->scenes) {
        if (scene->name == name) return scene.get();
    }
    return nullptr;
}

void World::KeepAcrossScenes(const Ref<Object>& object) {
    // Comes before the check of the scene, so a child of an object that is already kept still
    // becomes a root of its own.
    if (object->parent_) object->SetParent(nullptr);
    if (object->scene_ == &state_->persistent) return;
    object->Detach();
    object->MoveToScene(&state_->persistent);
    // MoveToScene leaves the root list to its caller, here as in Settle. Without this entry,
    // ending the persistent scene would not find the object.
    state_->persistent.roots_.push_back(object.Get());
}

// --- objects

Object* World::MakeObject(const std::string& name) {
    // The object belongs to no scene or parent yet; the caller must place it. Ids count up from a
    // counter of this world and are not reused.
    auto* object = new Object();
    object->id_ = ++state_->lastObject;
    object->name = name;
    return object;
}

Ref<Object> World::Create(const std::string& name, const Ref<Object>& parent) {
    // Without a parent the object becomes a root of the active scene; with one it takes over the
    // parent's scene, layer and template state.
    if (!parent) return state_->active->Create(name);
    Object* object = MakeObject(name);
    object->scene_ = parent->scene_;
    object->parent_ = parent.Get();
    object->isTemplate_ = parent->isTemplate_;
    object->layer_ = parent->layer_;
    parent->children_.push_back(object);
    object->RefreshActive();
    Object::TellChildrenChanged(parent.Get());
    return object;
}

// Copies the shape of the tree only. Component fields wait for FillCopies, because a component may
// refer to an object further down whose copy doesn't exist yet.
Object* World::Duplicate(const Object* from, CopyMap& copies) {
    Object* to = MakeObject(from->name);
    copies.Add(from, to);
    to->tag = from->tag;
    to->layer_ = from->layer_;
    to->activeSelf_ = from->activeSelf_;
    to->building_ = true;
    to->localPosition_ = from->localPosition_;
    to->localRotation_ = from->localRotation_;
    to->localScale_ = from->localScale_;
    for (Component* component : from->components_) {
        if (!component->IsAlive()) continue;
        Component* copy = component->GetType().createComponent();
        copy->object_ = to;
        copy->enabled_ = component->enabled_;
        to->components_.push_back(copy);
        copies.Add(component, copy);
    }
    for (Object* child : from->children_) {
        Object* copy = Duplicate(child, copies);
        copy->parent_ = to;
        to->children_.push_back(copy);
    }
    return to;
}

static void FillCopies(const Object* from, const CopyMap& copies) {
    for (Component* component : from->Components()) {
        // Components that Duplicate passed over as dead have no copy.
        Thing* copy = copies.Find(component);
        if (!copy) continue;
        // CopyRecord asks for the root of the class: the component.
        detail::CopyRecord(static_cast<Component*>(copy), component, component->GetType(), copies);
    }
    for (const Object* child : from->Children()) FillCopies(child, copies);
}

// The result is still marked as building and stands in no scene; it must go through Settle before
// use.
Object* World::CopyTree(const Object* original) {
    CopyMap copies;
    Object* copy = Duplicate(original, copies);
    FillCopies(original, copies);
    return copy;
}

/// Puts a finished tree into the scene and wakes it.
void World::Settle(Object* object, Object* parent, Scene* scene) {
    // Parent, scene and list come first, so that OnLoaded, called from EndBuilding, finds the
    // object in its place.
    object->parent_ = parent;
    object->MoveToScene(scene);
    (parent ? parent->children_ : scene->roots_).push_back(object);
    object->isTemplate_ = false;
    // What is copied under a template becomes part of that template.
    object->EndBuilding(parent && parent->isTemplate_);
    object->RefreshActive();
    Object::TellChildrenChanged(parent);
}

void Object::EndBuilding(bool asTemplate) {
    building_ = false;
    isTemplate_ = asTemplate;
    for (size_t i = 0; i < components_.size(); ++i) {
        // Components of a template get OnLoaded but are not listed.
        if (!asTemplate) components_[i]->List();
        components_[i]->OnLoaded();
    }
    for (size_t i = 0; i < children_.size(); ++i) children_[i]->EndBuilding(asTemplate);
}

Ref<Object> World::Copy(const Ref<Object>& original, const Ref<Object>& parent) {
    if (!original) throw AbsentReference{original.WasDestroyed()};
    // The local position is kept: an original at local x 1, copied under a plain parent at x 5,
    // stands at x 6.
    Object* copy = CopyTree(original.Get());
    Settle(copy, parent.Get(), parent ? parent->scene_ : state_->active);
    return copy;
}

/// Copied by itself, a template has nothing around it that it could mean.
static void ComplainOfMissing(Template& original) {
    // The list is emptied as it is taken, so further copies of the same template don't repeat the
    // complaint.
    for (const std::string& one : std::exchange(original.missing, {})) log::Error("templates/{}: {}", original.path, one);
}

Ref<Object> World::Copy(const Asset<Template>& original, const Ref<Object>& parent) {
    ComplainOfMissing(*original);
    return Copy(original->original, parent);
}

Ref<Object> World::Copy(const Asset<Template>& original, Vec3 position, const Quat& rotation, const Ref<Object>& parent) {
    ComplainOfMissing(*original);
    Object* copy = CopyTree(original->original.Get());
    // Position and rotation are given in world terms. Under a plain parent at x 5, a position of x
    // 1 becomes local x -4. They are set before Settle, so OnLoaded already sees them.
    copy->localPosition_ = parent ? parent->ToLocal(position) : position;
    copy->localRotation_ = parent ? glm::inverse(parent->Rotation()) * rotation : rotation;
    Settle(copy, parent.Get(), parent ? parent->scene_ : state_->active);
    return copy;
}

Ref<Object> World::Find(std::string_view path) const {
    size_t slash = path.find('/');
    auto search = [&](const Scene& scene) -> Ref<Object> {
        for (Object* root : scene.roots_) {
            // For "Hut/Door" each root named Hut is asked for "Door", so a second Hut gets its
            // turn if the first has none. A name without a slash is tried on the roots first, then
            // at any depth.
            if (root->name != path.substr(0, slash)) continue;
            if (slash == path.npos) return root;
            if (Ref<Object> found = root->Find(path.substr(slash + 1))) return found;
        }
        if (slash != path.npos) return {};
        for (Object* root : scene.roots_) {
            if (Ref<Object> found = root->FindDeep(path)) return found;
        }
        return {};
    };
    for (const auto& scene : state_->scenes) {
        if (Ref<Object> found = search(*scene)) return found;
    }
    // Kept objects are searched last, so an object of the same name in a loaded scene wins.
    return search(state_->persistent);
}

void World::VisitComponents(bool inactiveToo, bool (*fits)(Component*),
                            const std::function<bool(Component*)>& see) const {
    for (size_t kind = 0; kind < state_->classes.size(); ++kind) {
        std::vector<Component*>& components = state_->classes[kind]->components;
        // Each list holds components of one class, so the first one answers for all of them.
        if (components.empty() || !fits(components.front())) continue;
        for (size_t i = 0; i < components.size(); ++i) {
            if (!inactiveToo && !components[i]->object()->IsActive()) continue;
            // A false answer ends the whole visit, not only that of this class.
            if (!see(components[i])) return;
        }
    }
}

}  // namespace engine
