#pragma once

#include "engine/World.h"

namespace engine {
class CanvasGroup;
class Text;
}  // namespace engine
using namespace engine;

/// The totals of both hands.
class BlackJackScore : public Component {
    COMPONENT(BlackJackScore, Component);

  public:
    Ref<CanvasGroup> playerScorePanel, bankerScorePanel;
    Ref<Text> playerScore, bankerScore;

    void ShowBanker(int total);
    /// With a second total, the lower one with every ace as 1, both are shown.
    void ShowPlayer(int total, int least = 0);
    void Hide();

  private:
    static void Fade(const Ref<CanvasGroup>& panel, bool shows);
};
