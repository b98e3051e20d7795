/*
 * Leads the player through the chain's quests from kPart on and rewards each without being asked.
 * After initialization, and once the quests required for kPart are claimed, it listens for parts
 * bought, rooms unlocked and orders served, and counts each as one step of the quest that belongs
 * to it. A quest that reaches its goal starts Reward, which waits, claims, shows what was won and
 * calls GoOn for the next one. GoOn also picks up what was done earlier.
 */
#include "quests/FirstDayQuests.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue/stations/LanoraTableScript.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(FirstDayQuests) {
    FIELDS(chain, market, praiseDelay);
}

static constexpr const char *kPart = "first-day-5", *kKitchen = "first-day-6", *kMeal = "first-day-7";

void FirstDayQuests::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Begin(); });
}

void FirstDayQuests::Begin() {
    Ref<QuestManager> quests = QuestManager::Instance();
    if (!quests->GetQuestDataOngoingProgress(kPart)) return;
    // Until then only claims are listened to. RemoveAll comes first so that a repeated Begin
    // leaves a single handler.
    if (!quests->GetQuestNPC(kPart)->IsQuestsNeededCompleted()) {
        quests->OnQuestClaimed.RemoveAll(this);
        return quests->OnQuestClaimed.Add(this, &FirstDayQuests::QuestClaimed);
    }
    quests->OnAddProgress.Add(this, &FirstDayQuests::ProgressMade);
    LanoraManager::Instance()->OnOrderServed.Add(this, &FirstDayQuests::OrderServed);
    LanoraUpgradeManager::Instance()->OnRoomUnlocked.Add(this, &FirstDayQuests::RoomUnlocked);
    for (const auto& stall : market->GetAllInChildren<OnTriggerBuyBuildItem>(true)) {
        stall->OnItemBought.Add(this, &FirstDayQuests::PartBought);
    }
    GoOn();
}

/// A moment later: others hear of the same quest.
void FirstDayQuests::QuestClaimed(std::string) {
    if (!QuestManager::Instance()->GetQuestNPC(kPart)->IsQuestsNeededCompleted()) return;
    // The handler goes before the wait, so further claims in the meantime can't schedule a second
    // Begin, which would subscribe everything twice.
    QuestManager::Instance()->OnQuestClaimed.RemoveAll(this);
    Tween::Later(object(), praiseDelay, [this] { Begin(); });
}

void FirstDayQuests::GoOn() {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestData* data = quests->GetQuestDataOngoingProgress(kPart);
    if (!data) return;
    std::string current = data->QuestID;
    if (data->IsQuestComplete()) {
        // Complete but unclaimed, as after a save made between the goal and the claim.
        StartRoutine(Reward(current));
        return;
    }
    if (!data->IsQuestStarted()) {
        // Whoever follows somebody else's quest goes on with that.
        const QuestNPC* followed = quests->GetQuestNPC(OfflineDataManager::Instance()->playerMarkedQuestID);
        // Looked up before StartQuest, which may move the mark to the new quest.
        bool isBusy = followed && !IsOurs(followed->QuestID) && !quests->GetQuestData(followed->QuestID)->isClaimed;
        quests->StartQuest(current);
        if (isBusy) MapScreenScript::Instance()->SetMapMarkerForQuest(*followed);
        quests->PlayQuestStartSFX(current);
    }
    // The room may have been unlocked before its quest began. Progress is ignored unless that
    // quest is started and incomplete, so this does nothing during the others.
    if (LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur)) Done(kKitchen);
}

void FirstDayQuests::Done(const char* quest) { QuestManager::Instance()->AddQuestProgress(quest, 1); }

bool FirstDayQuests::IsOurs(const std::string& quest) const {
    return std::ranges::find(chain->questNPCs, quest, &QuestNPC::QuestID) != chain->questNPCs.end();
}

void FirstDayQuests::ProgressMade(std::string quest) {
    if (IsOurs(quest) && QuestManager::Instance()->IsQuestComplete(quest)) StartRoutine(Reward(quest));
}

// The ID is taken by value because the routine outlives its caller during the wait.
Routine FirstDayQuests::Reward(std::string quest) {
    co_await Seconds(praiseDelay);
    Ref<QuestManager> quests = QuestManager::Instance();
    std::vector<RewardData> rewards = quests->GetQuestRewards(quest);
    Ref<PopupTextManager> notices = PopupTextManager::Instance();
    quests->ClaimCompletedQuest(quest);
    AudioManager::Instance()->PlaySFX("Quest Finish");
    if (quests->GetQuestNPC(quest)->useClaimRewardScreen) {
        GameUIScreensManager::Instance()->OpenRewardScreen(rewards);
    } else {
        notices->topPopup->AddNotify("quest-done", quests->GetQuestNPC(quest)->questNameStringID, true, "tick");
        for (const RewardData& reward : rewards) notices->itemObtainPopup->AddNotify(reward.spriteImg(), reward.RewardAmount);
    }
    // Only after the claim does the lookup in GoOn move past this quest.
    GoOn();
}

// --- the deeds

void FirstDayQuests::PartBought() { Done(kPart); }

void FirstDayQuests::RoomUnlocked(LanoraRoomIDEnum room) {
    if (room == LanoraRoomIDEnum::Lt1Dapur) Done(kKitchen);
}

void FirstDayQuests::OrderServed(Ref<CustomerScript>) { Done(kMeal); }
