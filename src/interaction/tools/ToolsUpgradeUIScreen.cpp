#include "interaction/tools/ToolsUpgradeUIScreen.h"

#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "interaction/building/BuildItem.h"
#include "ui/UIUtilityManager.h"
#include "ui/widgets/UITabButton.h"
#include "venue_services/BagUpgradeManager.h"

DESCRIBE(ToolsUpgradeUIScreen::Offer) {
    FIELDS(button, maxLevelIndicator, priceIcon, priceText);
}

DESCRIBE(ToolsUpgradeUIScreen) {
    FIELDS(tabButtons, toolsPanel, bagPanel, toolName, lvlText, upgradeDescText, toolIcon, toolOffer, bagOffer,
           bagLevelText, bagSlotsText);
    OPERATIONS(OnClickSwitchTab, OnClickNextBtn, OnClickPrevBtn, OnClickUpgradeBtn, OnClickUpgradeBagBtn);
}

void ToolsUpgradeUIScreen::Offer::Show(const ItemPrice* price) const {
    button->SetActive(price != nullptr);
    maxLevelIndicator->SetActive(!price);
    if (!price) return;
    Ref<GameManager> game = GameManager::Instance();
    priceIcon->sprite = game->GetSpriteCurrency(price->moneyType);
    priceText->text = game->GetFormattedCurrency(price->moneyType, price->BuyPrice(), false);
}

void ToolsUpgradeUIScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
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
    return ToolsManager::Instance()->toolsList.at(size_t(currIdx));
}

void ToolsUpgradeUIScreen::Step(int by) {
    int amount = int(ToolsManager::Instance()->toolsList.size());
    if (amount == 0) return;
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
                             fmt::format("<#ffffff> Lv. {}</color>", tool.currTier + 1));
    upgradeDescText->SetStringID(tool.upgradeDescStringID);
    const ToolsManager::ToolsTiers* next = tool.IsLocked() ? nullptr : tool.GetNextTierStats();
    toolOffer.Show(next ? &next->unlockPrice : nullptr);
}

void ToolsUpgradeUIScreen::RefreshUIBag() {
    Ref<BagUpgradeManager> bag = BagUpgradeManager::Instance();
    int level = bag->CurrTier() + 1, slots = bag->GetCurrTierBagSlotAmount();
    if (bag->IsMaxUpgraded()) {
        bagLevelText->text = fmt::format("Lv. {}", level);
        bagSlotsText->text = std::to_string(slots);
    } else {
        bagLevelText->text = fmt::format("Lv. {} <sprite=ui-right> {}", level, level + 1);
        bagSlotsText->text = fmt::format("{} <sprite=ui-right> {}", slots, bag->GetNextTierBagSlotAmount());
    }
    bagOffer.Show(bag->GetNextTierPrice());
}

void ToolsUpgradeUIScreen::Ask(const std::string& question, const std::string& toolNameText, const ItemPrice& price,
                               std::function<void()> buy) {
    PopUpWindow2BtnsData data;
    data.titleStringID = "ui-upgrade-tool";
    data.titleColor = Paint("ui-white");
    data.contentStringID = question;
    data.contentSubText = {{"{tool-name}", toolNameText},
                           {"{price}", GameManager::Instance()->GetFormattedCurrency(price.moneyType, price.BuyPrice(), true)}};
    data.OnYesBtnClicked = std::move(buy);
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(data);
}

void ToolsUpgradeUIScreen::OnClickUpgradeBtn() {
    const ToolsManager::ToolsTiers* next = Tool().GetNextTierStats();
    if (!next) return;
    auto type = Tool().typeEnum;
    Ask("ui-upgrade-tool-popup-buy-desc", LanguageLibraryManager::GetText("tool-" + EnumName(type)), next->unlockPrice,
        [self = Ref<ToolsUpgradeUIScreen>(this), type] {
            if (ToolsManager::Instance()->UpgradeTool(type)) self->RefreshUI();
        });
}

void ToolsUpgradeUIScreen::OnClickUpgradeBagBtn() {
    const ItemPrice* price = BagUpgradeManager::Instance()->GetNextTierPrice();
    if (!price) return;
    Ask("ui-upgrade-tool-popup-upgrade-bag-desc", "", *price, [self = Ref<ToolsUpgradeUIScreen>(this)] {
        if (BagUpgradeManager::Instance()->UpgradeTier()) self->RefreshUIBag();
    });
}
