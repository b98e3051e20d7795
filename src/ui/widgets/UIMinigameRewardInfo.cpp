/*
 * Opens the strip for a list of items, turning them into sprites only when the list has changed.
 * AnimOpen calls Initialize itself, so it may come before OnStarted.
 */
#include "ui/widgets/UIMinigameRewardInfo.h"

#include "core/animation/AnimationOpenClose.h"
#include "ui/widgets/UICarouselScroll.h"

DESCRIBE(UIMinigameRewardInfo) {
    FIELDS(rewardListRoot, poolList, anim, rewardIconTemplate, carouselScroll);
    OPERATIONS(AnimOpen, AnimClose);
}

void UIMinigameRewardInfo::Initialize() {
    if (_isInitialized) return;
    _isInitialized = true;
    MakePool(30);
}

void UIMinigameRewardInfo::AnimOpen(const std::vector<Asset<BuildSystem::BuildItem>>& rewards) {
    Initialize();
    if (!BeginOpening()) return;
    if (rewards != _rewardListChace) {
        ResetAllEntry();
        _rewardListChace = rewards;
        std::vector<Asset<Sprite>> sprites;
        for (const auto& item : rewards) sprites.push_back(item->ItemSprite());
        LayOut(sprites);
    }
    // Comes after LayOut, since it measures the first child and places them all.
    carouselScroll->scrollContent->Initialize();
    PlayOpening();
    // Six items stand still, seven scroll.
    carouselScroll->autoScroll = rewards.size() > 6;
}
