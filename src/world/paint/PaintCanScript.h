#pragma once

#include "engine/World.h"
#include "interaction/IItemProperties.h"

namespace engine {
class ModelRenderer;
}
using namespace engine;

/// A can of paint, which shows what is in it.
class PaintCanScript : public Component, public IItemProperties {
    COMPONENT(PaintCanScript, Component);

  public:
    std::string paintID;
    Ref<ModelRenderer> mesh;
    int matIdx = 0;

    std::string GetItemProperties() const override { return paintID; }
    void SetItemProperties(const std::string& itemProperties) override;

  protected:
    void OnStarted() override { SetItemProperties(paintID); }
};

/// A model in the colour of a paint: samples, brushes.
class PaintApplyMaterialModel : public Component {
    COMPONENT(PaintApplyMaterialModel, Component);

  public:
    std::string paintID;
    Ref<ModelRenderer> mesh;
    int matIdx = 0;

  protected:
    void OnStarted() override;
};
