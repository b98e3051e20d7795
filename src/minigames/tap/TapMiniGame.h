// Quick hands: tap the white and gold buttons before they vanish, and leave the red ones alone.
#pragma once

#include "minigames/BaseMiniGame.h"
#include "minigames/tap/TapMiniGameSetting.h"
#include "minigames/tap/TapMiniGameObject.h"

namespace engine {
class Button;
}

class TapMiniGame : public BaseMiniGame {
    COMPONENT(TapMiniGame, BaseMiniGame);

  public:
    Asset<TapMiniGameSetting> tapMiniGameSetting;
    Ref<TapMiniGameObject> objTemplate;
    Ref<Object> objContainer;          ///< where they pop up
    Ref<Object> startPanel;            ///< explains, until the player begins
    Ref<Object> keyAim;                ///< marks the button that keys press: always the latest
    Event<> onHit, onMiss;             ///< a good tap; a red one, or one missed

    void Init() override;
    bool Call() override;
    void CheckScore() override;
    void StartGame() override;
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override { Close(); }
    int BestScore() const;

  protected:
    void Play() override;

  private:
    void ResetTapMiniGame();
    void ApplySetting();
    void SpawnObject();
    void CheckAllStateObject();
    void RemoveTapObject();
    Ref<TapMiniGameObject> GetObjectFromPool() const;
    void OnObjectClicked(Ref<TapMiniGameObject> tapObject);
    void PressLatest();

    std::vector<Ref<TapMiniGameObject>> objPoolList;
    std::vector<TapMiniGameID> tapList;  ///< what is to come, in order
    size_t tapObjectCounter = 0;         ///< how many of them came
    float spawnElapsed = 0, spawnRate = 1;  ///< seconds since the last one, and to the next
    int totalNormalTap = 0, totalGoldTap = 0, totalRedTap = 0;
    Ref<TapMiniGameObject> latest_;
};
