// One skill that the player can buy, and what it gives.
#pragma once

#include "core/language/TextKey.h"
#include "engine/render/Palette.h"
#include "engine/ui/Sprite.h"
#include "items/ItemPrice.h"

using namespace engine;

/// The names are in every save.
ENUM(SkillIDEnum, GymIncrease1 = 0, Defense1 = 1, Damage1 = 2, MsSpeed1 = 3, MsSpeed2 = 4, MsSpeed3 = 5,
     GymIncrease2 = 6, GymIncrease3 = 7, Defense2 = 8, Damage2 = 9, Defense3 = 10, Damage3 = 11, SellItem1 = 12,
     SellItem2 = 13, SellItem3 = 14, BuyItem1 = 15, BuyItem2 = 16, BuyItem3 = 17, CustomerPatience = 18,
     NightBonus1 = 19, NightBonus2 = 20, NightBonus3 = 21, CustomerKaburKurang = 22, CustomerNyebelinKurang = 23,
     CustomerHackermanKurang = 24, Food1 = 25, Food2 = 26, Food3 = 27, GameShop1 = 28, GameShop2 = 29, GameShop3 = 30);

/// What skills change. All are percentages but the first and CustPatienceIncrease, which are points.
ENUM(SkillStatBuffTypeEnum, GymMaxHealthIncrease = 0, Defense = 1, Damage = 2, ParryReturnDmg = 3, MovementSpeed = 4,
     BuyPricePickable = 5, SellPrice = 6, NightBillingBonus = 7, HantuSpawnChanceReduction = 8, StaffSpeedIncrease = 9,
     CustKaburChanceReduction = 10, ThiefSpawnChanceReduction = 11, BombySpawnChanceReduction = 12,
     FoodDrinkProfitIncrease = 13, CustPatienceIncrease = 14, BocilKematianSpawnChanceReduction = 15,
     HackerSpawnChanceReduction = 16, GameshopProfitIncrease = 17);
ENUM(SkillStatBuffValueType, Point = 0, Percentage = 1);

struct SkillStatBuff {
    RECORD(SkillStatBuff);
    SkillStatBuffTypeEnum type = SkillStatBuffTypeEnum::Defense;
    SkillStatBuffValueType valueType = SkillStatBuffValueType::Percentage;
    float value = 0;  ///< 10 for ten percent
};

class SkillData : public DataAsset {
    DATA_ASSET(SkillData, DataAsset);

  public:
    SkillIDEnum skillID = SkillIDEnum::GymIncrease1;
    int skillLevel = 0;  ///< on its badge; 0: none
    TextKey skillDesc;
    Asset<Sprite> skillIconSprite;
    Paint iconColor;
    bool requiresPreviousSkillUnlocked = false;
    std::vector<SkillIDEnum> skillUnlockedRequirement;
    ItemPrice price;
    std::vector<SkillStatBuff> statBuff;
};
