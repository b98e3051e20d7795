/*
 * Gives a model the material of its paint id, at start or when an item's properties arrive.
 */
#include "world/paint/PaintCanScript.h"

#include "engine/render/ModelRenderer.h"
#include "world/paint/PaintColorManager.h"

DESCRIBE(PaintCanScript) { FIELDS(paintID, mesh, matIdx); }
DESCRIBE(PaintApplyMaterialModel) { FIELDS(paintID, mesh, matIdx); }

void PaintCanScript::SetItemProperties(const std::string& itemProperties) {
    // Empty properties leave the present paint as it is.
    if (itemProperties.empty() || !mesh) return;
    paintID = itemProperties;
    PaintColorManager::Show(paintID, mesh, matIdx);
}

void PaintApplyMaterialModel::OnStarted() { PaintColorManager::Show(paintID, mesh, matIdx); }
