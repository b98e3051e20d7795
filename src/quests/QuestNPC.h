// Quests as designers write them: a file of assets/quests/ is a chain, whose quests follow one another.
// Nothing here changes while the game runs; what the player achieved is QuestData.
#pragma once

#include "core/Gender.h"
#include "engine/ui/Sprite.h"
#include "items/RewardData.h"
#include "quests/QuestAvailableTime.h"
#include "quests/QuestMarkableIDEnum.h"
#include "quests/QuestStatBuff.h"

namespace BuildSystem {
class BuildItem;
}
enum class LanoraRoomIDEnum : int;

ENUM(QuestType, MainQuest = 0, SideQuest = 1, RelationshipQuest = 2);
ENUM(QuestObjectiveIconType, None = 0, Lp = 1, Crystal = 2, Items = 3, CustomIcons = 4);
ENUM(QuestMarkableTypeEnum, Markable = 0, ShowOnHUDOnly = 1, NotMarkable = 2);
ENUM(QuestPlatformEnum, All = 0, PcOnly = 1, MobileOnly = 2);

/// Where a quest's marker points in one scene.
struct QuestMarkableContainer {
    RECORD(QuestMarkableContainer);
    std::string sceneLocation;
    QuestMarkableIDEnum markableTargetIDEnum = QuestMarkableIDEnum::ch0Ivan;
};

struct QuestNPC {
    RECORD(QuestNPC);
    std::string QuestID;  ///< unique among all chains, with a hyphen: "napos-17"
    int MaxProgress = 1;  ///< at which it is complete
    std::vector<std::string> counts;  ///< deeds, each of which is a step once the quest has begun
    std::string awaits;  ///< an event of the venue, "food-order" or "stain": it comes soon while the quest wants something done
    QuestObjectiveIconType objIconType = QuestObjectiveIconType::None;
    std::vector<Asset<BuildSystem::BuildItem>> objIconBuildItems;  ///< at most 4
    std::vector<Asset<Sprite>> customIconQuest;                    ///< at most 4
    TextKey questNameStringID, questDescStringID;
    bool hideProgress = false;  ///< no counter; its start takes no place on the HUD
    bool questProgressedBySleeping = false;
    bool isPlayStartQuestSFX = true;
    bool isPlayFinishQuestSFX = true;  ///< only without a reward screen, which has a sound of its own
    int minLevelRequirement = 0;        ///< the player's level
    QuestAvailableTime availableTime = QuestAvailableTime::AllTheTime;
    // the journal
    bool showQuestOnQuestLog = true;
    bool showDetailsOnUpcomingQuest = true;
    QuestType questType = QuestType::MainQuest;  ///< that of the first quest is the chain's
    std::vector<std::string> showOnQuestLogWhenTheseQuestsDone;
    bool hideBasedOnLanoraRoomUnlocked = false;
    LanoraRoomIDEnum showOnQuestLogWhenThisRoomUnlocked{};
    bool hideBasedOnGender = false;
    Gender showOnQuestLogIfPlayerGender = Gender::Male;
    QuestPlatformEnum showOnlyOnSpecificPlatform = QuestPlatformEnum::All;
    // the end
    bool useClaimRewardScreen = false;
    std::vector<RewardData> rewards;
    float usualRewards = 1;      ///< how many times it also gives the chain's usual XP and Lp
    std::vector<QuestStatBuff> statBuffOnComplete;  ///< in place of those that earlier quests of the chain gave
    // the map
    QuestMarkableTypeEnum markableType = QuestMarkableTypeEnum::Markable;
    std::vector<QuestMarkableContainer> markableList;
    std::string NextQuestID;  ///< empty: the last one

    const std::vector<RewardData>& Rewards() const { return rewards; }
    void AddReward(RewardTypeEnum type, float amount);
    bool IsQuestAvailableTime() const;
    bool IsQuestsNeededCompleted() const;  ///< those after which the journal shows it
    bool IsRequiredRoomUnlocked() const;
    bool IsGenderPlayerSuitable() const;
    bool IsShowOnThisPlatform() const { return showOnlyOnSpecificPlatform != QuestPlatformEnum::PcOnly; }
    std::vector<Asset<Sprite>> GetQuestIcons() const;
    std::string GetItemNamesString() const;  ///< "Chair, Table", in the player's language
};

/// A chain. Most of its quests' fields follow from the file: assets/quests/README.md tells which.
class QuestNPCHolder : public DataAsset {
    DATA_ASSET(QuestNPCHolder, DataAsset);

  public:
    TextKey questChainStringID;  ///< its id, and the key of its name
    Asset<Sprite> questChainIcon;
    std::vector<QuestNPC> questNPCs;  ///< in order, at least one
    // For all its quests.
    QuestType questType = QuestType::MainQuest;
    int usualXP = 0, usualLp = 0;  ///< as the player gets them
    int journalPlace = 100;      ///< among the chains of its kind, lower ones first

    /// All chains of the game, in the journal's order.
    static std::vector<Asset<QuestNPCHolder>> FindAll();
    void OnLoaded() override;

    float GetChainCompletionPercentage() const;  ///< 0..1, of claimed quests
    // What its quests give for good, for the bar that shows how far the player has come.
    std::vector<float> GetBuffPositions() const;  ///< 0..1 along the chain
    std::vector<std::vector<QuestStatBuff>> GetBuffList() const;
};
