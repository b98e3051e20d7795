/*
 * Draws one material and puts it into the listed slots of several renderers, so that their parts
 * match. randomMatIdx keeps the choice, with which ApplyMaterialIdx can bring it back.
 */
#include "characters/looks/MaterialRandomizer.h"

#include "engine/Random.h"

DESCRIBE(MeshRandomizer) { FIELDS(mesh, skinnedMesh, skinnedMeshLODLevel1, materialIndex); }
DESCRIBE(MaterialRandomizer) {
    FIELDS(meshes, randomMaterials);
    OPERATIONS(RandomizeMaterial, ApplyMaterialIdx);
}

// The count is one past the last index, and a number outside the list makes ApplyMaterialIdx draw.
void MaterialRandomizer::RandomizeMaterial() { ApplyMaterialIdx(int(randomMaterials.size())); }

void MaterialRandomizer::ApplyMaterialIdx(int idx) {
    if (randomMaterials.empty()) return;
    int count = int(randomMaterials.size());
    randomMatIdx = idx >= 0 && idx < count ? idx : Random::Range(0, count);
    matToApply = randomMaterials[size_t(randomMatIdx)];
    ApplyMaterial();
}

void MaterialRandomizer::ApplyMaterial() {
    for (const MeshRandomizer& one : meshes) {
        for (int slot : one.materialIndex) {
            // A set mesh takes the material alone; the skinned pair is reached only without it.
            if (one.mesh) {
                one.mesh->SetMaterial(slot, matToApply);
                continue;
            }
            if (one.skinnedMesh) one.skinnedMesh->SetMaterial(slot, matToApply);
            if (one.skinnedMesh && one.skinnedMeshLODLevel1) one.skinnedMeshLODLevel1->SetMaterial(slot, matToApply);
        }
    }
}
