/*
 * Draws one texture at the start and sets it in each listed slot; skinnedMeshLODLevel1 is left out
 * and keeps its own.
 */
#include "characters/looks/MeshTextureRandomizer.h"

#include "core/CoreExtension.h"
#include "engine/render/ModelRenderer.h"

DESCRIBE(MeshTextureRandomizer) { FIELDS(textures); }

void MeshTextureRandomizer::SetTexture() {
    if (textures.empty()) return;
    std::shared_ptr<Texture> drawn = CoreExtension::GetRandomItem(textures).Shared();
    for (const Ref<ModelRenderer>& renderer : Renderers(false)) {
        for (int slot : materialIndex) renderer->SetSlotTexture(slot, drawn);
    }
}
