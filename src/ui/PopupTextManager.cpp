/*
 * Holds the notifiers for the top, the left and obtained items, and runs queues of short texts of
 * its own. Register makes one live copy and one Line for each template name. AddTextToQueue
 * appends to a line and starts it if it is idle; from then on the callbacks of the copy draw the
 * next text, until the line is empty. Loading a scene in Single mode clears the top and left
 * notices and closes the paged window.
 */
#include "ui/PopupTextManager.h"

#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Canvas.h"
#include "quests/QuestManager.h"
#include "ui/BasePopupTextTemplate.h"
#include "ui/UIUtilityManager.h"

DESCRIBE(PopupTextManager) {
    FIELDS(topPopup, leftPopup, itemObtainPopup, canvasGroup, popupTextParent, _backgroundSprites, _prePopupTextTemplate,
           defaultOrder);
    OPERATIONS(SetActivePopUp, ClearAllActivePopUp, HideAllActivePopup);
}

void PopupTextManager::InitializeAwake() {
    Ref<Object> own(object());
    if (!topPopup) topPopup = own->GetOrAdd<TopPopupNotifier>();
    if (!leftPopup) leftPopup = own->GetOrAdd<ObtainLeftNotifierScript>();
    if (!itemObtainPopup) itemObtainPopup = own->GetOrAdd<ObtainNotifier>();
    if (!canvasGroup) canvasGroup = own->GetOrAdd<CanvasGroup>();
    // The order matters: the first one registered also serves texts that name an unknown template.
    for (const Ref<BasePopupTextTemplate>& original : _prePopupTextTemplate) Register(original);
    StopNotify = false;
    ChangeSortOder(defaultOrder, false);
}

void PopupTextManager::OnEnabled() {
    TheWorld().onSceneLoaded.Add(this, &PopupTextManager::SceneLoaded);
}

void PopupTextManager::OnDisabled() {
    TheWorld().onSceneLoaded.Remove(this, &PopupTextManager::SceneLoaded);
}

void PopupTextManager::SceneLoaded(std::string, LoadMode mode) {
    // A scene that is added to the running ones leaves the notices as they are.
    if (mode != LoadMode::Single) return;
    ClearAllActivePopUp();
    // An explanation belongs to the scene that it was opened in.
    if (UIUtilityManager::HasInstance() && UIUtilityManager::Instance()->popUpWindow) UIUtilityManager::Instance()->ClosePopUpWindow();
}

void PopupTextManager::Refuse(const std::string& reasonStringID, Asset<Sprite> icon) {
    topPopup->AddNotify(reasonStringID, "", true, std::move(icon));
    AudioManager::Instance()->PlaySFX("Duck Fail");
}

bool PopupTextManager::RefusesInTutorial() {
    // Callers give up when this is true, as OpenClosePopUp::Open does; the player has been told by
    // then.
    if (!QuestManager::IsTutorialRunning()) return false;
    Instance()->Refuse("finish-tutorial-first");
    return true;
}

// --- the whole layer

void PopupTextManager::SetActivePopUp(bool isActive) {
    // Changes only the opacity: nothing is cleared, and queued texts stay queued.
    canvasGroup->alpha = isActive ? 1 : 0;
}

void PopupTextManager::ClearAllActivePopUp() {
    // The short texts in `lines` and the items waiting in itemObtainPopup are not touched.
    topPopup->ClearAllPopup();
    leftPopup->ClearAllNotify();
}

void PopupTextManager::HideAllActivePopup(bool value) {
    topPopup->ClearAllPopup();
    leftPopup->HideAllNotif(value);
}

void PopupTextManager::ChangeSortOder(int order, bool change) {
    // With `change` false the given order is ignored and the default comes back.
    if (auto canvas = object()->Get<Canvas>()) canvas->order = change ? order : defaultOrder;
}

// --- short texts

PopupTextManager::Line* PopupTextManager::Find(const std::string& name) {
    // The pointer goes into a vector that Register can grow, so don't keep it across a
    // registration.
    for (Line& line : lines) {
        if (line.name == name) return &line;
    }
    return nullptr;
}

void PopupTextManager::Register(const Ref<BasePopupTextTemplate>& original) {
    const std::string& name = original->object()->name;
    // A second template with the same name is ignored; the first copy goes on serving it.
    if (Find(name)) return;
    Ref<Object> copy = TheWorld().Copy(original->object(), popupTextParent ? popupTextParent : Ref<Object>(object()));
    copy->SetActive(false);
    // The callbacks find the line by the name of the copy's object, so it must equal the name of
    // the original.
    copy->name = name;
    lines.push_back({name, copy->Get<BasePopupTextTemplate>(), {}});
}

void PopupTextManager::AddTextToQueue(PopupTextData data, const Ref<BasePopupTextTemplate>& original) {
    Register(original);
    AddTextToQueue(std::move(data), original->object()->name);
}

void PopupTextManager::AddTextToQueue(PopupTextData data, const std::string& templatePopup,
                                      BackgroundTemplate backgroundEnum) {
    if (templatePopup == LEFT_POP_UP) AudioManager::Instance()->PlaySFX("Notification");
    if (lines.empty()) return;
    if (backgroundEnum != BackgroundTemplate::None && !_backgroundSprites.empty()) {
        // None is -1 and would become a huge index, so it is ruled out above. An index past the
        // end takes the first sprite: 5 of two sprites gives 0.
        size_t index = size_t(backgroundEnum);
        data.backgroundSprite = _backgroundSprites[index < _backgroundSprites.size() ? index : 0];
    }
    Line* line = Find(templatePopup);
    if (!line) line = &lines.front();
    line->waiting.push_back(std::move(data));
    // While a text still shows, the new one only waits; the callbacks fetch it later.
    if (!line->shown->IsPopupStillAnimating()) DisplayQueuedPopupText(line->name);
}

void PopupTextManager::DisplayQueuedPopupText(const std::string& templatePopup) {
    Line* line = Find(templatePopup);
    if (!line || line->waiting.empty()) return;
    PopupTextData next = std::move(line->waiting.front());
    line->waiting.pop_front();
    Ref<BasePopupTextTemplate> shown = line->shown;
    // A repeated text comes here while the listeners of the one before are still attached. Left in
    // place, they would run twice at the end and take two texts from the queue.
    shown->onAnimateComplete.RemoveListeners();
    shown->RemoveAllOnAnimationHoldComplete();
    shown->AddOnAnimationHoldComplete([this](const auto& over) { return OnAnimationHoldCompleteCallback(over); });
    shown->onAnimateComplete.Add(this, &PopupTextManager::OnPopupTextAnimationCompleteCallback);
    // Comes last, so that the listeners are in place before the text starts.
    shown->SetData(next);
}

/// The same text again prolongs the one that shows; any other waits until it is gone.
bool PopupTextManager::OnAnimationHoldCompleteCallback(const Ref<BasePopupTextTemplate>& shown) {
    Line* line = Find(shown->object()->name);
    // With "a", "a", "b" queued, the second "a" is taken when the first has been held, and false
    // keeps the popup up. At the next end "b" differs, so true lets it go, and the completion
    // callback then shows "b".
    if (!line || line->waiting.empty() || line->waiting.front().stringID != shown->popupText->StringID()) return true;
    DisplayQueuedPopupText(line->name);
    return false;
}

void PopupTextManager::OnPopupTextAnimationCompleteCallback(Ref<BasePopupTextTemplate> shown) {
    shown->onAnimateComplete.RemoveListeners();
    shown->RemoveAllOnAnimationHoldComplete();
    // If nothing waits this does nothing, and the line stays idle until AddTextToQueue starts it
    // again.
    DisplayQueuedPopupText(shown->object()->name);
}
