/*
 * Keeps a renderer in the shared list of shown models while it is enabled, and answers which mesh,
 * material and colour hold for each slot. Looks come from two lists, the public materials and the
 * private slots_ with this renderer's own changes. Either may be shorter than the mesh's slot
 * count, so readers check the index against the list and setters against the mesh. Without a mesh
 * there are no slots, and setters for a single slot do nothing.
 */
#include "engine/render/ModelRenderer.h"

#include "engine/WorldState.h"
#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(ModelRenderer) {
    FIELDS(model, materials, tint, castShadows, receiveShadows, atAnyDistance);
    OPERATIONS(SetModel, SetMaterials, SetTint);
}

// Returns true only after asking for the far mesh; without a model, or with all meshes there, it
// returns false at once.
[[maybe_unused]] static const int ahead = detail::PrepareAhead("ModelRenderer", [](Component& component) {
    const Asset<Model>& model = static_cast<ModelRenderer&>(component).model;
    if (!model || model->HasAllMeshes()) return false;
    model->GetFarMesh();
    return true;
});

void ModelRenderer::OnEnabled() {
    auto& models = Shown::Get().models;
    place_ = int(models.size());
    models.push_back({this});
}

void ModelRenderer::OnDisabled() {
    Shown& shown = Shown::Get();
    if (shown.models[size_t(place_)].inStillShadows || shown.models[size_t(place_)].joinsStillShadows) shown.stillShadowsStale = true;
    // The last entry fills the gap: with five entries and place 1, entry 4 lands at 1 and its
    // renderer must learn the new place. The shadow flags are read first because this overwrites
    // them.
    shown.models[size_t(place_)] = shown.models.back();
    shown.models[size_t(place_)].renderer->place_ = place_;
    shown.models.pop_back();
    place_ = -1;
}

const std::shared_ptr<Mesh>& ModelRenderer::GetMesh() const {
    // Callers get a reference, so the empty pointer has to outlive the call.
    static const std::shared_ptr<Mesh> none;
    return model ? model->GetMesh() : none;
}

const std::shared_ptr<Mesh>& ModelRenderer::GetCoarseMesh() const {
    return model ? model->GetCoarseMesh() : GetMesh();
}

const std::shared_ptr<Mesh>& ModelRenderer::GetFarMesh() const {
    return model ? model->GetFarMesh() : GetMesh();
}

int ModelRenderer::SlotCount() const { return GetMesh() ? GetMesh()->SlotCount() : 0; }

Asset<Material> ModelRenderer::GetMaterial(int slot) const {
    return slot >= 0 && slot < int(materials.size()) ? materials[size_t(slot)] : Asset<Material>();
}

void ModelRenderer::SetMaterial(int slot, Asset<Material> material) {
    if (slot < 0 || slot >= SlotCount()) return;
    if (slot >= int(materials.size())) materials.resize(size_t(slot) + 1);
    materials[size_t(slot)] = std::move(material);
}

void ModelRenderer::SetMaterials(Asset<Material> material) { materials.assign(size_t(SlotCount()), material); }

ModelRenderer::Slot* ModelRenderer::OwnSlot(int slot) {
    if (slot < 0 || slot >= SlotCount()) return nullptr;
    if (slot >= int(slots_.size())) slots_.resize(size_t(slot) + 1);
    return &slots_[size_t(slot)];
}

void ModelRenderer::SetSlotColor(int slot, std::optional<Color> color) {
    if (Slot* own = OwnSlot(slot)) own->color = color;
}

void ModelRenderer::SetSlotTexture(int slot, std::shared_ptr<Texture> texture) {
    if (Slot* own = OwnSlot(slot)) own->texture = std::move(texture);
}

Color ModelRenderer::SlotColor(int slot) const {
    if (slot >= 0 && slot < int(slots_.size()) && slots_[size_t(slot)].color) return *slots_[size_t(slot)].color;
    Asset<Material> material = GetMaterial(slot);
    return material ? Color(material->color) : Color();
}

Bounds ModelRenderer::GetBounds() const {
    return GetMesh() ? GetMesh()->bounds.Moved(object()->WorldMatrix()) : Bounds();
}

}  // namespace engine
