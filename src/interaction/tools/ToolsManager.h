// The player's tools and how good they are. Each tier of a tool is an item of its own, which lies in a fixed slot of
// the hand behind the hotbar.
#pragma once

#include "core/language/TextKey.h"
#include "core/SingletonSceneSpecific.h"
#include "items/ItemPrice.h"
#include "persistence/ISaved.h"

struct ToolsSaveData;

namespace BuildSystem {
class BuildItem;
}

class ToolsManager : public SingletonSceneSpecific<ToolsManager>, public ISaved {
    COMPONENT(ToolsManager, SingletonSceneSpecific);

  public:
    CLASS_ENUM(ToolTypeEnum, Brush = 0, Scissor = 1, Bat = 2, WateringCan = 3);

    struct ToolsTiers {
        RECORD(ToolsTiers);
        std::string itemData;   ///< id of the item
        ItemPrice unlockPrice;
        std::string deed;       ///< to have it, for quests
    };

    struct ToolsContainerClass {
        RECORD(ToolsContainerClass);
        ToolTypeEnum typeEnum = ToolTypeEnum::Brush;
        int slotIdx = 0;        ///< in the hand
        std::vector<ToolsTiers> tiers;
        int defaultTier = -1;   ///< -1: locked at first
        TextKey upgradeAttributeStringID, upgradeDescStringID;

        int currTier = -1;      ///< -1: locked

        bool IsLocked() const { return currTier < 0; }
        bool IsAtLastTier() const { return currTier >= int(tiers.size()) - 1; }
        Asset<BuildSystem::BuildItem> GetTool(int tier) const;  ///< empty for a tier that there isn't
        Asset<BuildSystem::BuildItem> GetCurrTool() const { return GetTool(currTier); }  ///< empty while locked
        const ToolsTiers* GetNextTierStats() const;         ///< null at the last one
        void RefreshToolInInventory() const;
    };

    std::vector<ToolsContainerClass> toolsList;

    /// The start-up push; counts once.
    void Load(const std::vector<ToolsSaveData>& saveData);
    std::vector<ToolsSaveData> Save() const;

    void UnlockTool(ToolTypeEnum typeEnum);   ///< for money
    bool UpgradeTool(ToolTypeEnum typeEnum);  ///< for money
    /// Whoever waits for a really good broom hears of it; also when it was bought before they asked.
    void ReportDeeds();
    int GetToolCurrTier(ToolTypeEnum toolType) const;  ///< -1 when locked or unknown
    void ResetToolsTier(int tierToReset);

    SaveTurn Turn() const override { return SaveTurn::Tools; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  private:
    ToolsContainerClass* Find(ToolTypeEnum type);
    bool hasInit = false;
};
