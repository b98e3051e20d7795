/*
 * Runs the life that mini games share. Call resets state and result, activates the object and
 * begins a new visit, to which delayed steps are bound; OnUpdate then calls Play each frame while
 * isActive is set. InitTime and TimeDeplete run the countdown, which leads to EndGame.
 * ExitMiniGame picks a callback from miniGameResult. ResetState takes and returns the player's
 * controls, and keys_ doubles as the record of whether they are taken.
 */
#include "minigames/BaseMiniGame.h"

#include <fmt/core.h>

#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/GameInputManager.h"
#include "minigames/ScoreCounterMiniGame.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(BaseMiniGame) {
    FIELDS(miniGameType, group, scoreCounter, uiObject, timerTxt, timerSlider, formatTime, timerColor, timerUpColor);
    OPERATIONS(Call, StartGame, EndGame, ExitMiniGame, BackToGame);
}

// --- opening and closing

void BaseMiniGame::OnCreated() {
    // Call can run Init first. Repeating it here would switch off a game that is just being
    // opened.
    if (!isReady_) Init();
}

void BaseMiniGame::Init() {
    isReady_ = true;
    forceClose = false;
    object()->SetActive(false);
    firstStart = false;
    for (const Ref<Object>& part : uiObject) {
        if (part) part->SetActive(true);
    }
}

bool BaseMiniGame::Call() {
    if (PopupTextManager::RefusesInTutorial()) return false;
    if (!isReady_) Init();
    // Drops steps still waiting from an earlier visit, so that they can't reach into this one.
    visit_.Renew();
    miniGameState = MiniGameState::START;
    miniGameResult = MiniGameResult::NONE;
    isActive = true;
    if (scoreCounter) scoreCounter->Init();
    object()->SetActive(true);
    return true;
}

void BaseMiniGame::Close() {
    EndVisit();
    object()->SetActive(false);
}

void BaseMiniGame::EndVisit() {
    visit_.Renew();
    // Leaving before EndState has set END counts as cancelled; the result of a finished round is
    // kept.
    if (miniGameState != MiniGameState::END) miniGameResult = MiniGameResult::CANCELLED;
    miniGameState = MiniGameState::NONE;
}

void BaseMiniGame::Abandon() {
    isActive = false;
    BackToGame();
    // Named with its class, so this runs the base version even where a derived game overrides
    // ExitMiniGame. The controls are given back after the outcome has been told.
    BaseMiniGame::ExitMiniGame();
    ResetState(false);
}

void BaseMiniGame::ResetState(bool isPlayerOnMiniGame) {
    // keys_ has a value just while the controls are taken, so asking for the state that already
    // holds does nothing: true when taken, false when free.
    if (isPlayerOnMiniGame == keys_.has_value()) return;
    if (isPlayerOnMiniGame) {
        // What was opened during the fade would lie below the game, and hold time there.
        if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->CloseAllScreens();
        hold_ = PlayerHold(this, kWalk | kLook | kAct | kHands | kHud | kPointer | kEyes);
        keys_.emplace(this);
    } else {
        hold_.Release();
        keys_.reset();
    }
}

void BaseMiniGame::OnUpdate() {
    // Death matters only while the controls are taken, and it replaces this frame's Play.
    if (keys_ && GameInputManager::Instance()->IsInDead()) return Abandon();
    if (isActive) Play();
}

bool BaseMiniGame::WantsToLeave() const {
    // Before the controls are taken there is no keys_, and the keys below count without this test.
    if (keys_ && !keys_->IsOnTop()) return false;
    for (const char* name : {"Menu", "Cancel"}) {
        Ref<InputAction> action = Input::Find(name);
        if (action && action->WasPressed()) return true;
    }
    return false;
}

// --- the round

void BaseMiniGame::StartState() {
    // The delay belongs to the visit: a game closed within these 0.2 seconds does not switch to
    // GAME afterwards.
    Later(0.2f, [this] {
        if (scoreCounter) scoreCounter->SetActive(true);
        miniGameState = MiniGameState::GAME;
    });
}

void BaseMiniGame::EndState() {
    isActive = false;
    miniGameState = MiniGameState::END;
}

void BaseMiniGame::ExitMiniGame() {
    // The callback is copied before it is called, so it may set new ones through SetEvent without
    // replacing the function that is running. With NONE, or an empty callback, nobody is told.
    std::function<void()> told;
    if (miniGameResult == MiniGameResult::PERFECT) told = OnPerfect;
    if (miniGameResult == MiniGameResult::SUCCESS) told = OnSuccess;
    if (miniGameResult == MiniGameResult::FAILED) told = OnFailed;
    if (miniGameResult == MiniGameResult::CANCELLED) told = OnCancelled;
    if (told) told();
}

void BaseMiniGame::SetEvent(std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                            std::function<void()> cancelled) {
    if (perfect) OnPerfect = std::move(perfect);
    if (success) OnSuccess = std::move(success);
    if (failed) OnFailed = std::move(failed);
    if (cancelled) OnCancelled = std::move(cancelled);
}

void BaseMiniGame::IncreaseScore(float value) {
    // Only for games that have a scoreCounter; there is no test for it here.
    scoreCounter->Add(value);
}

void BaseMiniGame::AddAchievement() {
    AchievementManager::Instance()->AddAchievementProgress(group, 1);
    OfflineDataManager::Instance()->SaveAllData();
}

void BaseMiniGame::TellLost() {
    AudioManager::Instance()->PlaySFX("Fail");
    constexpr float kDark = 2.2f;  // seconds in which the picture fades out and in
    // Not bound to a visit, unlike steps given to the member Later, so the message still comes
    // after the game has closed.
    Tween::Later(kDark, [] { PopupTextManager::Instance()->topPopup->AddNotify("minigame-lost"); });
}

// --- the countdown

void BaseMiniGame::InitTime(float seconds) {
    timer = seconds;
    timeEnd = false;
    if (timerTxt) {
        timerTxt->color = timerColor;
        timerTxt->text = FloatToTime(seconds, formatTime);
    }
    if (timerSlider) {
        // The range is the whole time of the round, so the slider starts full and reaches its end
        // with the countdown.
        timerSlider->SetRange(0, seconds);
        timerSlider->SetValue(seconds);
    }
}

std::string BaseMiniGame::FloatToTime(float toConvert, const std::string&) {
    const int whole = int(toConvert);
    // Within a minute, whole seconds stand before the colon and hundredths after it: 12.5 splits
    // into 12 and 50 and gives "12:50".
    return fmt::format("{:02}:{:02}", whole % 60, int((toConvert - float(whole)) * 100));
}

void BaseMiniGame::TimeDeplete() {
    // Also protects UpdateTimer, which uses timerTxt without a test. With no text, timer stays as
    // it is and the countdown never calls EndGame.
    if (!timerTxt) return;
    timer -= Time::Delta();
    if (timerSlider) timerSlider->SetValue(timer);
    UpdateTimer();
}

void BaseMiniGame::UpdateTimer() {
    if (timer < 5) timerTxt->color = timerUpColor;
    if (timer <= 0) {
        timer = 0;
        // The flag is set before EndGame runs and stays set until InitTime, so further frames at
        // zero do not end the round again.
        if (!std::exchange(timeEnd, true)) EndGame();
    }
    timerTxt->text = FloatToTime(timer, formatTime);
}
