#pragma once

#include "engine/ui/Text.h"

using namespace engine;

/// Shows how much money the player has, on the HUD and on screens where it is spent.
class UICurrencyScript : public Component {
    COMPONENT(UICurrencyScript, Component);

  public:
    Ref<Text> textLp, textCrystal;
    bool showTicketPanel = true;
    Ref<Object> ticketPanel;
    Ref<Text> textTicket;
    bool showCoinPanel = true;
    Ref<Object> coinPanel;
    Ref<Text> textCoin;

    void ChangeTextLp(float value);
    void ChangeTextMp(float value);  ///< Crystal
    void ChangeTextTicket(float value);
    void ChangeTextCoin(float value);

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
};
