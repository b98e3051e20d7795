/*
 * Gives the player one reward and tells screens its amount, icon and name. Giving, icon and name
 * first ask MoneyOf; only what isn't money goes on to a switch over RewardType. Items are looked
 * up by id in DataManager at each call, and those that the bag rejects go to the courier. A kind
 * without a case, such as SkinRumah, gives nothing and has neither icon nor name.
 */
#include "items/RewardData.h"

#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/LevelXPManager.h"
#include "core/TextFormat.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "items/InventoryManager.h"
#include "venue_services/OnlineDeliveryManager.h"

DESCRIBE(RewardData) {
    FIELDS(levelRange, RewardType, RewardAmount, RewardID, otherSprite, otherName, ProbabilityInheritedFromGroup,
           itemRarity);
}

namespace {

/// Those kinds whose reward is money.
std::optional<MoneyType> MoneyOf(RewardTypeEnum type) {
    switch (type) {
        case RewardTypeEnum::Lp: return MoneyType::Lp;
        case RewardTypeEnum::Crystal: return MoneyType::Crystal;
        case RewardTypeEnum::Coin: return MoneyType::Coin;
        default: return {};
    }
}

/// Empty, after a complaint, when the game has no such item.
Asset<BuildSystem::BuildItem> ItemOf(const RewardData& reward) {
    Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(reward.RewardID);
    // Icon and name come through here too, so a wrong id complains each time they are asked for,
    // not just when the reward is given.
    if (!item) log::Warning("There is no item \"{}\" to be given as a reward", reward.RewardID);
    return item;
}

void SendByCourier(const Asset<BuildSystem::BuildItem>& item, int amount) {
    constexpr float kDelivery = 1;  // seconds
    // One order for each copy; an amount of 0 orders nothing, so callers needn't test for it.
    for (int i = 0; i < amount; ++i) OnlineDeliveryManager::Instance()->AddItemOnDelivery(item, kDelivery);
}

}  // namespace

void RewardData::ReceiveReward(bool usePopUp) const {
    if (std::optional<MoneyType> money = MoneyOf(RewardType)) {
        // Money is the only kind for which `usePopUp` matters.
        GameManager::Instance()->AddCurrency(*money, RewardAmount, usePopUp);
        return;
    }
    switch (RewardType) {
        // The plain amount goes in here, while GivenAmount shows it with the multipliers.
        case RewardTypeEnum::XP: LevelXPManager::Instance()->AddXP(RewardAmount); break;
        case RewardTypeEnum::Item:
            if (Asset<BuildSystem::BuildItem> item = ItemOf(*this)) {
                int tooMany = 0;
                // A fraction is cut off: 2.7 gives 2 items. If the bag has room for one of 3,
                // `tooMany` becomes 2 and the courier brings those.
                InventoryManager::Instance()->AddItem(item, InventoryManager::InventoryTypeEnum::GlobalBag,
                                                      ItemSourceChangeEnum::System, int(RewardAmount), "", &tooMany);
                SendByCourier(item, tooMany);
            }
            break;
        case RewardTypeEnum::SiLambat:
            // This kind skips the bag and sends a single item, whatever RewardAmount says.
            if (Asset<BuildSystem::BuildItem> item = ItemOf(*this)) SendByCourier(item, 1);
            break;
        default: break;
    }
}

float RewardData::GivenAmount() const {
    // Only experience has multipliers here; money and numbers of items come back unchanged.
    return RewardType == RewardTypeEnum::XP ? LevelXPManager::Instance()->WithMultipliers(RewardAmount) : RewardAmount;
}

Asset<Sprite> RewardData::spriteImg() const {
    if (std::optional<MoneyType> money = MoneyOf(RewardType)) return GameManager::Instance()->GetSpriteCurrency(*money);
    switch (RewardType) {
        // This kind brings its own icon and name, and ReceiveReward does nothing for it.
        case RewardTypeEnum::Other: return otherSprite;
        case RewardTypeEnum::XP: return LevelXPManager::Instance()->xpPopupIcon;
        case RewardTypeEnum::Item:
        case RewardTypeEnum::SiLambat: {
            Asset<BuildSystem::BuildItem> item = ItemOf(*this);
            // An unknown id gives an empty icon, as there is no item to ask.
            return item ? item->ItemSprite() : Asset<Sprite>();
        }
        default: return {};
    }
}

std::string RewardData::nameFinal() const {
    if (std::optional<MoneyType> money = MoneyOf(RewardType)) return TextFormat::CurrencyMoney(RewardAmount, *money);
    switch (RewardType) {
        case RewardTypeEnum::Other: return LanguageLibraryManager::GetText(otherName);
        // Uses GivenAmount, so the text includes the multipliers.
        case RewardTypeEnum::XP: return fmt::format("{} XP", GivenAmount());
        case RewardTypeEnum::Item:
        case RewardTypeEnum::SiLambat: {
            Asset<BuildSystem::BuildItem> item = ItemOf(*this);
            // The name stands alone, without the number of items.
            return item ? LanguageLibraryManager::GetText(item->ItemNameID()) : "";
        }
        default: return "";
    }
}

int SlotsNeeded(const std::vector<RewardData>& rewards) {
    int slots = 0;
    for (const RewardData& reward : rewards) {
        // Couriered SiLambat items take no slot. The fraction is cut for each reward, as in
        // ReceiveReward: amounts of 2.7 and 3 need 5 slots.
        if (reward.RewardType == RewardTypeEnum::Item) slots += int(reward.RewardAmount);
    }
    return slots;
}
