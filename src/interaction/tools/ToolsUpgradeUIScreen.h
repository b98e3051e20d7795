// Where tools and the bag are made better for money: one tool at a time on the first tab, the bag on the second.
#pragma once

#include "interaction/tools/ToolsManager.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class UITabButton;
class UITextLanguage;

class ToolsUpgradeUIScreen : public OpenClosePopUp {
    COMPONENT(ToolsUpgradeUIScreen, OpenClosePopUp);

  public:
    /// A button that buys the next tier; a mark takes its place at the last one.
    struct Offer {
        RECORD(Offer);
        Ref<Object> button, maxLevelIndicator;
        Ref<Image> priceIcon;
        Ref<Text> priceText;
        void Show(const ItemPrice* price) const;  ///< null: nothing more to buy
    };

    std::vector<Ref<UITabButton>> tabButtons;  ///< tools, bag
    Ref<Object> toolsPanel, bagPanel;
    Ref<UITextLanguage> toolName, lvlText, upgradeDescText;
    Ref<Image> toolIcon;
    Offer toolOffer, bagOffer;
    Ref<Text> bagLevelText, bagSlotsText;

    void OpenMenu() override;
    void OnClickSwitchTab(int index);
    void OnClickNextBtn() { Step(1); }
    void OnClickPrevBtn() { Step(-1); }
    void OnClickUpgradeBtn();
    void OnClickUpgradeBagBtn();

  private:
    void RefreshUI();
    void RefreshUIBag();
    void Step(int by);
    ToolsManager::ToolsContainerClass& Tool() const;
    void Ask(const std::string& question, const std::string& toolNameText, const ItemPrice& price, std::function<void()> buy);
    int currIdx = 0;  ///< of the tool shown
};
