/*
 * Puts a paint on one material slot of a mesh: an object that is handed over yields its paint id,
 * which is recorded, shown, and followed by a request to save.
 */
#include "world/paint/PaintableSurfaceScript.h"

#include "core/sound/AudioManager.h"
#include "engine/render/ModelRenderer.h"
#include "persistence/OfflineDataManager.h"
#include "world/paint/PaintCanScript.h"
#include "world/paint/PaintColorManager.h"

DESCRIBE(PaintableSurfaceScript) {
    FIELDS(surfaceID, appliedPaintID, defaultPaintID, mesh, matIdx);
    // The cast picks the overload that takes an object; the bare name would be ambiguous.
    d.Operation<static_cast<void (Self::*)(Ref<Object>)>(&Self::ApplyPaint)>("ApplyPaint");
}

void PaintableSurfaceScript::ApplyPaint(std::string paintID) {
    if (paintID.empty()) paintID = defaultPaintID;
    // Without an id or a mesh appliedPaintID keeps its last value.
    if (paintID.empty() || !mesh) return;
    appliedPaintID = paintID;
    PaintColorManager::Show(paintID, mesh, matIdx);
}

void PaintableSurfaceScript::ApplyPaint(Ref<Object> can) {
    Ref<PaintCanScript> paint = can ? can->Get<PaintCanScript>() : nullptr;
    if (!paint) return;
    AudioManager::Instance()->PlaySFX("Paint");
    ApplyPaint(paint->paintID);
    OfflineDataManager::Instance()->MarkSaveIsRequired();
}
