// The operator's screen, from which the venue is run. It shows on the desk's PC and on the tablet, and remembers for
// each of them which windows were open.
#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class CanvasGroup;
}
class ExclusiveStoreUIScript;
class TutorialPopupCollectionScreen;

class PcOpScreen : public OpenClosePopUp {
    COMPONENT(PcOpScreen, OpenClosePopUp);

  public:
    Ref<CanvasGroup> canvasGroup;
    std::vector<Ref<Object>> _objectsActivateOnPC, _objectsActivateOnTablet;
    std::vector<Ref<AnimationOpenClose>> _allScreens;  ///< its windows
    Ref<ExclusiveStoreUIScript> exclusiveScreen;
    Ref<TutorialPopupCollectionScreen> tutorialCollectionScreen;
    ObjectsToActivateDeactivate activeOnStatusLanoraOpen;  ///< shown while the venue is open, and the others
    Event<bool> OnOpenPC;  ///< shown on the PC (true) or on the tablet

    void OpenMenu() override;
    void CloseUI() override;
    void RefreshUI();
    void RefreshLanoraOpenStatus();
    void OnClickToggleLanoraOpenStatus();
    void SaveStateWindow();
    /// Before it opens. isDeactivateAll: with all windows closed, else as that device was left.
    void SetScreenAsPC(bool state, bool isDeactivateAll);
    void OpenTutorial();

  private:
    std::vector<bool>& OpenWindows() { return _isPCOpen ? _statePC : _stateTablet; }
    std::vector<bool> _statePC, _stateTablet;
    bool _isPCOpen = true;
};
