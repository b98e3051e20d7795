// Lifting: tap as fast as you can until the bar is full. It drains as soon as you rest.
#pragma once

#include "engine/audio/Sounds.h"
#include "minigames/BaseMiniGame.h"
#include "minigames/gym/GymEquipment.h"

namespace engine {
class Button;
}
class GymTapObject;
class GymUIVisualHP;
class PlayerHandSkin;

class GymMiniGame : public BaseMiniGame {
    COMPONENT(GymMiniGame, BaseMiniGame);

  public:
    Ref<GymTapObject> gymTapObject;
    Ref<GymUIVisualHP> uiVisualHP;
    Ref<Object> uiVisualTimer, infoObj;  ///< shown while playing
    Ref<Button> closeButton;
    SoundName sfxIdToPlayOnInteract;     ///< of success

    void SetGym(const GymEquipment& equipment);

    void Init() override;
    bool Call() override;
    void ResetState(bool isPlayerOnMiniGame) override;
    void CheckScore() override;
    void SetValueScore(float value) override;
    void SetMaxScore(int value) override;
    void StartGame() override;
    void EndGame() override;
    void ExitMiniGame() override;
    void BackToGame() override;

  protected:
    void Play() override;
    void Abandon() override;

  private:
    void ResetGymMiniGame();
    void TakePlace();   ///< at the barbell
    void LeavePlace();
    void ScoreDeplete();
    void OnClicked();

    GymEquipment equipment_;
    Ref<PlayerHandSkin> handSkin;
    float valueScore = 0;            ///< for a tap; 0 until somebody sets it
    float timerToDecreaseScore = 1;  ///< seconds of rest that cost nothing
    float counterTimer = 0;          ///< seconds since the last tap
    bool onFinish = false;           ///< the bar is full: nothing can spoil it now
};
