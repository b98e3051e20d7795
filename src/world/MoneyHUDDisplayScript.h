#pragma once

#include "core/MoneyType.h"
#include "engine/ui/Text.h"
#include "engine/World.h"

class AnimationOpenClose;
using namespace engine;

/// The player's money on the HUD. One is always there, another comes with something that costs money.
class MoneyHUDDisplayScript : public Component {
    COMPONENT(MoneyHUDDisplayScript, Component);

  public:
    Ref<Object> moneyDisplay, crystelDisplay, ticketDisplay;
    Ref<Text> moneyText, crystalText, ticketText;
    Ref<AnimationOpenClose> anim;

    void Init();  ///< follows the money from now on
    void SetMoneyText(float val);
    void SetCrystalText(float val);
    void SetTicketText(float val);
    /// Only the panels of these currencies.
    void AnimOpen(const std::vector<MoneyType>& type);
    void AnimClose();

  private:
    void SetDisplay(const std::vector<MoneyType>& type);
    void Refresh();
};
