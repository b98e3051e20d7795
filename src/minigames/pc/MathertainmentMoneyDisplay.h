#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
using namespace engine;

/// The coins of the maths game.
class MathertainmentMoneyDisplay : public Component {
    COMPONENT(MathertainmentMoneyDisplay, Component);

  public:
    Ref<Text> moneyText;
    void UpdateDisplay(float val);
};
