/*
 * Shows the station's state on the phone in a customer's hand. Init has to come first, as the
 * listener reads the station from setup.
 */
#include "venue/stations/SmartphoneOnCustHandScript.h"

#include "venue/LanoraManager.h"
#include "venue/stations/Stations.h"

DESCRIBE(SmartphoneOnCustHandScript) {
    FIELDS(screen);
}

void SmartphoneOnCustHandScript::Init(const Ref<SmartphoneTableScript>& station) {
    setup = station;
    // The event reports only later changes, so the present state is drawn by hand.
    StateChangedListener();
    setup->OnSmartphoneScreenChangeState.Add(this, &SmartphoneOnCustHandScript::StateChangedListener);
}

void SmartphoneOnCustHandScript::StateChangedListener() {
    const ScreenLooks& looks = LanoraManager::Instance()->smartphoneScreen;
    switch (setup->State()) {
        case PCState::NotReady:
        case PCState::Standby:
        case PCState::MatiListrik: screen.Show({looks.off}); break;
        case PCState::WaitBilling: screen.Show({looks.waitBilling}); break;
        case PCState::InUse: screen.Show(looks.inUse); break;
        // Leaves the last picture as it was.
        case PCState::Reserved: break;
    }
}
