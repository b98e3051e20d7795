/*
 * Keeps a component's place in the world's lists in step with its object being active and itself
 * being enabled. Refresh does this: it works out the present state, calls OnCreated the first time
 * the component is active, and on a change enters or leaves the lists before OnEnabled or
 * OnDisabled runs. List and Unlist handle a separate register by class, which doesn't depend on
 * that state.
 */
#include "engine/Component.h"

#include <algorithm>

#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/WorldState.h"

namespace engine {

const TypeInfo& Component::StaticType() {
    static const TypeInfo type = [] {
        TypeInfo info;
        info.name = "Component";
        Describer<Component> d(info);
        DescribeTo(info, d);
        return info;
    }();
    return type;
}

void Component::DescribeTo(TypeInfo&, Describer<Component>& d) { OPERATIONS(SetEnabled, Destroy); }

void Component::SetEnabled(bool enabled) {
    if (enabled_ == enabled) return;
    enabled_ = enabled;
    Refresh();
}

void Component::Destroy() { World::Current().Destroy(Ref<Thing>(static_cast<Thing*>(this))); }

void Component::List() {
    if (listed_) return;
    listed_ = true;
    World::State& state = *World::Current().state_;
    const TypeInfo* type = &GetType();
    // A reference into the map, so the assignment below fills the entry. The lists are held by
    // unique_ptr, so their addresses stay valid as classes grows.
    World::State::OfClass*& list = state.classOf[type];
    if (!list) {
        state.classes.push_back(std::make_unique<World::State::OfClass>(World::State::OfClass{type, {}}));
        list = state.classes.back().get();
    }
    list->components.push_back(this);
}

void Component::Unlist() {
    if (!listed_) return;
    listed_ = false;
    auto& components = World::Current().state_->classOf[&GetType()]->components;
    // The youngest go first most of the time.
    auto found = std::find(components.rbegin(), components.rend(), this);
    // Turns the reverse iterator into a forward one to the same element: for B in A, B, C,
    // found.base() is C, but std::next(found).base() is B.
    if (found != components.rend()) components.erase(std::next(found).base());
}

void Component::Refresh() {
    World::State& state = *World::Current().state_;
    bool active = object_->IsActive() && IsAlive();
    if (active && !created_) {
        // Set before the callback, so a Refresh from within OnCreated doesn't call it again.
        created_ = true;
        World::Guard(this, "OnCreated", [this] { OnCreated(); });
        // OnCreated may have deactivated the object or destroyed the component, so the state is
        // read again.
        active = object_->IsActive() && IsAlive();
    }
    bool here = active && enabled_;
    if (here == enabledHere_) return;
    // Stored before the callbacks, so a nested Refresh compares with the new state.
    enabledHere_ = here;
    const unsigned callbacks = GetType().callbacks;
    if (here) {
        if (!started_) state.toStart.push_back(this);
        if (callbacks & kUpdates) state.updates.Add(this);
        if (callbacks & kLateUpdates) state.lateUpdates.Add(this);
        if (callbacks & kFixedSteps) state.fixedSteps.Add(this);
        World::Guard(this, "OnEnabled", [this] { OnEnabled(); });
    } else {
        LeaveLists();
        World::Guard(this, "OnDisabled", [this] { OnDisabled(); });
    }
}

void Component::LeaveLists() {
    World::State& state = *World::Current().state_;
    const unsigned callbacks = GetType().callbacks;
    // Leaves a null in place and doesn't erase, so the other entries keep their positions.
    if (!started_) std::replace(state.toStart.begin(), state.toStart.end(), this, static_cast<Component*>(nullptr));
    if (callbacks & kUpdates) state.updates.Remove(this);
    if (callbacks & kLateUpdates) state.lateUpdates.Remove(this);
    if (callbacks & kFixedSteps) state.fixedSteps.Remove(this);
}

void Component::OnTriggerEnter(Ref<Collider>) {}
void Component::OnTriggerExit(Ref<Collider>) {}
void Component::OnCollisionEnter(const Collision&) {}
void Component::OnCollisionExit(const Collision&) {}

}  // namespace engine
