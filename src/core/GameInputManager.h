// The modes of a scene that decide whether the player may look, move and act, and whether the HUD shows.
//
// SetIsInUIPanel(true) and the like also switch the player's controls, the cursor and the HUD, on every call,
// changed or not. Writing a field (isInUIPanel = true) changes the mode alone.
#pragma once

#include "core/SceneInstance.h"

class GameInputManager : public SceneInstance<GameInputManager> {
    COMPONENT(GameInputManager, SceneInstance);

  public:
    bool isInTimelineCutscene = false;
    bool isInDialogueCutscene = false;
    bool isInDead = false;
    bool isInUIPanel = false;
    bool isEscapeDisabled = false;  ///< the pause key does nothing
    bool isInClaimRewardPanel = false;
    bool isHUDDisabled = false;
    bool isTopRightBtnsDisabled = false;
    bool isInMotor = false;  ///< riding the motorcycle

    Event<> OnStartTimelineCutscene;
    Event<> OnStartDialogueCutscene;
    Event<> OnPlayerNaikMotor;  ///< mounted

    bool IsInTimelineCutscene() const { return isInTimelineCutscene; }
    bool IsInDialogueCutscene() const { return isInDialogueCutscene; }
    bool IsInDead() const { return isInDead; }
    bool IsInUIPanel() const { return isInUIPanel; }
    bool IsEscapeDisabled() const { return isEscapeDisabled; }
    bool IsInClaimRewardPanel() const { return isInClaimRewardPanel; }
    bool IsHUDDisabled() const { return isHUDDisabled; }
    bool IsTopRightBtnsDisabled() const { return isTopRightBtnsDisabled; }
    bool IsInMotor() const { return isInMotor; }

    void SetIsInTimelineCutscene(bool v);
    void SetIsInDialogueCutscene(bool v);
    void SetIsInDead(bool v) { isInDead = v; }
    /// While riding, look and movement stay as they are.
    void SetIsInUIPanel(bool v);
    void SetIsEscapeDisabled(bool v) { isEscapeDisabled = v; }
    void SetIsInClaimRewardPanel(bool v) { isInClaimRewardPanel = v; }
    void SetIsHUDDisabled(bool v);
    void SetIsTopRightBtnsDisabled(bool v);
    void SetIsInMotor(bool v);

  protected:
    /// The scene ended in the middle of a talk: the player and the screens live on, and are free again.
    void OnDestroyed() override;
};
