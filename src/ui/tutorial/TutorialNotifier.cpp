/*
 * Gives each tutorial a method without arguments, so that events set up in data can ask for its
 * popup. Each method passes its own type to Tell, which hands it to the popup manager. The
 * component keeps no state of its own, so whether a popup really appears is up to the manager.
 */
#include "ui/tutorial/TutorialNotifier.h"

#include "ui/OneTimePopUpManagers.h"

// A new tutorial needs its method listed here as well as defined below.
DESCRIBE(TutorialNotifier) {
    OPERATIONS(NotifyTutorialFishing, NotifyTutorialTokoBekas, NotifyTutorialMakan, NotifyTutorialTokoServis,
               NotifyTutorialPeripheral, NotifyTutorialPlant, NotifyTutorialSmartphone, NotifyTutorialConsole,
               NotifyTutorialArcade, NotifyTutorialBengkel, NotifyTutorialPlantTanam, NotifyTutorialKitchen,
               NotifyTutorialGameShop, NotifyTutorialArcadeDLC);
}

// The one way from here to the manager, so a change in how popups are requested has a single
// place.
static void Tell(OneTimePopUpTypeEnum type) {
    OneTimePopUpManagers::Instance()->TryShowPopUp(type);
}

// These methods differ only in the type they pass. A wrong one would still compile and ask for
// another tutorial.
void TutorialNotifier::NotifyTutorialFishing() { Tell(OneTimePopUpTypeEnum::Fishing); }
void TutorialNotifier::NotifyTutorialTokoBekas() { Tell(OneTimePopUpTypeEnum::TokoBekas); }
void TutorialNotifier::NotifyTutorialMakan() { Tell(OneTimePopUpTypeEnum::Makan); }
void TutorialNotifier::NotifyTutorialTokoServis() { Tell(OneTimePopUpTypeEnum::TokoServis); }
void TutorialNotifier::NotifyTutorialPeripheral() { Tell(OneTimePopUpTypeEnum::Peripheral); }
void TutorialNotifier::NotifyTutorialPlant() { Tell(OneTimePopUpTypeEnum::Plant); }
void TutorialNotifier::NotifyTutorialSmartphone() { Tell(OneTimePopUpTypeEnum::Smartphone); }
void TutorialNotifier::NotifyTutorialConsole() { Tell(OneTimePopUpTypeEnum::Console); }
void TutorialNotifier::NotifyTutorialArcade() { Tell(OneTimePopUpTypeEnum::Arcade); }
void TutorialNotifier::NotifyTutorialBengkel() { Tell(OneTimePopUpTypeEnum::Bengkel); }
void TutorialNotifier::NotifyTutorialPlantTanam() { Tell(OneTimePopUpTypeEnum::PlantTanam); }
void TutorialNotifier::NotifyTutorialKitchen() { Tell(OneTimePopUpTypeEnum::Kitchen); }
void TutorialNotifier::NotifyTutorialGameShop() { Tell(OneTimePopUpTypeEnum::GameShop); }
void TutorialNotifier::NotifyTutorialArcadeDLC() { Tell(OneTimePopUpTypeEnum::ArcadeDLC); }
