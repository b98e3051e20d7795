// What guests owe who have played and not paid yet. They are gone when the player quits or leaves the town; their money
// comes as soon as the venue is there again.
#pragma once

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"

class UnpaidBills : public SceneInstance<UnpaidBills>, public ISaved {
    COMPONENT(UnpaidBills, SceneInstance);

  public:
    SaveTurn Turn() const override { return SaveTurn::Venue; }  // after the money
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;
};
