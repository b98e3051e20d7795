// Carries everything that is announced to the player, across all scenes.
//
//     PopupTextManager::Instance()->topPopup->AddNotify("popup-no-money");
#pragma once

#include "core/Singleton.h"
#include "ui/ObtainNotifier.h"
#include "ui/TopPopupNotifier.h"

namespace engine {
class CanvasGroup;
}

class PopupTextManager : public Singleton<PopupTextManager> {
    COMPONENT(PopupTextManager, Singleton);

  public:
    // Made when unset, so that announcing always works.
    Ref<TopPopupNotifier> topPopup;
    Ref<ObtainNotifier> itemObtainPopup;
    Ref<CanvasGroup> canvasGroup;  ///< that of its object when unset

    bool StopNotify = false;  ///< new notices at the top are dropped

    void SetActivePopUp(bool isActive);  ///< shows or hides the whole layer
    void ClearAllActivePopUp();

  protected:
    void InitializeAwake() override;

  private:
    void SceneLoaded(std::string, LoadMode mode);
};
