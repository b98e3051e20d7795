#include "items/RewardData.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"

DESCRIBE(RewardData) {
    FIELDS(levelRange, RewardType, RewardAmount, RewardID, otherSprite, otherName, ProbabilityInheritedFromGroup,
           itemRarity);
}

void RewardData::ReceiveReward(bool usePopUp) const {
    switch (RewardType) {
        case RewardTypeEnum::Lp: GameManager::Instance()->AddCurrency(MoneyType::Lp, RewardAmount, usePopUp); break;
        case RewardTypeEnum::Crystal: GameManager::Instance()->AddCurrency(MoneyType::Crystal, RewardAmount, usePopUp); break;
        case RewardTypeEnum::Coin: GameManager::Instance()->AddCurrency(MoneyType::Coin, RewardAmount, usePopUp); break;
        case RewardTypeEnum::XP: LevelXPManager::Instance()->AddXP(RewardAmount, true, true); break;
        default: break;
    }
}
