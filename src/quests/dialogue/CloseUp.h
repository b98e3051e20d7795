// A camera for a face: about where the player stands, a little to the side, with nothing and nobody between.
#pragma once

#include "engine/World.h"

namespace engine {
class VirtualCamera;
}
using namespace engine;

class CloseUp {
  public:
    /// Points it at somebody's head and switches it on. `cast`: who else may be seen before them.
    void Show(Object& head, std::vector<Ref<Object>> cast);
    void End();

  private:
    Ref<VirtualCamera> camera_;
};
