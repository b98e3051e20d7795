#pragma once

#include "engine/World.h"

using namespace engine;

/// Tells the player what a list is for while nothing is in it.
class UIEmptyNote : public Component {
    COMPONENT(UIEmptyNote, Component);

  public:
    Ref<Object> list;  ///< holds the lines; hidden ones don't count
    Ref<Object> note;

  protected:
    void OnEnabled() override { OnUpdate(); }
    void OnUpdate() override;
};
