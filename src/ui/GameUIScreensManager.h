// The screens and the HUD of a game. The last screen that opened is the one in use; those below wait until it closes.
//
//     GameUIScreensManager::Instance()->OpenInventoryScreen();
//
// A new screen needs nothing here: it is a template with an OpenClosePopUp, and a line among the manager's children.
// The openers that say "when free" do nothing while a screen is open.
//     GameUIScreensManager.cpp  opening and closing, cameras, the way to the main menu
//     GameHud.cpp               what lies over the world: hints, touch buttons, hotbar
#pragma once

#include "core/SingletonSceneSpecific.h"
#include "engine/ui/Sprite.h"
#include "engine/input/InputAction.h"
#include "interaction/tools/ToolsManager.h"
#include "persistence/ISaved.h"
#include "player/ViewHold.h"
#include "ui/IUIScreen.h"

namespace engine {
class Image;
class Rect;
}  // namespace engine
class AtmUiScreen;
class ClaimRewardScript;
class ControlButtonEntry;
class ControlSetupMenu;
class EnemyBossHealthDisplay;
class HUDPlayerHitIndicator;
class InventoryUIScript;
class MoneyHUDDisplayScript;
class OpenClosePopUp;
class PcOpScreen;
class PhotoModeUI;
class PickablesScript;
class PlayerBuffUIManager;
class SettingsScript;
class StoreData;
class TutorialPopupNotificationHUD;
class TutorialUIBlockerScript;
class UITextLanguage;
struct ControlButtonSaveData;
struct RewardData;
enum class TutorialUIBlockerIDEnum : int;

class GameUIScreensManager : public SingletonSceneSpecific<GameUIScreensManager>, public ISaved {
    COMPONENT(GameUIScreensManager, SingletonSceneSpecific);

  public:
    /// How the view moves to a camera in the world when a screen there opens.
    CLASS_ENUM(CamUITweenDurEnum, Tween0_25s = 0, Tween0_5s = 1, Tween0_75s = 2, Tween1s = 3, Tween0_3s = 4);

    struct ToolHUDContainer {
        RECORD(ToolHUDContainer);
        ToolsManager::ToolTypeEnum toolType = ToolsManager::ToolTypeEnum::Brush;
        Ref<Object> hudPanel;
    };

    // --- screens; openers of unset ones do nothing
    Ref<OpenClosePopUp> pausePanel;
    Ref<InventoryUIScript> inventoryScreen;
    Ref<SettingsScript> settingsScreen;
    Ref<IUIScreen> questLogScreen, mapScreen;
    Ref<ControlSetupMenu> controlSetupMenu;  ///< where the player lays out the buttons of the screen
    Ref<IUIScreen> uiWardrobe;
    Ref<PhotoModeUI> photoModeScreen;
    Ref<IUIScreen> toolsWheelScreen, toolsUpgradeUIScreen;
    Ref<AtmUiScreen> atmScreen;
    Ref<PcOpScreen> pcOpScreen;              ///< one screen, shown on the desk's PC and on the tablet
    Ref<IUIScreen> tabletScreen;
    Ref<IUIScreen> onlineDeliveryScreen, motorcycleScreen;
    Ref<IGarageScreen> motorGarasiScreen;
    Ref<IShopScreen> lootboxScreen;
    Ref<ClaimRewardScript> claimRewardScreen;
    Ref<Rect> _UIOPScreen;                   ///< the operator's screen, moved between the next two
    Ref<Object> _containerPC, _containerTablet;
    Ref<TutorialUIBlockerScript> tutorialUIBlocker;

    // --- HUD
    Ref<Object> hudPanel, hotbar, mobileControls, topRightButtons, statDisplayHUD;
    std::vector<Ref<Object>> onFootHUD, onMotorHUD;
    Ref<IMotorHUD> motorcycleHudPanel;
    Ref<IMarkedQuestHUD> markedQuestHUD;
    Ref<EnemyBossHealthDisplay> bossHealthHUD;
    Ref<MoneyHUDDisplayScript> moneyDisplayHUD;     ///< comes with something that costs money
    Ref<MoneyHUDDisplayScript> hudCurrencyDisplay;  ///< always there
    Ref<UITextLanguage> hotbarItemNameText;
    Ref<PlayerBuffUIManager> playerBuffUIManager;
    std::vector<ToolHUDContainer> toolHUDPanels;
    std::vector<Ref<ControlButtonEntry>> listControlButtonEntry;  ///< those that the player may lay out
    Ref<TutorialPopupNotificationHUD> tutorialNotificationHud;
    Ref<HUDPlayerHitIndicator> playerHitIndicatorHUD;

    // --- hints and touch buttons for what the player looks at or holds
    Ref<Object> holdingObjectHintPC, placeUIMobile, throwUIMobile, rotationUIMobile, pickupButtonMobile, punchUIMobile;
    Ref<Object> mainInteractablePickableBtn, secondaryInteractablePickableBtn;
    Ref<Image> mainInteractablePickableBtnIcon, secondaryInteractablePickableBtnIcon;
    Asset<Sprite> mainInteractablePickableDefaultSprite, secondaryInteractablePickableDefaultSprite;
    Ref<Object> pcHintPlace, pcHintRotate90, pcHintThrow, pcHintMouse2;
    Ref<UITextLanguage> pcHintMouse1Text, pcHintMouse2Text;
    TextKey defaultMouse1HintStringID, defaultMouse2HintStringID;

    Event<> OnPaused;    ///< a screen paused the game
    Event<> OnUnpaused;  ///< a screen closed

    // --- any screen
    /// Over whatever is open. With a camera the view moves there.
    void OpenScreen(const Ref<IUIScreen>& openedScreen, bool isPauseGame, const Ref<Object>& camObject = {},
                    CamUITweenDurEnum camTweenDur = CamUITweenDurEnum::Tween0_25s);
    /// What every screen's close button ends in: the one below is in use again.
    void CloseCurrOpenedScreen();
    void CloseAllScreens();
    bool IsScreenOpen() const { return bool(CurrOpenScreen()); }
    /// Also while the view is on its way back from the last one.
    bool IsInPanel() const { return IsScreenOpen() || _wayBack; }
    bool IsInventoryOpen() const;

    // --- when free
    void OpenPauseScreen();
    void OpenInventoryScreen();
    void OpenChestScreen();  ///< of the chest that is selected
    void OpenQuestLogScreen();
    void OpenMapScreen();
    void OpenToolsWheelScreen();
    void OpenPhotoMode();
    void OpenShopScreen(const Asset<StoreData>& storeData);
    void OpenTutorialCollectionScreen();
    /// isDeactivateAll: with all its windows closed, else as it was left.
    void OpenTablet(bool isDeactivateAll);
    void OpenPcOpScreen(Ref<Object> worldCam);

    // --- over what is open
    void OpenSettingsScreen();
    void OpenWardrobeScreen();
    void OpenAtmScreen();
    void OpenDeliveryScreen(Ref<Object> worldCam);
    void OpenMotorScreen(Ref<Object> worldCam);
    void OpenMotorGarasiScreen() { OpenGarage(true); }
    void OpenRaceSelecMotorScreen() { OpenGarage(false); }
    void OpenToolsUpgradeScreen(Ref<Object> worldCam);
    void OpenCustomizeControlMenu();
    /// Shows what the player was given, over whatever is open. Nothing while it shows another list.
    void OpenRewardScreen(const std::vector<RewardData>& data);
    void OpenRewardScreen(const std::vector<RewardData>& data, const std::vector<RewardData>& dataAds);
    void CloseTablet();

    /// At one step of the tutorial: leaves a single button to press, and no key that would lead away from it.
    void HighlightBetween(const char* claimedQuest, const char* nextQuest, TutorialUIBlockerIDEnum highlight,
                          std::initializer_list<Ref<InputAction>> actionsOff = {});

    // --- buttons of the pause screen
    void MainMenu();  ///< asks first when things would be lost
    void ManualSaveBtn();
    void OnClickSecretBtnSkipTutorial();  ///< asks first; only while the tutorial runs
    void OnClickOKSkipTutorial();
    void OnClickOKSkipAllQuests();

    // --- HUD
    void SetHotbar(bool active);
    bool IsHotbarActive() const;
    void SetStatDisplayHUD(bool active);
    void OpenMotorHudPanel() { ShowMotorHud(true); }
    void CloseMotorHudPanel() { ShowMotorHud(false); }
    void SetMarkedQuestHUD(const std::string& questID);
    void ClearMarkedQuestHUD();
    void ActivateToolHUD(ToolsManager::ToolTypeEnum type);
    void DeactivateAllToolHUDs();
    /// Nothing for no thing.
    void SetHotbarItemNameText(const Ref<PickablesScript>& pickable);
    void OnControlSetupMenuChangesCallback(const std::vector<ControlButtonSaveData>& listData);

    void SetHoldingObject(bool holds);
    void SetPlaceUIMobile(bool active);
    void SetThrowUIMobile(bool active);
    void SetRotationUIMobile(bool active);
    void SetPickupBtnMobile(bool active);
    void SetPlacePCHint(bool active);
    void SetThrowPCHint(bool active);
    /// Without an icon the usual one.
    void SetMainInteractablePickableBtn(bool active, const Asset<Sprite>& icon = {});
    void SetSecondaryInteractablePickableBtn(bool active, const Asset<Sprite>& icon = {});
    void SetMouse1HintStringID(const std::string& stringID);
    void ResetMouse1HintStringID() { SetMouse1HintStringID(defaultMouse1HintStringID); }
    void SetMouse2PCHint(bool active);
    void SetMouse2HintStringID(const std::string& stringID);
    void ResetMouse2HintStringID() { SetMouse2HintStringID(defaultMouse2HintStringID); }

    /// While the player types, keys open no screen.
    bool IsPCShortcutDisabled() const { return isPCShortcutDisabled; }
    void SetIsPCShortcutDisabled(bool disabled) { isPCShortcutDisabled = disabled; }

    SaveTurn Turn() const override { return SaveTurn::Screens; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;

  private:
    void ShowMotorHud(bool riding);
    void OpenGarage(bool isGarasi);
    void MoveOperatorScreen(const Ref<Object>& container);
    Ref<IUIScreen> CurrOpenScreen() const;
    void GoToMainMenu();
    void LeaveForMainMenu();  ///< once all is saved

    bool isPCShortcutDisabled = false;
    struct OpenedScreen {
        Ref<IUIScreen> screen;
        PlayerHold hold;
        ViewHold view;
    };
    std::vector<OpenedScreen> _openScreens;  ///< the last one is in use
    ViewHold _wayBack;                       ///< from the last one with a camera, until the view is the player's again
};
