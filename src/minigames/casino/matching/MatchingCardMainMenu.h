#pragma once

#include "engine/World.h"

namespace engine {
class Button;
class Text;
}  // namespace engine
class MatchCardSettingSO;
using namespace engine;

/// Before the memory game: what it costs.
class MatchingCardMainMenu : public Component {
    COMPONENT(MatchingCardMainMenu, Component);

  public:
    Ref<Button> startButton;  ///< works for who can pay
    Ref<Text> amountText;

    void Set(const MatchCardSettingSO& settings);
    void Unset();
    bool IsActive() const { return object()->IsActive(); }

  private:
    void OnLPChange(float value);
    int price = 0;
};
