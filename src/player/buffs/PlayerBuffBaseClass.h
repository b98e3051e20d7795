// Something good that lasts for a while. One component for each kind, below PlayerBuffManager.
#pragma once

#include "engine/World.h"

using namespace engine;

ENUM(PlayerBuffTypeEnum, OneHitPunch = 0, MoveSpeed = 1);

class PlayerBuffBaseClass : public Component {
    COMPONENT(PlayerBuffBaseClass, Component);

  public:
    PlayerBuffTypeEnum type = PlayerBuffTypeEnum::OneHitPunch;
    float buffValuePercentage = 0;
    float defaultDuration = 60;                          ///< seconds
    std::vector<Ref<Object>> objToActivateWhenActive;
    Event<> OnBuffActivate;
    Event<float> OnTimerUpdate;                          ///< every frame, with the seconds left
    Event<> OnBuffDeactivate;

    bool IsActive() const { return isActive; }
    float Timer() const { return timer; }

    /// When the manager starts.
    virtual void OnStart() {}
    /// 0 or less: its own duration. A running one starts over.
    virtual void ActivateBuff(float duration);
    virtual void DeactivateBuff();
    void UpdateTimer();

  private:
    void ShowObjects(bool show);
    bool isActive = false;
    float timer = 0;
};
