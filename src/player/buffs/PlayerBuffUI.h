// The player's buffs on the HUD, each an icon with the time left.
#pragma once

#include "player/buffs/PlayerBuffBaseClass.h"

namespace engine {
class Text;
}

// Attached to one buff at a time; visible from Activate until that buff ends.
class PlayerBuffUIIcon : public Component {
    COMPONENT(PlayerBuffUIIcon, Component);

  public:
    // The manager matches on this; of two icons with the same type only the first is used.
    PlayerBuffTypeEnum type = PlayerBuffTypeEnum::OneHitPunch;
    Ref<Text> timerText;

    void Activate(const Ref<PlayerBuffBaseClass>& buff);
    void UpdateUI(float timer);
    void Deactivate();
    bool IsShowing() const { return bool(buffClass); }

  private:
    // The buff whose events call this icon, or null while it is idle; IsShowing rests on that.
    Ref<PlayerBuffBaseClass> buffClass;
};

class PlayerBuffUIManager : public Component {
    COMPONENT(PlayerBuffUIManager, Component);

  public:
    std::vector<Ref<PlayerBuffUIIcon>> icons;

    void ActivateIcon(PlayerBuffTypeEnum type, const Ref<PlayerBuffBaseClass>& buffClass);

  protected:
    void OnStarted() override;
};
