/*
 * Sends a ghost that haunts its place once it has arrived, with a notice that stays until the
 * event is completed or destroyed.
 */
#include "events/obstacles/EventObstaclePocong.h"

#include "core/CoreExtension.h"
#include "events/obstacles/NPCGhost.h"
#include "ui/PopupTextManager.h"

DESCRIBE(EventObstaclePocong) {}

void EventObstaclePocong::InitializeEvent() {
    // Kept across the base call and written back last, so that a haunting under way remains marked
    // as one.
    bool haunted = eventStart;
    EventBaseClass::InitializeEvent();
    Send(haunted ? Destination : CoreExtension::GetRandomItem(spawnPos));
    eventStart = haunted;
}

void EventObstaclePocong::ActionDone(NPCGhost& ghost) {
    ghost.Haunt();
    eventStart = true;
    PopupTextManager::Instance()->leftPopup->AddNotify(PermanentNotifyID::NotifyPocong);
}

void EventObstaclePocong::EventComplete() {
    EventObstacleGhost::EventComplete();
    WithdrawNotice(PermanentNotifyID::NotifyPocong);
}

void EventObstaclePocong::OnDestroyed() { WithdrawNotice(PermanentNotifyID::NotifyPocong); }
