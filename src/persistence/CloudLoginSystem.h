// The main menu's side of the cloud save: the sign-in button and what it leads to.
#pragma once

#include "core/SceneInstance.h"

namespace engine {
class Text;
}
class OpenClosePopUp;
class UITextLanguage;

ENUM(LoggingInState, NotLoggingIn = 0, TryLoggingIn = 1, WaitingUserConfirmation = 2);

class CloudLoginSystem : public SceneInstance<CloudLoginSystem> {
    COMPONENT(CloudLoginSystem, SceneInstance);

  public:
    Ref<Object> loginBtn;           ///< shown while not signed in, where there is a cloud
    Ref<Object> loggedInIndicator;  ///< shown while signed in, once the cloud has answered: "Saved online", or not
    Ref<OpenClosePopUp> loginSuccessPopup;
    Ref<UITextLanguage> loginSuccessText;
    Ref<OpenClosePopUp> accountChangesDetectedPopup;
    Ref<OpenClosePopUp> loginDataExistsConfirmPopup;
    Ref<Text> cloudSaveTimestampText, localSaveTimestampText;

    std::optional<bool> isInCloud;  ///< all progress is saved there; absent until the cloud has answered
    LoggingInState logInState = LoggingInState::NotLoggingIn;

    /// The loader shows until the save was read. Started by the main menu.
    Routine WaitInitialize();
    void RefreshLoginBtn();
    /// After each synchronisation: shows whether the progress is really saved there, and tells what there is to tell.
    void OnCloudAnswered(bool worked);
    void TellWhichProgressCounts();
    void OnClickLogin();
    void OnClickChooseCloudData();
    void OnClickChooseLocalData();
    void ShowLoginSuccessPopup();
    void ShowAccountChangesDetectedPopup();
    void ShowDataExistsConfirmPopup(const std::string& cloudSaveTimestamp, const std::string& localSaveTimestamp);
};
