// The paints that a scene knows. Cans, samples and painted surfaces all take their look from here.
#pragma once

#include "core/SceneInstance.h"
#include "engine/render/Palette.h"

namespace engine {
class Material;
class ModelRenderer;
class Texture;
}  // namespace engine

struct PaintTextureColor {
    RECORD(PaintTextureColor);
    std::string paintID;
    Asset<Texture> texture;
    Paint color;
    Asset<Material> mat;  ///< what a painted slot shows
};

class PaintColorManager : public SceneInstance<PaintColorManager> {
    COMPONENT(PaintColorManager, SceneInstance);

  public:
    std::vector<PaintTextureColor> paintColors;

    const PaintTextureColor* GetPaint(const std::string& id) const;  ///< null when there is none
    /// Nothing changes when the paint, the renderer or the slot isn't there.
    static void Show(const std::string& paintID, const Ref<ModelRenderer>& mesh, int matIdx);
};
