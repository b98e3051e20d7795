// Owns all quests, and what the player has achieved in them.
//
//     auto quests = QuestManager::Instance();
//     quests->StartQuest("first-2");              // and follow it on the HUD
//     quests->AddQuestProgress("first-2", 1);     // nothing unless it was started and isn't complete
//     if (quests->IsQuestComplete("first-2")) quests->ClaimCompletedQuest("first-2");
//     quests->MarkNextQuest("first-2", "first-3", true);
//
// Whoever has to do with something that quests ask for knows none of them: it says what was done.
//
//     QuestManager::ReportDeed(kThugBeaten);  // counts for each chain's current quest that "counts" it
//
// An id that no chain has is no error: questions answer false, null or empty, and changes do nothing.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "core/language/SubstituteText.h"
#include "engine/render/Palette.h"
#include "persistence/ISaved.h"
#include "quests/Deed.h"
#include "quests/QuestData.h"
#include "quests/QuestStatBuff.h"

class QuestNPCHolder;
struct QuestNPC;
struct Quest_Data;
struct RewardData;
namespace engine {
class Sprite;
}

/// What was last said of a quest's task where its story is.
struct ToldTask {
    int state = 0;                ///< of the quest at that moment
    bool isYetToBeGiven = false;
    std::string text;             ///< its key
    std::vector<SubstituteText> texts;
};

class QuestManager : public SingletonSceneSpecific<QuestManager>, public ISaved {
    COMPONENT(QuestManager, SingletonSceneSpecific);

  public:
    // --- settings
    std::vector<Asset<QuestNPCHolder>> _questNPCHolderList;  ///< the chains, in the journal's order; all of assets/quests when empty
    // Colours of marked words in the journal and on the HUD.
    Paint questLogItemColor, questLogNPCColor, questLogNormalColor, questLogImportantColor, questLogPlaceColor,
        questLogLpColor, questLogCrystalColor;
    Paint questHUDItemColor, questHUDNPCColor, questHUDNormalColor, questHUDImportantColor, questHUDPlaceColor,
        questHUDLpColor, questHUDCrystalColor;

    // --- events, with the quest's id
    Event<std::string> OnQuestStart;
    Event<std::string> OnAddProgress;  ///< after OnQuestFinish, when the step completed the quest
    Event<std::string> OnQuestFinish;  ///< complete, not yet claimed
    Event<std::string> OnQuestClaimed;
    Event<std::string> OnQuestCompletedBySleeping;
    Event<std::string> OnNewQuestLevelReached;  ///< the player may begin it from now on
    Event<QuestStatBuffTypeEnum> OnTotalStatBuffChanged;

    // --- state
    /// The tutorial chapter runs: nothing is saved, and much is closed to the player.
    bool isInTutorial = false;
    /// The same for those who may run in a scene without quests.
    static bool IsTutorialRunning() { return HasInstance() && Instance()->isInTutorial; }
    /// For those who begin in the middle, to try things out: a new game begins after the tutorial.
    static bool newGamesAreTaught;
    std::vector<QuestDataHolder> QuestDatas;  ///< one for each chain, in the same order

    std::map<std::string, ToldTask> toldTasks;  ///< for scenes without stories: they say the same

    // --- the save
    void LoadQuestData(const std::vector<Quest_Data>& saved);  ///< once
    void SaveQuestData() const;                                ///< into the hub

    // --- the way of a quest
    /// Begins it, if need be, and marks it.
    void StartQuest(const std::string& id);
    void AddQuestProgress(const std::string& id, int val);
    void SetQuestProgressValue(const std::string& id, int val);
    /// Something was done that quests may count. Nothing without a manager.
    static void ReportDeed(const std::string& deed, int times = 1);
    void DeedDone(std::string deed) { ReportDeed(deed); }  ///< for data
    /// Gives the rewards and saves. The caller knows that it is complete and wasn't claimed.
    void ClaimCompletedQuest(const std::string& id);
    /// As if it had never begun.
    void ResetQuestProgress(const std::string& id);
    /// The player slept: quests that wait for that are done, one in each chain.
    void CompleteCurrentSleepQuests();
    void LeveledUpCheckQuest(int playerLevel);
    /// As if the tutorial had been played to its end. The caller saves, and leaves the scene.
    void SkipTutorial();
    /// As if the player stood before this quest: all that it needs is done, without rewards. For trying stories out.
    void SkipBefore(const std::string& id);
    /// The same for every quest; without rewards.
    void SkipAllQuests();

    // --- questions
    const std::vector<Asset<QuestNPCHolder>>& QuestNPCHolderList() const { return _questNPCHolderList; }
    const QuestNPC* GetQuestNPC(const std::string& id) const;
    const QuestData* GetQuestData(const std::string& id) const;
    const QuestDataHolder* GetQuestDataHolder(const std::string& questChainId) const;
    std::vector<QuestData> GetAllQuestDatas() const;
    std::string GetQuestChainName(const std::string& id) const;  ///< the id of its chain
    /// The first quest from this one on that wasn't claimed; null when all were.
    const QuestData* GetQuestDataOngoingProgress(const std::string& id) const;
    std::string GetQuestNext(const std::string& id) const;
    bool IsQuestStarted(const std::string& id) const;
    /// A quest that has begun, and still wants something done, waits for this event of the town.
    static bool IsAwaited(const std::string& eventID);
    /// A quest that has begun asks for it. Of a newcomer everything is needed.
    bool IsItemNeeded(const std::string& itemID) const;
    bool IsQuestComplete(const std::string& id) const;  ///< all its steps are done
    bool IsCompletedQuestClaimed(const std::string& id) const;
    bool IsQuestLevelRequirementMet(const std::string& id) const;
    bool IsQuestAvailableTime(const std::string& id) const;
    bool IsHideQuestProgress(const std::string& id) const;
    bool IsQuestPlayStartSFX(const std::string& id) const;
    bool IsQuestPlayFinishSFX(const std::string& id) const;
    bool IsQuestProgressedBySleeping(const std::string& id) const;
    std::vector<Asset<Sprite>> GetQuestIcon(const std::string& id) const;
    std::vector<RewardData> GetQuestRewards(const std::string& questID) const;
    std::string GetQuestDescriptionsStringID(const std::string& id) const;
    void PlayQuestStartSFX(const std::string& questID) const;
    void PlayQuestFinishSFX(const std::string& questID) const;

    // --- the mark on the map and the HUD
    /// True when the mark was on this quest and was taken away. Unless forced, it stays while the quest can be done.
    bool CheckClearQuestMarker(const std::string& id, bool clearEvenIfAllTheTime) const;
    bool CheckClearQuestMarker(const QuestNPC& questNPC, bool clearEvenIfAllTheTime) const;
    /// Day or night began: the mark of a quest that can't be done now goes.
    void CheckClearAllQuestMarker() const;
    /// From a finished quest to the next, unless the player follows another one.
    void MarkNextQuest(const std::string& prevQuestID, const std::string& nextQuestID, bool clearIfNextQuestIsEmpty) const;

    // --- what claimed quests give for good
    void CalculateTotalStatBuff();
    void CheckAndCalculateStatBuff(const QuestNPC& npc);
    void CheckAndCalculateStatBuff(const std::string& questID);
    /// At most one of points and one in percent.
    std::vector<QuestStatBuff> GetStatBuff(QuestStatBuffTypeEnum type) const;

    // --- what a quest's description is shown with: the colours, and {NAMA_ITEM}, the names of its items
    std::vector<SubstituteText> QuestLogTexts(const QuestNPC& quest) const;
    std::vector<SubstituteText> QuestHUDTexts(const QuestNPC& quest) const;

    SaveTurn Turn() const override { return SaveTurn::Quests; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager&) override;

  protected:
    void InitializeAwake() override;

  private:
    void Begin(QuestData& data);
    void MarkTutorialDone();
    QuestData* Find(const std::string& id);
    void ChangeProgress(const std::string& id, int val, bool isAdded);
    void CatchUp();  ///< with what earlier versions of the game didn't count

    std::vector<QuestStatBuff> totalStatBuff;
    bool hasLoadedSave = false;
};
