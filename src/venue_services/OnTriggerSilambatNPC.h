#pragma once

#include "interaction/TriggerEventBaseClass.h"

/// Opens the list of what was ordered: the courier, and the box where he leaves it.
class OnTriggerSilambatNPC : public TriggerEventBaseClass {
    COMPONENT(OnTriggerSilambatNPC, TriggerEventBaseClass);

  public:
    Ref<Object> worldCam;  ///< the view while the list is open; the player's own when unset
    void Execute() override;
};
