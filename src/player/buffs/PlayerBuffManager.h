#pragma once

#include "player/buffs/PlayerBuffBaseClass.h"

/// Starts the player's buffs and lets their time run, except while a scene loads.
class PlayerBuffManager : public Component {
    COMPONENT(PlayerBuffManager, Component);

  public:
    std::vector<Ref<PlayerBuffBaseClass>> buffsList;

    void ActivateBuff(PlayerBuffTypeEnum type, float duration);
    /// The factor that running buffs of that kind have on what they change; 1 without any.
    float Factor(PlayerBuffTypeEnum type) const;

  protected:
    void OnStarted() override;
    void OnUpdate() override;
};
