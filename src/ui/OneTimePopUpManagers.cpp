/*
 * Explains a feature in a window, or files the explanation as unread, depending on its kind.
 * TryShowPopUp finds the type in `popupsList` and records it in one of two lists of
 * OfflineDataManager: shown for windows, not read for notifications. Reading a notification from
 * the collection moves it from the second list to the first. The badge is refreshed after each
 * change to the unread list.
 */
#include "ui/OneTimePopUpManagers.h"

#include <algorithm>

#include "core/sound/AudioManager.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/controller/InputManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/tutorial/TutorialPopupNotificationHUD.h"

DESCRIBE(OneTimePopUpContent) {
    FIELDS(popupType, type, popupContent, isKnownFromStart);
}
DESCRIBE(OneTimePopUpManagers) {
    FIELDS(popupsList);
}

// The lists hold the enum's numbers, so a type is looked up as its int: TokoBekas as 7.
static bool Holds(const std::vector<int>& list, OneTimePopUpTypeEnum type) {
    return std::find(list.begin(), list.end(), int(type)) != list.end();
}

bool OneTimePopUpContent::IsPopupNotRead() const {
    return Holds(OfflineDataManager::Instance()->oneTimePopUpNotRead, type);
}

bool OneTimePopUpContent::HasPopupShown() const {
    return Holds(OfflineDataManager::Instance()->oneTimePopUpShown, type);
}

const OneTimePopUpContent* OneTimePopUpManagers::Find(OneTimePopUpTypeEnum type) const {
    // The first match wins. The result points into popupsList, so it holds only while that list
    // isn't changed.
    auto entry = std::find_if(popupsList.begin(), popupsList.end(), [&](const auto& one) { return one.type == type; });
    return entry == popupsList.end() ? nullptr : &*entry;
}

static void RefreshBadge() {
    if (!GameUIScreensManager::HasInstance()) return;
    if (auto badge = GameUIScreensManager::Instance()->tutorialNotificationHud) badge->RefreshNotif();
}

void OneTimePopUpManagers::TryShowPopUp(OneTimePopUpTypeEnum type, std::function<void()> OnPopupClosed,
                                        std::function<void()> OnNoPopup, bool bypassOneTimeChecking) {
    const OneTimePopUpContent* entry = Find(type);
    if (!entry) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    bool shown = entry->HasPopupShown();
    if (entry->popupType == TutorialPopupType::Notification) {
        // A notification is filed once: one that still waits, or was read already, gets no sound
        // and no second entry.
        if (shown || entry->IsPopupNotRead()) return;
        AudioManager::Instance()->PlaySFX("Notification");
        hub->oneTimePopUpNotRead.push_back(int(type));
        return RefreshBadge();
    }
    // A window that is held back because the HUD is disabled isn't recorded as shown, so a later
    // call can still show it.
    if ((shown && !bypassOneTimeChecking) || GameInputManager::Instance()->IsHUDDisabled()) {
        if (OnNoPopup) OnNoPopup();
        return;
    }
    // With the check bypassed a window can show again, but its type enters the list only once.
    if (!shown) hub->oneTimePopUpShown.push_back(int(type));
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Tutorial, entry->popupContent.PopUpContent(),
                                                  std::move(OnPopupClosed), true,
                                                  entry->popupContent.allPagesNeedToBeSeenToClose);
}

void OneTimePopUpManagers::ShowPopupFromTutorialCollection(OneTimePopUpTypeEnum type) {
    const OneTimePopUpContent* entry = Find(type);
    if (!entry || (!entry->HasPopupShown() && !entry->IsPopupNotRead() && !entry->isKnownFromStart)) return;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // erase returns how many it removed, so only a type that was waiting unread counts as met.
    const bool isMet = std::erase(hub->oneTimePopUpNotRead, int(type)) > 0;
    // What was read ahead is still explained when it is met.
    if (isMet && !entry->HasPopupShown()) hub->oneTimePopUpShown.push_back(int(type));
    RefreshBadge();
    // The tablet's key would close the collection below the window.
    auto setTabletKey = [](bool on) {
        if (auto key = Gaitwork::InputManager::Instance()->tabletAction) key->SetEnabled(on);
    };
    setTabletKey(false);
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Tutorial, entry->popupContent.PopUpContent(),
                                                  [setTabletKey] { setTabletKey(true); }, false, false);
}
