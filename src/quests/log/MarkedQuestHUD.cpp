/*
 * Shows the followed quest on the playing screen and keeps it up to date. SetQuestDisplay stores
 * the quest's ID, draws it and subscribes to changes in progress, level, items, language and time
 * of day. The listeners for progress, level and items first check whether the change can matter to
 * this quest. All of them end in RefreshDisplay, which reads the state anew from the QuestManager
 * and sets the colours last.
 */
#include "quests/log/MarkedQuestHUD.h"

#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/Slider.h"
#include "events/DayNightManager.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/log/QuestTask.h"

DESCRIBE(MarkedQuestHUD) {
    FIELDS(questName, questDescription, parentKanan, gridGroup, objectiveBGImages, objectiveImages, progressPanel,
           questProgress, questProgressBar, dayNightPanel, dayIcon, nightIcon, _ribbon, _sliderBG, _sliderFill, _imageBG);
    FIELDS(_ribbonActive, _ribbonInactive, _titleActive, _titleInactive, _titleDescActive, _titleDescInactive,
           _sliderBGActive, _sliderBGInactive, _sliderFillActive, _sliderFillInactive, _imageBGActive, _imageBGInactive);
}

// Can be called again for another quest: each listener is removed before it is added, so one event
// causes one refresh. The listeners look at _questID when they run and so follow the switch by
// themselves.
void MarkedQuestHUD::SetQuestDisplay(const std::string& questID) {
    _questID = questID;
    RefreshDisplay(false);
    Ref<QuestManager> quests = QuestManager::Instance();
    quests->OnAddProgress.Remove(this, &MarkedQuestHUD::AddProgressListener);
    quests->OnAddProgress.Add(this, &MarkedQuestHUD::AddProgressListener);
    quests->OnNewQuestLevelReached.Remove(this, &MarkedQuestHUD::LevelReachedListener);
    quests->OnNewQuestLevelReached.Add(this, &MarkedQuestHUD::LevelReachedListener);
    Ref<InventoryManager> bags = InventoryManager::Instance();  // the task says where to get what is missing
    for (auto* event : {&bags->onListHandItemAdded, &bags->onListHandItemDestroyed, &bags->onListGlobalBagItemAdded,
                        &bags->onListGlobalBagItemDestroyed}) {
        event->Remove(this, &MarkedQuestHUD::ThingsListener);
        event->Add(this, &MarkedQuestHUD::ThingsListener);
    }
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();  // the task names people and places
    hub->onLanguagedChanged.Remove(this, &MarkedQuestHUD::LanguageListener);
    hub->onLanguagedChanged.Add(this, &MarkedQuestHUD::LanguageListener);
    // The clock comes last because this return skips all that follows it.
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    for (Event<>* begins : {&clock->OnDayStartEvent, &clock->OnNightStartEvent}) {
        begins->Remove(this, &MarkedQuestHUD::SetQuestStateListener);
        begins->Add(this, &MarkedQuestHUD::SetQuestStateListener);
    }
}

// With onlyRefreshProgress the name, task text and icons stay as they are, while the bar, the day
// and night panel and the colours are redone. An ID without a quest or its data leaves the display
// unchanged.
void MarkedQuestHUD::RefreshDisplay(bool onlyRefreshProgress) {
    Ref<QuestManager> quests = QuestManager::Instance();
    const QuestNPC* quest = quests->GetQuestNPC(_questID);
    const QuestData* data = quests->GetQuestData(_questID);
    if (!quest || !data) return;
    if (!onlyRefreshProgress) {
        questName->SetStringID(quests->GetQuestChainName(_questID));
        // The order decides what is told first: a missing level hides a wrong time of day, and the
        // task appears only when neither stands in the way.
        if (!quests->IsQuestLevelRequirementMet(_questID)) {
            questDescription->SetStringIDText("quest-hud-level", {"{lvl}", std::to_string(quest->minLevelRequirement)});
        } else if (!quest->IsQuestAvailableTime()) {
            const bool isForNight = quest->availableTime == QuestAvailableTime::NighttimeOnly;
            questDescription->SetStringIDText(isForNight ? "quest-hud-at-night" : "quest-hud-by-day", quests->QuestHUDTexts(*quest));
        } else {
            ShowQuestTask(*questDescription, *quest, quests->QuestHUDTexts(*quest));
        }
        ShowIcons(quest->hideProgress ? std::vector<Asset<Sprite>>() : quest->GetQuestIcons());
    }
    progressPanel->SetActive(!quest->hideProgress && !IsYetToBeGiven(*quest));
    // A count below zero is shown as 0. With 1 of 3 done the text is "1/3" and the bar gets about
    // 0.33.
    int progress = std::max(data->CurrentProgress, 0);
    questProgress->SetText(fmt::format("{}/{}", progress, quest->MaxProgress));
    questProgressBar->SetValue(float(progress) / float(quest->MaxProgress));
    dayIcon->SetActive(quest->availableTime == QuestAvailableTime::DaytimeOnly);
    nightIcon->SetActive(quest->availableTime == QuestAvailableTime::NighttimeOnly);
    dayNightPanel->SetActive(quest->availableTime != QuestAvailableTime::AllTheTime);
    SetQuestState(quest->IsQuestAvailableTime());
}

// Fills the places from the front: with three places and two icons the third is switched off, and
// icons beyond the last place are left out. objectiveBGImages must be at least as long as
// objectiveImages, since both use the same index.
void MarkedQuestHUD::ShowIcons(const std::vector<Asset<Sprite>>& icons) {
    for (size_t i = 0; i < objectiveImages.size(); ++i) {
        bool isShown = i < icons.size() && icons[i];
        objectiveBGImages[i]->SetActive(isShown);
        objectiveImages[i]->object()->SetActive(isShown);
        if (isShown) objectiveImages[i]->SetSprite(icons[i]);
    }
    parentKanan->SetActive(!icons.empty());
    // Sized by the length of the list, so an unset icon in it hides its place but still counts
    // here.
    gridGroup->cell = icons.size() == 1 ? Vec2(72.4f, 96.02f) : icons.size() == 2 ? Vec2(72.4f, 46.1f) : Vec2(49.1f, 38.3f);
}

// Only swaps colours. RefreshDisplay passes just the time of day, so a missing level alone does
// not dim the display.
void MarkedQuestHUD::SetQuestState(bool isActive) {
    _ribbon->SetColor(isActive ? _ribbonActive : _ribbonInactive);
    questName->SetColor(isActive ? _titleActive : _titleInactive);
    questDescription->SetColor(isActive ? _titleDescActive : _titleDescInactive);
    _sliderBG->SetColor(isActive ? _sliderBGActive : _sliderBGInactive);
    _sliderFill->SetColor(isActive ? _sliderFillActive : _sliderFillInactive);
    for (const Ref<Image>& back : _imageBG) back->SetColor(isActive ? _imageBGActive : _imageBGInactive);
}

void MarkedQuestHUD::AddProgressListener(std::string questID) {
    // While the quest is incomplete only the progress is redrawn; once it is complete the task
    // text and icons are redone too.
    if (questID == _questID) RefreshDisplay(!QuestManager::Instance()->GetQuestData(questID)->IsQuestComplete());
}

void MarkedQuestHUD::ThingsListener(int, ItemSourceChangeEnum) {
    const QuestNPC* quest = QuestManager::Instance()->GetQuestNPC(_questID);
    // A change of any item counts, not just of those the quest wants; a quest that lists none
    // skips the redraw.
    if (quest && !quest->objIconBuildItems.empty()) RefreshDisplay(false);
}

void MarkedQuestHUD::LevelReachedListener(std::string questID) {
    if (questID == _questID) RefreshDisplay(false);
}

void MarkedQuestHUD::SetQuestStateListener() {
    if (!_questID.empty()) RefreshDisplay(false);  // it also says when
}

// Needs the full refresh, since one for progress alone leaves the texts in the old language.
void MarkedQuestHUD::LanguageListener(Language) { RefreshDisplay(false); }
