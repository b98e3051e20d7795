// The operator's screen, from which the venue is run. It shows on the desk's PC and on the tablet, and remembers for
// each of them which windows were open, until the scene ends.
#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"
#include "engine/ui/Sprite.h"
#include "ui/OpenClosePopUp.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class ButtonWithSound;
class ExclusiveStoreUIScript;
class RedeemCodeScript;
class TutorialPopupCollectionScreen;
class UICustomize;

class PcOpScreen : public OpenClosePopUp {
    COMPONENT(PcOpScreen, OpenClosePopUp);

  public:
    // --- its parts
    Ref<ButtonWithSound> _btnSound;  ///< closes it
    std::vector<Ref<Object>> _objectsActivateOnPC, _objectsActivateOnTablet;
    std::vector<Ref<AnimationOpenClose>> _allScreens;  ///< its windows, each with an OpenClosePopUp
    Ref<ExclusiveStoreUIScript> exclusiveScreen;
    Ref<TutorialPopupCollectionScreen> tutorialCollectionScreen;
    Ref<UICustomize> customizeScreen;  ///< the venue's name and sign
    Ref<RedeemCodeScript> redeemCodeScreen;
    ObjectsToActivateDeactivate activeOnStatusLanoraOpen;  ///< shown while the venue is open, and the others
    Ref<Object> bankApp;  ///< there once the bank works
    Ref<Object> bankBadge;          ///< on its app, while it takes no money
    Ref<Object> tutorialsBadge;     ///< on their app, while there is one to read
    Ref<Object> matiListrikScreen;  ///< covers the PC during a blackout; the tablet has its battery
    Ref<Text> moneyText, crystalText, coinText;
    Ref<Text> lvlText, xpProgressText;
    Ref<Image> expSlider;  ///< a bar's filled part
    Ref<Object> maxLevelText;
    Ref<Text> timeText;
    Ref<Image> dayNightIcon;
    Asset<Sprite> dayIcon, nightIcon;

    std::vector<Ref<Object>> disableOnLootbox;  ///< ways out that are gone while a loot box spins
    Ref<Object> claimRewardQuestArcadeBtn;      ///< coins that the story gives once

    Event<bool> OnOpenPC;  ///< shown on the PC (true) or on the tablet
    Event<> OnClosed;      ///< on the PC

    void OpenMenu() override;
    void CloseMenu() override;
    void RefreshUI();
    void RefreshLanoraOpenStatus();
    void OnClickToggleLanoraOpenStatus();
    void SaveStateWindow();
    /// Before it opens. isDeactivateAll: with all windows closed, else as that device was left.
    void SetScreenAsPC(bool state, bool isDeactivateAll);
    void OpenTutorial();
    void OpenPhotoMode();
    void DisableExit(bool state);  ///< a loot box spins: nobody leaves
    void OnClickClaimRewardCoinQArcade();

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    std::vector<bool>& OpenWindows() { return _isPCOpen ? _statePC : _stateTablet; }
    void RefreshBlackout();
    void RefreshBadges();
    static bool IsCoinRewardWaiting();
    void SetMoneyText(float val);
    void SetCrystalText(float val);
    void SetCoinText(float val);
    void UpdateXPVisual(float);
    void RefreshTime(int, int, float);
    void OnTimeDayChanged();

    std::vector<bool> _statePC, _stateTablet;
    bool _isPCOpen = true;
};
