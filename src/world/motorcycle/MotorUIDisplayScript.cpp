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
    currSpawnedMotorcycleObject->Get<MotorcycleControllerScript>()->SpawnedAsUIMotorDisplay(std::max(motorToSpawn.currTier, 0));
    yaw = kFirstYaw;
}

void MotorUIDisplayScript::DespawnMotor() {
    if (currSpawnedMotorcycleObject) currSpawnedMotorcycleObject->Destroy();
    currSpawnedMotorcycleObject = nullptr;
}

void MotorUIDisplayScript::OnUpdate() {
    if (!currSpawnedMotorcycleObject) return;
    yaw += turnRate * Time::RealDelta();
    motorSpawnPos->SetEulerAngles({0, yaw, 0});
}
