#pragma once

#include "engine/World.h"

namespace engine {
class Animator;
class MorphParts;
}  // namespace engine
using namespace engine;

/// The big eater: grows with each meal until the ground gives way under his table.
class EasterEggBruntel : public Component {
    COMPONENT(EasterEggBruntel, Component);

  public:
    std::string easterEggID;
    float feedPoint = 1;                  ///< of each meal
    Ref<MorphParts> bruntel, tableAndChair;  ///< their first look is the full size
    Ref<Animator> bruntelAnim;
    Ref<Object> bruntelModel, tableAndChairModel;
    Ref<Object> hole, fallPos;
    Ref<Object> interaction;              ///< feeds him

    void Feed();

  protected:
    void OnStarted() override;

  private:
    void Grow(float from, float to, std::function<void()> onDone);
    void CheckIfMaxValueReache();
    void MakeTableFall();
    void ShowGone();
    float _currentFeedPoint = 0;
};
