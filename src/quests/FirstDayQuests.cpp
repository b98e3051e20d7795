#include "quests/FirstDayQuests.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScreen.h"
#include "venue/stations/LanoraTableScript.h"

DESCRIBE(FirstDayQuests) {
    FIELDS(chain, praiseDelay);
}

static constexpr const char *kStation = "first-day-1", *kOpen = "first-day-2", *kCustomer = "first-day-3",
                            *kPayment = "first-day-4", *kPart = "first-day-5", *kKitchen = "first-day-6",
                            *kMeal = "first-day-7";

void FirstDayQuests::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Begin(); });
}

void FirstDayQuests::Begin() {
    Ref<QuestManager> quests = QuestManager::Instance();
    if (quests->isInTutorial || !quests->GetQuestDataOngoingProgress(kStation)) return;
    Ref<LanoraManager> venue = LanoraManager::Instance();
    quests->OnAddProgress.Add(this, &FirstDayQuests::ProgressMade);
    venue->OnSetupComplete.Add(this, &FirstDayQuests::StationComplete);
    venue->OnLanoraOpenStatusChanged.Add(this, &FirstDayQuests::SignTurned);
    venue->OnBillingAccepted.Add(this, &FirstDayQuests::BillingAccepted);
    venue->OnCustomerPaid.Add(this, &FirstDayQuests::CustomerPaid);
    venue->OnOrderServed.Add(this, &FirstDayQuests::OrderServed);
    LanoraUpgradeManager::Instance()->OnRoomUnlocked.Add(this, &FirstDayQuests::RoomUnlocked);
    if (Ref<PcOpScreen> screen = GameUIScreensManager::Instance()->pcOpScreen) {
        screen->OnOpenPC.Add(this, &FirstDayQuests::OperatorScreenOpens);
    }
    for (const auto& stall : TheWorld().FindAll<OnTriggerBuyBuildItem>(true)) {
        stall->OnItemBought.Add(this, &FirstDayQuests::PartBought);
    }
    GoOn();
}

void FirstDayQuests::GoOn() {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestData* data = quests->GetQuestDataOngoingProgress(kStation);
    if (!data) return;
    std::string current = data->QuestID;
    if (data->IsQuestComplete()) {
        StartRoutine(Reward(current));
        return;
    }
    if (!data->IsQuestStarted()) {
        quests->StartQuest(current);
        quests->PlayQuestStartSFX(current);
    }
    for (const auto& station : LanoraManager::Instance()->Stations(StationKind::PC)) StationComplete(station);
    if (LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur)) Done(kKitchen);
}

void FirstDayQuests::Done(const char* quest) { QuestManager::Instance()->AddQuestProgress(quest, 1); }

void FirstDayQuests::ProgressMade(std::string quest) {
    bool isOurs = std::ranges::find(chain->questNPCs, quest, &QuestNPC::QuestID) != chain->questNPCs.end();
    if (isOurs && QuestManager::Instance()->IsQuestComplete(quest)) StartRoutine(Reward(quest));
}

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
    GoOn();
}

// --- the deeds

void FirstDayQuests::StationComplete(Ref<LanoraTableScript> station) {
    if (station->Kind() == StationKind::PC) Done(kStation);
}

/// The sign is on the operator's screen. Whoever finds it open has nothing to turn.
void FirstDayQuests::OperatorScreenOpens(bool) {
    if (LanoraManager::Instance()->IsLanoraOpen()) Done(kOpen);
}

void FirstDayQuests::SignTurned(bool isOpen) {
    Ref<PcOpScreen> screen = GameUIScreensManager::Instance()->pcOpScreen;
    if (isOpen && screen && screen->object()->IsActive()) Done(kOpen);
}

void FirstDayQuests::BillingAccepted(Ref<CustomerScript>) { Done(kCustomer); }

void FirstDayQuests::CustomerPaid(Ref<CustomerScript>) { Done(kPayment); }

void FirstDayQuests::PartBought() { Done(kPart); }

void FirstDayQuests::RoomUnlocked(LanoraRoomIDEnum room) {
    if (room == LanoraRoomIDEnum::Lt1Dapur) Done(kKitchen);
}

void FirstDayQuests::OrderServed(Ref<CustomerScript>) { Done(kMeal); }
