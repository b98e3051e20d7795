/*
 * Ties an object in the world to one quest. Refresh shows it only while that quest is current and
 * open; Use and Enter then report to the story above it in the hierarchy. Use may run through a
 * fade before Done, while Enter reports at once, and a spot with `begins` set goes through Enter
 * either way.
 */
#include "story/QuestSpot.h"

#include "core/sound/AudioManager.h"
#include "engine/physics/Layers.h"
#include "minigames/racing/MinigameRacingSceneInstance.h"
#include "player/PlayerHold.h"
#include "quests/QuestManager.h"
#include "story/BaseStorySceneInstance.h"
#include "story/FreeFloor.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(QuestSpot) {
    FIELDS(quest, stays, begins, workSound, onDone);
    OPERATIONS(Use, Enter);
}

Ref<BaseStorySceneInstance> QuestSpot::Story() const { return object()->GetInParents<BaseStorySceneInstance>(); }

/// What lies on the floor has to be seen and reached; places are walked into.
void QuestSpot::OnEnabled() {
    static const LayerMask kZones = LayerMask::Named({"Zones"});
    // Room of 0.9 by 0.9 m and 1 m high, centred on the thing.
    if (!kZones.Has(object()->Layer())) TakeFreeFloor(this, Ref(object()), {{-0.45f, 0, -0.45f}, {0.45f, 1, 0.45f}});
}

void QuestSpot::Refresh(const std::string& current, bool isOpen) {
    // Once begun, such a quest may still be current, but its spot has nothing left to do.
    bool isUsedUp = begins && QuestManager::Instance()->IsQuestStarted(quest);
    object()->SetActive(isOpen && quest == current && !isUsedUp);
}

void QuestSpot::Use() {
    if (begins) return Enter();
    if (!QuestManager::Instance()->IsQuestAvailableTime(quest)) return;
    if (workSound.empty()) return Done();
    AudioManager::Instance()->PlaySFX(workSound);
    // The spot can be gone or switched off by the time the screen is dark; then no progress is
    // made.
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [spot = Ref(this)] { if (spot && spot->object()->IsActive()) spot->Done(); },
                                                  .fadeInDur = 0.5f,
                                                  .fadeOutStartDelay = 1,
                                                  .fadeOutDur = 1,
                                                  .holds = kWalk | kLook | kAct});
}

void QuestSpot::Done() {
    // Hidden before the story is told, so that a Refresh it triggers has the last word.
    if (!stays) object()->SetActive(false);
    bool isGiven = QuestManager::Instance()->IsQuestStarted(quest);
    isGiven ? Story()->AddQuestProgress(quest) : Story()->StartAndAutoCompleteQuest(quest);
    onDone();
}

/// Nobody leaves a race for a story.
void QuestSpot::Enter() {
    if (!QuestManager::Instance()->IsQuestAvailableTime(quest) || MinigameRacingSceneInstance::Race()) return;
    if (!stays) object()->SetActive(false);
    // Read before the story is called, as that call may itself start the quest.
    bool isGiven = QuestManager::Instance()->IsQuestStarted(quest);
    if (begins) Story()->TriggerEnterBeginQuest(quest);
    else isGiven ? Story()->AddQuestProgress(quest) : Story()->TriggerEnterStartQuest(quest);
    onDone();
}
