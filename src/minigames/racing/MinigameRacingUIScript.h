#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
class UITextLanguage;
struct MinigameRacingRewardClass;
using namespace engine;

/// The clock of a race, and the medals that can still be had.
class MinigameRacingUIScript : public Component {
    COMPONENT(MinigameRacingUIScript, Component);

  public:
    static constexpr float SCORE_PANEL_SMALL_MODIFIER = 0.75f;

    Ref<Object> timerPanel;
    Ref<Text> timerText;
    Ref<UITextLanguage> countdownText;
    Ref<Object> arrow;                     ///< to a gate that isn't in the picture
    std::vector<Ref<Object>> medalPanels;  ///< gold, silver, bronze; the one to be had now is larger
    std::vector<Ref<Text>> medalTimes;

    void Init() { object()->SetActive(false); }
    void InitRace(const std::vector<MinigameRacingRewardClass>& medals);
    void PointTo(const Ref<Object>& gate);  ///< absent: nowhere
    void ShowTimer() { timerPanel->SetActive(true); }
    void SetTimerText(float time);
    /// How many medals are out of reach.
    void SetSizeScorePanel(int currPlacement);
    void Count(int seconds);
    /// In the middle of the screen, for so many seconds.
    void Announce(const char* textID, float seconds);

  private:
    void Pop(float seconds);
    int hiding_ = -1;
};
