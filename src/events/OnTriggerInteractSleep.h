#pragma once

#include "engine/physics/Layers.h"
#include "interaction/TriggerEventBaseClass.h"

/// A bed. By day one sleeps until night, at night until morning. It must stand in a place to sleep.
class OnTriggerInteractSleep : public TriggerEventBaseClass {
    COMPONENT(OnTriggerInteractSleep, TriggerEventBaseClass);

  public:
    LayerMask raycastLayerMask = LayerMask::All();  ///< what may lie below it

    void Execute() override;
    /// For scenes of a story: to the beginning of the night, wherever the bed stands.
    void SleepDaySkipToNight();

  private:
    bool CheckRaycastAreaTidur() const;
    /// `then` runs while nothing can be seen.
    void Sleep(float wakesAt, std::function<void()> then);
    Routine TellOfSleep();
};
