/*
 * Runs the bolt-turning game on the wrench and bolt of a target in the scene. SetWrench passes
 * them to the drag handler, and Call opens the view behind a fade and ends in START. Play then
 * starts the game, and whole or partial turns add score until the slider's maximum brings END.
 * ExitMiniGame fades out and puts everything back.
 */
#include "minigames/wrench/WrenchMiniGame.h"

#include "engine/ui/Button.h"
#include "interaction/tools/Wrench.h"
#include "minigames/ScoreCounterMiniGame.h"
#include "minigames/wrench/WrenchRotateOnDrag.h"

DESCRIBE(WrenchMiniGame) {
    FIELDS(wrenchObject, infoObj, closeButton);
}

void WrenchMiniGame::SetWrench(const Ref<TargetInteractPickableMinigame>& target) {
    target_ = target;
    wrenchObject->SetTarget(target->wrenchObject, target->boltObject);
    wrenchObject->rotateValue = target->rotateValue;
    // Last, because the reset takes the resting angle from the rotateValue just copied.
    wrenchObject->ResetState();
}

void WrenchMiniGame::SetMaxScore(int value) {
    scoreCounter->SetMaxScore(value);
}

void WrenchMiniGame::SetSpeed(float speed) {
    wrenchObject->speed = speed;
}

// --- in and out

void WrenchMiniGame::Init() {
    BaseMiniGame::Init();
    closeButton->onClick.Add(this, &WrenchMiniGame::ExitMiniGame);
    PutAway();
}

void WrenchMiniGame::PutAway() {
    wrenchObject->SetActive(false);
    scoreCounter->SetActive(false);
    infoObj->SetActive(false);
    closeButton->object()->SetActive(false);
}

bool WrenchMiniGame::Call() {
    if (!BaseMiniGame::Call()) return false;
    // Play does nothing in NONE, so the game can't start before ResetWrenchMiniGame sets START.
    miniGameState = MiniGameState::NONE;
    BehindFade(0.1f, [this] { ResetState(true); }, [this] { ResetWrenchMiniGame(); });
    return true;
}

void WrenchMiniGame::ResetState(bool isPlayerOnMiniGame) {
    BaseMiniGame::ResetState(isPlayerOnMiniGame);
    if (!target_) return;
    if (target_->cameraObject) target_->cameraObject->SetActive(isPlayerOnMiniGame);
    if (target_->wrenchObject) target_->wrenchObject->SetActive(isPlayerOnMiniGame);
}

void WrenchMiniGame::ResetWrenchMiniGame() {
    PutAway();
    scoreCounter->Set(0);
    miniGameState = MiniGameState::START;
    isActive = true;
    // This runs for each Call; without the removal a second game would count every turn twice.
    wrenchObject->OnReachTarget.Remove(this, &WrenchMiniGame::OnReachTarget);
    wrenchObject->OnReachTarget.Add(this, &WrenchMiniGame::OnReachTarget);
    wrenchObject->OnDragRelease.Remove(this, &WrenchMiniGame::OnDragRelease);
    wrenchObject->OnDragRelease.Add(this, &WrenchMiniGame::OnDragRelease);
}

void WrenchMiniGame::ExitMiniGame() {
    if (!isActive) return;
    // Cleared before the fade, so that a second press of the button during it returns above.
    isActive = false;
    BehindFade(0.1f, [this] {
        PutAway();
        BackToGame();
        BaseMiniGame::ExitMiniGame();
        ResetState(false);
        wrenchObject->ResetState();
    });
}

void WrenchMiniGame::BackToGame() {
    closeButton->object()->SetActive(false);
    Close();
}

void WrenchMiniGame::Abandon() {
    PutAway();
    BaseMiniGame::Abandon();
}

// --- turning

void WrenchMiniGame::Play() {
    if (miniGameState == MiniGameState::START) return StartGame();
    if (miniGameState == MiniGameState::END || (miniGameState == MiniGameState::GAME && WantsToLeave())) ExitMiniGame();
}

void WrenchMiniGame::StartGame() {
    wrenchObject->SetActive(true);
    scoreCounter->SetActive(true);
    miniGameState = MiniGameState::GAME;
    closeButton->object()->SetActive(true);
    infoObj->SetActive(true);
}

void WrenchMiniGame::AddTurns(float turns) {
    // A full slider takes no more, and the second check sees the score just added. With a
    // valueScore of 40, a release after half a turn asks for 0.5 * 40 = 20.
    if (scoreCounter->GetCurrent() < scoreCounter->SliderMaxValue()) IncreaseScore(turns * valueScore);
    if (scoreCounter->GetCurrent() >= scoreCounter->SliderMaxValue()) EndGame();
}

void WrenchMiniGame::OnDragRelease() {
    AddTurns(wrenchObject->OnScorePercentage());
}

void WrenchMiniGame::EndGame() {
    // From here the next Play leaves the game. A further turn before that adds no score and only
    // comes here again.
    miniGameState = MiniGameState::END;
    CheckScore();
}
