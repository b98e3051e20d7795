#include "story/ChapterComplete.h"

#include "core/GameInputManager.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "platform/Analytics.h"
#include "story/StoryFade.h"

DESCRIBE(ChapterComplete) {
    FIELDS(chapterCompleteImage, chapterCompleteDur, OnChCompleteFinished);
    OPERATIONS(Show);
}

static constexpr float kBreath = 0.1f;  // seconds

void ChapterComplete::Show(std::string story) {
    Analytics::Get().DesignEvent(fmt::format("Quest:{}:Completed", story));
    Tween::Later(object(), kBreath, [this] {
        hold_ = PlayerHold(this, kWalk | kLook);
        GameInputManager::Instance()->SetIsInTimelineCutscene(true);
        StoryFade(this, [this] { Begin(); }, 0, Easing::OutSine);
    });
}

void ChapterComplete::Begin() {
    chapterCompleteImage->SetActive(true);
    GameManager::Instance()->overrideBGM = true;
    AudioManager::Instance()->PlaySFX("basketCheer3");
    AudioManager::Instance()->PlayBGM("bgmwin", 1, true, 0);
    Tween::Later(object(), chapterCompleteDur, [this] { StoryFade(this, [this] { End(); }); });
}

void ChapterComplete::End() {
    AudioManager::Instance()->PlaySFX("Claim Reward");
    GameManager::Instance()->overrideBGM = false;
    GameManager::Instance()->PlaySceneBGM();
    hold_.Release();
    GameInputManager::Instance()->SetIsInTimelineCutscene(false);
    OnChCompleteFinished();
    chapterCompleteImage->SetActive(false);
}
