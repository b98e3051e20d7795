/*
 * Runs the skill screen: it gathers the skills, shows one tab at a time, and keeps the panel
 * beside the tree on the chosen skill. Opening the screen, switching tabs and buying all end in
 * SelectSkillGrid, which marks the skill and fills the panel. That has to come after RefreshUI,
 * which clears the marks.
 */
#include "venue_services/skills/SkillUIScreen.h"

#include "core/TextFormat.h"
#include "core/GameManager.h"
#include "core/language/UITextLanguage.h"
#include "ui/widgets/UITabButton.h"
#include "venue_services/SkillManager.h"

DESCRIBE(SkillTab) {
    FIELDS(button, panel, defaultSelected);
}
DESCRIBE(SkillUIScreen) {
    FIELDS(tabs, skillDetailIcon, skillDetailCurrencyIcon, skillDetailName, skillDetailUnlockRequirement,
           skillDetailDesc, skillDetailPrice, upgradeBtn, upgradedIndicator);
    OPERATIONS(OnClickSwitchTab, OnClickUpgradeButton);
}

void SkillUIScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    if (skillGridList.empty()) {
        skillGridList = object()->GetAllInChildren<SkillUIGrid>(true);
        for (const Ref<SkillUIGrid>& node : skillGridList) node->Init(this);
    }
    // Done at each opening, as the player's level may have changed since the last one.
    for (const Ref<SkillUIGrid>& node : skillGridList) node->RefreshUI();
    // The tab is the one seen last, but its default skill is chosen, not the one that was looked
    // at before.
    OnClickSwitchTab(TabSelected);
}

void SkillUIScreen::OnClickSwitchTab(int index) {
    TabSelected = index;
    for (int i = 0; i < int(tabs.size()); ++i) {
        const SkillTab& tab = tabs[size_t(i)];
        i == index ? tab.button->TabSelected() : tab.button->TabUnSelected();
        tab.panel->SetActive(i == index);
    }
    SelectSkillGrid(tabs[size_t(index)].defaultSelected);
}

void SkillUIScreen::SelectSkillGrid(const Ref<SkillUIGrid>& node) {
    currSelected = node;
    for (const Ref<SkillUIGrid>& one : skillGridList) one->SetSelected(one == node);
    RefreshSkillDetailPanel(*node->skillData);
}

void SkillUIScreen::RefreshSkillDetailPanel(const SkillData& skill) {
    skillDetailIcon->sprite = skill.skillIconSprite;
    skillDetailIcon->color = skill.iconColor;
    skillDetailName->SetStringID(EnumName(skill.skillID));
    std::vector<SubstituteText> gains;
    for (const SkillStatBuff& buff : skill.statBuff) {
        // The size before the push is the number of the placeholder: gains of 5 and 10 replace [0]
        // with 5 and [1] with 10.
        gains.push_back({fmt::format("[{}]", gains.size()), fmt::format("{}", buff.value)});
    }
    skillDetailDesc->SetStringIDText(skill.skillDesc, gains);

    Ref<SkillManager> skills = SkillManager::Instance();
    bool isNext = skills->IsSkillUnlockedRequirementMet(skill.skillID);
    bool isGrownUp = skills->IsSkillLevelRequirementMet(skill.skillID);
    bool isUnlocked = skills->IsSkillUnlocked(skill.skillID);
    // The level is named only when it is all that stands in the way; a missing earlier skill is
    // told first.
    if (!isNext) {
        skillDetailUnlockRequirement->SetStringID("ui-skill-purchase-previous-skill");
    } else if (isGrownUp) {
        skillDetailUnlockRequirement->SetText("");
    } else {
        TextFormat::ShowLevelNeeded(skillDetailUnlockRequirement->Label(), skill.price.levelRequiredToBuy);
    }
    // Once both conditions are met, either the button or the indicator shows; before that, neither
    // does.
    upgradeBtn->SetActive(isNext && isGrownUp && !isUnlocked);
    upgradedIndicator->SetActive(isNext && isGrownUp && isUnlocked);

    Ref<GameManager> game = GameManager::Instance();
    skillDetailCurrencyIcon->sprite = game->GetSpriteCurrency(skill.price.moneyType);
    skillDetailPrice->text = game->GetFormattedCurrency(skill.price.moneyType, skill.price.BuyPrice(), false);
}

void SkillUIScreen::OnClickUpgradeButton() {
    if (!SkillManager::Instance()->BuySkill(currSelected->skillData->skillID)) return;
    // One purchase can open the way to other skills, so all of them are refreshed.
    for (const Ref<SkillUIGrid>& node : skillGridList) node->RefreshUI();
    // Brings back the mark that the refresh took away, and fills the panel again for a skill that
    // is now owned.
    SelectSkillGrid(currSelected);
}
