#include "venue_services/LanoraUpgradePanelUI.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "ui/PopupTextManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/LanoraUpgradeScreenUI.h"

DESCRIBE(LanoraUpgradePanelUI) {
    FIELDS(nameText, descText, iconImg, stats, profitText, speedText, qualityText, offer, levelNeededText);
    OPERATIONS(OnClickBuy);
}

void LanoraUpgradePanelUI::Show(const LanoraUpgradeRoomContainer& room,
                                const Ref<LanoraUpgradeScreenUI>& screen) {
    std::string key = fmt::format("room-{}", EnumName(room.roomID));
    nameText->SetStringID(key);
    descText->SetStringID(key + "-desc");
    iconImg->sprite = room.iconSprite;
    stats->SetActive(false);
    ShowOffer(room.isUnlocked ? nullptr : &room.unlockPrice, room.unlockPrice.levelRequiredToBuy,
              LanguageLibraryManager::GetText(key), [screen, id = room.roomID] { screen->BuyRoom(id); });
}

void LanoraUpgradePanelUI::Show(const FoodMachineContainer& machine,
                                const Ref<LanoraUpgradeScreenUI>& screen) {
    std::string key = fmt::format("ui-office-{}", EnumName(machine.typeEnum));
    std::string level = machine.IsUnlocked() ? fmt::format(" {}", machine.currTier + 1) : "";
    nameText->SetStringIDText(key, std::vector<SubstituteText>(), "", level);
    descText->SetStringID(machine.descStringID);

    // A locked machine shows what its first tier can do.
    const FoodMachineUpgradeTier& now = machine.IsUnlocked() ? machine.CurrTier() : machine.NextTier();
    const FoodMachineUpgradeTier* next =
        machine.IsUnlocked() && !machine.IsMaxUpgraded() ? &machine.NextTier() : nullptr;
    auto both = [&](auto figure) {
        std::string present = figure(now), then = next ? figure(*next) : present;
        return SubstituteText{
            "[X]", then == present ? present : fmt::format("{} <sprite=ui-right> {}", present, then)};
    };
    auto profit = [](const FoodMachineUpgradeTier& tier) {
        float paid = tier.foodPrice * CustomerScript::kFoodFactor * CustomerScript::kIncomeFactor;
        return GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, paid, true);
    };
    auto speed = [](const FoodMachineUpgradeTier& tier) {
        return fmt::format("{}",
                           tier.interactionDur * FoodMachinesManager::PATUNG_MAKANAN_DURATION_REDUCTION);
    };
    auto quality = [](const FoodMachineUpgradeTier& tier) {
        return fmt::format("{}", tier.malfunctionChance);
    };
    iconImg->sprite = now.iconSprite;
    stats->SetActive(true);
    profitText->SetStringIDText("ui-office-profit-machine", both(profit));
    speedText->SetStringIDText("ui-office-speed-machine", both(speed));
    qualityText->SetStringIDText("ui-office-quality-machine", both(quality));

    ShowOffer(machine.IsMaxUpgraded() ? nullptr : &machine.NextTier().price,
              machine.IsUnlocked() ? 0 : machine.levelRequiredToUnlock,
              fmt::format("{} {}", LanguageLibraryManager::GetText(key), machine.currTier + 2),
              [screen, type = machine.typeEnum] { screen->BuyMachine(type); });
}

void LanoraUpgradePanelUI::ShowOffer(const ItemPrice* price, int levelNeeded, const std::string& name,
                                     std::function<void()> purchase) {
    offer.Show(price);
    bool isLevelMet = LevelXPManager::Instance()->IsRequiredLevelMet(levelNeeded);
    levelNeededText->object()->SetActive(price && !isLevelMet);
    levelNeededText->SetStringIDText("upgrade-level-needed", {"[X]", std::to_string(levelNeeded)});
    if (!price) return;
    offer.button->SetActive(isLevelMet);
    buy = [price = *price, name, purchase = std::move(purchase)] {
        if (GameManager::Instance()->GetCurrency(price.moneyType) < price.BuyPrice()) {
            return PopupTextManager::Instance()->Refuse("popup-no-money");
        }
        UpgradeOffer::Ask("app-upgrade", "upgrade-question", name, price, purchase);
    };
}
