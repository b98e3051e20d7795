// A place to look from. Activating its object blends the view to it, deactivating it goes back.
#pragma once

#include "engine/Component.h"

namespace engine {

/// Slow wandering of a camera held by hand.
struct HandheldMotion {
    RECORD(HandheldMotion);
    float angle = 0;      ///< degrees
    float position = 0;   ///< metres
    float frequency = 0.5f;  ///< sways a second
};

class VirtualCamera : public Component {
    COMPONENT(VirtualCamera, Component);

  public:
    int priority = 10;      ///< the highest active one is shown; among equals the one activated last
    float fieldOfView = 60; ///< degrees, top to bottom
    float nearClip = 0.05f; ///< metres
    float farClip = 300;    ///< metres
    Ref<Object> follow;     ///< the camera keeps `offset` from it, in its frame
    Vec3 offset{0};
    float followLag = 0;    ///< seconds
    Ref<Object> lookAt;
    float lookLag = 0;      ///< seconds
    HandheldMotion handheld;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class CameraSystem;
    friend class CameraBrain;
    void Move(float seconds);
    bool fresh_ = true;    ///< just activated: no lag
    int activation_ = 0;   ///< the higher, the later
};

}  // namespace engine
