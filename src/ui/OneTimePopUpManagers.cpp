#include "ui/OneTimePopUpManagers.h"

#include <algorithm>

#include "core/GameInputManager.h"
#include "core/sound/AudioManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(OneTimePopUpContent) {
    FIELDS(popupType, type, popupContent);
}
DESCRIBE(OneTimePopUpManagers) {
    FIELDS(popupsList);
}

static bool Holds(const std::vector<int>& list, OneTimePopUpTypeEnum type) {
    return std::find(list.begin(), list.end(), int(type)) != list.end();
}

bool OneTimePopUpContent::IsPopupNotRead() const {
    return Holds(OfflineDataManager::Instance()->oneTimePopUpNotRead, type);
}

bool OneTimePopUpContent::HasPopupShown() const {
    return Holds(OfflineDataManager::Instance()->oneTimePopUpShown, type);
}

void OneTimePopUpManagers::TryShowPopUp(OneTimePopUpTypeEnum type, std::function<void()> OnPopupClosed,
                                        std::function<void()> OnNoPopup, bool bypassOneTimeChecking) {
    auto entry = std::find_if(popupsList.begin(), popupsList.end(), [&](const auto& one) { return one.type == type; });
    if (entry == popupsList.end()) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    bool shown = entry->HasPopupShown();
    if (entry->popupType == TutorialPopupType::Notification) {
        if (shown || entry->IsPopupNotRead()) return;
        AudioManager::Instance()->PlaySFX("Notification");
        hub->oneTimePopUpNotRead.push_back(int(type));
        return;
    }
    if ((shown && !bypassOneTimeChecking) || GameInputManager::Instance()->isHUDDisabled) {
        if (OnNoPopup) OnNoPopup();
        return;
    }
    if (!shown) hub->oneTimePopUpShown.push_back(int(type));
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Tutorial, entry->popupContent.PopUpContent(),
                                                  std::move(OnPopupClosed), true,
                                                  entry->popupContent.allPagesNeedToBeSeenToClose);
}
