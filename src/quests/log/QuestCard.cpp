/*
 * Fills one quest's entry in the journal from what the QuestManager holds. A card keeps the
 * quest's ID rather than the quest and looks the rest up on each refresh, so AssignCard has to run
 * before UpdateStatus or UpdateProgress. UpdateStatus takes the status from its caller, decides
 * what is visible and whether the quest can be marked, then calls UpdateProgress and
 * SetTrackedIndicator.
 */
#include "quests/log/QuestCard.h"

#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/log/QuestJournal.h"
#include "quests/log/QuestTask.h"

DESCRIBE(QuestCard) {
    FIELDS(npcIcon, questName, questDescription, objectiveImages, progressPanel, questProgress, questProgressBar, dayTimeImage,
           nightTimeImage, inactivePanel, markQuestButton, trackedIndicator, objectiveProgressPanel, levelLockedPanel,
           levelLockedText);
    OPERATIONS(OnMarkClicked);
}

// The ID has to be one the manager knows, since the result is dereferenced at once.
const QuestNPC& QuestCard::Quest() const { return *QuestManager::Instance()->GetQuestNPC(questID); }

void QuestCard::AssignCard(const QuestNPC& quest, const Asset<Sprite>& chainIcon) {
    questID = quest.QuestID;
    npcIcon->SetSprite(chainIcon);
    npcIcon->object()->SetActive(bool(chainIcon));
    // A quest for any hour shows both images; one for the night alone loses the day image, and the
    // other way round.
    dayTimeImage->SetActive(quest.availableTime != QuestAvailableTime::NighttimeOnly);
    nightTimeImage->SetActive(quest.availableTime != QuestAvailableTime::DaytimeOnly);
    levelLockedText->SetStringIDText("questlog-level-locked", {"{lvl}", std::to_string(quest.minLevelRequirement)});
}

void QuestCard::UpdateStatus(QuestCardStatus newStatus) {
    const QuestNPC& quest = Quest();
    // showQuestOnQuestLog overrules the caller: a quest without it stays hidden even when Active
    // is asked for.
    CurrentStatus = quest.showQuestOnQuestLog ? newStatus : QuestCardStatus::Invisible;
    object()->SetActive(CurrentStatus != QuestCardStatus::Invisible);
    if (CurrentStatus == QuestCardStatus::Invisible) return;

    bool isUpcoming = CurrentStatus == QuestCardStatus::Upcoming;
    bool isDone = CurrentStatus == QuestCardStatus::Inactive;
    // A finished quest never counts as locked, even if the player's level is below its
    // requirement.
    bool isLocked = !isDone && !QuestManager::Instance()->IsQuestLevelRequirementMet(questID);
    bool isSecret = isUpcoming && !quest.showDetailsOnUpcomingQuest;
    inactivePanel->SetActive(isDone);
    levelLockedPanel->SetActive(isLocked);
    objectiveProgressPanel->SetActive(!isLocked);
    // SetTrackedIndicator reads this at the end, so it has to be settled before that call.
    canBeMarked = !isDone && !isLocked && quest.markableType != QuestMarkableTypeEnum::NotMarkable;
    npcIcon->SetColor(isSecret ? Color{0, 0, 0, 1} : Color{1, 1, 1, 1});
    if (isSecret) {
        questName->SetStringID("upcoming_quest_name");
        questDescription->SetStringID("upcoming_quest_desc");
    } else {
        questName->SetStringID(quest.questNameStringID);
        ShowQuestTask(*questDescription, quest, QuestManager::Instance()->QuestLogTexts(quest));
    }
    // What is to be done first.
    if (isLocked) questDescription->SetStringIDText("quest-hud-level", {"{lvl}", std::to_string(quest.minLevelRequirement)});
    UpdateProgress();
    SetTrackedIndicator();
}

void QuestCard::UpdateProgress() {
    const QuestNPC& quest = Quest();
    const QuestData& data = *QuestManager::Instance()->GetQuestData(questID);
    bool isShown = !quest.hideProgress && data.IsQuestStarted();
    progressPanel->SetActive(isShown);
    // The empty list makes ShowIcons switch off the images left from an earlier refresh.
    ShowIcons(isShown ? quest.GetQuestIcons() : std::vector<Asset<Sprite>>());
    if (!isShown) return;
    // Once claimed, the text shows the maximum whatever CurrentProgress says: with a maximum of 3
    // it reads "3/3".
    questProgress->SetText(fmt::format("{}/{}", data.isClaimed ? quest.MaxProgress : data.CurrentProgress, quest.MaxProgress));
    // The casts keep the fraction: 1 of 3 gives about 0.33.
    questProgressBar->SetValue(float(data.CurrentProgress) / float(quest.MaxProgress));
}

void QuestCard::ShowIcons(const std::vector<Asset<Sprite>>& icons) {
    for (size_t i = 0; i < objectiveImages.size(); ++i) {
        // With three images and two icons the third image is hidden, as is one whose icon is
        // empty. Icons beyond the number of images aren't shown.
        bool isShown = i < icons.size() && icons[i];
        objectiveImages[i]->object()->SetActive(isShown);
        if (isShown) objectiveImages[i]->SetSprite(icons[i]);
    }
}

void QuestCard::SetTrackedIndicator() {
    // The mark is kept in OfflineDataManager, not in the card, so when it moves, the card that had
    // it must be refreshed as well as the new one.
    const bool isTracked = questID == OfflineDataManager::Instance()->playerMarkedQuestID;
    trackedIndicator->SetActive(isTracked);
    markQuestButton->SetActive(canBeMarked && !isTracked);
}

/// The button is there only while the quest can be marked.
void QuestCard::OnMarkClicked() {
    // The journal is looked up among the parents, so the card has to sit somewhere below one.
    object()->GetInParents<QuestJournal>()->SetMarker(questID);
}
