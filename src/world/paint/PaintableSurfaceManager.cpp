/*
 * Turns the listed surfaces into save records and gives them their paint back on loading, matched
 * by surfaceID.
 */
#include "world/paint/PaintableSurfaceManager.h"

#include "persistence/OfflineDataManager.h"
#include "world/paint/PaintableSurfaceScript.h"

DESCRIBE(PaintableSurfaceManager) { FIELDS(paintableSurfacesList); }

std::vector<PaintableSurfaceSaveData> PaintableSurfaceManager::Save() const {
    std::vector<PaintableSurfaceSaveData> records;
    for (const auto& surface : paintableSurfacesList) records.push_back({surface->surfaceID, surface->appliedPaintID});
    return records;
}

void PaintableSurfaceManager::Load(const std::vector<PaintableSurfaceSaveData>& saveData) {
    for (const auto& surface : paintableSurfacesList) {
        // The first matching record counts.
        auto record = std::find_if(saveData.begin(), saveData.end(),
                                   [&](const auto& one) { return one.surfaceID == surface->surfaceID; });
        // A surface without a record is still called, with an empty id, rather than skipped.
        surface->ApplyPaint(record == saveData.end() ? std::string() : record->appliedPaintID);
    }
}

void PaintableSurfaceManager::LoadFrom(OfflineDataManager& hub) { Load(hub.paintableSurfaceDataList); }

// Goes through the hub's own method instead of replacing its list, which also holds other scenes'
// surfaces.
void PaintableSurfaceManager::SaveTo(OfflineDataManager& hub) { hub.SavePaintableSurfaceData(Save()); }
