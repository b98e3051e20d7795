// The achievements program of the operator's screen: a card for each kind of thing that is counted.
#pragma once

#include "ui/OpenClosePopUp.h"

class UIAchievementCard;

class UIAchievementScript : public OpenClosePopUp {
    COMPONENT(UIAchievementScript, OpenClosePopUp);

  public:
    Ref<UIAchievementCard> cardTemplate;
    Ref<Object> spawnParent;
    Ref<Object> eyeOpen, eyeClose;  ///< whether cards with nothing left to claim are shown

    /// Refused while the tutorial chapter runs.
    void OpenMenu() override;
    void OnEyeClickButton();

  protected:
    /// Also when the PC or the tablet shows again what was left open.
    void OnEnabled() override;

  private:
    void Initialize();
    void RefreshVisibleAchievement();

    std::vector<Ref<UIAchievementCard>> cardList;
    bool visibleAll = true;
};
