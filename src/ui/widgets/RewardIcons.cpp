/*
 * Moves pooled icons between a hidden store and the visible strip, and keeps track of whether the
 * strip is open, closing or shut. An icon counts as taken from SetEntry until ResetEntry, and
 * GetRewardIcon hands out the first that isn't. MakePool comes before LayOut, which draws on the
 * pool.
 */
#include "ui/widgets/RewardIcons.h"

#include "core/animation/AnimationOpenClose.h"
#include "ui/widgets/UICarouselScroll.h"

DESCRIBE(RewardIconTemplate) { FIELDS(itemIcon); }

void RewardIconTemplate::SetEntry(Asset<Sprite> icon) {
    itemIcon->SetSprite(std::move(icon));
    _isSetted = true;
}

void RewardIcons::MakePool(int icons) {
    _rewardIconPool.InitializePooledComponent(
        icons, rewardIconTemplate, poolList,
        [](int, const Ref<RewardIconTemplate>& icon) { icon->object()->SetActive(false); });
    ResetAllEntry();
}

Ref<RewardIconTemplate> RewardIcons::GetRewardIcon() const {
    for (const Ref<RewardIconTemplate>& icon : _rewardIconPool.ListUsedComponent()) {
        if (!icon->isSetted()) return icon;
    }
    return {};
}

void RewardIcons::LayOut(const std::vector<Asset<Sprite>>& sprites) {
    for (const Asset<Sprite>& sprite : sprites) {
        Ref<RewardIconTemplate> icon = GetRewardIcon();
        // Once the pool is used up, the remaining sprites are left out.
        if (!icon) return;
        icon->object()->SetActive(true);
        icon->object()->SetParent(rewardListRoot, false);
        // The line is placed by child order, so going last keeps the order of the sprites.
        icon->object()->SetAsLastSibling();
        icon->Get<Rect>()->SetAnchoredPosition(Vec2(0));
        icon->SetEntry(sprite);
    }
}

void RewardIcons::ResetAllEntry() {
    for (const Ref<RewardIconTemplate>& icon : _rewardIconPool.ListUsedComponent()) {
        icon->ResetEntry();
        icon->object()->SetActive(false);
        icon->object()->SetParent(poolList, false);
        icon->Get<Rect>()->SetAnchoredPosition(Vec2(0));
    }
}

bool RewardIcons::BeginOpening() {
    // _isUIShowed stays true until a closing has ended, so _isClosing is needed to tell a strip on
    // its way out from one that stands open.
    if (_isUIShowed && !_isClosing) return false;
    _isClosing = false;
    carouselScroll->autoScroll = false;
    carouselScroll->ResetCarousel();
    return true;
}

void RewardIcons::PlayOpening() {
    // Takes the place of a closing that still runs; that one's end is never heard.
    anim->AnimationOpen();
    _isUIShowed = true;
}

void RewardIcons::PlayClosing(Ref<Component> self, std::function<void()> closed) {
    _isClosing = true;
    carouselScroll->autoScroll = false;
    anim->AnimationClose({}, {}, [this, self, closed = std::move(closed)] {
        // A strip opened again has cleared _isClosing, and the late end of the old closing must
        // not mark it as hidden.
        if (!self || !_isClosing) return;
        _isUIShowed = _isClosing = false;
        carouselScroll->ResetCarousel();
        if (closed) closed();
    });
}
