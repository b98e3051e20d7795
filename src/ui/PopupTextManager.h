// Carries everything that is announced to the player, across all scenes.
//
//     PopupTextManager::Instance()->Refuse("popup-no-money");
//     PopupTextManager::Instance()->topPopup->AddNotify("level-up-top-popup");
//     PopupTextManager::Instance()->leftPopup->AddNotify(PermanentNotifyID::NotifyBlackOut);
#pragma once

#include <deque>
#include <map>

#include "core/Singleton.h"
#include "ui/ObtainNotifier.h"
#include "ui/PopupTextData.h"
#include "ui/TopPopupNotifier.h"
#include "ui/notices/ObtainLeftNotifierScript.h"

namespace engine {
class CanvasGroup;
}
class BasePopupTextTemplate;

class PopupTextManager : public Singleton<PopupTextManager> {
    COMPONENT(PopupTextManager, Singleton);

  public:
    CLASS_ENUM(BackgroundTemplate, None = -1, Red = 0);
    static constexpr const char* TOP_POP_UP = "Top Popup Text";
    static constexpr const char* LEFT_POP_UP = "Left Popup Text";

    // Made when unset, so that announcing always works.
    Ref<TopPopupNotifier> topPopup;
    Ref<ObtainLeftNotifierScript> leftPopup;
    Ref<ObtainNotifier> itemObtainPopup;
    Ref<CanvasGroup> canvasGroup;  ///< that of its object when unset

    Ref<Object> popupTextParent;
    std::vector<Asset<Sprite>> _backgroundSprites;              ///< by BackgroundTemplate
    std::vector<Ref<BasePopupTextTemplate>> _prePopupTextTemplate;  ///< copied when it wakes, by the names of their objects
    int defaultOrder = 4;          ///< of its canvas

    bool StopNotify = false;       ///< new notices at the top are dropped

    /// Tells the player at the top of the screen why something can't be done, with the sound for it.
    void Refuse(const std::string& reasonStringID, Asset<Sprite> icon = {});
    /// While the tutorial runs: tells the player to finish it first, and answers true.
    static bool RefusesInTutorial();

    // --- the whole layer
    void SetActivePopUp(bool isActive);
    void ClearAllActivePopUp();
    /// Clears the top and slides the notices at the left away, or back.
    void HideAllActivePopup(bool value);
    void ChangeSortOder(int order, bool change);

    /// Short texts, one after another for each template. An unknown name means the first template.
    void AddTextToQueue(PopupTextData data, const std::string& templatePopup,
                        BackgroundTemplate backgroundEnum = BackgroundTemplate::None);
    void AddTextToQueue(PopupTextData data, const Ref<BasePopupTextTemplate>& original);

  protected:
    void InitializeAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void SceneLoaded(std::string, LoadMode mode);
    void Register(const Ref<BasePopupTextTemplate>& original);
    void DisplayQueuedPopupText(const std::string& templatePopup);
    bool OnAnimationHoldCompleteCallback(const Ref<BasePopupTextTemplate>& shown);
    void OnPopupTextAnimationCompleteCallback(Ref<BasePopupTextTemplate> shown);

    struct Line {
        std::string name;
        Ref<BasePopupTextTemplate> shown;  ///< the live copy
        std::deque<PopupTextData> waiting;
    };
    Line* Find(const std::string& name);
    std::vector<Line> lines;               ///< in the order of registration
};
