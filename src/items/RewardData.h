// One thing that the player is given: money, experience, an item. Quests, prizes, codes and loot boxes all speak
// of rewards in this form.
#pragma once

#include <array>

#include "items/ItemData.h"

ENUM(RewardTypeEnum, Lp = 0, Crystal = 1, Item = 2, Other = 3, XP = 4, SiLambat = 5, SkinRumah = 6, Coin = 7);

struct RewardData {
    RECORD(RewardData);
    std::array<int, 2> levelRange{0, 9999};  ///< player's levels that it is meant for
    RewardTypeEnum RewardType = RewardTypeEnum::Lp;
    float RewardAmount = 0;  ///< money, experience before it is doubled, or a number of items
    std::string RewardID;    ///< of the item
    Asset<Sprite> otherSprite;
    TextKey otherName;
    float ProbabilityInheritedFromGroup = 0;
    RarityEnum itemRarity = RarityEnum::Common;

    RewardData() = default;
    RewardData(std::array<int, 2> levelRange, RewardTypeEnum type, float amount, std::string itemID = "",
               RarityEnum rarity = RarityEnum::Common)
        : levelRange(levelRange), RewardType(type), RewardAmount(amount), RewardID(std::move(itemID)), itemRarity(rarity) {}
    RewardData(std::array<int, 2> levelRange, RewardTypeEnum type, Asset<Sprite> sprite, TextKey name,
               RarityEnum rarity = RarityEnum::Common)
        : levelRange(levelRange), RewardType(type), otherSprite(std::move(sprite)), otherName(std::move(name)),
          itemRarity(rarity) {}

    /// Gives it. Items that the bag has no room for come by courier.
    void ReceiveReward(bool usePopUp) const;
    float GivenAmount() const;        ///< what the player really gets, and screens show
    Asset<Sprite> spriteImg() const;  ///< its icon; empty when it has none
    std::string nameFinal() const;    ///< "Lp 1.500", "20 XP" or the item's name, in the player's language
};

/// Slots of the bag that the items among them take.
int SlotsNeeded(const std::vector<RewardData>& rewards);
