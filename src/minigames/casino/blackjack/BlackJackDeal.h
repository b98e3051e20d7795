#pragma once

#include "engine/World.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine
class BlackJackMiniGame;
class BlackJackSetting;
using namespace engine;

/// The panel before a round: what is at stake, and how to get it.
class BlackJackDeal : public Component {
    COMPONENT(BlackJackDeal, Component);

  public:
    float StepSize = 100;        ///< between two values of the slider
    Ref<Text> minMoneyText, maxMoneyText, amountText;
    Ref<Slider> amountSlider;    ///< these may be absent
    std::vector<Ref<Object>> mobileObjects, pcObjects;
    Ref<Object> startPanel, adsButton, adsPanel, titleText;
    Ref<Text> adsText;           ///< what a win brings

    void Set(const Ref<BlackJackMiniGame>& game);
    void Unset() { object()->SetActive(false); }
    bool isActive() const { return object()->IsActiveSelf(); }
    int valueInt() const { return valueAds; }  ///< Lp at stake

    // Its buttons and its slider.
    void OnAdsButtonClick();
    void OnStartButtonClick();
    void OnExitButtonClick();
    void ClampSliderValue(float value);

  private:
    const BlackJackSetting& Settings() const;
    int valueAds = 0;
    Ref<BlackJackMiniGame> gameManager;
};
