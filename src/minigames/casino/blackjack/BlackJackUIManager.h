/*
 * Keeps the win, lose and tie panels exclusive: the public calls all end in ShowOnly.
 */
#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
using namespace engine;

/// How a round ended.
class BlackJackUIManager : public Component {
    COMPONENT(BlackJackUIManager, Component);

  public:
    Ref<Object> winPanel, losePanel, tiePanel;
    Ref<Text> winText;  ///< Lp

    // No panel equals null, so all three go off.
    void DeactiveAllUI() { ShowOnly(nullptr); }
    void ActiveWinUI(int amount);
    void ActiveLoseUI() { ShowOnly(losePanel); }
    void ActiveTieUI() { ShowOnly(tiePanel); }

  private:
    void ShowOnly(const Ref<Object>& panel);
};
