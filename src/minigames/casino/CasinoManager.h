#pragma once

#include "core/SceneInstance.h"

/// The casino: whether it is open.
class CasinoManager : public SceneInstance<CasinoManager> {
    COMPONENT(CasinoManager, SceneInstance);

  public:
    bool closed = false;  ///< for the rest of the day
    Event<> OnClosed;
};
