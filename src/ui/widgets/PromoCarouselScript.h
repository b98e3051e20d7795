// Panels of which one shows at a time. They change by themselves, also while the game is paused; a row of
// buttons chooses one.
#pragma once

#include "engine/ui/Image.h"

using namespace engine;

class PromoCarouselScript;

struct PromoCarouselItemContainer {
    RECORD(PromoCarouselItemContainer);
    Ref<Object> panel;
};

class PromoCarouselSelectorBtn : public Component {
    COMPONENT(PromoCarouselSelectorBtn, Component);

  public:
    int idx = 0;  ///< the panel it chooses
    std::vector<Ref<Object>> activeOn, activeOff;
    Ref<Image> timerBar;  ///< fills while the panel shows
    Ref<PromoCarouselScript> carouselScript;

    void OnClickBtn();
    void SetVisual(bool isOn);
    void SetTimerBar(float fill);
};

class PromoCarouselScript : public Component {
    COMPONENT(PromoCarouselScript, Component);

  public:
    std::vector<PromoCarouselItemContainer> itemsList;  ///< those without a button are never shown
    std::vector<Ref<PromoCarouselSelectorBtn>> selectorBtnList;
    float showingDur = 5;  ///< real seconds for each panel

    void SelectBtn(int idx);  ///< nothing for a panel that isn't shown

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void SetDisplay();
    float showingTimer = 0;
    int currShowingIdx = 0;
    std::vector<Ref<Object>> currShowingList;
};
