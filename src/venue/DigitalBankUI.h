// The digital bank's window on the operator's screen: collects its money, charges it, and enlarges it.
#pragma once

#include "engine/render/Palette.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class DigitalBankSystem;

class DigitalBankUI : public OpenClosePopUp {
    COMPONENT(DigitalBankUI, OpenClosePopUp);

  public:
    // --- its parts; bars are their filled images
    Ref<Image> _maxSlider, _batterySlider;
    Ref<Text> _maxMoneyText, _batteryLevel, _batteryChargePrice;
    Paint _batteryGreen, _batteryRed;  ///< red when the charge nears its end
    Ref<Object> _upgradablePanel, _maxPanel;
    Ref<Text> _levelCurrent, _levelNext, _levelCurrentMaxMoneyCapacity, _levelNextMaxMoneyCapacity,
        _levelUpgradePrice, _levelMaxMoneyCapacity;
    Ref<Image> _levelUpgradeIcon;
    Ref<OpenClosePopUp> _noMoneyPanel;  ///< it can't be enlarged now

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }

    // --- buttons
    void TakeMoney();
    void PayMoney();
    void UpgradeTier();

  protected:
    void OnUpdate() override;

  private:
    void UpdateMoney(float val);
    void UpdateBattery();
    void UpdateUpgradeUI();
};
