/*
 * Adds a button to the automatic door. The button calls OnInteract, which turns the door to its
 * other state, while the volume works only if isAutomatic is set. Each path ends by setting the
 * sign from IsOpen, so that it fits however the door was moved.
 */
#include "interaction/doors/InteractAndAutomaticDoor.h"

#include "core/sound/AudioManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(OnTriggerInteractDoor) {
    FIELDS(openStringID, closeStringID);
}

DESCRIBE(InteractAndAutomaticDoor) {
    FIELDS(interactDoor, popupID, isAutomatic, canInteract);
    OPERATIONS(OnInteract);
}

void OnTriggerInteractDoor::Init(const Ref<InteractAndAutomaticDoor>& itsDoor) {
    door = itsDoor;
    ChangeSign(false);
}

void OnTriggerInteractDoor::ChangeSign(bool open) {
    // The sign names what using it will do next, so an open door offers to close.
    ChangeInteractionNameStringID(open ? closeStringID : openStringID);
}

void OnTriggerInteractDoor::Execute() {
    TriggerEventBaseClass::Execute();
    door->OnInteract();
}

void InteractAndAutomaticDoor::Init() {
    DoorScript::Init();
    interactDoor->Init(Ref<InteractAndAutomaticDoor>(this));
}

void InteractAndAutomaticDoor::TriggerEnter(Ref<Object> obj) {
    if (!isAutomatic) return;
    DoorScript::TriggerEnter(obj);
    // Asked of the door rather than assumed open, since the base class may have turned this object
    // away.
    interactDoor->ChangeSign(IsOpen());
}

void InteractAndAutomaticDoor::TriggerExit(Ref<Object> obj) {
    if (!isAutomatic) return;
    DoorScript::TriggerExit(obj);
    interactDoor->ChangeSign(IsOpen());
}

void InteractAndAutomaticDoor::OnInteract() {
    if (!canInteract) {
        PopupTextManager::Instance()->topPopup->AddNotify(popupID);
        AudioManager::Instance()->PlaySFX("Duck Fail");
        return;
    }
    if (IsOpen()) {
        // Leaves before the sign and the sound, as nothing has moved.
        if (!PeopleList().empty()) return;  // never on somebody
        CloseDoor();
    } else {
        OpenDoor();
    }
    interactDoor->ChangeSign(IsOpen());
    PlaySFX();
}
