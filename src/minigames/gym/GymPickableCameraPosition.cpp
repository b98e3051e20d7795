/*
 * Puts its object at the player's camera root, position and rotation alike, whenever it is
 * enabled.
 */
#include "minigames/gym/GymPickableCameraPosition.h"

#include "player/PlayerScript.h"
#include "player/controller/Player.h"

DESCRIBE(GymPickableCameraPosition) {}

void GymPickableCameraPosition::OnEnabled() {
    const Object& eyes = *PlayerScript::Instance()->playerMovementScript->cameraRoot;
    object()->SetPose(eyes.Position(), eyes.Rotation());
}
