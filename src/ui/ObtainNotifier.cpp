/*
 * Shows gains of money and items as entries on the screen, at most one a frame. Both AddNotify
 * methods end in `_queue`. OnUpdate takes from its front, unless a fade covers the picture, and
 * hands the gain to an entry from GetEntry, which reuses an inactive one before it copies another.
 */
#include "ui/ObtainNotifier.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Sprite.h"
#include "ui/UIUtilityManager.h"
#include "ui/notices/ObtainNotifyEntry.h"

DESCRIBE(ObtainNotifier) {
    FIELDS(lpIcon, crystalIcon, root, notifyEntry, entryLifetime, entrySpamLifetime);
}

static constexpr size_t kMaxQueue = 3;  ///< more than these waiting are shown for a shorter time

void ObtainNotifier::AddNotify(Asset<Sprite> itemIcon, float amount) {
    _queue.push_back({std::move(itemIcon), amount});
    if (_queue.size() > kMaxQueue) _isNotifSpammed = true;
}

void ObtainNotifier::AddNotify(MoneyType currency, float amount) {
    if (currency == MoneyType::Lp) AddNotify(lpIcon, amount);
    if (currency == MoneyType::Crystal) AddNotify(crystalIcon, amount);
}

/// A quest gives its rewards in the dark after its last talk.
static bool IsPictureBlack() {
    Ref<CanvasGroup> sheet = UIUtilityManager::HasInstance() ? UIUtilityManager::Instance()->_fadeTransitionCG : nullptr;
    return sheet && sheet->object()->IsActive() && sheet->alpha > 0.5f;
}

void ObtainNotifier::OnUpdate() {
    if (_queue.empty() || IsPictureBlack()) return;
    ObtainNotifyData next = std::move(_queue.front());
    _queue.pop_front();
    if (auto entry = GetEntry()) {
        entry->DisplayNotif(_isNotifSpammed ? entrySpamLifetime : entryLifetime, next.icon, next.amount);
    }
    // Dropped only after the last one was handed out, so a whole burst is short: of four queued at
    // once, all four get the 1 second of entrySpamLifetime.
    if (_queue.empty()) _isNotifSpammed = false;
}

Ref<ObtainNotifyEntry> ObtainNotifier::GetEntry() {
    for (const Ref<ObtainNotifyEntry>& entry : _entries) {
        if (!entry->isActive()) return entry;
    }
    if (!notifyEntry) return {};
    _entries.push_back(TheWorld().Copy(notifyEntry->object(), root)->Get<ObtainNotifyEntry>());
    return _entries.back();
}
