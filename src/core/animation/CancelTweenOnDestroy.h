#pragma once

#include "engine/World.h"

/// Ends all tweens of its object with the component.
class CancelTweenOnDestroy : public engine::Component {
    COMPONENT(CancelTweenOnDestroy, engine::Component);

  protected:
    void OnDestroyed() override;
};
