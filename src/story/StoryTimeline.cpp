#include "story/StoryTimeline.h"

#include "core/GameInputManager.h"
#include "core/GameManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "engine/animation/TimelinePlayer.h"
#include "items/rewards/ClaimRewardScript.h"
#include "player/PlayerScript.h"
#include "story/StoryFade.h"
#include "story/StoryReferenceManager.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(StoryTimeline) {
    FIELDS(timeline, music, pausesMusic, musicGoesOn, objectsDuring, playerStandsThen, onFinished);
    OPERATIONS(Play);
}

static constexpr float kBreath = 0.05f;  // seconds until the story goes on

static constexpr float kBlackBefore = 1;  // seconds in which nothing could be seen

static constexpr unsigned kHeld = kWalk | kLook | kAct;  // during the fades

void StoryTimeline::Play() {
    if (!IsPlaying()) waiting_ = StartRoutine(PlayWhenLoaded());
}

static bool IsHidden() {
    if (SceneLoadManager::HasInstance() && SceneLoadManager::Instance()->IsInLoading()) return true;
    if (!GameUIScreensManager::HasInstance()) return false;
    Ref<ClaimRewardScript> rewards = GameUIScreensManager::Instance()->claimRewardScreen;
    return rewards && rewards->isRewardScreenCalled;
}

/// A loading screen or a reward lies over everything.
Routine StoryTimeline::PlayWhenLoaded() {
    while (IsHidden()) co_await NextFrame();
    timeline ? StoryFade(this, [this] { Begin(); }, kHeld) : TimelineFinished();
}

void StoryTimeline::SetCutscene(bool on) {
    if (StoryReferenceManager::HasInstance()) {
        StoryReferenceManager::Instance()->SetObjectDuringTimeline(!on);
        StoryReferenceManager::Instance()->SetCutscene(on ? playing_ : nullptr);
    }
    PlayerScript::Instance()->SetObjectDuringTimeline(!on);
    GameInputManager::Instance()->SetIsInTimelineCutscene(on);
}

void StoryTimeline::Begin() {
    playing_ = TheWorld().Copy(timeline, Ref<Object>(object()));
    Ref<TimelinePlayer> player = playing_->Get<TimelinePlayer>();
    player->onFinished.Add(this, &StoryTimeline::TimelineFinished);
    player->playOnStart = false;
    Tween::Later(playing_, kBlackBefore, [player] { player->Play(); });
    SetCutscene(true);
    if (pausesMusic) AudioManager::Instance()->PauseBGM();
    if (!music.empty()) {
        GameManager::Instance()->overrideBGM = true;
        AudioManager::Instance()->PlayBGM(music, 1, false, 0);
    }
    objectsDuring.ActivateDeactivateObjects(true);
}

void StoryTimeline::TimelineFinished() { StoryFade(this, [this] { End(); }, kHeld); }

void StoryTimeline::End() {
    bool hadMusic = pausesMusic || !music.empty();
    if (hadMusic) GameManager::Instance()->overrideBGM = false;
    if (hadMusic && !musicGoesOn) GameManager::Instance()->PlaySceneBGM();
    if (playing_) {
        SetCutscene(false);
        playing_->Destroy();
        playing_ = nullptr;
        objectsDuring.ActivateDeactivateObjects(false);
    }
    if (playerStandsThen) {
        PlayerScript::Instance()->TeleportPlayer(playerStandsThen->Position(), playerStandsThen->EulerAngles(), true, true);
    }
    Tween::Later(object(), kBreath, [this] { onFinished(); });
}

/// The scene ended in the middle: the player lives on.
void StoryTimeline::OnDestroyed() {
    if (playing_ && PlayerScript::HasInstance() && GameInputManager::HasInstance()) SetCutscene(false);
}
