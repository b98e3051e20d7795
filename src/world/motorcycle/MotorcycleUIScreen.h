// The motorcycles, one at a time on a turntable. At the dealer's they are bought and made better; at home one is taken
// out of the garage; before a race one is chosen.
#pragma once

#include "items/ItemPrice.h"
#include "ui/OpenClosePopUp.h"
#include "ui/widgets/UpgradeOffer.h"
#include "world/motorcycle/MotorcycleUIStatContainer.h"

namespace engine {
class RawImage;
}
class UITextLanguage;
struct MotorcycleContainer;

class MotorcycleUIScreen : public OpenClosePopUp, public IGarageScreen {
    COMPONENT(MotorcycleUIScreen, OpenClosePopUp);

  public:
    CLASS_ENUM(Purpose, Dealer = 0, Garage = 1, Race = 2);

    Ref<UITextLanguage> title, motorName;
    Ref<RawImage> picture;
    Ref<Object> motorPanel, noMotorOwnedPanel;
    Ref<Object> prevBtn, nextBtn;
    float speedBarMaxValue = 30, fuelBarMaxValue = 30;  ///< metres a second, litres
    MotorcycleUIStatContainer currLevelStatContainer, nextLevelStatContainer;
    Ref<Object> nextLevel;             ///< all that tells of the next one
    Ref<Object> iconLockedIndicator;
    Ref<UITextLanguage> lockedDescText;
    UpgradeOffer unlock, upgrade;
    Ref<Object> equipBtn, equippedIndicator, raceBtn;

    /// true: to ride it, false: to race with it. The dealer's, when this isn't called before it opens.
    void SetIsGarasi(bool isGarasi) override { purpose = isGarasi ? Purpose::Garage : Purpose::Race; }
    void OpenMenu() override;
    void CloseMenu() override;

    void OnClickNextBtn() { Step(1); }
    void OnClickPrevBtn() { Step(-1); }
    void OnClickUnlockBtn();
    void OnClickUpgradeBtn();
    void OnClickEquipBtn();
    void OnClickRaceSelectBtn();

  protected:
    void OnDisabled() override;

  private:
    void Step(int by);
    void RefreshUI();
    void Ask(const char* question, const ItemPrice& price, bool (*buy)(const std::string& motor));
    MotorcycleContainer& Shown() const;

    Purpose purpose = Purpose::Dealer;
    std::vector<MotorcycleContainer*> motorList;
    int currIdx = 0;
};
