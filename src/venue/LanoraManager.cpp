#include "venue/LanoraManager.h"

#include <algorithm>

#include "venue/BillingUIScreen.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue/stations/LanoraTableUtilities.h"

DESCRIBE(ScreenLooks) {
    FIELDS(off, waitBilling, inUse);
}
DESCRIBE(LanoraManager) {
    FIELDS(monitor, consoleTV, arcadeScreen, smartphoneScreen, pcBeingHackedMat, billingScreen,
           OnLanoraOpenStatusChanged, OnSetupComplete, OnBillingAccepted);
    OPERATIONS(SetIsLanoraOpen, MatiListrik, FixMatiListrik);
}

void LanoraManager::SetIsLanoraOpen(bool open) {
    isLanoraOpen = open;
    OnLanoraOpenStatusChanged(open);
}

void LanoraManager::AddComputer(const Ref<LanoraTableScript>& setup) {
    stations[size_t(setup->Kind())].push_back(setup);
    UpdateTableNumbers();
    if (billingScreen) billingScreen->CreatePC(setup);
    OnSetupComplete(setup);
}

void LanoraManager::RemoveComputer(const Ref<LanoraTableScript>& setup) {
    std::erase(stations[size_t(setup->Kind())], setup);
    if (billingScreen) billingScreen->RemoveListBillingPC(setup);
    UpdateTableNumbers();
}

int LanoraManager::GetPCNum(const Ref<LanoraTableScript>& setup) const {
    if (!setup) return -1;
    const auto& list = Stations(setup->Kind());
    auto found = std::find(list.begin(), list.end(), setup);
    return found == list.end() ? -1 : int(found - list.begin());
}

void LanoraManager::UpdateTableNumbers() {
    for (const auto& list : stations) {
        for (size_t i = 0; i < list.size(); ++i) {
            if (list[i] && list[i]->utilities) list[i]->utilities->SetCanvasTableNum(int(i) + 1);
        }
    }
}

const ScreenLooks& LanoraManager::Looks(StationKind kind) const {
    static const ScreenLooks kNone;
    switch (kind) {
        case StationKind::PC: return monitor;
        case StationKind::Console: return consoleTV;
        case StationKind::Arcade: return arcadeScreen;
        case StationKind::Smartphone: return smartphoneScreen;
        case StationKind::VR: break;
    }
    return kNone;
}

void LanoraManager::MatiListrik() {
    isBlackOut = true;
    for (const auto& list : stations) {
        for (const Ref<LanoraTableScript>& station : std::vector(list)) station->MatiListrik();
    }
}

void LanoraManager::FixMatiListrik() {
    isBlackOut = false;
    for (const auto& list : stations) {
        for (const Ref<LanoraTableScript>& station : std::vector(list)) station->FixMatiListrik();
    }
}
