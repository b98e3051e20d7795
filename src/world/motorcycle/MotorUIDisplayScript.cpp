/*
 * Puts a copy of a motorcycle on a turning stand, while the camera setup and its render texture
 * are switched on and off separately.
 */
#include "world/motorcycle/MotorUIDisplayScript.h"

#include "core/detail/CreateRenderTextureUtility.h"
#include "engine/Time.h"
#include "engine/ui/Image.h"
#include "world/motorcycle/MotorcycleContainer.h"
#include "world/motorcycle/MotorcycleControllerScript.h"

DESCRIBE(MotorUIDisplayScript) { FIELDS(parentCameraSetup, view, motorSpawnPos, turnRate); }

void MotorUIDisplayScript::SetActiveSetup(const Ref<RawImage>& picture) {
    parentCameraSetup->SetActive(bool(picture));
    if (picture) {
        view->CreateRenderTexture(picture);
    } else {
        view->DisposeRenderTexture();
    }
}

void MotorUIDisplayScript::SpawnMotor(const MotorcycleContainer& motorToSpawn) {
    constexpr float kFirstYaw = -35;
    DespawnMotor();
    currSpawnedMotorcycleObject = TheWorld().Copy(motorToSpawn.motorcycleTemplate, motorSpawnPos);
    // One not owned has tier -1 and is shown as tier 0, the one on sale.
    currSpawnedMotorcycleObject->Get<MotorcycleControllerScript>()->SpawnedAsUIMotorDisplay(std::max(motorToSpawn.currTier, 0));
    // The stand is what turns, so it is set back here and each model starts at the same angle.
    motorSpawnPos->SetEulerAngles({0, kFirstYaw, 0});
}

void MotorUIDisplayScript::DespawnMotor() {
    if (currSpawnedMotorcycleObject) currSpawnedMotorcycleObject->Destroy();
    currSpawnedMotorcycleObject = nullptr;
}

void MotorUIDisplayScript::OnUpdate() {
    // Real time, so a pause doesn't stop it; -25 degrees a second makes a round in 14.4 seconds.
    if (currSpawnedMotorcycleObject) motorSpawnPos->Rotate({0, turnRate * Time::RealDelta(), 0});
}
