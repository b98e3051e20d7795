/*
 * Hides a world object at first, then shows it once the game is initialized if its unlock is
 * bought, and checks again after each purchase.
 */
#include "ui/store/BoughtForVenue.h"

#include "core/GameManager.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(BoughtForVenue) { FIELDS(unlock, thing); }

void BoughtForVenue::OnStarted() {
    thing->SetActive(false);
    GameManager::WaitUntilInitialize(this, [this] {
        GameManager::Instance()->onUnlockPurchased.Add(this, &BoughtForVenue::Show);
        Show("");
    });
}

// The argument is ignored, since the saved purchases decide.
void BoughtForVenue::Show(std::string) {
    thing->SetActive(OfflineDataManager::Instance()->IsUnlockBought(EnumName(unlock)));
}
