// Owns all quests and what the player has achieved in them.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "quests/QuestStatBuff.h"

class QuestManager : public SingletonSceneSpecific<QuestManager> {
    COMPONENT(QuestManager, SingletonSceneSpecific);

  public:
    /// The tutorial chapter runs: nothing is saved, and much is closed to the player.
    bool isInTutorial = false;
    /// The same for those who may run in a scene without quests.
    static bool IsTutorialRunning() { return HasInstance() && Instance()->isInTutorial; }
    Event<std::string> OnQuestClaimed;  ///< with the quest's id

    Event<QuestStatBuffTypeEnum> OnTotalStatBuffChanged;

    /// All its steps are done; false for an unknown id.
    bool IsQuestComplete(const std::string& id) const;
    /// Completed, and its reward taken; false for an unknown id.
    bool IsCompletedQuestClaimed(const std::string& id) const;
    /// One step in `quest`, once the one before it was claimed.
    void AddProgressInTurn(const std::string& before, const std::string& quest);
    /// Day or night began: markers of quests that can't be done now go.
    void CheckClearAllQuestMarker() {}
    /// Nothing for a quest that wasn't started, or whose reward was taken.
    void AddQuestProgress(const std::string& id, int val);
    /// As if the tutorial had been played to its end. The caller saves, and leaves the scene.
    void SkipTutorial();
    /// The same for every quest that the player knows; without rewards.
    void SkipAllQuests();
    /// What claimed quests give for good: at most one of points and one in percent.
    std::vector<QuestStatBuff> GetStatBuff(QuestStatBuffTypeEnum type) const;

  private:
    std::vector<QuestStatBuff> totalStatBuff;
};
