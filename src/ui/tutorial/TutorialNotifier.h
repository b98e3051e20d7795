#pragma once

#include "engine/World.h"

/// For triggers in the world: explains a feature when the player first meets it.
class TutorialNotifier : public engine::Component {
    COMPONENT(TutorialNotifier, engine::Component);

  public:
    void NotifyTutorialFishing();
    void NotifyTutorialTokoBekas();
    void NotifyTutorialMakan();
    void NotifyTutorialTokoServis();
    void NotifyTutorialPeripheral();
    void NotifyTutorialPlant();
    void NotifyTutorialSmartphone();
    void NotifyTutorialConsole();
    void NotifyTutorialArcade();
    void NotifyTutorialBengkel();
    void NotifyTutorialPlantTanam();
    void NotifyTutorialKitchen();
    void NotifyTutorialGameShop();
    void NotifyTutorialArcadeDLC();
};
