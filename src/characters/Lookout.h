// Notices the player: within reach, in front of it, and nothing solid in between. For guards. Its object is the eyes
// and looks along +Z. What it sees can be shown on the ground, as the light of a torch: by the children of `light`, each one
// metre long along +Z, which it spreads over its view and makes as long as nothing is in the way.
//
//     "Lookout": {"reach": 6, "angle": 70, "light": "Light", "onNoticed": {"on": "Guard", "do": "Guard.PlayerDetected"}}
#pragma once

#include "engine/World.h"

using namespace engine;

class Lookout : public Component {
    COMPONENT(Lookout, Component);

  public:
    float reach = 6;         ///< metres
    float angle = 70;        ///< degrees from edge to edge, measured on the ground
    float feels = 0.9f;      ///< metres: somebody as near as that is noticed from behind, too
    float hesitates = 0.35f; ///< seconds in view until it is sure
    Ref<Object> light;       ///< on the ground below it
    Event<> onNoticed;       ///< once, until the player was out of view

    bool SeesPlayer() const;

  protected:
    void OnDisabled() override { inView_ = 0; }
    void OnUpdate() override;

  private:
    void Shine() const;
    float inView_ = 0;  ///< seconds
};
