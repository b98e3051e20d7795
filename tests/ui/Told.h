#pragma once

#include <algorithm>

#include "ui/PopupTextManager.h"

/// A notice with that key shows or waits at the top of the screen.
inline bool WasToldThat(const std::string& key) {
    const auto& notices = PopupTextManager::Instance()->topPopup->Queue();
    return std::ranges::find(notices, key, &NotifyData::textID) != notices.end();
}
