/*
 * Shows the "one day later" picture between two fades and keeps the progress of "Story4-25" in
 * step with the rooms upstairs. The player is held from the call until the second fade is dark.
 */
#include "story/StoryCh4SceneInstance.h"

#include "core/GameManager.h"
#include "engine/Tween.h"
#include "game/GameInputManager.h"
#include "quests/QuestManager.h"
#include "story/StoryFade.h"
#include "venue_services/LanoraUpgradeManager.h"

DESCRIBE(StoryCh4SceneInstance) {
    FIELDS(oneDayLaterImage, oneDayLaterDur, OnOneDayLaterFinished);
    OPERATIONS(ShowOneDayLaterComplete, CheckingProgressQ25);
}

void StoryCh4SceneInstance::OnStarted() {
    BaseStorySceneInstance::OnStarted();
    // Without an upgrade manager there are no rooms to listen to.
    if (!LanoraUpgradeManager::HasInstance()) return;
    LanoraUpgradeManager::Instance()->OnRoomUnlocked.Add(this, [this](LanoraRoomIDEnum) { CheckingProgressQ25(); });
}

void StoryCh4SceneInstance::CheckingProgressQ25() {
    constexpr const char* kQuest = "Story4-25";
    Ref<QuestManager> quests = QuestManager::Instance();
    if (!quests->IsQuestStarted(kQuest)) return;
    Ref<LanoraUpgradeManager> rooms = LanoraUpgradeManager::Instance();
    int open = rooms->IsRoomUnlocked(LanoraRoomIDEnum::Lt2Kiri) + rooms->IsRoomUnlocked(LanoraRoomIDEnum::Lt2Kanan);
    // Only the difference is added, so repeated calls do no harm: with both rooms open and
    // progress 1 it adds 1, and the next call finds 0 missing.
    int missing = open - quests->GetQuestData(kQuest)->CurrentProgress;
    if (missing > 0) quests->AddQuestProgress(kQuest, missing);
}

// --- one day later

void StoryCh4SceneInstance::ShowOneDayLaterComplete() {
    // Held before the wait for loading, so that the player can't walk off in the meantime.
    asleep_ = PlayerHold(this, kWalk | kLook);
    GameInputManager::Instance()->SetIsInTimelineCutscene(true);
    auto inTheDark = [this] {
        oneDayLaterImage->SetActive(true);
        Tween::Later(object(), oneDayLaterDur, [this] { OneDayLaterEnds(); });
    };
    GameManager::WaitUntilFinishLoadingScene(this, [=, this] { StoryFade(this, inTheDark, 0, Easing::OutSine); });
}

void StoryCh4SceneInstance::OneDayLaterEnds() {
    StoryFade(this, [this] {
        // Control is given back before the event, so a listener that starts another cutscene
        // doesn't have its own settings undone here. The picture goes last and covers whatever the
        // listeners change.
        asleep_.Release();
        GameInputManager::Instance()->SetIsInTimelineCutscene(false);
        OnOneDayLaterFinished();
        oneDayLaterImage->SetActive(false);
    });
}
