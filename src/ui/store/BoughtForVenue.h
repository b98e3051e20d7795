#pragma once

#include "engine/World.h"
#include "ui/store/UnlockEnum.h"

using namespace engine;

/// Something sold in the store that stands in the world: it is there once it was bought.
class BoughtForVenue : public Component {
    COMPONENT(BoughtForVenue, Component);

  public:
    UnlockEnum unlock = UnlockEnum::Bigfoot;
    Ref<Object> thing;

  protected:
    void OnStarted() override;

  private:
    void Show(std::string);
};
