// A zone that keeps another part of the world loaded while the player is inside.
#pragma once

#include "engine/World.h"

using namespace engine;

class ScenePartLoader : public Component {
    COMPONENT(ScenePartLoader, Component);

  public:
    std::string _sceneToLoadName;
    Event<> OnLoad, OnUnload;

    void LoadScene();
    void UnloadScene();

  protected:
    void OnStarted() override;
    void OnTriggerEnter(Ref<Collider> other) override { Count(other, 1); }
    void OnTriggerExit(Ref<Collider> other) override { Count(other, -1); }

  private:
    void Count(const Ref<Collider>& other, int change);
    Routine Load();

    bool _isLoaded = false;
    int _enteredColl = 0;  ///< colliders of the player inside
    RoutineHandle _runningLoadCoroutine;
};
