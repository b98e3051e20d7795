/*
 * Keeps the open screens in a list whose last entry is in use. An opener checks its own conditions
 * and then calls OpenScreen, which takes hold of the player, and of the view if there is a camera,
 * for as long as the entry stays; the reward list and the control layout are shown without an
 * entry. CloseCurrOpenedScreen takes the last entry off and lets its view travel back through
 * _wayBack. The ways to the main menu save first and end in LeaveForMainMenu, while LoadFrom and
 * SaveTo exchange settings and layouts with the save.
 */
#include "ui/GameUIScreensManager.h"

#include "combat/EnemyBossHealthDisplay.h"
#include "combat/HUDPlayerHitIndicator.h"
#include "core/GameManager.h"
#include "core/language/UITextLanguage.h"
#include "core/scenes/SceneLoadManager.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/GameInputManager.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "items/StoreData.h"
#include "items/chests/ChestSceneInstance.h"
#include "items/coupons/RedeemCodeScript.h"
#include "items/inventory/InventoryUIScript.h"
#include "items/rewards/ClaimRewardScript.h"
#include "items/trade/AtmUiScreen.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "player/buffs/PlayerBuffUI.h"
#include "player/controller/InputManager.h"
#include "player/controller/RebindSaveLoad.h"
#include "player/photo/PhotoModeUI.h"
#include "quests/QuestManager.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/controls/ControlButtonEntry.h"
#include "ui/controls/ControlSetupMenu.h"
#include "ui/store/ExclusiveUnlockUIScript.h"
#include "ui/tutorial/TutorialPopupNotificationHUD.h"
#include "venue/BillingUIScreen.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScreen.h"
#include "world/MoneyHUDDisplayScript.h"
#include "world/map/MapStuffSceneInstance.h"

DESCRIBE(GameUIScreensManager::ToolHUDContainer) {
    FIELDS(toolType, hudPanel);
}
DESCRIBE(GameUIScreensManager) {
    FIELDS(pausePanel, inventoryScreen, settingsScreen, questLogScreen, mapScreen, controlSetupMenu, uiWardrobe,
           photoModeScreen, toolsWheelScreen, toolsUpgradeUIScreen, atmScreen, pcOpScreen, tabletScreen,
           onlineDeliveryScreen, motorcycleScreen, motorGarasiScreen, lootboxScreen, claimRewardScreen, _UIOPScreen,
           _containerPC, _containerTablet, tutorialUIBlocker);
    FIELDS(hudPanel, hotbar, mobileControls, topRightButtons, statDisplayHUD, onFootHUD, onMotorHUD, motorcycleHudPanel,
           markedQuestHUD, bossHealthHUD, moneyDisplayHUD,
           hudCurrencyDisplay, hotbarItemNameText, playerBuffUIManager, toolHUDPanels, listControlButtonEntry,
           tutorialNotificationHud, playerHitIndicatorHUD);
    FIELDS(holdingObjectHintPC, placeUIMobile, throwUIMobile, rotationUIMobile, pickupButtonMobile, punchUIMobile,
           mainInteractablePickableBtn, secondaryInteractablePickableBtn, mainInteractablePickableBtnIcon,
           secondaryInteractablePickableBtnIcon, mainInteractablePickableDefaultSprite,
           secondaryInteractablePickableDefaultSprite, pcHintPlace, pcHintRotate90, pcHintThrow, pcHintMouse2,
           pcHintMouse1Text, pcHintMouse2Text, defaultMouse1HintStringID, defaultMouse2HintStringID, OnPaused,
           OnUnpaused);
    OPERATIONS(CloseCurrOpenedScreen, OpenPauseScreen, OpenInventoryScreen, OpenQuestLogScreen, OpenMapScreen,
               OpenToolsWheelScreen, OpenPhotoMode, OpenTutorialCollectionScreen, OpenTablet, OpenPcOpScreen,
               OpenSettingsScreen, OpenWardrobeScreen, OpenAtmScreen, OpenDeliveryScreen, OpenMotorScreen,
               OpenMotorGarasiScreen, OpenRaceSelecMotorScreen, OpenToolsUpgradeScreen, OpenCustomizeControlMenu,
               CloseTablet, MainMenu, ManualSaveBtn, OnClickSecretBtnSkipTutorial, OnClickOKSkipTutorial,
               OnClickOKSkipAllQuests, SetHotbar, SetStatDisplayHUD);
}

static void Play(const char* sound) {
    AudioManager::Instance()->PlaySFX(sound);
}

void GameUIScreensManager::OnStarted() {
    // The notification waits for GameManager; the rest of the setup doesn't depend on it and runs
    // at once.
    GameManager::WaitUntilInitialize(this, [this] {
        if (tutorialNotificationHud) tutorialNotificationHud->RefreshNotif();
    });
    if (controlSetupMenu) {
        controlSetupMenu->onControlButtonEntryChanged.Add(
            this, [this](const std::vector<ControlButtonSaveData>& layout) { OnControlSetupMenuChangesCallback(layout); });
    }
    if (mobileControls) mobileControls->SetActive(true);
    if (tutorialUIBlocker) tutorialUIBlocker->DeactivateBlocker();
    // The quest display and the tool panels start hidden, however the scene has them, until
    // something asks for them.
    ClearMarkedQuestHUD();
    DeactivateAllToolHUDs();
}

// --- any screen

/// Whatever the order in which they were made: below what lies over all screens, above the one that is open.
static void ShowOver(const Ref<IUIScreen>& below, const Ref<IUIScreen>& above) {
    Ref<Component> lower = below.As<Component>(), upper = above.As<Component>();
    // Sibling indices can only be compared under one parent; screens with different parents keep
    // their places.
    if (!lower || !upper || lower->object()->Parent() != upper->object()->Parent()) return;
    // With the lower screen at 5 and the upper at 2, the upper is given 5. At 7 it is already
    // above and isn't moved.
    if (upper->object()->SiblingIndex() < lower->object()->SiblingIndex()) {
        upper->object()->SetSiblingIndex(lower->object()->SiblingIndex());
    }
}

// openedScreen must be set, since it is used unchecked; the openers below test their screen first.
// Opening a screen that is already on the list moves it to the end instead of adding it twice.
void GameUIScreensManager::OpenScreen(const Ref<IUIScreen>& openedScreen, bool isPauseGame, const Ref<Object>& camObject,
                                      CamUITweenDurEnum camTweenDur) {
    // Indexed by the value of CamUITweenDurEnum, so the order must follow the enum and not the
    // length: Tween0_3s is 4 and finds 0.3 at the end. A new enum value needs its entry here.
    static constexpr float kSeconds[] = {0.25f, 0.5f, 0.75f, 1, 0.3f};
    Thing* owner = openedScreen.As<Thing>().Get();
    // A pause adds kTime to whatever the screen itself holds. The new hold is made before the old
    // entry of the same screen is erased below, so reopening leaves no gap between the two.
    OpenedScreen opened{openedScreen, PlayerHold(owner, openedScreen->Holds() | (isPauseGame ? kTime : 0)), {}};
    // Without a camera the view stays empty, and closing the screen then starts no way back.
    if (camObject) opened.view = ViewHold(owner, camObject, openedScreen->Holds(), kSeconds[int(camTweenDur)]);
    _wayBack.Cut();  // from the screen before
    std::erase_if(_openScreens, [&](const OpenedScreen& one) { return !one.screen || one.screen == openedScreen; });
    // Must come before the push: CurrOpenScreen still gives the screen that is about to be
    // covered. If none is open it gives null and ShowOver does nothing.
    ShowOver(CurrOpenScreen(), openedScreen);
    // The entry is on the list before OpenMenu runs, so anything that asks during OpenMenu already
    // finds this screen open.
    _openScreens.push_back(std::move(opened));
    openedScreen->OpenMenu();
    if (isPauseGame) OnPaused();
}

void GameUIScreensManager::CloseCurrOpenedScreen() {
    std::erase_if(_openScreens, [](const OpenedScreen& one) { return !one.screen; });  // gone with their scene
    if (!IsScreenOpen()) return;
    // Asked before the entry is taken off, because IsInventoryOpen looks at the last one. Window 1
    // is what OpenChestScreen sets; the plain inventory uses 0.
    const bool isChest = IsInventoryOpen() && inventoryScreen->CurrWindow() == 1;
    // Taken off the list before its CloseMenu runs, so that during it the screen below already
    // counts as the one in use. The local keeps the screen and its holds until the end of this
    // function.
    OpenedScreen closed = std::move(_openScreens.back());
    _openScreens.pop_back();
    if (isChest) ChestSceneInstance::Instance()->CloseChest();
    closed.screen->CloseMenu();
    // On the tablet the entry is tabletScreen and not pcOpScreen, so the operator's windows are
    // stored here. When the same screen closes on the desk, this is skipped.
    if (closed.screen == tabletScreen) CloseTablet();
    if (closed.view) {
        // The view outlives its entry: it moves to _wayBack, which keeps IsInPanel true while it
        // returns. OpenScreen cuts it short if another screen comes first.
        _wayBack = std::move(closed.view);
        _wayBack.Release();
    }
    // Raised only when the list has become empty. Closing the settings over the pause screen
    // raises nothing; closing the pause screen after that does.
    if (!IsScreenOpen()) OnUnpaused();
}

// Goes through the normal close for each screen, from the top down, so a chest is closed and the
// tablet's windows are stored as if the player had done it.
void GameUIScreensManager::CloseAllScreens() {
    while (IsScreenOpen()) CloseCurrOpenedScreen();
}

Ref<IUIScreen> GameUIScreensManager::CurrOpenScreen() const {
    // Skips entries whose screen is gone but leaves them in the list, as this is const; opening
    // and closing clear them out. With a pause screen and a vanished one above it, the pause
    // screen is the answer.
    auto last = std::find_if(_openScreens.rbegin(), _openScreens.rend(), [](const OpenedScreen& one) { return bool(one.screen); });
    return last == _openScreens.rend() ? nullptr : last->screen;
}

// Also true for a chest, which uses the same screen with another window.
bool GameUIScreensManager::IsInventoryOpen() const {
    return inventoryScreen && CurrOpenScreen() == Ref<IUIScreen>(inventoryScreen);
}

// --- screens that open only when none is open

void GameUIScreensManager::OpenPauseScreen() {
    if (IsScreenOpen() || !pausePanel) return;
    Play("Open Menu");
    OpenScreen(pausePanel, true);
}

void GameUIScreensManager::OpenInventoryScreen() {
    // A scene without a player gives a null hand, which doesn't stop the inventory from opening.
    Ref<PickupPlaceScript> hand = PlayerScript::HasInstance() ? PlayerScript::Instance()->pickupScript : nullptr;
    if (IsScreenOpen() || !inventoryScreen || (hand && hand->isHeldInteractInteracting())) return;
    Play("Open Inventory");
    inventoryScreen->SetUIDisplay(0);
    OpenScreen(inventoryScreen, false);
}

void GameUIScreensManager::OpenChestScreen() {
    if (IsScreenOpen() || !inventoryScreen || !ChestSceneInstance::HasInstance()) return;
    // The chest must be selected before this is called. The same ChestSceneInstance is told to
    // close it when the screen closes.
    if (!ChestSceneInstance::Instance()->CurrChessSelected()) return;
    Play("Open Inventory");
    // The window is set before opening, and CloseCurrOpenedScreen reads it back to know that this
    // was a chest.
    inventoryScreen->SetUIDisplay(1);
    OpenScreen(inventoryScreen, false);
}

void GameUIScreensManager::OpenQuestLogScreen() {
    if (IsScreenOpen() || !questLogScreen) return;
    if (PopupTextManager::RefusesInTutorial()) return;
    Play("Open map");
    OpenScreen(questLogScreen, false);
}

void GameUIScreensManager::OpenMapScreen() {
    if (IsScreenOpen() || !mapScreen) return;
    if (PopupTextManager::RefusesInTutorial()) return;
    // Checked before the sound and the opening, so a place without a map picture gives only the
    // refusal.
    if (!MapStuffSceneInstance::HasInstance() || !MapStuffSceneInstance::Instance()->picture) {
        return PopupTextManager::Instance()->Refuse("map-none-here");
    }
    Play("Open map");
    OpenScreen(mapScreen, false);
}

void GameUIScreensManager::OpenToolsWheelScreen() {
    if (IsScreenOpen() || !toolsWheelScreen) return;
    Play("Click PC");
    OpenScreen(toolsWheelScreen, false);
    // The two steps don't overlap as long as quests are claimed in order: with Story0-2 claimed
    // and Story0-3 not, the first applies; once Story0-4 is claimed, Story0-3 is too, and only the
    // second can.
    HighlightBetween("Story0-2", "Story0-3", TutorialUIBlockerIDEnum::Q3HighlightGunting);
    HighlightBetween("Story0-4", "Story0-5", TutorialUIBlockerIDEnum::Q5HighlightBroom);
}

void GameUIScreensManager::OpenPhotoMode() {
    if (!IsScreenOpen() && photoModeScreen) OpenScreen(photoModeScreen, true);
}

void GameUIScreensManager::OpenShopScreen(const Asset<StoreData>& storeData) {
    if (IsScreenOpen() || !lootboxScreen) return;
    // Prices and what is unlocked come from the save.
    if (!GameManager::Instance()->isFinishLoading) return PopupTextManager::Instance()->Refuse("popup-error");
    Play("Open Exclusive");
    OpenScreen(lootboxScreen, true);
    // The goods are handed over after OpenScreen, so the screen is already open when OpenShop
    // fills it.
    lootboxScreen->OpenShop(storeData);
}

// --- the operator's screen, on the desk and on the tablet

void GameUIScreensManager::MoveOperatorScreen(const Ref<Object>& container) {
    if (!_UIOPScreen || !container) return;
    _UIOPScreen->object()->SetActive(true);
    _UIOPScreen->object()->SetParent(container, false);
    // Stretch comes after the new parent is set, so that it works with this container and not with
    // the one the screen left.
    _UIOPScreen->Stretch();
}

void GameUIScreensManager::OpenTablet(bool isDeactivateAll) {
    if (PopupTextManager::RefusesInTutorial()) return;
    if (IsScreenOpen() || !tabletScreen || GameInputManager::Instance()->IsInMotor()) return;
    MoveOperatorScreen(_containerTablet);
    Ref<BillingUIScreen> billing = LanoraManager::HasInstance() ? LanoraManager::Instance()->billingScreen : nullptr;
    // A caller that wants all windows closed gets no billing either, even if a guest waits.
    const bool isGuestWaiting = !isDeactivateAll && billing && billing->HasProposal();
    if (pcOpScreen) {
        // A waiting guest also clears the windows, so that billing, opened further down, doesn't
        // come up among those left from last time.
        pcOpScreen->SetScreenAsPC(false, isDeactivateAll || isGuestWaiting);
        pcOpScreen->OpenMenu();  // it may still be fading out on the desk
    }
    OpenScreen(tabletScreen, false);
    if (isGuestWaiting) billing->OpenMenu();
    Play("Tablet Open");
}

// Doesn't take the tablet off the list; CloseCurrOpenedScreen does that and then calls this.
void GameUIScreensManager::CloseTablet() {
    if (pcOpScreen) pcOpScreen->SaveStateWindow();
    Play("Tablet Close");
}

void GameUIScreensManager::OpenTutorialCollectionScreen() {
    if (IsScreenOpen()) return;
    OpenTablet(true);
    // OpenTablet may refuse, and returns nothing to tell. As no screen was open before the call,
    // an open one now means that it worked.
    if (IsScreenOpen() && pcOpScreen) pcOpScreen->OpenTutorial();
}

void GameUIScreensManager::OpenPcOpScreen(Ref<Object> worldCam) {
    if (IsScreenOpen() || !pcOpScreen) return;
    MoveOperatorScreen(_containerPC);
    // While the tutorial runs the desk starts with its windows closed, so the app button that a
    // step points at isn't covered.
    pcOpScreen->SetScreenAsPC(true, QuestManager::IsTutorialRunning());
    OpenScreen(pcOpScreen, false, worldCam, CamUITweenDurEnum::Tween0_3s);
    Play("Open PC");
    auto keys = Gaitwork::InputManager::Instance();
    // The menu key goes off only if the step applies. Both calls name the same key, but at most
    // one of them takes effect when quests are claimed in order.
    HighlightBetween("Story0-5", "Story0-6", TutorialUIBlockerIDEnum::Q6HighlightTokopheeAppBtn, {keys->menuInputAction});
    HighlightBetween("Story0-9", "Story0-10", TutorialUIBlockerIDEnum::Q10HighlightBillingAppBtn, {keys->menuInputAction});
}

void GameUIScreensManager::HighlightBetween(const char* claimedQuest, const char* nextQuest,
                                            TutorialUIBlockerIDEnum highlight,
                                            std::initializer_list<Ref<InputAction>> actionsOff) {
    if (!QuestManager::IsTutorialRunning() || !tutorialUIBlocker) return;
    Ref<QuestManager> quests = QuestManager::Instance();
    // The step lasts from the claim of the first quest to the claim of the next. With Story0-5
    // claimed, the call for Story0-5 and Story0-6 acts until Story0-6 is claimed as well.
    if (!quests->IsCompletedQuestClaimed(claimedQuest) || quests->IsCompletedQuestClaimed(nextQuest)) return;
    // Keys are switched off only after all the checks, so without a blocker or outside the step
    // the player keeps them.
    for (const Ref<InputAction>& action : actionsOff) {
        if (action) action->SetEnabled(false);
    }
    tutorialUIBlocker->ActivateBlocker(highlight);
}

// --- screens that open over others

void GameUIScreensManager::OpenSettingsScreen() {
    if (!settingsScreen) return;
    Play("click");
    OpenScreen(settingsScreen, true);
}

void GameUIScreensManager::OpenWardrobeScreen() {
    if (uiWardrobe) OpenScreen(uiWardrobe, true);
}

void GameUIScreensManager::OpenAtmScreen() {
    if (atmScreen) OpenScreen(atmScreen, true);
}

// A null worldCam is allowed: the screen then opens without moving the view. With one, the move
// takes the default 0.25 seconds.
void GameUIScreensManager::OpenDeliveryScreen(Ref<Object> worldCam) {
    if (onlineDeliveryScreen) OpenScreen(onlineDeliveryScreen, false, worldCam);
}

void GameUIScreensManager::OpenMotorScreen(Ref<Object> worldCam) {
    if (motorcycleScreen) OpenScreen(motorcycleScreen, false, worldCam);
}

void GameUIScreensManager::OpenGarage(bool isGarasi) {
    if (!motorGarasiScreen) return;
    motorGarasiScreen->SetIsGarasi(isGarasi);
    OpenScreen(motorcycleScreen, true);
}

void GameUIScreensManager::OpenToolsUpgradeScreen(Ref<Object> worldCam) {
    if (toolsUpgradeUIScreen) OpenScreen(toolsUpgradeUIScreen, false, worldCam);
}

void GameUIScreensManager::OpenCustomizeControlMenu() {
    // Opened directly and not through OpenScreen, so it makes no entry, takes no hold here, and
    // CloseCurrOpenedScreen closes the screen beneath it.
    if (controlSetupMenu) controlSetupMenu->OpenMenu();
}

void GameUIScreensManager::OpenRewardScreen(const std::vector<RewardData>& data) {
    OpenRewardScreen(data, {});
}

void GameUIScreensManager::OpenRewardScreen(const std::vector<RewardData>& data, const std::vector<RewardData>& dataAds) {
    // isRewardScreenCalled is the lock: it is set below and not cleared here, and until it is
    // cleared further lists are dropped, not queued.
    if (!claimRewardScreen || claimRewardScreen->isRewardScreenCalled) return;
    claimRewardScreen->rewardData = data;
    claimRewardScreen->isRewardScreenCalled = true;
    claimRewardScreen->rewardAdsData = dataAds;
    // Both lists are stored before SetReward, so it can already find the one for ads. The input is
    // told last, as this screen has no entry in the list of open ones.
    claimRewardScreen->SetReward(data);
    GameInputManager::Instance()->SetIsInClaimRewardPanel(true);
}

// --- buttons of the pause screen

void GameUIScreensManager::ManualSaveBtn() {
    // Progress in the tutorial isn't saved, so the button explains that and leaves without
    // touching the save or the timer.
    if (QuestManager::IsTutorialRunning()) {
        PopUpWindowContent page;
        page.contentStringID = "popup-tutorial-not-saved";
        return UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Notice, {page}, {}, true, false);
    }
    if (GameManager::HasInstance()) GameManager::Instance()->ResetAutoSaveTimer();
    OfflineDataManager::Instance()->ManualSave();
}

void GameUIScreensManager::MainMenu() {
    const bool losesThings = PlacedObjectStorage::HasInstance() && PlacedObjectStorage::Instance()->ShouldShowPopUpWarning();
    const bool losesTutorial = QuestManager::IsTutorialRunning();  // nothing of it is saved
    // With nothing to lose there is no question, and the save and the leaving begin at once.
    if (!losesThings && !losesTutorial) return GoToMainMenu();
    PopUpWindow2BtnsData question;
    question.titleStringID = "general-alert";
    question.titleColor = {1, 0, 0, 1};
    // If both things would be lost, the player reads only the warning about the tutorial.
    question.contentStringID = losesTutorial ? "popup-tutorial-main-menu-warning-desc" : "popup-ground-item-main-menu-warning-desc";
    question.OnYesBtnClicked = [this] { GoToMainMenu(); };
    question.endsSomething = true;
    question.lockInputAndPauseGame = true;
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(question);
}

void GameUIScreensManager::GoToMainMenu() {
    // The save must come before LeaveForMainMenu, which starts the change of scene and saves
    // nothing itself.
    OfflineDataManager::Instance()->SaveAllData(true, true);
    LeaveForMainMenu();
}

void GameUIScreensManager::OnClickSecretBtnSkipTutorial() {
    if (!QuestManager::IsTutorialRunning()) return;
    PopUpWindow2BtnsData question;
    question.titleStringID = "general-alert";
    question.titleColor = {1, 0, 0, 1};
    question.contentStringID = "popup-secret-skip-tutorial";
    question.OnYesBtnClicked = [this] { OnClickOKSkipTutorial(); };
    question.endsSomething = true;
    UIUtilityManager::Instance()->ShowPopUpWindow2Btns(question);
}

// Also open to a button directly, without the question above. The skip comes before the save, so
// that what is saved is the state after it.
void GameUIScreensManager::OnClickOKSkipTutorial() {
    QuestManager::Instance()->SkipTutorial();
    OfflineDataManager::Instance()->SaveAllData();
    LeaveForMainMenu();
}

void GameUIScreensManager::OnClickOKSkipAllQuests() {
    QuestManager::Instance()->SkipAllQuests();
    OfflineDataManager::Instance()->SaveAllData();
    LeaveForMainMenu();
}

void GameUIScreensManager::LeaveForMainMenu() {
    constexpr float kLoaderShown = 2;
    UIUtilityManager::Instance()->StartLoaderScreen(
        kLoaderShown, "", [] { SceneLoadManager::Instance()->GoToMainMenu(); }, true);
}

void GameUIScreensManager::LoadFrom(OfflineDataManager& hub) {
    if (settingsScreen) settingsScreen->LoadSetting();
    // Either display may be missing from a scene; each one present is set up on its own.
    for (auto& money : {moneyDisplayHUD, hudCurrencyDisplay}) {
        if (money) money->Init();
    }
    if (controlSetupMenu) controlSetupMenu->LoadControl(hub.controlBtnSaveDataList);
    // From here on everything belongs to the operator's screen. Loading that doesn't need it has
    // to stand above this line, or scenes without that screen would skip it.
    if (!pcOpScreen) return;
    for (const auto& bought : pcOpScreen->object()->GetAllInChildren<ExclusiveUnlockUIScript>(true)) bought->PleaseGuests();
    if (!pcOpScreen->redeemCodeScreen) return;
    Ref<RedeemCodeScript> codes = pcOpScreen->redeemCodeScreen;
    // Load comes first, so the list written back is the saved one as the screen has taken it over.
    codes->Load(hub.randomizedRedeemCodesList);
    hub.randomizedRedeemCodesList = codes->Save();  // the next scene shows the same, saved or not
}

// Parts missing from this scene leave their saved data alone. The redeem codes aren't written
// here, because LoadFrom has already put them back into the hub.
void GameUIScreensManager::SaveTo(OfflineDataManager& hub) {
    if (settingsScreen && settingsScreen->rebindSaveLoadScript) settingsScreen->rebindSaveLoadScript->OnSaveBindings();
    if (controlSetupMenu) hub.controlBtnSaveDataList = controlSetupMenu->SaveControl();
}
