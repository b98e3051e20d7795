// The program in which the player types codes for presents. Each works once. Some codes are the same for everybody,
// others are made for each game, and hang somewhere in the world: see DisplayRedeemCodeScript.
#pragma once

#include "items/RewardData.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class TextField;
}
class UITextLanguage;
struct RandomizedRedeemCodeSaveData;

struct CouponCodeRewards {
    RECORD(CouponCodeRewards);
    std::string rewardId;                 ///< kept in the save; also what one types, unless each game has its own code
    bool isRedeemCodeRandomized = false;
    std::string randomRedeemCodeTemplate; ///< "%random%" stands for the letters made for this game
    int randomCodeLength = 0;
    bool randomIncludeUpperCase = true, randomIncludeLowerCase = false, randomIncludeNumber = false;
    std::vector<RewardData> rewards;
    std::string randomizedCode;           ///< of this game
};

class RedeemCodeScript : public OpenClosePopUp {
    COMPONENT(RedeemCodeScript, OpenClosePopUp);

  public:
    Ref<TextField> inputCode;
    std::vector<CouponCodeRewards> rewards;
    Ref<OpenClosePopUp> resultPanel;      ///< why it didn't work
    Ref<UITextLanguage> resultDesc;

    /// Refused while the tutorial runs.
    void OpenMenu() override;
    void OnClickSubmitCode();

    /// Empty when there is no such coupon, or its code is the same for everybody.
    std::string GetRandomizedRedeemCode(const std::string& redeemCodeID) const;
    std::vector<RandomizedRedeemCodeSaveData> Save() const;
    /// Makes the codes that the save doesn't hold.
    void Load(const std::vector<RandomizedRedeemCodeSaveData>& saveData);

  private:
    void ShowFailResult(const char* errorStringID);
    static void RandomizeCode(CouponCodeRewards& coupon);
};
