#include "ui/TopPopupNotifier.h"

#include <algorithm>

#include "engine/ui/Sprite.h"
#include "ui/PopupTextManager.h"

DESCRIBE(TopPopupNotifier) {}

void TopPopupNotifier::AddNotify(const std::string& textID, const std::string& SubtextID, bool useStringID,
                                 Asset<Sprite> icon, float duration, std::vector<SubstituteText> substituteText,
                                 bool isWarning) {
    if (PopupTextManager::Instance()->StopNotify) return;
    auto isSame = [&](const NotifyData& queued) { return queued.textID == textID; };
    if (std::any_of(_queue.begin(), _queue.end(), isSame)) return;
    _queue.push_back({textID, SubtextID, useStringID, std::move(icon), duration, std::move(substituteText), isWarning});
}
