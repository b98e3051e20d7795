/*
 * Fills one reward card. Show first has SetRewardType dress the card by kind, with colours,
 * particles, an icon and the kind's name, and then adds the amount and the layout. Things finally
 * get their own picture and name over those defaults, so SetRewardType must run first.
 */
#include "items/rewards/UIClaimRewardPrefab.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"

DESCRIBE(UIClaimRewardPrefab) {
    FIELDS(baseBG, insideBG, ribbon, particleItem, particleLP, particleCrystal, particleXP, particleCoin,
           itemImage, xpIcon, itemText, valueText, insideOfMany, insideOfOne, ribbonOfMany, ribbonOfOne,
           lpBgColor, crystalBgColor, xpBgColor, itemBgColor, coinBgColor, lpInsideColor, crystalInsideColor,
           xpInsideColor, itemInsideColor, coinInsideColor);
}

// Kinds that bring their own picture and name. The others keep what SetRewardType gave them.
static bool IsThing(RewardTypeEnum type) {
    return type == RewardTypeEnum::Item || type == RewardTypeEnum::Other || type == RewardTypeEnum::SiLambat ||
           type == RewardTypeEnum::SkinRumah;
}

void UIClaimRewardPrefab::Show(const RewardData& reward) {
    SetRewardType(reward.RewardType);
    SetText(TextFormat::CurrencyDigit(reward.GivenAmount()));
    // Only an Item can be a thing with a number: an Item with a RewardAmount of 3 shows it, while
    // a SkinRumah counts as one whatever its amount. Money and XP are never "one".
    bool isOne =
        IsThing(reward.RewardType) && (reward.RewardType != RewardTypeEnum::Item || reward.RewardAmount <= 1);
    valueText->object()->SetActive(!isOne);
    insideBG->Get<Rect>()->Stretch(isOne ? insideOfOne : insideOfMany);
    ribbon->Get<Rect>()->SetAnchoredPosition({0, isOne ? ribbonOfOne : ribbonOfMany});
    if (!IsThing(reward.RewardType)) return;
    itemImage->SetSprite(reward.spriteImg());
    SetNameText(reward.nameFinal());
}

void UIClaimRewardPrefab::SetRewardType(RewardTypeEnum type) {
    struct Look {
        Color back, inside;
        const std::vector<Ref<Object>>* particles;
        Asset<Sprite> icon;
    };
    auto money = [](MoneyType kind) { return GameManager::Instance()->GetSpriteCurrency(kind); };
    auto look = [&]() -> Look {
        switch (type) {
            case RewardTypeEnum::Lp: return {lpBgColor, lpInsideColor, &particleLP, money(MoneyType::Lp)};
            case RewardTypeEnum::Crystal: return {crystalBgColor, crystalInsideColor, &particleCrystal, money(MoneyType::Crystal)};
            case RewardTypeEnum::Coin: return {coinBgColor, coinInsideColor, &particleCoin, money(MoneyType::Coin)};
            case RewardTypeEnum::XP: return {xpBgColor, xpInsideColor, &particleXP, xpIcon};
            // Things have no icon here, as Show sets their own sprite afterwards.
            default: return {itemBgColor, itemInsideColor, &particleItem, {}};
        }
    }();
    itemText->SetText(EnumName(type));
    // Compares the addresses of the lists, not their contents. The other four groups are switched
    // off explicitly, because a reused card may still show those of its last reward.
    for (const auto* particles : {&particleItem, &particleLP, &particleCrystal, &particleXP, &particleCoin}) {
        for (const Ref<Object>& one : *particles) one->SetActive(particles == look.particles);
    }
    baseBG->SetColor(look.back);
    ribbon->SetColor(look.back);
    valueText->SetColor(look.back);
    insideBG->SetColor(look.inside);
    itemImage->SetSprite(look.icon);
}

void UIClaimRewardPrefab::SetText(const std::string& amount) {
    if (!amount.empty()) valueText->SetText(amount);
}

void UIClaimRewardPrefab::SetNameText(const std::string& itemName) {
    // With an empty name, the kind's name set by SetRewardType stays.
    if (!itemName.empty()) itemText->SetText(itemName);
}
