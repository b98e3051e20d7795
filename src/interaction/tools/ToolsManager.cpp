/*
 * Keeps the current tier of each tool and puts the matching item into the tool's place in the
 * hand. Load sets the tiers once, from the save or else the defaults; after that UnlockTool and
 * UpgradeTool raise them for a price, refresh the hand, send an analytics event and save. They
 * share currTier, where -1 means locked and any other value is an index into tiers.
 */
#include "interaction/tools/ToolsManager.h"

#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "items/UpgradePrice.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Analytics.h"
#include "quests/TierDeeds.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(ToolsManager::ToolsTiers) {
    FIELDS(itemData, unlockPrice, deed);
}

// currTier is left out here: Load sets it from defaultTier or from the save.
DESCRIBE(ToolsManager::ToolsContainerClass) {
    FIELDS(typeEnum, slotIdx, tiers, defaultTier, upgradeAttributeStringID, upgradeDescStringID);
}

DESCRIBE(ToolsManager) {
    FIELDS(toolsList);
    OPERATIONS(UnlockTool, UpgradeTool, ResetToolsTier, ReportDeeds);
}

Asset<BuildSystem::BuildItem> ToolsManager::ToolsContainerClass::GetTool(int tier) const {
    if (tier < 0 || tier >= int(tiers.size())) return {};
    return DataManager::Instance()->GetBuildItemData(tiers[size_t(tier)].itemData);
}

// For a locked tool, at -1, the next tier is index 0, the one that UnlockTool sells. The pointer
// leads into tiers and lasts only as long as that vector is unchanged.
const ToolsManager::ToolsTiers* ToolsManager::ToolsContainerClass::GetNextTierStats() const {
    return IsAtLastTier() ? nullptr : &tiers[size_t(currTier + 1)];
}

void ToolsManager::ToolsContainerClass::RefreshToolInInventory() const {
    using List = InventoryManager::InventoryTypeEnum;
    Ref<InventoryManager> inventory = InventoryManager::Instance();
    if (IsLocked()) {
        inventory->DestroyItem(slotIdx, List::Hand, ItemSourceChangeEnum::System);
    } else {
        inventory->AddItemToSlot(GetCurrTool(), slotIdx, "", List::Hand, ItemSourceChangeEnum::System);
    }
}

void ToolsManager::Load(const std::vector<ToolsSaveData>& saveData) {
    // A second push is ignored, so it can't overwrite tiers bought since the first.
    if (std::exchange(hasInit, true)) return;
    for (ToolsContainerClass& tool : toolsList) {
        tool.currTier = tool.defaultTier;
        for (const ToolsSaveData& saved : saveData) {
            // With three tiers, -1 to 2 are accepted; a record outside that range leaves the
            // default in place. If several valid records name the same tool, the last one counts.
            bool exists = saved.currTier >= -1 && saved.currTier < int(tool.tiers.size());
            if (saved.typeEnum == int(tool.typeEnum) && exists) tool.currTier = saved.currTier;
        }
        tool.RefreshToolInInventory();
    }
}

std::vector<ToolsSaveData> ToolsManager::Save() const {
    std::vector<ToolsSaveData> records;
    for (const ToolsContainerClass& tool : toolsList) records.push_back({int(tool.typeEnum), tool.currTier});
    return records;
}

ToolsManager::ToolsContainerClass* ToolsManager::Find(ToolTypeEnum type) {
    for (ToolsContainerClass& tool : toolsList) {
        if (tool.typeEnum == type) return &tool;
    }
    return nullptr;
}

void ToolsManager::UnlockTool(ToolTypeEnum typeEnum) {
    ToolsContainerClass* tool = Find(typeEnum);
    // The payment stands last in the chain, so it isn't asked for when the tool is unknown,
    // already unlocked or without tiers.
    if (!tool || !tool->IsLocked() || tool->tiers.empty() || !PayForUpgrade(tool->tiers[0].unlockPrice)) return;
    tool->currTier = 0;
    tool->RefreshToolInInventory();
    Analytics::Get().DesignEvent(fmt::format("Tool:{}:Unlock", EnumName(typeEnum)));
    OfflineDataManager::Instance()->SaveAllData();
}

bool ToolsManager::UpgradeTool(ToolTypeEnum typeEnum) {
    ToolsContainerClass* tool = Find(typeEnum);
    if (!tool || tool->IsLocked() || tool->IsAtLastTier() || !PayForUpgrade(tool->GetNextTierStats()->unlockPrice)) return false;
    ++tool->currTier;
    tool->RefreshToolInInventory();
    // The number is the index after the step, so the first upgrade, from 0, reports Tier-1.
    Analytics::Get().DesignEvent(fmt::format("Tool:{}:Upgrade:Tier-{}", EnumName(typeEnum), tool->currTier));
    // Counts on arrival at the last tier; a further call is refused above and adds no progress.
    if (tool->IsAtLastTier()) {
        AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::UpgradeTool, 1);
    }
    OfflineDataManager::Instance()->SaveAllData();
    ReportDeeds();
    return true;
}

void ToolsManager::ReportDeeds() {
    for (const ToolsContainerClass& tool : toolsList) ReportTierDeeds(tool.tiers, tool.currTier);
}

int ToolsManager::GetToolCurrTier(ToolTypeEnum toolType) const {
    for (const ToolsContainerClass& tool : toolsList) {
        if (tool.typeEnum == toolType) return tool.currTier;
    }
    return -1;
}

void ToolsManager::ResetToolsTier(int tierToReset) {
    // Lowers but never raises: given 1, a tool at 3 drops to 1, while one at 0 or locked at -1
    // stays.
    for (ToolsContainerClass& tool : toolsList) tool.currTier = std::min(tool.currTier, tierToReset);
}

void ToolsManager::LoadFrom(OfflineDataManager& hub) { Load(hub.toolsDataList); }

void ToolsManager::SaveTo(OfflineDataManager& hub) { hub.toolsDataList = Save(); }
