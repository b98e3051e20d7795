#pragma once

#include "engine/ui/Text.h"

using namespace engine;

/// A note in the world that shows a code of this game.
class DisplayRedeemCodeScript : public Component {
    COMPONENT(DisplayRedeemCodeScript, Component);

  public:
    std::string redeemCodeID;
    Ref<Text> text;

  protected:
    void OnCreated() override;
};
