/*
 * Puts the casino's opening hours before the usual door: LetsThrough decides for both the volume
 * and the button, and the base class does the rest.
 */
#include "interaction/doors/CasinoDoor.h"

#include "minigames/casino/CasinoManager.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(CasinoDoor) {}

void CasinoDoor::Init() {
    InteractAndAutomaticDoor::Init();
    if (CasinoManager::HasInstance()) CasinoManager::Instance()->OnClosed.Add(this, &CasinoDoor::CasinoClosed);
}

bool CasinoDoor::LetsThrough(const Object& who) const {
    // Behind the door local z is negative, so -0.5 is inside, while 0 and above count as outside.
    bool isInside = object()->ToLocal(who.Position()).z < 0;
    return isInside || !CasinoManager::HasInstance() || CasinoManager::Instance()->CheckIsAvailableToPlay();
}

void CasinoDoor::TriggerEnter(Ref<Object> obj) {
    if (LetsThrough(*obj)) return InteractAndAutomaticDoor::TriggerEnter(obj);
    if (obj->tag == "Player") PopupTextManager::Instance()->topPopup->AddNotify(popupID);
}

void CasinoDoor::OnInteract() {
    // Worked out anew at each use, because the base class refuses by this flag.
    canInteract = !PlayerScript::HasInstance() || LetsThrough(*PlayerScript::Instance()->object());
    InteractAndAutomaticDoor::OnInteract();
}

void CasinoDoor::CasinoClosed() {
    if (!PeopleList().empty()) return;  // it shuts behind them
    CloseDoor();
    interactDoor->ChangeSign(IsOpen());
}
