// A card of the upgrade screen: a room, a machine of the kitchen or a shelf of the game shop, what it brings, and the
// button that buys it.
#pragma once

#include "ui/widgets/UpgradeOffer.h"

class GameShopShelf;
class LanoraUpgradeScreenUI;
class UITextLanguage;
struct FoodMachineContainer;
struct LanoraUpgradeRoomContainer;

class LanoraUpgradePanelUI : public Component {
    COMPONENT(LanoraUpgradePanelUI, Component);

  public:
    Ref<UITextLanguage> nameText, descText;
    Ref<Image> iconImg;
    Ref<Object> stats;                            ///< rooms have none
    std::vector<Ref<UITextLanguage>> statTexts;  ///< the lines in it, from above; the last may stay empty
    UpgradeOffer offer;
    Ref<UITextLanguage> levelNeededText;  ///< in place of the button

    void Show(const LanoraUpgradeRoomContainer& room, const Ref<LanoraUpgradeScreenUI>& screen);
    void Show(const FoodMachineContainer& machine, const Ref<LanoraUpgradeScreenUI>& screen);
    void Show(const Ref<GameShopShelf>& shelf, const Ref<LanoraUpgradeScreenUI>& screen);
    void OnClickBuy() { buy(); }

  private:
    /// Text keys, and what stands for their "[X]".
    void ShowStats(const std::vector<std::pair<const char*, std::string>>& lines);
    void ShowOffer(const ItemPrice* price, int levelNeeded, const std::string& name,
                   std::function<void()> purchase);
    std::function<void()> buy;
};
