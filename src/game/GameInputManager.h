// The modes of a scene that decide whether the player may look, move and act, and whether the HUD shows.
//
// SetIsInUIPanel(true) and the like also take from the player what the mode needs, and give it back. Writing a field
// (isEscapeDisabled = true) changes the mode alone.
#pragma once

#include "core/SceneInstance.h"
#include "player/PlayerHold.h"

class GameInputManager : public SceneInstance<GameInputManager> {
    COMPONENT(GameInputManager, SceneInstance);

  public:
    bool isInTimelineCutscene = false;
    bool isInDialogueCutscene = false;
    bool isEscapeDisabled = false;  ///< the pause key does nothing
    bool isInClaimRewardPanel = false;
    bool isTopRightBtnsDisabled = false;
    bool isInMotor = false;  ///< riding the motorcycle

    Event<> OnStartTimelineCutscene;
    Event<> OnStartDialogueCutscene;
    Event<> OnPlayerNaikMotor;  ///< mounted

    bool IsInTimelineCutscene() const { return isInTimelineCutscene; }
    bool IsInDialogueCutscene() const { return isInDialogueCutscene; }
    bool IsInDead() const;     ///< until the player wakes up in hospital
    bool IsInUIPanel() const;  ///< a screen is open, or the mode was set
    bool IsEscapeDisabled() const { return isEscapeDisabled; }
    bool IsInClaimRewardPanel() const { return isInClaimRewardPanel; }
    bool IsHUDDisabled() const { return PlayerHold::IsHeld(kHud); }
    bool IsTopRightBtnsDisabled() const { return isTopRightBtnsDisabled; }
    bool IsInMotor() const { return isInMotor; }

    void SetIsInTimelineCutscene(bool v);
    void SetIsInDialogueCutscene(bool v);
    void SetIsInUIPanel(bool v);
    void SetIsEscapeDisabled(bool v) { isEscapeDisabled = v; }
    void SetIsInClaimRewardPanel(bool v);  ///< the game is paused meanwhile
    void SetIsHUDDisabled(bool v);
    void SetIsTopRightBtnsDisabled(bool v);
    void SetIsInMotor(bool v);

  protected:
    void OnDestroyed() override;

  private:
    void ClearPicture();
    PlayerHold timeline, dialogue, panel, reward, hud, motor;
};
