// Where tools and the bag are made better for money: one tool at a time on the first tab, the bag on the second.
#pragma once

#include "interaction/tools/ToolsManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/widgets/UpgradeOffer.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class UITabButton;
class UITextLanguage;

class ToolsUpgradeUIScreen : public OpenClosePopUp {
    COMPONENT(ToolsUpgradeUIScreen, OpenClosePopUp);

  public:
    std::vector<Ref<UITabButton>> tabButtons;  ///< tools, bag
    Ref<Object> toolsPanel, bagPanel;
    Ref<UITextLanguage> toolName, lvlText, upgradeDescText;
    Ref<Image> toolIcon;
    UpgradeOffer toolOffer, bagOffer;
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
    int currIdx = 0;  ///< of the tool shown
};
