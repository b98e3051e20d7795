#include "ui/widgets/UIMinigameRewardCanvas.h"

#include "core/animation/AnimationOpenClose.h"
#include "ui/widgets/UICarouselScroll.h"

DESCRIBE(UIMinigameRewardCanvas) {
    FIELDS(rewardListRoot, poolList, anim, rewardIconTemplate, carouselScroll);
    OPERATIONS(AnimClose);
}

static constexpr int kPooledIcons = 45;
static constexpr size_t kFewestToScroll = 7;

void UIMinigameRewardCanvas::OnStarted() {
    if (_isInitialized) return;  // opened before its first frame
    Initialize();
    AnimClose();
}

void UIMinigameRewardCanvas::Initialize() {
    if (_isInitialized) return;
    _isInitialized = true;
    MakePool(kPooledIcons);
}

void UIMinigameRewardCanvas::SetRewardList(const std::vector<Asset<Sprite>>& rewards) {
    if (rewards != _rewardListChace) {
        ResetAllEntry();
        _rewardListChace = rewards;
        LayOut(rewards);
        // Just as many as are seen at once would leave a gap where one changes sides.
        if (rewards.size() == kFewestToScroll) LayOut(rewards);
    }
    carouselScroll->scrollContent->Initialize();
}

void UIMinigameRewardCanvas::AnimOpen(const std::vector<Asset<Sprite>>& rewards, bool clearChacheOnClose) {
    Initialize();
    if (!BeginOpening()) return;
    _clearChacheOnClose = clearChacheOnClose;
    SetRewardList(rewards);
    PlayOpening();
    if (rewards.size() < kFewestToScroll) {
        carouselScroll->AdjustContent({40, 0});
    } else {
        carouselScroll->autoScroll = true;
    }
}

void UIMinigameRewardCanvas::AnimClose() {
    PlayClosing(this, [this] {
        if (!_clearChacheOnClose) return;
        ResetAllEntry();
        _rewardListChace.clear();
    });
}
