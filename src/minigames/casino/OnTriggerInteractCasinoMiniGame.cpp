/*
 * Shows the trigger only while the casino is open, and checks again when it is used. LoadStats
 * runs at the start and then on each OnClosed, which is raised for closing and for the new day
 * alike.
 */
#include "minigames/casino/OnTriggerInteractCasinoMiniGame.h"

#include "minigames/casino/CasinoManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerInteractCasinoMiniGame) {}

void OnTriggerInteractCasinoMiniGame::OnStarted() {
    if (!CasinoManager::HasInstance()) return;
    CasinoManager::Instance()->OnClosed.Add(this, &OnTriggerInteractCasinoMiniGame::LoadStats);
    LoadStats();
}

void OnTriggerInteractCasinoMiniGame::LoadStats() {
    object()->SetActive(CasinoManager::Instance()->CheckIsAvailableToPlay());
}

void OnTriggerInteractCasinoMiniGame::Execute() {
    // Without a CasinoManager the game opens as at any other trigger.
    if (CasinoManager::HasInstance() && CasinoManager::Instance()->IsClosed()) {
        PopupTextManager::Instance()->topPopup->AddNotify("popup-casino-close");
        return LoadStats();
    }
    OnTriggerInteractMiniGame::Execute();
}
