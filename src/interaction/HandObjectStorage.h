#pragma once

#include "core/SceneInstance.h"

/// A place in the scene below which things of the hand may hang.
class HandObjectStorage : public SceneInstance<HandObjectStorage> {
    COMPONENT(HandObjectStorage, SceneInstance);

  public:
    Ref<Object> objectParent;

  protected:
    void OnCreated() override;
};
