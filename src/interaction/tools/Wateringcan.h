// Pours as long as the button is held. Its clips say when the water runs: StartInteracting, StopInteracting, and
// AnimEventDoneInteract when it is back at rest.
#pragma once

#include "interaction/tools/InteractablePickableWithRaycastBaseClass.h"

namespace engine {
class AudioSource;
class ParticleEmitter;
}  // namespace engine

class Wateringcan : public InteractablePickableWithAnimRaycastBaseClass {
    COMPONENT(Wateringcan, InteractablePickableWithAnimRaycastBaseClass);

  public:
    Ref<ParticleEmitter> wateringParticle;
    Ref<AudioSource> wateringSFXSource;
    int wateringValue = 0;  ///< humidity that soil gains, health that a fire loses

    bool isPressInteracting() const { return _isPressInteracting; }  ///< water runs
    void Interact() override;
    void ReleaseInteract() override;
    void StartInteracting();
    void StopInteracting();
    void PlayWateringParticle();
    void StopWateringParticle();

  protected:
    void OnEnabled() override;
    void OnDisabled() override { StopWateringParticle(); }
    void OnUpdate() override;
    void OnLateUpdate() override { _hasPressedThisFrame = false; }

  private:
    bool _isPressInteracting = false;
    bool _hasPressedThisFrame = false;
    float _timer = 0;  ///< seconds until it waters again
};
