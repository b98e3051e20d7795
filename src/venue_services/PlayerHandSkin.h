#pragma once

#include "engine/World.h"

using namespace engine;

/// On every model of a hand.
class PlayerHandSkin : public Component {
    COMPONENT(PlayerHandSkin, Component);

  public:
    Ref<Object> CloverBracelet, FightingBracelet;

    /// A colour of the palette. Empty: the one in the save.
    void ChangeSkinColor(std::string color);
    void isUsingCloverBracelete(bool on) { Show(CloverBracelet, on); }
    void isUsingFightingBracelet(bool on) { Show(FightingBracelet, on); }

  protected:
    void OnStarted() override;

  private:
    static void Show(const Ref<Object>& bracelet, bool on);
};
