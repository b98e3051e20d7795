// One achievement: what is counted, up to where, and what the player gets for it.
#pragma once

#include "items/RewardData.h"

/// Saved by name, and the key of its title.
ENUM(AchievementID,
     NONE, achievementBuyitem1, achievementBuyitem2, achievementBuyitem3, achievementBilling1,
     achievementBilling2, achievementBilling3, achievementServe1, achievementServe2, achievementServe3,
     achievementUsirCustomerRusuh1, achievementUsirCustomerRusuh2, achievementUsirCustomerRusuh3,
     achievementUsirPencuri1, achievementUsirPencuri2, achievementUsirPencuri3, achievementUsirHantu1,
     achievementUsirHantu2, achievementUsirHantu3, achievementIsiBensin1, achievementIsiBensin2,
     achievementIsiBensin3, achievementPreman1, achievementPreman2, achievementPreman3, achievementPlant1,
     achievementPlant2, achievementPlant3, achievementDefuseBomb1, achievementDefuseBomb2,
     achievementDefuseBomb3, achievementStain1, achievementStain2, achievementStain3, achievementCasino1,
     achievementCasino2, achievementCasino3, achievementTrain1, achievementTrain2, achievementTrain3,
     achievementMaxRelationship1, achievementMaxRelationship2, achievementMaxRelationship3,
     achievementRating1, achievementRating2, achievementRating3, achievementRating4, achievementRating5,
     achievementRating6, achievementRating7, achievementRating8, achievementRating9, achievementRating10,
     achUpgradeTavolix, achUpgradeTool, achUnlockStaff, achievementChapter1, achievementChapter2,
     achievementChapter3, achievementChapter4, achievementFishing1, achievementFishing2, achievementFishing3,
     achievementEasterEggBruntel, achievementEasterEggBeggar, achievementEasterEggLubang,
     achievementEasterEggAyam, achievementEasterDeveloperRoom, achievementChapter5);

/// What happened: several achievements of growing size may count the same.
ENUM(AchievementGroup, NONE = 0, BuyItem = 1, Billing = 3, FoodDrink = 5, CustomerRusuh = 7, UsirPencuri = 9, UsirHantu = 11,
     IsiBensin = 13, Preman = 15, Plant = 17, DefuseBom = 19, Stain = 21, Casino = 23, Training = 25, UpgradeTavolix = 27,
     UpgradeTool = 29, UnlockStaff = 31, MaxRelationship = 33, Rating1 = 35, Rating2, Rating3, Rating4, Rating5, Rating6,
     Rating7, Rating8, Rating9, Rating10, Chapter1, Chapter2, Chapter3, Chapter4, Fishing, EasterEggBruntel,
     EasterEggBeggar, Chapter5, EasterEggLubang, EasterEggAyam, EasterEggDeveloperRoom);

struct AchievementData {
    RECORD(AchievementData);
    AchievementID achievementID = AchievementID::NONE;
    AchievementGroup group = AchievementGroup::NONE;
    Asset<Sprite> icon;  ///< of the group, when it is the first there
    int achievementMax = 1;
    std::vector<RewardData> rewards;
    bool isHidden = false;
    bool showHiddenWhenComplete = false;
    bool hideProgress = false;  ///< shown as done or not done

    /// The key of what the player has to do, the same for all steps of a kind. That of the title is the id's name.
    std::string AchievementDescriptionID() const;
};
