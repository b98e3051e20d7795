/*
 * Picks the renderers that a look changes and colours their listed slots.
 */
#include "characters/looks/SlotLooks.h"

#include "engine/render/ModelRenderer.h"

DESCRIBE(SlotLooks) { FIELDS(mesh, skinnedMesh, skinnedMeshLODLevel1, materialIndex); }

std::vector<Ref<ModelRenderer>> SlotLooks::Renderers(bool alsoFar) const {
    std::vector<Ref<ModelRenderer>> found;
    // A set mesh is the only one returned, even beside a skinned one. When none is set the list is
    // empty, and callers change nothing.
    if (mesh) return {mesh};
    if (skinnedMesh) found.push_back(skinnedMesh);
    if (skinnedMesh && skinnedMeshLODLevel1 && alsoFar) found.push_back(skinnedMeshLODLevel1);
    return found;
}

void SlotLooks::ColorSlots(Color color, bool alsoFar) {
    for (const Ref<ModelRenderer>& renderer : Renderers(alsoFar)) {
        for (int slot : materialIndex) renderer->SetSlotColor(slot, color);
    }
}
