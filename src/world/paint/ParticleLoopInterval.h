#pragma once

#include "engine/World.h"

namespace engine {
class ParticleEmitter;
}
using namespace engine;

/// Lets particles play again and again, with a pause.
class ParticleLoopInterval : public Component {
    COMPONENT(ParticleLoopInterval, Component);

  public:
    Ref<ParticleEmitter> particle;
    float interval = 0;  ///< seconds from one beginning to the next; 0: never

  protected:
    void OnStarted() override { _counter = interval; }
    void OnUpdate() override;

  private:
    float _counter = 0;
};
