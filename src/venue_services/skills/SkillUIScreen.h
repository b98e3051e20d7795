// Where the player learns skills: a tree on four tabs, and all about the chosen skill beside it. A program of the
// operator's screen.
#pragma once

#include "ui/OpenClosePopUp.h"
#include "venue_services/skills/SkillUIGrid.h"

class UITabButton;
class UITextLanguage;

/// A part of the tree, and the skill that is chosen when it opens.
struct SkillTab {
    RECORD(SkillTab);
    Ref<UITabButton> button;
    Ref<Object> panel;
    Ref<SkillUIGrid> defaultSelected;
};

class SkillUIScreen : public OpenClosePopUp {
    COMPONENT(SkillUIScreen, OpenClosePopUp);

  public:
    std::vector<SkillTab> tabs;
    // --- about the chosen skill
    Ref<Image> skillDetailIcon, skillDetailCurrencyIcon;
    Ref<UITextLanguage> skillDetailName, skillDetailUnlockRequirement;
    Ref<UITextLanguage> skillDetailDesc;  ///< [0], [1] ... in its text are what the skill gives
    Ref<Text> skillDetailPrice;
    Ref<Object> upgradeBtn, upgradedIndicator;

    void OpenMenu() override;
    void CloseUI() override { CloseMenu(); }
    void OnClickSwitchTab(int index);
    void SelectSkillGrid(const Ref<SkillUIGrid>& node);
    void OnClickUpgradeButton();

  private:
    void RefreshSkillDetailPanel(const SkillData& skill);

    std::vector<Ref<SkillUIGrid>> skillGridList;  ///< of all tabs; empty until the screen opens first
    Ref<SkillUIGrid> currSelected;
    int TabSelected = 0;  ///< stays while the screen is closed
};
