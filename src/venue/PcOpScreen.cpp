#include "venue/PcOpScreen.h"

#include "core/animation/AnimationOpenClose.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Canvas.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "ui/TopPopupNotifier.h"
#include "ui/store/ExclusiveStoreUIScript.h"
#include "ui/tutorial/TutorialPopupCollectionScreen.h"
#include "venue/LanoraManager.h"

DESCRIBE(PcOpScreen) {
    FIELDS(canvasGroup, _objectsActivateOnPC, _objectsActivateOnTablet, _allScreens, exclusiveScreen,
           tutorialCollectionScreen, activeOnStatusLanoraOpen, OnOpenPC);
    OPERATIONS(OpenTutorial, OnClickToggleLanoraOpenStatus);
}

void PcOpScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    RefreshUI();
}

void PcOpScreen::CloseUI() {
    SaveStateWindow();
    OpenClosePopUp::CloseUI();
}

void PcOpScreen::RefreshUI() { RefreshLanoraOpenStatus(); }

void PcOpScreen::RefreshLanoraOpenStatus() {
    if (LanoraManager::HasInstance()) {
        activeOnStatusLanoraOpen.ActivateDeactivateObjects(LanoraManager::Instance()->IsLanoraOpen());
    }
}

void PcOpScreen::OnClickToggleLanoraOpenStatus() {
    if (QuestManager::HasInstance() && QuestManager::Instance()->isInTutorial) {
        PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
        AudioManager::Instance()->PlaySFX("Duck Fail");
        return;
    }
    if (!LanoraManager::HasInstance()) return;
    Ref<LanoraManager> venue = LanoraManager::Instance();
    venue->SetIsLanoraOpen(!venue->IsLanoraOpen());
    RefreshLanoraOpenStatus();
}

void PcOpScreen::SaveStateWindow() {
    std::vector<bool>& open = OpenWindows();
    open.clear();
    for (const Ref<AnimationOpenClose>& window : _allScreens) {
        bool isOpen = window->IsAnimatingOpen() || (!window->IsAnimatingClose() && window->object()->IsActiveSelf());
        open.push_back(isOpen);
    }
}

void PcOpScreen::SetScreenAsPC(bool state, bool isDeactivateAll) {
    _isPCOpen = state;
    OnOpenPC(state);
    for (const Ref<Object>& one : _objectsActivateOnPC) one->SetActive(state);
    for (const Ref<Object>& one : _objectsActivateOnTablet) one->SetActive(!state);
    std::vector<bool> open = OpenWindows();
    open.resize(_allScreens.size());
    for (size_t i = 0; i < _allScreens.size(); ++i) {
        bool opens = open[i] && !isDeactivateAll;
        _allScreens[i]->object()->SetActive(opens);
        if (opens) _allScreens[i]->AnimationOpen();
    }
}

void PcOpScreen::OpenTutorial() {
    if (tutorialCollectionScreen) tutorialCollectionScreen->OpenMenu();
}
