// Pays Lp for watching a video. Every fifth one raises the level, and with it the pay. A program of the operator's screen.
#pragma once

#include "core/MoneyType.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class OfflineDataManager;

class AdsUIScreen : public OpenClosePopUp {
    COMPONENT(AdsUIScreen, OpenClosePopUp);

  public:
    Ref<Text> _textMoneyRewardAds;
    Ref<Image> _sliderAd;  ///< a bar's filled part: the videos of this level
    Ref<Text> _textSlider;

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }
    void ShowRewardedMoney();
    float GetRewardedMoney() const;

  protected:
    struct Terms {
        MoneyType money;
        float BASE_REWARD, INCREASE_REWARD;  ///< at level 0, and for each further one
        int MAX_LEVEL;
        int OfflineDataManager::*level, OfflineDataManager::*progress;
    };
    virtual Terms GetTerms() const;
    void OnStarted() override;

  private:
    static constexpr int MAX_PROGRESS = 5;  ///< videos in a level
    void Pay();
    void CalculateAdLevel();
    void VisualSlider();
};
