/*
 * Plays the end of a story in steps that each start the next: Show takes the player's hold and
 * fades, Begin puts up the picture once all is covered, and a second fade after chapterCompleteDur
 * leads to End. What Show and Begin take is given back only in End.
 */
#include "story/ChapterComplete.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "game/GameInputManager.h"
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
    music_ = MusicHold(this, MusicRank::Cutscene, "bgmwin", true);
    AudioManager::Instance()->PlaySFX("basketCheer3");
    Tween::Later(object(), chapterCompleteDur, [this] { StoryFade(this, [this] { End(); }); });
}

void ChapterComplete::End() {
    AudioManager::Instance()->PlaySFX("Claim Reward");
    music_.Release();
    GameManager::Instance()->PlaySceneBGM();
    hold_.Release();
    GameInputManager::Instance()->SetIsInTimelineCutscene(false);
    // The player is free and the flag cleared before listeners run, so what they set in turn is
    // not undone here.
    OnChCompleteFinished();
    chapterCompleteImage->SetActive(false);
}
