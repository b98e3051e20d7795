#include "interaction/doors/CasinoDoor.h"

#include "minigames/casino/CasinoManager.h"

DESCRIBE(CasinoDoor) {}

void CasinoDoor::Init() {
    InteractAndAutomaticDoor::Init();
    if (CasinoManager::HasInstance()) CasinoManager::Instance()->OnClosed.Add(this, &CasinoDoor::CasinoClosed);
    FollowCasino();
}

void CasinoDoor::FollowCasino() {
    if (CasinoManager::HasInstance()) canInteract = !CasinoManager::Instance()->closed;
}

void CasinoDoor::OnInteract() {
    FollowCasino();
    InteractAndAutomaticDoor::OnInteract();
}

void CasinoDoor::CasinoClosed() {
    CloseDoor();
    interactDoor->ChangeSign(IsOpen());
    FollowCasino();
}
