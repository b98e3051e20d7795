// Every change of scene: saves, shows the loading screen, loads, and puts the player where they arrive.
#pragma once

#include "core/Singleton.h"
#include "core/language/TextKey.h"
#include "player/PlayerHold.h"

namespace engine {
class Slider;
}
class AnimationOpenClose;
class SceneChanger;
class UITextLanguage;

struct ScenePlayerScale {
    RECORD(ScenePlayerScale);
    std::string sceneName;
    float playerScale = 1;
};

class SceneLoadManager : public Singleton<SceneLoadManager> {
    COMPONENT(SceneLoadManager, Singleton);

  public:
    // --- settings
    float delayAfterFinishedLoading = 1;  ///< real seconds that the loading screen stays after arrival
    Ref<SceneChanger> sceneChanger;
    Ref<Object> canvasSceneObject;        ///< the loading screen
    std::vector<Ref<AnimationOpenClose>> anims;  ///< of the loading screen; the end of the first counts
    Ref<Slider> loadingBar;
    Ref<UITextLanguage> loadingTipsText;
    std::vector<TextKey> loadingTipsStringIds;
    std::string mainMenuSceneName;
    std::string mainSceneName;            ///< the town
    float defaultPlayerScale = 1;
    std::vector<ScenePlayerScale> scenePlayerScales;

    // --- the one way to change scene
    void LoadScene(const std::string& sceneName, bool isDead, bool isDeadOfPolice, bool isTeleport,
                   bool isEnteringFromMainMenu);
    void MainMenuPlayBtn() { LoadScene(mainSceneName, false, false, false, true); }
    void GoToMainMenu() { LoadScene(mainMenuSceneName, false, false, false, false); }
    /// Where the player stands when they next come back to that scene through a teleporter.
    void ForcedReturnPos(const std::string& sceneName, Vec3 pos, Vec3 rot);

    void TurnOnLoadingScreen(bool pauseTime, bool showTips, std::function<void()> OnStartAnimating = {},
                             std::function<void()> OnDoneAnimating = {});
    void TurnOffLoadingScreen(std::function<void()> OnStartAnimating = {}, std::function<void()> OnDoneAnimating = {});
    /// The scene changer's progress; 1 is the arrival.
    void CheckLoadAsync(float progress);

    float GetCurrScenePlayerScale() const;
    bool IsCurrentSceneMainMenu() const;
    /// From the start of the loading screen until it begins to close.
    static bool IsInLoading() { return HasInstance() && Instance()->isInLoading; }

  private:
    void TeleportPlayerToTeleporter();
    void ClearForcedPoint();
    Routine SpawnAtHome();

    std::string prevSceneName;
    std::string forcedPosSceneName;  ///< empty: no forced return point
    Vec3 forcedReturnPos{0}, forcedReturnRot{0};
    bool isDead = false, isDeadOfPolice = false, isTeleport = false, isEnteringFromMainMenu = false;
    bool isInLoading = false;
    PlayerHold travelling, paused;
};
