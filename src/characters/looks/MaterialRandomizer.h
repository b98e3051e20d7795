#pragma once

#include "engine/render/Material.h"
#include "engine/render/ModelRenderer.h"

using namespace engine;

/// One renderer that takes the drawn material, and in which slots.
struct MeshRandomizer {
    RECORD(MeshRandomizer);
    Ref<ModelRenderer> mesh, skinnedMesh, skinnedMeshLODLevel1;
    std::vector<int> materialIndex;
};

/// Draws one material for several renderers.
class MaterialRandomizer : public Component {
    COMPONENT(MaterialRandomizer, Component);

  public:
    std::vector<MeshRandomizer> meshes;
    std::vector<Asset<Material>> randomMaterials;

    Asset<Material> matToApply;  ///< the drawn one
    int randomMatIdx = -1;

    void RandomizeMaterial();
    /// One that was chosen earlier. Too high a number draws anew.
    void ApplyMaterialIdx(int idx);
    void ApplyMaterial();

  protected:
    void OnCreated() override { RandomizeMaterial(); }
};
