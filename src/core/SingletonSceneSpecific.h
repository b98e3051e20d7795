// A manager that exists once and survives scene changes, but only between the scenes that its list allows.
// It ends with the first scene that its list refuses and is made anew by the next request after that.
#pragma once

#include "core/ScenePermission.h"
#include "core/Singleton.h"

template <class T>
class SingletonSceneSpecific : public Singleton<T> {
    COMPONENT(SingletonSceneSpecific, Singleton<T>);

  public:
    static Ref<T> Instance();

    AllowPermissionEnum scenePermission = AllowPermissionEnum::BlackList;
    std::vector<std::string> sceneSelection;

    /// Against the scenes loaded now.
    bool IsSingletonAllowed() const { return ScenePermission::Allows(scenePermission, sceneSelection); }
    void SubOrUnsubEvent(bool sub);

  protected:
    SingletonSceneSpecific() = default;
    void OnCreated() override;
    void OnDestroyed() override;

  private:
    using Singleton<T>::_instance;
    void SceneLoaded(std::string scene, LoadMode mode) {
        if (ScenePermission::EndsWithLoad(scenePermission, sceneSelection, scene, mode)) Leave();
    }
    void SceneUnloaded(std::string) {
        if (ScenePermission::EndsWithUnload(scenePermission, sceneSelection)) Leave();
    }
    void Leave() {
        *_instance = nullptr;
        this->object()->Destroy();
    }
};

DESCRIBE_TEMPLATE(template <class T>, SingletonSceneSpecific<T>, "SingletonSceneSpecific") {
    FIELDS(scenePermission, sceneSelection);
}

template <class T>
Ref<T> SingletonSceneSpecific<T>::Instance() {
    if (*_instance) return *_instance;
    if (Ref<T> found = TheWorld().FindFirst<T>()) {
        if (found->IsSingletonAllowed()) return *_instance = found;
        found->object()->Destroy();
    }
    // A template whose list refuses the present scenes removes itself when it wakes.
    if (Ref<Object> made = core::MakeManager(T::StaticType().name)) {
        *_instance = made->template Get<T>();
        core::KeepBelowRoot(made);
    }
    // Neither the list nor an earlier end stops this one: a bare manager is allowed everywhere.
    if (!*_instance) Singleton<T>::CreateBare();
    core::LoadMadeManager();
    return *_instance;
}

template <class T>
void SingletonSceneSpecific<T>::OnCreated() {
    if (!IsSingletonAllowed()) {
        if (*_instance == this) *_instance = nullptr;
        this->object()->Destroy();
        return;
    }
    Singleton<T>::OnCreated();
    if (this->IsAlive()) SubOrUnsubEvent(true);
}

template <class T>
void SingletonSceneSpecific<T>::OnDestroyed() {
    SubOrUnsubEvent(false);
    Singleton<T>::OnDestroyed();
}

template <class T>
void SingletonSceneSpecific<T>::SubOrUnsubEvent(bool sub) {
    World& world = TheWorld();
    if (sub) {
        world.onSceneLoaded.Add(this, &SingletonSceneSpecific::SceneLoaded);
        world.onSceneUnloaded.Add(this, &SingletonSceneSpecific::SceneUnloaded);
    } else {
        world.onSceneLoaded.Remove(this, &SingletonSceneSpecific::SceneLoaded);
        world.onSceneUnloaded.Remove(this, &SingletonSceneSpecific::SceneUnloaded);
    }
}
