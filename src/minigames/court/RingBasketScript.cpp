/*
 * Scores a ball that enters the ring's trigger, provided it is a thrown basketball; the ball hears
 * of it first, then the system counts it.
 */
#include "minigames/court/RingBasketScript.h"

#include "engine/physics/Collider.h"
#include "minigames/court/BolaBasketScript.h"
#include "minigames/court/MinigameBasketSystem.h"

DESCRIBE(RingBasketScript) {
    OPERATIONS(TriggerEnter);
}

void RingBasketScript::TriggerEnter(Ref<Collider> other) {
    Ref<BolaBasketScript> ball = other->Get<BolaBasketScript>();
    if (!ball || !ball->Has(EntityEnum::BasketBall) || !ball->isThrown) return;
    ball->OnGetIntoRing();
    MinigameBasketSystem::Instance()->AddScore();
}
