// A manager of which each scene has its own. It dies with its scene.
//
// Where a scene has none, the first Instance() makes a bare one: it knows nothing and is not saved. Whoever needs what
// the real one knows (its rooms, its signs, its staff), or takes money for it, asks first:
//
//     if (!StaffManager::IsInScene()) return;
#pragma once

#include "engine/World.h"

using namespace engine;

namespace core {
/// Right after a scene's manager was made where the scene has none: it loads, but what the save holds of it stays.
void LoadBareManager(Component& made);
}

template <class T>
class SceneInstance : public Component {
    COMPONENT(SceneInstance, Component);

  public:
    /// Found in the scenes, on inactive objects too, else a bare one made in the active scene.
    static Ref<T> Instance();
    /// The scene itself brought one. Never creates one.
    static bool IsInScene();
    /// One lives, if only a bare one. Never creates one.
    static bool HasInstance() { return bool(*_instance); }

  protected:
    SceneInstance() = default;
    /// The last one to wake is the one that counts.
    void OnCreated() override { *_instance = static_cast<T*>(this); }

    inline static PerWorld<Ref<T>> _instance;

  private:
    bool _isBare = false;
};

DESCRIBE_TEMPLATE(template <class T>, SceneInstance<T>, "SceneInstance") {
    type.living = [](bool make) -> Component* { return (make ? T::Instance() : *_instance).Get(); };
}

template <class T>
bool SceneInstance<T>::IsInScene() {
    Ref<T> one = *_instance ? *_instance : TheWorld().FindFirst<T>(true);
    return one && !static_cast<SceneInstance&>(*one)._isBare;
}

template <class T>
Ref<T> SceneInstance<T>::Instance() {
    if (*_instance) return *_instance;
    *_instance = TheWorld().FindFirst<T>(true);
    if (*_instance) return *_instance;
    Ref<T> made = TheWorld().Create(T::StaticType().name + " (SceneInstance)")->template Add<T>();
    *_instance = made;
    static_cast<SceneInstance&>(*made)._isBare = true;
    core::LoadBareManager(*made);
    return made;
}
