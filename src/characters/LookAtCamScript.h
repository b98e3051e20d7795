// Turns its object to the player's eyes, so that a sign in the world can always be read.
#pragma once

#include "engine/World.h"

using namespace engine;

class LookAtCamScript : public Component {
    COMPONENT(LookAtCamScript, Component);

  public:
    Ref<Object> mainCam;  ///< found by itself
    float highest = 0;    ///< share of the picture's height above which it doesn't float, however near it is; 0: anywhere
    // --- for those that have a highest place
    float inFront = 0.45f;     ///< metres by which it comes nearer when it comes down: a head may be there
    float fullSizeFrom = 2.5f; ///< metres; it looks no larger from nearer by
    virtual void UpdateLookAtPlayer();

  protected:
    void OnUpdate() override { UpdateLookAtPlayer(); }

  private:
    void KeepInView();
    std::optional<Vec3> place;  ///< where it belongs, beside its parent
    Vec3 size{1};               ///< and how large it is there
};
