// In a scene to try things in: nothing is saved there, and whoever leaves it finds their game as it was.
//
//     {"name": "Rehearsal", "Rehearsal": {}}
#pragma once

#include "core/SceneInstance.h"

class Rehearsal : public SceneInstance<Rehearsal> {
    COMPONENT(Rehearsal, SceneInstance);

  protected:
    void OnDestroyed() override;
};

/// False there, and while the tutorial runs.
bool IsProgressKept();
