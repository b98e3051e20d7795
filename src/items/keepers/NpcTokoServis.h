#pragma once

#include "engine/Routine.h"
#include "engine/World.h"

namespace engine {
class ParticleEmitter;
}
class NPCAnimatorControllerScript;
class OnTriggerEnterEventQuest;
class OnTriggerEnterServicePlaceable;
class QuestDialogScript;
using namespace engine;

/// Repairs what lies broken on the counter, for a tenth of its price.
class NpcTokoServis : public Component {
    COMPONENT(NpcTokoServis, Component);

  public:
    Ref<OnTriggerEnterServicePlaceable> servicePlaceable;
    Ref<OnTriggerEnterEventQuest> interactTrigger;  ///< how the player talks to them
    Ref<QuestDialogScript> dialogScript;
    std::string interactDialogID, noHaveItemDialogID, noHaveMoneyDialogID;
    Ref<ParticleEmitter> fixingParticle;
    Ref<NPCAnimatorControllerScript> _anim;         ///< the keeper's when not set
    int strokes = 6;  ///< of the hammer until it works again

    void Interact();
    /// An answer in the talk.
    void FixPart();
    /// The keeper's motion hits the part.
    void OnStroke();

  private:
    Routine Hammer();
    void Finish();
    int strokesLeft = 0;
};
