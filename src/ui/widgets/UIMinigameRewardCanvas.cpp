/*
 * Opens and closes a strip of rewards that turns with the camera, and pushes it sideways to keep
 * it within the picture. AnimOpen lays out icons only for a list that differs from the cached one,
 * then starts the opening and decides whether the strip scrolls. Both OnStarted and AnimOpen call
 * Initialize, as either may come first.
 */
#include "ui/widgets/UIMinigameRewardCanvas.h"

#include "core/animation/AnimationOpenClose.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "ui/widgets/UICarouselScroll.h"

DESCRIBE(UIMinigameRewardCanvas) {
    FIELDS(rewardListRoot, poolList, anim, rewardIconTemplate, carouselScroll);
    OPERATIONS(AnimClose);
}

static constexpr int kPooledIcons = 45;
static constexpr size_t kFewestToScroll = 7;

void UIMinigameRewardCanvas::UpdateLookAtPlayer() {
    LookAtCamScript::UpdateLookAtPlayer();
    Ref<Camera> camera = mainCam ? mainCam->Get<Camera>() : nullptr;
    if (!camera || highest <= 0) return;
    constexpr float kCorners = 0.54f;  // what they take from each side, in heights of the picture
    const float half = Get<Canvas>()->size.x / 2;
    const Vec3 left = camera->WorldToScreen(object()->ToWorld({-half, 0, 0})), right = camera->WorldToScreen(object()->ToWorld({half, 0, 0}));
    if (left.z <= 0 || right.z <= 0) return;
    const Vec2 picture = camera->PictureSize();
    // In a picture of 1920 by 1080, a strip 400 wide on screen may stray 960 - 583.2 - 200 = 176.8
    // from the middle. A strip too wide for the room gets 0 and is centred; a negative reach would
    // turn the limits of the clamp round.
    const float reach = std::max(0.f, picture.x / 2 - kCorners * picture.y - (right.x - left.x) / 2);
    const Vec3 seen = camera->WorldToScreen(object()->Position());
    const float at = std::clamp(seen.x, picture.x / 2 - reach, picture.x / 2 + reach);
    if (at == seen.x) return;
    object()->SetPosition(camera->ScreenToWorld({at, seen.y}, seen.z));
    // The target is the point opposite the camera, seen from the strip. The move has changed that
    // direction, so the strip is turned again.
    object()->LookAt(2.f * object()->Position() - mainCam->Position());
}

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
    // Needed for an unchanged list too: scrolling has moved the children, and ResetCarousel puts
    // back only the content.
    carouselScroll->scrollContent->Initialize();
}

void UIMinigameRewardCanvas::AnimOpen(const std::vector<Asset<Sprite>>& rewards, bool clearChacheOnClose) {
    Initialize();
    if (!BeginOpening()) return;
    _clearChacheOnClose = clearChacheOnClose;
    SetRewardList(rewards);
    PlayOpening();
    if (rewards.size() < kFewestToScroll) {
        // BeginOpening has set the content to 0, so this offset doesn't add up over several
        // openings.
        carouselScroll->AdjustContent({40, 0});
    } else {
        carouselScroll->autoScroll = true;
    }
}

void UIMinigameRewardCanvas::AnimClose() {
    PlayClosing(this, [this] {
        if (!_clearChacheOnClose) return;
        ResetAllEntry();
        // Goes together with the icons; otherwise the same list would count as laid out next time
        // and the strip would stay empty.
        _rewardListChace.clear();
    });
}
