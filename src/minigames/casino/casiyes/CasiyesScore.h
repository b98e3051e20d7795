/*
 * Declares a component that refers to a pop-up, a text and the game, and can show or hide its
 * panel for an amount.
 */
#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
class CasiyesMiniGame;
class OpenClosePopUp;
using namespace engine;

/// What the pick has brought.
class CasiyesScore : public Component {
    COMPONENT(CasiyesScore, Component);

  public:
    Ref<OpenClosePopUp> panel;
    Ref<Text> amountText;

    void Init(const Ref<CasiyesMiniGame>& newGame);
    void ShowPanel(int amount);
    void HidePanel();
    void OnClickOK();

  private:
    Ref<CasiyesMiniGame> game;
};
