// A wall, or part of one, that the player can give another colour:
//
//     "OnTriggerGiveItem": {"requiredItems": [...cans], "OnGameObjectGiven": [{"do": "PaintableSurfaceScript.ApplyPaint"}]}
#pragma once

#include "engine/World.h"

namespace engine {
class ModelRenderer;
}
using namespace engine;

class PaintableSurfaceScript : public Component {
    COMPONENT(PaintableSurfaceScript, Component);

  public:
    std::string surfaceID;       ///< in the save; unique in the whole game
    std::string appliedPaintID;
    std::string defaultPaintID;  ///< shown while none was applied
    Ref<ModelRenderer> mesh;
    int matIdx = 0;  ///< the slot that is painted

    /// An empty id: the default paint. One that no scene knows is kept all the same.
    void ApplyPaint(std::string paintID);
    void ApplyPaint(Ref<Object> can);  ///< what the player gave
};
