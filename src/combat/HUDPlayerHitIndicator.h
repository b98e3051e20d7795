#pragma once

#include "core/simpleFSM.h"
#include "engine/ui/Canvas.h"

using namespace engine;

/// The screen flashes red when the player is hit.
class HUDPlayerHitIndicator : public Component {
    COMPONENT(HUDPlayerHitIndicator, Component);

  public:
    CLASS_ENUM(IndicatorState, Idle = 0, FadeIN = 1, FadeOUT = 2);

    Ref<CanvasGroup> canvasGroup;
    float indicatorDuration = 1;  ///< seconds, half of them to come

    /// Nothing while a flash runs.
    void TriggerIndicator();

  protected:
    void OnCreated() override;
    void OnUpdate() override;

  private:
    void Fade(double from, double change, IndicatorState next);
    simpleFSM<IndicatorState> _fsm;
    float _timer = 0;
};
