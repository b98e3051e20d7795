#pragma once

#include "engine/World.h"

using namespace engine;

/// A place where things that fall into it end: a bin, or a box that pays for them.
class DestroyBuildItemScript : public Component {
    COMPONENT(DestroyBuildItemScript, Component);

  public:
    bool _isSellItem = false;
    bool _usePopupInfo = true;  ///< says so when something can't be destroyed, and asks when a quest needs it

    /// For the enter event of a trigger relay.
    void DestroyItem(Ref<Collider> col);

  private:
    void End(const Ref<Collider>& col);
};
