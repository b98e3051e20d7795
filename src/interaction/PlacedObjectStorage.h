// Holds everything that was put down in a scene.
#pragma once

#include "core/SceneInstance.h"

class PlacedObjectStorage : public SceneInstance<PlacedObjectStorage> {
    COMPONENT(PlacedObjectStorage, SceneInstance);

  public:
    bool saveGroundObjInThisScene = false;
    Ref<Object> objectParent;  ///< placed and thrown objects live below it

    /// Leaving the scene now would lose something that was put down.
    bool ShouldShowPopUpWarning() const;

  protected:
    void OnCreated() override;
};
