// Where the player finds motorcycles: the dealer, and the garage at home.
#pragma once

#include "interaction/TriggerEventBaseClass.h"

class OnTriggerMotorcycleNpc : public TriggerEventBaseClass {
    COMPONENT(OnTriggerMotorcycleNpc, TriggerEventBaseClass);

  public:
    Ref<Object> dealerCamObject;  ///< looks at him while the screen is open
    void Execute() override;
};

class OnTriggerGarasi : public TriggerEventBaseClass {
    COMPONENT(OnTriggerGarasi, TriggerEventBaseClass);

  public:
    void Execute() override;
};
