/*
 * Runs the base trigger first, then makes the player's controller climb the ladder found upwards
 * from this object.
 */
#include "player/OnTriggerClimbLadder.h"

#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"
#include "player/controller/extras/Ladder.h"

DESCRIBE(OnTriggerClimbLadder) {}

void OnTriggerClimbLadder::Execute() {
    TriggerEventBaseClass::Execute();
    PlayerScript::Instance()->playerMovementScript->controller->Climb(object()->GetInParents<Gaitwork::Extras::Ladder>());
}
