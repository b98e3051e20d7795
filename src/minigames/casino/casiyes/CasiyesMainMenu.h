#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
class CasiyesMiniGame;
using namespace engine;

/// Before the pick: what each kind pays, and the way to a round.
class CasiyesMainMenu : public Component {
    COMPONENT(CasiyesMainMenu, Component);

  public:
    Ref<Object> mainMenuPanel, startButton;
    Ref<Text> moneyPlayer;  ///< what the player has
    std::vector<Ref<Object>> mobileObjects, pcObjects;
    Ref<Text> numberTextInfo, jTextInfo, qTextInfo, k_TextInfo, asTextInfo;

    void Set(const Ref<CasiyesMiniGame>& newGame);
    void Unset();
    void OnClickStart();
    bool IsActive() const { return mainMenuPanel->IsActive(); }

  private:
    void OnLPChange(float value);
    void SetMoneyInfo();
    Ref<CasiyesMiniGame> game;
};
