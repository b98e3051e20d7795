/*
 * Looks paints up by id and puts their material into one slot of a model. Show is static, so
 * callers need no reference to the manager.
 */
#include "world/paint/PaintColorManager.h"

#include "engine/render/ModelRenderer.h"

DESCRIBE(PaintTextureColor) { FIELDS(paintID, texture, color, mat); }
DESCRIBE(PaintColorManager) { FIELDS(paintColors); }

const PaintTextureColor* PaintColorManager::GetPaint(const std::string& id) const {
    // With duplicate ids the first counts. The pointer lasts only while paintColors is unchanged.
    auto found = std::find_if(paintColors.begin(), paintColors.end(), [&](const auto& one) { return one.paintID == id; });
    return found == paintColors.end() ? nullptr : &*found;
}

void PaintColorManager::Show(const std::string& paintID, const Ref<ModelRenderer>& mesh, int matIdx) {
    const PaintTextureColor* paint = Instance()->GetPaint(paintID);
    if (mesh && paint) mesh->SetMaterial(matIdx, paint->mat);
}
