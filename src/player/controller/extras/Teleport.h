// A pad that sends the player, or any body, to another place. Two pads can lead to each other: who has just
// arrived is sent back only after having left the pad.
#pragma once

#include "engine/World.h"

namespace engine {
class AudioClip;
}
using namespace engine;

namespace Gaitwork::Extras {

class Teleport : public Component {
    COMPONENT(Teleport, Component);

  public:
    bool playerOnly = true;
    Ref<Object> target;             ///< another pad or any place
    bool rotateToTargetDir = true;  ///< whoever arrives faces as the place does
    Asset<AudioClip> outClip, inClip;
    Ref<Object> exit;               ///< where one arrives at this pad; the pad itself when unset

    void TeleportTo(const Ref<Object>& who, const Ref<Object>& destination);
    void DoFXOut() const { PlayHere(outClip); }
    void DoFXIn() const { PlayHere(inClip); }

  protected:
    void OnCreated() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    void PlayHere(const Asset<AudioClip>& clip) const;
    Ref<Collider> waitForColliderExit;
};

}  // namespace Gaitwork::Extras
