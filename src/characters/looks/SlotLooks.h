// What the components that vary the look of crowds and props share: a renderer and which of its slots they change.
#pragma once

#include "engine/World.h"

namespace engine {
class ModelRenderer;
}
using namespace engine;

class SlotLooks : public Component {
    COMPONENT(SlotLooks, Component);

  public:
    Ref<ModelRenderer> mesh, skinnedMesh;     ///< the first that is set counts
    Ref<ModelRenderer> skinnedMeshLODLevel1;  ///< changes with the second one
    std::vector<int> materialIndex;           ///< slots

  protected:
    SlotLooks() = default;
    void ColorSlots(Color color, bool alsoFar = true);
    std::vector<Ref<ModelRenderer>> Renderers(bool alsoFar = true) const;
};
