/*
 * Shows one tool or the bag with its level and the price of its next tier, and sells that tier
 * after a question to the player. currIdx selects the tool; Step changes it and RefreshUI redraws
 * from it. A click on upgrade opens the question, and its callback makes the purchase through the
 * manager and redraws on success, so the screen keeps no tiers of its own.
 */
#include "interaction/tools/ToolsUpgradeUIScreen.h"

#include "core/TextFormat.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "interaction/building/BuildItem.h"
#include "ui/widgets/UITabButton.h"
#include "venue_services/BagUpgradeManager.h"

DESCRIBE(ToolsUpgradeUIScreen) {
    FIELDS(tabButtons, toolsPanel, bagPanel, toolName, lvlText, upgradeDescText, toolIcon, toolOffer, bagOffer,
           bagLevelText, bagSlotsText);
    OPERATIONS(OnClickSwitchTab, OnClickNextBtn, OnClickPrevBtn, OnClickUpgradeBtn, OnClickUpgradeBagBtn);
}

void ToolsUpgradeUIScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    // Set before RefreshUI, which reads the tool through this index.
    currIdx = 0;
    RefreshUI();
    RefreshUIBag();
    OnClickSwitchTab(0);
}

void ToolsUpgradeUIScreen::OnClickSwitchTab(int index) {
    for (int i = 0; i < int(tabButtons.size()); ++i) {
        i == index ? tabButtons[size_t(i)]->TabSelected() : tabButtons[size_t(i)]->TabUnSelected();
    }
    toolsPanel->SetActive(index == 0);
    bagPanel->SetActive(index == 1);
}

ToolsManager::ToolsContainerClass& ToolsUpgradeUIScreen::Tool() const {
    // A reference into the manager's own list, so a redraw after an upgrade sees the new tier.
    // at() throws for an index outside the list.
    return ToolsManager::Instance()->toolsList.at(size_t(currIdx));
}

void ToolsUpgradeUIScreen::Step(int by) {
    int amount = int(ToolsManager::Instance()->toolsList.size());
    if (amount == 0) return;
    // Adding amount keeps the left side of % from going negative: with four tools, back from 0
    // gives (0 - 1 + 4) % 4 = 3, and on from 3 gives 8 % 4 = 0.
    currIdx = (currIdx + by + amount) % amount;
    RefreshUI();
}

void ToolsUpgradeUIScreen::RefreshUI() {
    const ToolsManager::ToolsContainerClass& tool = Tool();
    // A locked tool shows its first tier, and can't be bought here.
    int tier = std::max(tool.currTier, 0);
    toolName->SetStringID("tool-" + EnumName(tool.typeEnum));
    Asset<BuildSystem::BuildItem> item = tool.GetTool(tier);
    toolIcon->sprite = item ? item->ItemSprite() : Asset<Sprite>();
    lvlText->SetStringIDText(tool.upgradeAttributeStringID, std::vector<SubstituteText>(), "",
                             fmt::format("<#ffffff> {}</color>", TextFormat::Level(tool.currTier + 1)));
    upgradeDescText->SetStringID(tool.upgradeDescStringID);
    // GetNextTierStats would return the first tier for a locked tool, and its unlock price would
    // then appear as an upgrade offer; hence the separate test.
    const ToolsManager::ToolsTiers* next = tool.IsLocked() ? nullptr : tool.GetNextTierStats();
    toolOffer.Show(next ? &next->unlockPrice : nullptr);
}

void ToolsUpgradeUIScreen::RefreshUIBag() {
    Ref<BagUpgradeManager> bag = BagUpgradeManager::Instance();
    // Tiers count from 0 and levels from 1: at tier 0 the text shows level 1, then the arrow and
    // 2.
    int level = bag->CurrTier() + 1, slots = bag->GetCurrTierBagSlotAmount();
    if (bag->IsMaxUpgraded()) {
        TextFormat::ShowLevel(bagLevelText, level);
        bagSlotsText->text = std::to_string(slots);
    } else {
        TextFormat::ShowLevel(bagLevelText, level, fmt::format(" <sprite=ui-right> {}", level + 1));
        bagSlotsText->text = fmt::format("{} <sprite=ui-right> {}", slots, bag->GetNextTierBagSlotAmount());
    }
    bagOffer.Show(bag->GetNextTierPrice());
}

void ToolsUpgradeUIScreen::OnClickUpgradeBtn() {
    const ToolsManager::ToolsTiers* next = Tool().GetNextTierStats();
    if (!next) return;
    // Copied now, so that the callback upgrades the tool the question was about, even if currIdx
    // has moved on by then.
    auto type = Tool().typeEnum;
    UpgradeOffer::Ask("ui-upgrade-tool", "ui-upgrade-tool-popup-buy-desc",
                      LanguageLibraryManager::GetText("tool-" + EnumName(type)), next->unlockPrice,
                      [self = Ref<ToolsUpgradeUIScreen>(this), type] {
                          if (ToolsManager::Instance()->UpgradeTool(type)) self->RefreshUI();
                      });
}

void ToolsUpgradeUIScreen::OnClickUpgradeBagBtn() {
    const ItemPrice* price = BagUpgradeManager::Instance()->GetNextTierPrice();
    // Without a price there is no next tier to ask about, and the dereference below needs one.
    if (!price) return;
    UpgradeOffer::Ask("ui-upgrade-tool", "ui-upgrade-tool-popup-upgrade-bag-desc", "", *price,
                      [self = Ref<ToolsUpgradeUIScreen>(this)] {
                          if (BagUpgradeManager::Instance()->UpgradeTier()) self->RefreshUIBag();
                      });
}
