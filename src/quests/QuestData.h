// What the player has achieved in each quest. Not described: the save keeps Quest_Data records.
#pragma once

#include <string>
#include <vector>

struct QuestData {
    std::string QuestID;
    int CurrentProgress = -1;  ///< -1: not started
    int maxProgress = 1;       ///< at which it is complete
    bool isClaimed = false;    ///< its rewards were taken

    void AddProgress(int val) { CurrentProgress += val; }
    bool IsQuestComplete() const { return CurrentProgress >= maxProgress; }
    bool IsCompletedQuestClaimed() const { return isClaimed; }
    bool IsQuestStarted() const { return CurrentProgress >= 0 || isClaimed; }
};

/// One chain's quests, in the order of the chain.
struct QuestDataHolder {
    std::string questChain;
    std::vector<QuestData> QuestDatas;

    const QuestData* GetQuestData(const std::string& id) const;  ///< null when it isn't in the chain
};
