/*
 * Checks a typed code against the coupons, hands out the rewards and remembers the coupon as used.
 * Codes made for one game come from Load, which takes them from the save or has RandomizeCode make
 * them. GetRandomizedRedeemCode gives them to the rest of the game, and Save returns them for
 * storage.
 */
#include "items/coupons/RedeemCodeScript.h"

#include <algorithm>
#include <random>

#include "core/language/SubstituteText.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/TextField.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(CouponCodeRewards) {
    FIELDS(rewardId, isRedeemCodeRandomized, randomRedeemCodeTemplate, randomCodeLength, randomIncludeUpperCase,
           randomIncludeLowerCase, randomIncludeNumber, rewards);
}
DESCRIBE(RedeemCodeScript) {
    FIELDS(inputCode, rewards, resultPanel, resultDesc);
    OPERATIONS(OnClickSubmitCode);
}

static constexpr const char* FAIL_INVALID = "redeem_fail_reason_1";
static constexpr const char* FAIL_SAME = "redeem_fail_reason_2";
static constexpr const char* FAIL_INVENTORY_FULL = "redeem_fail_reason_3";

void RedeemCodeScript::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    OpenClosePopUp::OpenMenu();
    inputCode->SetText("");
}

void RedeemCodeScript::ShowFailResult(const char* errorStringID) {
    resultPanel->OpenMenu();
    resultDesc->SetStringID(errorStringID);
    AudioManager::Instance()->PlaySFX("Fail");
}

void RedeemCodeScript::OnClickSubmitCode() {
    const std::string typed = inputCode->text;
    if (typed.empty()) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Used coupons are stored by rewardId, so this catches a repeated code that is itself the
    // rewardId. A randomized code differs from its rewardId and is caught only after the coupon is
    // found.
    if (hub->IsRedeemCodeRewardIdExists(typed)) return ShowFailResult(FAIL_SAME);
    auto find = [&](auto isSame) {
        return std::ranges::find_if(rewards, [&](const CouponCodeRewards& one) {
            // A randomized coupon answers to its own code alone, not to its rewardId. While its
            // code is still empty it matches nothing, as empty input was turned away above.
            return isSame(typed, one.isRedeemCodeRandomized ? one.randomizedCode : one.rewardId);
        });
    };
    auto coupon = find(std::equal_to<std::string>());
    // Two codes may differ in the size of their letters alone: the exact one comes first.
    if (coupon == rewards.end()) {
        coupon = find([](const std::string& a, const std::string& b) {
            // Taken as unsigned char because std::tolower is undefined for negative values other
            // than EOF, which a plain char may hold.
            return std::ranges::equal(a, b, {}, [](unsigned char c) { return std::tolower(c); },
                                      [](unsigned char c) { return std::tolower(c); });
        });
    }
    if (coupon == rewards.end()) return ShowFailResult(FAIL_INVALID);
    if (hub->IsRedeemCodeRewardIdExists(coupon->rewardId)) return ShowFailResult(FAIL_SAME);
    using Bag = InventoryManager::InventoryTypeEnum;
    // Checked before anything is given, so a full bag leaves the coupon unused and the player can
    // try again. Rewards that need no slot skip the check.
    if (int slots = SlotsNeeded(coupon->rewards); slots > 0 && InventoryManager::Instance()->CheckInventoryIsFull(Bag::GlobalBag, slots)) {
        return ShowFailResult(FAIL_INVENTORY_FULL);
    }
    // The coupon is noted and the rewards are received before SaveAllData, so that one save holds
    // both.
    hub->redeemedCodesList.push_back(coupon->rewardId);
    for (const RewardData& reward : coupon->rewards) reward.ReceiveReward(false);
    GameUIScreensManager::Instance()->OpenRewardScreen(coupon->rewards);
    hub->SaveAllData();
    inputCode->SetText("");
}

// --- codes of this game

std::string RedeemCodeScript::GetRandomizedRedeemCode(const std::string& redeemCodeID) const {
    for (const CouponCodeRewards& coupon : rewards) {
        if (coupon.isRedeemCodeRandomized && coupon.rewardId == redeemCodeID) return coupon.randomizedCode;
    }
    return "";
}

// Each character takes two draws: a class, then a character in it. With capitals and digits
// chosen, class 1 and offset 7 give '0' + 7 = '7'. Classes are equally likely whatever their size,
// so a given digit comes up with chance 1/20 and a given capital with 1/52.
void RedeemCodeScript::RandomizeCode(CouponCodeRewards& coupon) {
    std::vector<std::pair<char, int>> classes;  // the first character, and how many
    if (coupon.randomIncludeLowerCase) classes.push_back({'a', 26});
    if (coupon.randomIncludeUpperCase) classes.push_back({'A', 26});
    if (coupon.randomIncludeNumber) classes.push_back({'0', 10});
    // With no class chosen, capitals are used, since below(0) would wrap its upper bound around to
    // the largest size_t.
    if (classes.empty()) classes.push_back({'A', 26});
    std::random_device chance;  // not the world's, which others may know the seed of
    // The distribution includes both ends, hence count - 1.
    auto below = [&](size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(chance); };
    std::string made;
    for (int i = 0; i < coupon.randomCodeLength; ++i) {
        auto [first, amount] = classes[below(classes.size())];
        made += char(first + int(below(size_t(amount))));
    }
    coupon.randomizedCode = Substitute(coupon.randomRedeemCodeTemplate, {{"%random%", made}});
}

std::vector<RandomizedRedeemCodeSaveData> RedeemCodeScript::Save() const {
    std::vector<RandomizedRedeemCodeSaveData> codes;
    for (const CouponCodeRewards& coupon : rewards) {
        if (coupon.isRedeemCodeRandomized && !coupon.randomizedCode.empty()) {
            codes.push_back({coupon.rewardId, coupon.randomizedCode});
        }
    }
    return codes;
}

void RedeemCodeScript::Load(const std::vector<RandomizedRedeemCodeSaveData>& saveData) {
    for (CouponCodeRewards& coupon : rewards) {
        if (!coupon.isRedeemCodeRandomized) continue;
        // Matched by rewardId, so a code already shown to the player stays the same after loading.
        // A coupon that the save doesn't know gets a new code.
        auto saved = std::ranges::find(saveData, coupon.rewardId, &RandomizedRedeemCodeSaveData::rewardID);
        if (saved != saveData.end()) {
            coupon.randomizedCode = saved->randomizedRedeemCode;
        } else {
            RandomizeCode(coupon);
        }
    }
}
