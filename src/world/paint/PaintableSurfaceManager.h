// Keeps the paint of a scene's surfaces. Those of other scenes stay in the save as they are.
#pragma once

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"

class PaintableSurfaceScript;
struct PaintableSurfaceSaveData;

class PaintableSurfaceManager : public SceneInstance<PaintableSurfaceManager>, public ISaved {
    COMPONENT(PaintableSurfaceManager, SceneInstance);

  public:
    std::vector<Ref<PaintableSurfaceScript>> paintableSurfacesList;

    std::vector<PaintableSurfaceSaveData> Save() const;
    void Load(const std::vector<PaintableSurfaceSaveData>& saveData);

    SaveTurn Turn() const override { return SaveTurn::PaintedSurfaces; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;
};
