/*
 * Runs one round of lifting between a fade in and a fade out. The equipment and the points must be
 * set before Call, which resets the round, moves the view to the barbell and starts the play. From
 * then on Play runs the clock, turns the press into a tap and drains the bar, while each accepted
 * tap comes back through OnClicked to fill it. A full bar sets onFinish, pays the win at once and
 * shows the health; the state END then makes Play leave.
 */
#include "minigames/gym/GymMiniGame.h"

#include "core/sound/AudioManager.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "minigames/ScoreCounterMiniGame.h"
#include "minigames/gym/GymTapObject.h"
#include "minigames/gym/GymUIVisualHP.h"
#include "venue_services/PlayerHandSkin.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(GymMiniGame) {
    FIELDS(gymTapObject, uiVisualHP, uiVisualTimer, infoObj, closeButton, sfxIdToPlayOnInteract);
}

void GymMiniGame::SetGym(const GymEquipment& equipment) {
    equipment_ = equipment;
    gymTapObject->SetTarget(equipment.gymObject);
    handSkin = equipment.gymObject ? equipment.gymObject->GetInChildren<PlayerHandSkin>(true) : nullptr;
}

// Needs the barbell from SetGym first, since the tap object looks up the Animator on its target
// here.
void GymMiniGame::SetValueScore(float value) {
    valueScore = value;
    gymTapObject->Set(value);
}

void GymMiniGame::SetMaxScore(int value) {
    scoreCounter->SetMaxScore(value);
}

// --- in and out

void GymMiniGame::Init() {
    BaseMiniGame::Init();
    uiVisualHP->Init();
    closeButton->onClick.Add(this, &GymMiniGame::ExitMiniGame);
    closeButton->object()->SetActive(false);
}

bool GymMiniGame::Call() {
    if (valueScore <= 0 || scoreCounter->SliderMaxValue() <= 0) {
        log::Error("{}: nobody has said what a lift counts and how much is to be reached", object()->PathName());
        return false;
    }
    if (!BaseMiniGame::Call()) return false;
    ResetGymMiniGame();
    // Camera and barbell are switched behind the fade, and taps count only once StartGame runs;
    // without the fade both follow at once.
    if (equipment_.isUsingFade) {
        BehindFade(0.5f, [this] { TakePlace(); }, [this] { StartGame(); });
    } else {
        TakePlace();
        StartGame();
    }
    return true;
}

void GymMiniGame::ResetGymMiniGame() {
    scoreCounter->Set(0);
    scoreCounter->SetActive(false);
    infoObj->SetActive(false);
    uiVisualTimer->SetActive(false);
    miniGameState = MiniGameState::START;
    isActive = true;
    onFinish = false;
    timerToDecreaseScore = 1;
    counterTimer = 0;
    uiVisualHP->Set();
    // Removing first keeps the handler registered once; twice would make one tap score double.
    gymTapObject->OnClicked.Remove(this, &GymMiniGame::OnClicked);
    gymTapObject->OnClicked.Add(this, &GymMiniGame::OnClicked);
    gymTapObject->SetActive(false);
    gymTapObject->SetTargetActive(false);
}

void GymMiniGame::TakePlace() {
    ResetState(true);
    gymTapObject->SetTargetActive(true);
    if (handSkin) handSkin->ChangeSkinColor("");
}

void GymMiniGame::ResetState(bool isPlayerOnMiniGame) {
    BaseMiniGame::ResetState(isPlayerOnMiniGame);
    if (equipment_.gymCamera) equipment_.gymCamera->SetActive(isPlayerOnMiniGame);
    if (equipment_.lying) equipment_.lying->SetEnabled(!isPlayerOnMiniGame);
}

void GymMiniGame::ExitMiniGame() {
    // The first exit clears isActive, so Play, which comes here for as long as the state is END,
    // starts just one fade. A full bar also blocks leaving until its celebration has set END.
    if (!isActive || (onFinish && miniGameState != MiniGameState::END)) return;
    isActive = false;
    gymTapObject->SetActive(false);
    BehindFade(1, [this] {
        BackToGame();
        BaseMiniGame::ExitMiniGame();
        LeavePlace();
    });
}

void GymMiniGame::BackToGame() {
    closeButton->object()->SetActive(false);
    Close();
}

void GymMiniGame::LeavePlace() {
    ResetState(false);
    gymTapObject->OnClicked.Remove(this, &GymMiniGame::OnClicked);
    gymTapObject->SetActive(false);
    gymTapObject->SetTargetActive(false);
}

void GymMiniGame::Abandon() {
    if (onFinish) miniGameState = MiniGameState::END;  // won all the same
    BaseMiniGame::Abandon();
    LeavePlace();
}

// --- lifting

void GymMiniGame::StartGame() {
    gymTapObject->SetActive(true);
    closeButton->object()->SetActive(true);
    uiVisualTimer->SetActive(true);
    infoObj->SetActive(true);
    StartState();
}

void GymMiniGame::Play() {
    if (miniGameState == MiniGameState::END) return ExitMiniGame();
    if (miniGameState != MiniGameState::GAME || onFinish) return;
    if (WantsToLeave()) return ExitMiniGame();
    TimeDeplete();
    // The clock may just have ended the round, and a tap must not score after that.
    if (miniGameState != MiniGameState::GAME) return;
    Ref<InputAction> press = Input::Find("Game Press");
    if (press && press->WasPressed()) gymTapObject->Tap();
    if (!onFinish) ScoreDeplete();
}

void GymMiniGame::ScoreDeplete() {
    if (counterTimer < timerToDecreaseScore) {
        counterTimer += Time::Delta();
        return;
    }
    gymTapObject->SlowDown();
    // After the second of rest that is free, the bar loses a point per second: three seconds
    // without a tap cost about two points.
    IncreaseScore(-Time::Delta());
}

void GymMiniGame::OnClicked() {
    counterTimer = 0;
    // With 5 a tap and 100 to reach, 20 taps without a drain fill the bar.
    if (scoreCounter->GetCurrent() < scoreCounter->SliderMaxValue()) IncreaseScore(valueScore);
    if (scoreCounter->GetCurrent() < scoreCounter->SliderMaxValue()) return;
    onFinish = true;
    gymTapObject->SetActive(false);
    closeButton->object()->SetActive(false);
    EndGame();
}

void GymMiniGame::EndGame() {
    CheckScore();
}

void GymMiniGame::CheckScore() {
    if (timeEnd) {
        miniGameState = MiniGameState::END;
        miniGameResult = MiniGameResult::FAILED;
        return TellLost();
    }
    miniGameResult = MiniGameResult::SUCCESS;
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Training, 1);
    // Has to run before uiVisualHP->Action, which reads the maximum health that the reward has
    // raised.
    if (equipment_.onWon) equipment_.onWon();
    AddAchievement();
    if (!sfxIdToPlayOnInteract.empty()) AudioManager::Instance()->PlaySFX(sfxIdToPlayOnInteract);
    // Half a second here, one for the count and another half before it hides: about two seconds
    // pass before END lets Play leave.
    Later(0.5f, [this] {
        uiVisualHP->Action([this] { miniGameState = MiniGameState::END; });
    });
}
