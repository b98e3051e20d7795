#include "ui/PopupTextManager.h"

#include "engine/ui/Canvas.h"

DESCRIBE(PopupTextManager) {
    FIELDS(topPopup, itemObtainPopup, canvasGroup);
    OPERATIONS(SetActivePopUp, ClearAllActivePopUp);
}

void PopupTextManager::InitializeAwake() {
    Ref<Object> own(object());
    if (!topPopup) topPopup = own->GetOrAdd<TopPopupNotifier>();
    if (!itemObtainPopup) itemObtainPopup = own->GetOrAdd<ObtainNotifier>();
    if (!canvasGroup) canvasGroup = own->GetOrAdd<CanvasGroup>();
    TheWorld().onSceneLoaded.Add(this, &PopupTextManager::SceneLoaded);
}

void PopupTextManager::SceneLoaded(std::string, LoadMode mode) {
    if (mode == LoadMode::Single) ClearAllActivePopUp();
}

void PopupTextManager::SetActivePopUp(bool isActive) {
    canvasGroup->alpha = isActive ? 1 : 0;
}

void PopupTextManager::ClearAllActivePopUp() {
    topPopup->ClearAllPopup();
}
