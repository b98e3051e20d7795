// A manager that exists once for the whole run and survives scene changes.
//
//     class AudioManager : public Singleton<AudioManager> {
//         COMPONENT(AudioManager, Singleton);
//       protected:
//         void InitializeAwake() override;   // its own set-up
//     };
//     AudioManager::Instance()->PlaySFX("Buy");
//
// The first request finds it in the scenes, else makes it from assets/templates/Managers/<class>.json, else
// makes a bare one. It then lives below the persistent root (DontDestroy).
#pragma once

#include "engine/World.h"

using namespace engine;

namespace core {
/// Puts an object below the persistent root, unless it is there already.
void KeepBelowRoot(const Ref<Object>& object);
/// A live copy of templates/Managers/<name>, absent when there is no such template.
Ref<Object> MakeManager(const std::string& name);
/// A manager that is first asked for in the middle of a game gets its saved state before anybody uses it.
void LoadMadeManager();
}  // namespace core

template <class T>
class Singleton : public Component {
    COMPONENT(Singleton, Component);

  public:
    /// Found or made. Absent only when one was destroyed before: then none is made any more.
    static Ref<T> Instance();
    /// Never creates one.
    static bool HasInstance() { return bool(*_instance); }

    bool _attachGOToDontDestroy = true;  ///< moves below the persistent root when it wakes

  protected:
    Singleton() = default;
    /// Set-up of the manager itself; not run for a copy that removes itself.
    virtual void InitializeAwake() {}
    void OnCreated() override;
    void OnDestroyed() override { _isApplicationShuttingDown = true; }

    /// Makes a bare one on an object of its own.
    static void CreateBare();

    inline static PerWorld<Ref<T>> _instance;
    /// Set by the end of any T, also of a copy that removed itself. It stops creation only.
    inline static PerWorld<bool> _isApplicationShuttingDown{false};
};

DESCRIBE_TEMPLATE(template <class T>, Singleton<T>, "Singleton") {
    FIELDS(_attachGOToDontDestroy);
    type.living = [](bool make) -> Component* { return (make ? T::Instance() : *_instance).Get(); };
}

template <class T>
Ref<T> Singleton<T>::Instance() {
    if (*_instance) return *_instance;
    *_instance = TheWorld().FindFirst<T>();
    if (*_instance || *_isApplicationShuttingDown) return *_instance;
    if (Ref<Object> made = core::MakeManager(T::StaticType().name)) {
        *_instance = made->Get<T>();
        core::KeepBelowRoot(made);
    }
    if (!*_instance) CreateBare();
    core::LoadMadeManager();
    return *_instance;
}

template <class T>
void Singleton<T>::CreateBare() {
    Ref<Object> made = TheWorld().Create(T::StaticType().name + " (Singleton)");
    // Adding wakes it, which registers it: what it asks for meanwhile finds it.
    Ref<T> component = made->template Add<T>();
    if (!*_instance) *_instance = component;
    core::KeepBelowRoot(made);
}

template <class T>
void Singleton<T>::OnCreated() {
    if (*_instance && !(*_instance == this)) {
        object()->Destroy();
        return;
    }
    *_instance = static_cast<T*>(this);
    if (_attachGOToDontDestroy) core::KeepBelowRoot(object());
    InitializeAwake();
}
