// The points and moves of a small game, with whatever shows them.
#pragma once

#include "engine/World.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine
using namespace engine;

class ScoreCounterMiniGame : public Component {
    COMPONENT(ScoreCounterMiniGame, Component);

  public:
    // --- displays; absent ones are passed over
    Ref<Text> currentText, currentMoveText;
    Ref<Slider> currentSlider;  ///< its end is the score to reach

    float current = 0;
    int currentMove = 0;

    void Init();
    void Refresh();
    void Set(int value);  ///< the moves too
    void Set(float value);
    void Add(float value);  ///< never below 0
    void AddMove(int value);
    float GetCurrent() const { return current; }
    void SetActive(bool shows) { object()->SetActive(shows); }

    // 0 without a slider.
    float SliderValue() const;
    float SliderMaxValue() const;
    void SetMaxScore(int value);
};
