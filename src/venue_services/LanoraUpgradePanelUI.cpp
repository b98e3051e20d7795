/*
 * Fills one card of the upgrade screen and holds the purchase behind its button. The three Show
 * methods turn a room, a machine or a shelf into the same parts: title, description, icon, lines
 * of figures and an offer. ShowOffer stores the purchase in buy, and OnClickBuy runs it later,
 * which leads back to the screen's BuyRoom, BuyMachine or BuyShelf. A card can be shown again with
 * new data, so each Show sets all its visible parts.
 */
#include "venue_services/LanoraUpgradePanelUI.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "venue/customers/CustomerScript.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "venue_services/LanoraUpgradeScreenUI.h"
#include "venue_services/gameshop/GameShopShelf.h"

DESCRIBE(LanoraUpgradePanelUI) {
    FIELDS(nameText, descText, iconImg, stats, statTexts, offer, levelNeededText);
    OPERATIONS(OnClickBuy);
}

void LanoraUpgradePanelUI::ShowStats(const std::vector<std::pair<const char*, std::string>>& lines) {
    // Texts beyond the given lines are hidden, and lines beyond the available texts are dropped. A
    // machine gives three lines, a shelf two, and a room none, which hides the whole block.
    stats->SetActive(!lines.empty());
    for (size_t i = 0; i < statTexts.size(); ++i) {
        statTexts[i]->object()->SetActive(i < lines.size());
        if (i < lines.size()) statTexts[i]->SetStringIDText(lines[i].first, {"[X]", lines[i].second});
    }
}

/// "10 > 13", or one figure when there is no next tier or it changes nothing.
template <class Tier>
static std::string NowAndNext(const Tier& now, const Tier* next, const std::function<std::string(const Tier&)>& figure) {
    // Compares the finished texts and not the numbers, so a change too small to show in the
    // formatted figure gives no arrow.
    std::string present = figure(now), then = next ? figure(*next) : present;
    return then == present ? present : fmt::format("{} <sprite=ui-right> {}", present, then);
}

static std::string Lp(float amount) {
    return GameManager::Instance()->GetFormattedCurrency(MoneyType::Lp, amount, true);
}

void LanoraUpgradePanelUI::Show(const LanoraUpgradeRoomContainer& room,
                                const Ref<LanoraUpgradeScreenUI>& screen) {
    std::string key = fmt::format("room-{}", EnumName(room.roomID));
    nameText->SetStringID(key);
    descText->SetStringID(key + "-desc");
    iconImg->sprite = room.iconSprite;
    ShowStats({});
    // A null price means there is nothing to sell. The callback keeps the id by value instead of a
    // reference to the room, since it runs long after this call.
    ShowOffer(room.isUnlocked ? nullptr : &room.unlockPrice, room.unlockPrice.levelRequiredToBuy,
              LanguageLibraryManager::GetText(key), [screen, id = room.roomID] { screen->BuyRoom(id); });
}

void LanoraUpgradePanelUI::Show(const FoodMachineContainer& machine,
                                const Ref<LanoraUpgradeScreenUI>& screen) {
    std::string key = fmt::format("ui-office-{}", EnumName(machine.typeEnum));
    // currTier counts from 0, so a machine at currTier 0 is titled with a 1. A locked machine gets
    // no number.
    std::string level = machine.IsUnlocked() ? fmt::format(" {}", machine.currTier + 1) : "";
    nameText->SetStringIDText(key, std::vector<SubstituteText>(), "", level);
    descText->SetStringID(machine.descStringID);

    // A locked machine shows what its first tier can do.
    const FoodMachineUpgradeTier& now = machine.IsUnlocked() ? machine.CurrTier() : machine.NextTier();
    // Stays null for a locked machine, because "now" is already its next tier, and for a fully
    // upgraded one, where NextTier isn't asked. Both then show single figures.
    const FoodMachineUpgradeTier* next =
        machine.IsUnlocked() && !machine.IsMaxUpgraded() ? &machine.NextTier() : nullptr;
    // The tier type is named because it can't be deduced from a lambda passed as a std::function.
    auto both = [&](auto figure) { return NowAndNext<FoodMachineUpgradeTier>(now, next, figure); };
    iconImg->sprite = now.iconSprite;
    ShowStats({{"ui-office-profit-machine", both([](const auto& tier) {
                    return Lp(tier.foodPrice * CustomerScript::kFoodFactor * CustomerScript::kIncomeFactor);
                })},
               {"ui-office-speed-machine", both([](const auto& tier) {
                    return fmt::format("{}", tier.interactionDur * FoodMachinesManager::PATUNG_MAKANAN_DURATION_REDUCTION);
                })},
               {"ui-office-quality-machine",
                both([](const auto& tier) { return fmt::format("{}", tier.malfunctionChance); })}});

    // The level condition belongs to the first purchase; upgrades of an unlocked machine pass 0.
    // The name in the offer carries currTier + 2, the level being bought: with currTier 0 the
    // title says 1 and the offer 2.
    ShowOffer(machine.IsMaxUpgraded() ? nullptr : &machine.NextTier().price,
              machine.IsUnlocked() ? 0 : machine.levelRequiredToUnlock,
              fmt::format("{} {}", LanguageLibraryManager::GetText(key), machine.currTier + 2),
              [screen, type = machine.typeEnum] { screen->BuyMachine(type); });
}

void LanoraUpgradePanelUI::Show(const Ref<GameShopShelf>& shelf, const Ref<LanoraUpgradeScreenUI>& screen) {
    // CurrentTier is shown as it is, without the 1 that a machine's currTier needs.
    nameText->SetStringIDText(shelf->NameID(), std::vector<SubstituteText>(), "",
                              fmt::format(" {}", shelf->CurrentTier()));
    descText->SetStringID(shelf->NameID() + "-desc");
    const ShelfTier& now = shelf->Now();
    const ShelfTier* next = shelf->Next();
    auto both = [&](auto figure) { return NowAndNext<ShelfTier>(now, next, figure); };
    iconImg->sprite = now.iconSprite;
    ShowStats({{"ui-office-profit-machine", both([](const auto& tier) { return Lp(float(tier.ItemPrice())); })},
               {"ui-game-shop-upgrade-max-stock",
                both([](const auto& tier) { return fmt::format("{}", tier.MaxStock()); })}});
    ShowOffer(next ? &next->upgradePrice : nullptr, 0, shelf->NextName(), [screen, shelf] { screen->BuyShelf(shelf); });
}

void LanoraUpgradePanelUI::ShowOffer(const ItemPrice* price, int levelNeeded, const std::string& name,
                                     std::function<void()> purchase) {
    offer.Show(price);
    bool isLevelMet = LevelXPManager::Instance()->IsRequiredLevelMet(levelNeeded);
    // Shown only when something is for sale and the level is missing, so a finished card doesn't
    // name a level.
    levelNeededText->object()->SetActive(price && !isLevelMet);
    levelNeededText->SetStringIDText("upgrade-level-needed", {"[X]", std::to_string(levelNeeded)});
    // Everything below needs a price: it is dereferenced for the copy in buy.
    if (!price) return;
    offer.button->SetActive(isLevelMet);
    // Price and name are copied because the click comes after this call has ended, when the
    // borrowed arguments may be gone. The purchase is handed to AskForVenue as a callback and not
    // run here.
    buy = [price = *price, name, purchase = std::move(purchase)] { UpgradeOffer::AskForVenue(name, price, purchase); };
}
