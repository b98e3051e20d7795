// Shows a model, or a mesh made by code, where its object is.
#pragma once

#include <optional>
#include <vector>

#include "engine/Component.h"
#include "engine/Looks.h"
#include "engine/Space.h"
#include "engine/render/Material.h"
#include "engine/render/Model.h"

namespace engine {

class ModelRenderer : public Component, public HasColor {
    COMPONENT(ModelRenderer, Component);

  public:
    Asset<Model> model;
    std::vector<Asset<Material>> materials;  ///< by slot; an empty one leaves the model as it is
    Paint tint;                 ///< over everything; an alpha below 1 makes it see-through
    bool castShadows = true;
    bool receiveShadows = true;
    bool atAnyDistance = false; ///< seen wherever there is sky, however short the view: mountains, the sea

    const std::shared_ptr<Mesh>& GetMesh() const;
    // For far away and for very far.
    const std::shared_ptr<Mesh>& GetCoarseMesh() const;
    const std::shared_ptr<Mesh>& GetFarMesh() const;
    void SetModel(Asset<Model> value) { model = std::move(value); }

    // --- slots; those that the model doesn't have are ignored
    int SlotCount() const;
    Asset<Material> GetMaterial(int slot) const;  ///< empty when the slot has none
    void SetMaterial(int slot, Asset<Material> material);
    void SetMaterials(Asset<Material> material);  ///< in every slot
    /// This renderer's own changes, over the material's. None goes back to it.
    void SetSlotColor(int slot, std::optional<Color> color);
    void SetSlotTexture(int slot, std::shared_ptr<Texture> texture);
    Color SlotColor(int slot) const;  ///< as shown: its own, else the material's, else white

    Color GetColor() const override { return tint; }
    void SetColor(Color color) override { tint = color; }
    void SetTint(Paint color) { tint = color; }

    /// In the world.
    Bounds GetBounds() const;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class Renderer;
    struct Slot {
        std::optional<Color> color;
        std::shared_ptr<Texture> texture;
    };
    Slot* OwnSlot(int slot);  ///< null when the model doesn't have it
    std::vector<Slot> slots_;
    int place_ = -1;  ///< in the renderer's list
};

}  // namespace engine
