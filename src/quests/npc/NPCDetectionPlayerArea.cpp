/*
 * Passes trigger contacts on as events, with one filter for entering and leaving: everybody, a
 * null collider included, or just objects tagged Player.
 */
#include "quests/npc/NPCDetectionPlayerArea.h"

DESCRIBE(NPCDetectionPlayerArea) {
    FIELDS(isTriggeredPlayerOnly, onTriggerEnter, onTriggerExit);
}

bool NPCDetectionPlayerArea::Counts(const Ref<Collider>& other) const {
    return !isTriggeredPlayerOnly || (other && other->object()->tag == "Player");
}

void NPCDetectionPlayerArea::OnTriggerEnter(Ref<Collider> other) {
    if (Counts(other)) onTriggerEnter(other);
}

void NPCDetectionPlayerArea::OnTriggerExit(Ref<Collider> other) {
    if (Counts(other)) onTriggerExit(other);
}
