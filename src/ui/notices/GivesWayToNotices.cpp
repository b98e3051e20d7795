/*
 * Each frame keeps its own rect clear of the top banner, lowering it only as far as needed and
 * never above its remembered place.
 */
#include "ui/notices/GivesWayToNotices.h"

#include "engine/ui/Rect.h"
#include "ui/PopupTextManager.h"
#include "ui/TopPopupNotifier.h"

DESCRIBE(GivesWayToNotices) {}

void GivesWayToNotices::OnUpdate() {
    if (!PopupTextManager::HasInstance()) return;
    const Ref<TopPopupNotifier>& notices = PopupTextManager::Instance()->topPopup;
    if (!notices || !notices->objTransform) return;
    Rect& rect = Rect::Of(*object());
    // Taken once, before the first move; a later reading could take a lowered position for the
    // original one.
    if (!place) place = rect.AnchoredPosition();
    constexpr float kGap = 10;
    const Rect& banner = *notices->objTransform;  // both hang from the top
    const float highest = banner.AnchoredPosition().y - banner.Height() - kGap;
    // Heights here are negative downward, so the smaller y is the lower one. With place at y -20
    // and a banner at y 0 that is 100 high, highest is -110 and wins.
    const Vec2 now{place->x, std::min(place->y, highest)};
    if (now != rect.AnchoredPosition()) rect.SetAnchoredPosition(now);
}
