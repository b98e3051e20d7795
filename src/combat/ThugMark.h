#pragma once

#include "engine/World.h"

using namespace engine;

class SpawnerPreman;

/// Where a quest's trail leads to when it wants a thug beaten: a mark that stands at the first spot where one is about,
/// and is inactive while there is none.
class ThugMark : public Component {
    COMPONENT(ThugMark, Component);

  public:
    std::vector<Ref<SpawnerPreman>> spots;  ///< the easiest to find first
    Ref<Object> mark;

  protected:
    void OnUpdate() override;
};
