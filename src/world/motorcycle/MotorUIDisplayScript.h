// The turntable on which the dealer and the garage show a motorcycle. It turns while the game is paused too.
#pragma once

#include "core/SceneInstance.h"

namespace engine {
class RawImage;
}
class CreateRenderTextureUtility;
class MotorcycleControllerScript;
struct MotorcycleContainer;

class MotorUIDisplayScript : public SceneInstance<MotorUIDisplayScript> {
    COMPONENT(MotorUIDisplayScript, SceneInstance);

  public:
    Ref<Object> parentCameraSetup;              ///< camera and lamp; on while a screen shows the picture
    Ref<CreateRenderTextureUtility> view;
    Ref<Object> motorSpawnPos;
    float turnRate = -25;                       ///< degrees a second

    /// Null ends it.
    void SetActiveSetup(const Ref<RawImage>& picture);
    /// In place of the one before.
    void SpawnMotor(const MotorcycleContainer& motorToSpawn);
    void DespawnMotor();

  protected:
    void OnUpdate() override;

  private:
    Ref<Object> currSpawnedMotorcycleObject;
};
