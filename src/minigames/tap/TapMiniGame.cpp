/*
 * Runs a round in which targets appear one after another and are to be tapped, except the red
 * ones. Init fills a pool of objects, and ResetTapMiniGame shuffles a list of kinds for the round.
 * While the game is on, Play passes presses to the latest target, spawns the next and looks for
 * the end. Results come back through OnObjectClicked, which keeps the score. When the list is used
 * up and the pool is at rest, EndGame rates the score, and the next Play leaves.
 */
#include "minigames/tap/TapMiniGame.h"

#include <cmath>

#include "core/CoreExtension.h"
#include "engine/Time.h"
#include "engine/input/Input.h"
#include "minigames/ScoreCounterMiniGame.h"

DESCRIBE(TapMiniGameSetting) {
    FIELDS(normalTapScore, goldTapScore, redTapScore, intervalTime, totalObj);
}
DESCRIBE(TapMiniGame) {
    FIELDS(tapMiniGameSetting, objTemplate, objContainer, startPanel, keyAim, onHit, onMiss);
}

// Added to the score as it stands, for a press at nothing and for a good target that is lost.
static constexpr float kMissed = -100;

// --- in and out

void TapMiniGame::Init() {
    BaseMiniGame::Init();
    objTemplate->object()->SetActive(false);
    for (int i = 0; i < tapMiniGameSetting->totalObj; ++i) {
        objPoolList.push_back(TheWorld().Copy(Ref<Object>(objTemplate->object()), objContainer)->Get<TapMiniGameObject>());
    }
}

bool TapMiniGame::Call() {
    if (!BaseMiniGame::Call()) return false;
    ResetTapMiniGame();
    return true;
}

void TapMiniGame::ResetTapMiniGame() {
    tapObjectCounter = 0;
    spawnElapsed = 0;
    // The first target comes after one second; from then on the setting's interval applies.
    spawnRate = 1;
    scoreCounter->Set(0);
    scoreCounter->SetActive(false);
    ApplySetting();
    RemoveTapObject();
    miniGameState = MiniGameState::START;
    isActive = true;
    if (startPanel) startPanel->SetActive(true);
    ResetState(true);
}

// Gold and red come on top of the normal ones: a totalObj of 20 gives 20 normal, 1 gold and 5 red,
// a list of 26. The pool holds only 20, so objects are used again within a round.
void TapMiniGame::ApplySetting() {
    auto share = [this](float part) { return int(std::nearbyint(float(tapMiniGameSetting->totalObj) * part)); };
    totalNormalTap = tapMiniGameSetting->totalObj;
    totalGoldTap = share(0.05f);
    totalRedTap = share(0.25f);
    tapList.assign(size_t(totalNormalTap), TapMiniGameID::NORMAL);
    tapList.insert(tapList.end(), size_t(totalRedTap), TapMiniGameID::RED);
    tapList.insert(tapList.end(), size_t(totalGoldTap), TapMiniGameID::GOLD);
    CoreExtension::Shuffle(tapList);
}

void TapMiniGame::ExitMiniGame() {
    if (!isActive) return;
    // Cleared before the fade, so that further calls while it runs return at the top.
    isActive = false;
    BehindFade(1, [this] {
        RemoveTapObject();
        BackToGame();
        BaseMiniGame::ExitMiniGame();
        ResetState(false);
    });
}

// --- play

void TapMiniGame::Play() {
    Ref<InputAction> press = Input::Find("Game Press");
    const bool isPressed = press && press->WasPressed();
    // EndGame only sets the state; the way out is taken here.
    if (miniGameState == MiniGameState::END || WantsToLeave() || Input::WasPressed(Key::Backspace)) return ExitMiniGame();
    if (miniGameState == MiniGameState::START && isPressed) StartGame();
    if (miniGameState != MiniGameState::GAME) return;
    if (isPressed) PressLatest();
    SpawnObject();
    CheckAllStateObject();
}

void TapMiniGame::StartGame() {
    // A start panel that is already hidden means the start has been made, so another press does
    // nothing.
    if (miniGameState != MiniGameState::START || (startPanel && !startPanel->IsActiveSelf())) return;
    if (startPanel) startPanel->SetActive(false);
    StartState();
}

void TapMiniGame::SpawnObject() {
    spawnElapsed += Time::Delta();
    if (spawnElapsed < spawnRate || tapObjectCounter >= tapList.size()) return;
    if (Ref<TapMiniGameObject> next = GetObjectFromPool()) {
        next->Spawn();
        next->SetTapID(tapList[tapObjectCounter]);
        // Added at each spawn and taken off again in OnObjectClicked.
        next->OnClick.Add(this, &TapMiniGame::OnObjectClicked);
        next->object()->SetAsLastSibling();
        latest_ = next;
    }
    spawnElapsed = 0;
    spawnRate = tapMiniGameSetting->intervalTime;
    // Counted even when no object was free. That entry is skipped, and the round can still come to
    // its end.
    ++tapObjectCounter;
}

Ref<TapMiniGameObject> TapMiniGame::GetObjectFromPool() const {
    for (const Ref<TapMiniGameObject>& one : objPoolList) {
        if (!one->isObjectActive()) return one;
    }
    return nullptr;
}

/// Who presses when nothing is lit misses, too.
void TapMiniGame::PressLatest() {
    // A key press has no position, so it goes to the latest target alone, even if older ones are
    // still showing.
    if (latest_ && latest_->isActive()) return latest_->Correct();
    IncreaseScore(kMissed);
    onMiss();
}

void TapMiniGame::OnObjectClicked(Ref<TapMiniGameObject> tapObject) {
    // The object goes back to the pool and gets the handler anew at its next spawn; left on, it
    // would score twice.
    tapObject->OnClick.Remove(this, &TapMiniGame::OnObjectClicked);
    const TapMiniGameSetting& points = *tapMiniGameSetting;
    const TapMiniGameID kind = tapObject->GetTapID();
    const bool isRed = kind == TapMiniGameID::RED;
    if (tapObject->GetTapObjectState() == TapObjectState::CORRECT) {
        IncreaseScore(float(isRed ? points.redTapScore : kind == TapMiniGameID::GOLD ? points.goldTapScore : points.normalTapScore));
        // A red target that is tapped scores its own points but feels like a miss.
        isRed ? onMiss() : onHit();
    } else if (tapObject->GetTapObjectState() == TapObjectState::WRONG && !isRed) {
        IncreaseScore(kMissed);
        onMiss();
    }
}

void TapMiniGame::RemoveTapObject() {
    for (const Ref<TapMiniGameObject>& one : objPoolList) one->Remove();
    // Otherwise a press could still reach a target of the round before.
    latest_ = nullptr;
}

void TapMiniGame::CheckAllStateObject() {
    if (keyAim) {
        // The aim marks what a key press would hit; with touch or mouse the player points
        // directly, so it is hidden.
        const bool showsAim = latest_ && latest_->isActive() && Input::LastDevice() != InputDevice::Touch &&
                              Input::LastDevice() != InputDevice::Mouse;
        keyAim->SetActive(showsAim);
        if (showsAim) keyAim->SetLocalPosition(latest_->object()->LocalPosition());
    }
    // Both must hold: the list is used up and no target is still out, so the last one can be
    // tapped to the end.
    if (tapObjectCounter < tapList.size()) return;
    for (const Ref<TapMiniGameObject>& one : objPoolList) {
        if (one->isObjectActive()) return;
    }
    EndGame();
}

// --- the outcome

int TapMiniGame::BestScore() const {
    // Red is left out, since the best round doesn't touch it. With 20 normal at 100 points and 1
    // gold at 500, this gives 2500.
    return totalNormalTap * tapMiniGameSetting->normalTapScore + totalGoldTap * tapMiniGameSetting->goldTapScore;
}

void TapMiniGame::EndGame() {
    miniGameState = MiniGameState::END;
    CheckScore();
}

void TapMiniGame::CheckScore() {
    const float score = scoreCounter->GetCurrent();
    // Of a best score of 2500, the full sum is perfect and 500 is enough for success. The fifth is
    // an integer division, so it rounds down.
    miniGameResult = score >= float(BestScore())       ? MiniGameResult::PERFECT
                     : score >= float(BestScore() / 5) ? MiniGameResult::SUCCESS
                                                       : MiniGameResult::FAILED;
    if (miniGameResult == MiniGameResult::FAILED) TellLost();
}
