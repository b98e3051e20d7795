// The base of all behaviour.
#pragma once

#include "engine/Event.h"
#include "engine/Object.h"
#include "engine/Routine.h"

namespace engine {

class Collider;
struct Collision;

class Component : public Thing {
  public:
    using Self = Component;
    using DescribedRoot = Component;
    using DescribedBase = void;
    static const TypeInfo& StaticType();
    static void DescribeTo(TypeInfo& type, Describer<Component>& d);
    virtual const TypeInfo& GetType() const { return StaticType(); }

    /// The object it sits on.
    Object* object() const { return object_; }
    template <class T>
    Ref<T> Get() const {
        return object_->Get<T>();
    }

    bool IsEnabled() const { return enabled_; }                          ///< its own flag
    bool IsRunning() const { return enabled_ && object_->IsActive(); }   ///< and its object is active
    void SetEnabled(bool enabled);
    void Destroy();  ///< this component alone, at the end of the frame

    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

  protected:
    // What the engine calls. An inactive object gets no callbacks, but its operations still work: nothing
    // may depend on OnCreated having run before a method is called.
    virtual void OnCreated() {}    ///< once, when the object first becomes active, inside that call
    virtual void OnEnabled() {}
    virtual void OnStarted() {}    ///< once, before the first update
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnFixedStep() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  ///< only if OnCreated ran
    virtual void OnTriggerEnter(Ref<Collider> other);
    virtual void OnTriggerExit(Ref<Collider> other);
    virtual void OnCollisionEnter(const Collision& collision);
    virtual void OnCollisionExit(const Collision& collision);
    virtual void OnLayerChanged() {}
    virtual void OnParentChanged() {}  ///< the object's or that of one above it
    virtual void OnChildrenChanged() {}  ///< children came, went, were put in another order or switched on or off
    virtual void OnLoaded() {}         ///< its fields were read or copied; before OnCreated, active or not

    /// Order of OnStarted among objects that start together; a scene's game manager comes last.
    virtual int StartOrder() const { return 0; }

  private:
    friend class Object;
    friend class World;
    friend class Physics;
    friend class SceneReader;
    void List();
    void Unlist();
    void Refresh();  ///< brings the callbacks in line with what is active and enabled
    void LeaveLists();

    Object* object_ = nullptr;
    bool enabled_ = true;
    bool created_ = false;
    bool enabledHere_ = false;  ///< OnEnabled ran, OnDisabled has not
    bool started_ = false;
    bool listed_ = false;
};

template <class T>
T* Object::Cast(Component* component) {
    if constexpr (std::is_same_v<T, Component>) {
        return component;
    } else if constexpr (std::is_base_of_v<Component, T> && requires { T::StaticType(); }) {
        return component->GetType().Is(T::StaticType()) ? static_cast<T*>(component) : nullptr;
    } else {
        return dynamic_cast<T*>(component);
    }
}

namespace detail {
/// The component of an object that a reference field asks for; complains when it has none.
template <class T>
T* PickComponent(Object* object) {
    if constexpr (std::is_same_v<T, Object>) {
        return object;
    } else {
        return object->Get<T>().Get();
    }
}
}  // namespace detail

template <class T>
bool Codec<Ref<T>>::Read(Ref<T>& v, const Reader& in) {
    if (in.IsNull()) return v = nullptr, true;
    std::string path;
    if (!in.Read(path)) return false;
    v = nullptr;
    if (path.empty()) return true;
    // Everything needed to complain is copied: the document is gone by the time references resolve.
    ReadScope* scope = &in.Scope();
    in.Scope().Resolve(path, in.Place(), [&v, scope, path, place = in.Place()](Object* object) {
        if (!object) return;
        v = detail::PickComponent<T>(object);
        if (!v) scope->Complain(place, "\"" + path + "\" has no such component");
    });
    return true;
}

}  // namespace engine
