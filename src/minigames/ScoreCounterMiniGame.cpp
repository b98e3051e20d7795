/*
 * Holds the score and the move count and writes them to whichever displays are set. Init, Set, Add
 * and AddMove all end in Refresh, so the texts and the slider follow the numbers.
 */
#include "minigames/ScoreCounterMiniGame.h"

#include <fmt/core.h>

#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

DESCRIBE(ScoreCounterMiniGame) {
    FIELDS(currentText, currentMoveText, currentSlider);
}

void ScoreCounterMiniGame::Init() {
    current = 0;
    currentMove = 0;
    Refresh();
}

void ScoreCounterMiniGame::Refresh() {
    if (currentText) currentText->text = fmt::format("{:.6g}", current);
    if (currentMoveText) currentMoveText->text = fmt::format("{}", currentMove);
    // A score set below 0 appears in the text as it is, while the slider gets 0.
    if (currentSlider) currentSlider->SetValue(std::max(current, 0.f));
}

void ScoreCounterMiniGame::Set(int value) {
    currentMove = value;
    // The cast picks the float overload; without it this method would call itself forever.
    Set(float(value));
}

void ScoreCounterMiniGame::Set(float value) {
    current = value;
    Refresh();
}

void ScoreCounterMiniGame::Add(float value) {
    // From 3, adding -5 gives 0.
    Set(std::max(current + value, 0.f));
}

void ScoreCounterMiniGame::AddMove(int value) {
    currentMove += value;
    Refresh();
}

float ScoreCounterMiniGame::SliderValue() const {
    return currentSlider ? currentSlider->value : 0;
}

float ScoreCounterMiniGame::SliderMaxValue() const {
    return currentSlider ? currentSlider->most : 0;
}

void ScoreCounterMiniGame::SetMaxScore(int value) {
    // Without a slider the maximum is not kept, and SliderMaxValue still gives 0.
    if (currentSlider) currentSlider->SetRange(currentSlider->least, float(value));
}
