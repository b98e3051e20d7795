// A card of the upgrade screen: a room or a machine of the kitchen, what it brings, and the button that buys
// it.
#pragma once

#include "ui/widgets/UpgradeOffer.h"

class LanoraUpgradeScreenUI;
class UITextLanguage;
struct FoodMachineContainer;
struct LanoraUpgradeRoomContainer;

class LanoraUpgradePanelUI : public Component {
    COMPONENT(LanoraUpgradePanelUI, Component);

  public:
    Ref<UITextLanguage> nameText, descText;
    Ref<Image> iconImg;
    Ref<Object> stats;  ///< of machines only
    Ref<UITextLanguage> profitText, speedText, qualityText;
    UpgradeOffer offer;
    Ref<UITextLanguage> levelNeededText;  ///< in place of the button

    void Show(const LanoraUpgradeRoomContainer& room, const Ref<LanoraUpgradeScreenUI>& screen);
    void Show(const FoodMachineContainer& machine, const Ref<LanoraUpgradeScreenUI>& screen);
    void OnClickBuy() { buy(); }

  private:
    void ShowOffer(const ItemPrice* price, int levelNeeded, const std::string& name,
                   std::function<void()> purchase);
    std::function<void()> buy;
};
