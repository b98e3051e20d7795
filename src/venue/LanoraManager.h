// The venue.
#pragma once

#include "core/SceneInstance.h"

class LanoraManager : public SceneInstance<LanoraManager> {
    COMPONENT(LanoraManager, SceneInstance);

  public:
    Event<bool> OnLanoraOpenStatusChanged;  ///< on every assignment

    /// Open for customers.
    bool IsLanoraOpen() const { return isLanoraOpen; }
    void SetIsLanoraOpen(bool open);

  private:
    bool isLanoraOpen = true;
};
