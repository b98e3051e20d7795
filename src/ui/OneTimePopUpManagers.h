// Explains each feature the first time that the player meets it.
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "ui/OneTimePopUpTypeEnum.h"
#include "ui/PopUpWindowContent.h"

/// Notification: waits, unread, in the tutorial collection.
ENUM(TutorialPopupType, ForceOpenPopup = 0, Notification = 1);

struct OneTimePopUpContent {
    RECORD(OneTimePopUpContent);
    TutorialPopupType popupType = TutorialPopupType::ForceOpenPopup;
    OneTimePopUpTypeEnum type = OneTimePopUpTypeEnum::Fishing;
    PopUpWindowContentPerPlatform popupContent;
    bool isKnownFromStart = false;  ///< can be read in the collection before it is met

    bool IsPopupNotRead() const;
    bool HasPopupShown() const;
};

class OneTimePopUpManagers : public SingletonSceneSpecific<OneTimePopUpManagers> {
    COMPONENT(OneTimePopUpManagers, SingletonSceneSpecific);

  public:
    std::vector<OneTimePopUpContent> popupsList;  ///< one for each type

    /// One of the callbacks runs for a pop-up that opens by itself: when it was closed, or at once when there
    /// is nothing to show. Neither runs for a notification.
    void TryShowPopUp(OneTimePopUpTypeEnum type, std::function<void()> OnPopupClosed = {},
                      std::function<void()> OnNoPopup = {}, bool bypassOneTimeChecking = false);
    /// To read it (again) from the collection; nothing for one that was never met.
    void ShowPopupFromTutorialCollection(OneTimePopUpTypeEnum type);

  private:
    const OneTimePopUpContent* Find(OneTimePopUpTypeEnum type) const;
};
