/*
 * Runs a change of scene in two halves. LoadScene notes where the player comes from and why, holds
 * their controls, shows the loading screen and, after a delay, saves and starts the scene changer.
 * The changer's progress comes back through CheckLoadAsync, which at 1 places the player by the
 * noted flags and schedules the closing of the screen. The flags and the previous scene's name are
 * what links the halves, so they must stay untouched in between.
 */
#include "core/scenes/SceneLoadManager.h"

#include <algorithm>

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "core/animation/AnimationOpenClose.h"
#include "core/language/UITextLanguage.h"
#include "core/scenes/ChangeSceneTeleportManager.h"
#include "core/scenes/HospitalManager.h"
#include "core/scenes/SceneChanger.h"
#include "engine/Time.h"
#include "engine/ui/Slider.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/GameUIScreensManager.h"
#include "venue/LanoraManager.h"

DESCRIBE(ScenePlayerScale) {
    FIELDS(sceneName, playerScale);
}
DESCRIBE(SceneLoadManager) {
    FIELDS(delayAfterFinishedLoading, sceneChanger, canvasSceneObject, anims, loadingBar, loadingTipsText,
           loadingTipsStringIds, mainMenuSceneName, mainSceneName, defaultPlayerScale, scenePlayerScales);
    OPERATIONS(MainMenuPlayBtn, GoToMainMenu, CheckLoadAsync);
}

namespace {

constexpr float kLoadAfter = 1;           // real seconds for the loading screen to close over the old scene
constexpr float kShownAfterMainMenu = 4;  // real seconds after arrival
constexpr float kHomeSpawnAfter = 1;      // game seconds after the managers are loaded

const std::string& CurrentScene() {
    return TheWorld().ActiveScene().name;
}

}  // namespace

// --- leaving

void SceneLoadManager::LoadScene(const std::string& sceneName, bool dead, bool deadOfPolice, bool teleport,
                                 bool enteringFromMainMenu) {
    // Taken now, while the old scene is still active; the arrival looks up the teleporter by this
    // name.
    prevSceneName = CurrentScene();
    isDead = dead;
    isDeadOfPolice = deadOfPolice;
    isTeleport = teleport;
    isEnteringFromMainMenu = enteringFromMainMenu;
    // Kept until TurnOffLoadingScreen releases it, so the player can't act during the load or the
    // delay after it.
    travelling = PlayerHold(this, kWalk | kLook | kAct);
    TurnOnLoadingScreen(false, true);
    // Counted in real time, so that a pause of game time can't hold up the change.
    Tween::Later(Ref<Object>(object()), kLoadAfter, [this, sceneName] {
        // The screens outlive the scene.
        if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->CloseAllScreens();
        // As late as can be: the bags come along as they are, but the money is read from the save.
        if (GameManager::HasInstance()) OfflineDataManager::Instance()->SaveAllData();
        sceneChanger->ChangeScene(sceneName);
    }).RealTime();
}

void SceneLoadManager::ForcedReturnPos(const std::string& sceneName, Vec3 pos, Vec3 rot) {
    forcedPosSceneName = sceneName;
    forcedReturnPos = pos;
    forcedReturnRot = rot;
}

void SceneLoadManager::ClearForcedPoint() {
    ForcedReturnPos("", Vec3(0), Vec3(0));
}

// --- the loading screen

void SceneLoadManager::TurnOnLoadingScreen(bool pauseTime, bool showTips, std::function<void()> OnStartAnimating,
                                           std::function<void()> OnDoneAnimating) {
    isInLoading = true;
    if (OnStartAnimating) OnStartAnimating();
    if (loadingTipsText) {
        loadingTipsText->object()->SetActive(showTips);
        // With an empty list the text that is already there stays.
        if (showTips && !loadingTipsStringIds.empty()) {
            loadingTipsText->SetStringID(CoreExtension::GetRandomItem(loadingTipsStringIds));
        }
    }
    if (canvasSceneObject) canvasSceneObject->SetActive(true);
    for (size_t i = 0; i < anims.size(); ++i) {
        // Only the first animation carries the callback, so it runs once: of three, number 0
        // reports and 1 and 2 just play. The list needs at least one entry for the callback to
        // run.
        if (i > 0) {
            anims[i]->AnimationOpen();
            continue;
        }
        anims[i]->AnimationOpen({}, {}, [this, pauseTime, done = OnDoneAnimating] {
            // The screen may have been turned off before it was fully open. Pausing then would
            // stop time after the release that should have ended the pause.
            if (pauseTime && isInLoading) paused = PlayerHold(this, kTime);
            if (done) done();
        });
    }
}

void SceneLoadManager::TurnOffLoadingScreen(std::function<void()> OnStartAnimating, std::function<void()> OnDoneAnimating) {
    // Cleared first, so an opening animation that ends from now on no longer pauses time.
    isInLoading = false;
    if (OnStartAnimating) OnStartAnimating();
    paused.Release();
    // The player gets control back as the screen starts to close, not when it is gone.
    travelling.Release();
    for (size_t i = 0; i < anims.size(); ++i) {
        if (i > 0) {
            anims[i]->AnimationClose();
            continue;
        }
        anims[i]->AnimationClose({}, {}, [canvas = canvasSceneObject, done = OnDoneAnimating] {
            // Hidden only after the animation, which would otherwise not be seen.
            if (canvas) canvas->SetActive(false);
            if (done) done();
        });
    }
}

// --- arriving

void SceneLoadManager::CheckLoadAsync(float progress) {
    if (loadingBar) loadingBar->SetValue(progress);
    // The changer sends at most 0.99 while loading and 1 once at the end, so the steps below run
    // once per load.
    if (progress < 1) return;
    if (isTeleport) {
        TeleportPlayerToTeleporter();
        Ref<PickupPlaceScript> hand = PlayerScript::HasInstance() ? PlayerScript::Instance()->pickupScript : nullptr;
        if (hand) hand->RefreshHeldItem();
    }
    if (isEnteringFromMainMenu && LanoraManager::HasInstance() && GameManager::HasInstance()) {
        // The spawn position comes from the game manager, so the routine starts only after its
        // initialization.
        GameManager::WaitUntilInitialize(this, [this] { StartRoutine(SpawnAtHome()); });
    }
    // From the main menu the screen stays 4 real seconds instead of the configured delay, which
    // leaves time for SpawnAtHome to move the player behind it.
    float shown = prevSceneName == mainMenuSceneName ? kShownAfterMainMenu : delayAfterFinishedLoading;
    Tween::Later(Ref<Object>(object()), shown, [this] { TurnOffLoadingScreen(); }).RealTime();
}

void SceneLoadManager::TeleportPlayerToTeleporter() {
    Ref<PlayerScript> player = PlayerScript::HasInstance() ? PlayerScript::Instance() : nullptr;
    // Comes before the checks below, so the scale also fits in scenes without teleporters.
    if (player) player->SetPlayerScale(GetCurrScenePlayerScale());
    if (!GameManager::HasInstance() || !ChangeSceneTeleportManager::HasInstance()) return;
    // Death outranks the other arrivals. It also drops a forced point, which would otherwise apply
    // to some later trip.
    if (isDead) {
        isDead = isDeadOfPolice = false;
        ClearForcedPoint();
        if (HospitalManager::HasInstance()) HospitalManager::Instance()->SpawnPlayer();
        return;
    }
    // Say the player left A with a forced point: in B they arrive at the teleporter that leads to
    // A, and back in A at the point itself.
    if (forcedPosSceneName.empty() || forcedPosSceneName != CurrentScene()) {
        // A forced point elsewhere waits for the player's return to its scene.
        Ref<Object> place = ChangeSceneTeleportManager::Instance()->GetTeleportPosition(prevSceneName, false);
        if (place && player) player->TeleportPlayer(place->Position(), place->EulerAngles(), true, false);
        return;
    }
    if (player) player->TeleportPlayer(forcedReturnPos, forcedReturnRot, true, false);
    // Used up: the next return goes by the teleporters again, unless a new point is set.
    ClearForcedPoint();
}

Routine SceneLoadManager::SpawnAtHome() {
    co_await Seconds(kHomeSpawnAfter);
    co_await EndOfFrame();
    co_await EndOfFrame();
    // Looked up anew, since the manager may have gone during the waits.
    if (!GameManager::HasInstance()) co_return;
    Ref<GameInputManager> modes = GameInputManager::Instance();
    // A cutscene that is running by now keeps the player where they are.
    if (modes->isInDialogueCutscene || modes->isInTimelineCutscene) co_return;
    Ref<Object> place = GameManager::Instance()->GetPlayerSpawnPos();
    if (place) PlayerScript::Instance()->TeleportPlayer(place->Position(), place->EulerAngles(), true, false);
}

float SceneLoadManager::GetCurrScenePlayerScale() const {
    auto found = std::find_if(scenePlayerScales.begin(), scenePlayerScales.end(),
                              [](const ScenePlayerScale& one) { return one.sceneName == CurrentScene(); });
    // The first entry with the scene's name wins; a scene without one gets the default.
    return found == scenePlayerScales.end() ? defaultPlayerScale : found->playerScale;
}

bool SceneLoadManager::IsCurrentSceneMainMenu() const {
    return CurrentScene() == mainMenuSceneName;
}
