// A manager of which each scene has its own. It dies with its scene.
#pragma once

#include "engine/World.h"

using namespace engine;

namespace core {
void LoadMadeManager();
}

template <class T>
class SceneInstance : public Component {
    COMPONENT(SceneInstance, Component);

  public:
    /// Found in the scenes, on inactive objects too, else a bare one made in the active scene.
    static Ref<T> Instance();
    /// Never creates one.
    static bool HasInstance() { return bool(*_instance); }

  protected:
    SceneInstance() = default;
    /// The last one to wake is the one that counts.
    void OnCreated() override { *_instance = static_cast<T*>(this); }

    inline static PerWorld<Ref<T>> _instance;
};

DESCRIBE_TEMPLATE(template <class T>, SceneInstance<T>, "SceneInstance") {
    type.living = [](bool make) -> Component* { return (make ? T::Instance() : *_instance).Get(); };
}

template <class T>
Ref<T> SceneInstance<T>::Instance() {
    if (*_instance) return *_instance;
    *_instance = TheWorld().FindFirst<T>(true);
    if (*_instance) return *_instance;
    Ref<T> made = TheWorld().Create(T::StaticType().name + " (SceneInstance)")->template Add<T>();
    *_instance = made;
    core::LoadMadeManager();
    return made;
}
