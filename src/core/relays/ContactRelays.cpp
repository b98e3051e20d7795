/*
 * Passes physics contacts on to bound events. Enter and exit relays do so directly, while the stay
 * relays keep a list of current contacts and raise the event for each on every physics step.
 */
#include "core/relays/ContactRelays.h"

#include "core/GameManager.h"

DESCRIBE(TriggerRelay) {
    FIELDS(onEvent);
}
DESCRIBE(TriggerEnterRelay) {
    FIELDS(isTriggeredPlayerOnly);
}
DESCRIBE(TriggerStayRelay) {}
DESCRIBE(TriggerExitRelay) {
    FIELDS(isTriggeredPlayerOnly);
}
DESCRIBE(CollisionRelay) {
    FIELDS(onEvent);
}
DESCRIBE(CollisionEnterRelay) {}
DESCRIBE(CollisionStayRelay) {}
DESCRIBE(CollisionExitRelay) {}

static bool IsPlayer(const Ref<Collider>& other) {
    return other && other->object()->tag == "Player";
}

void TriggerEnterRelay::OnTriggerEnter(Ref<Collider> other) {
    // Without the flag neither test counts: other colliders pass, also while isPremanWild is set.
    if (isTriggeredPlayerOnly && (!IsPlayer(other) || GameManager::Instance()->isPremanWild)) return;
    onEvent(other);
}

void TriggerExitRelay::OnTriggerExit(Ref<Collider> other) {
    if (!isTriggeredPlayerOnly || IsPlayer(other)) onEvent(other);
}

void TriggerStayRelay::OnFixedStep() {
    // A collider that is gone may never report its exit, so its empty reference is dropped here.
    std::erase(inside_, nullptr);
    // Runs over a copy, since a callback that disables this component clears the list during the
    // loop.
    for (const Ref<Collider>& other : std::vector(inside_)) onEvent(other);
}

void CollisionStayRelay::OnCollisionExit(const Collision& collision) {
    // Matched by collider, as the contact data at exit need not equal that stored at enter.
    std::erase_if(touching_, [&](const Collision& one) { return !one.other || one.other == collision.other; });
}

void CollisionStayRelay::OnFixedStep() {
    std::erase_if(touching_, [](const Collision& one) { return !one.other; });
    for (const Collision& collision : std::vector(touching_)) onEvent(collision);
}
