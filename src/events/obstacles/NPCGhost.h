// A ghost: goes where its event sends it, frightens or steals there for a while, and then does what its event makes of
// it. What tells one kind from another in looks, sound and motion is in its template.
#pragma once

#include "core/language/TextKey.h"
#include "events/obstacles/BaseObstacleNPC.h"

namespace engine {
class AudioSource;
}
class EventObstacleGhost;

class NPCGhost : public BaseObstacleNPC {
    COMPONENT(NPCGhost, BaseObstacleNPC);

  public:
    // --- settings
    float moveType = 2;             ///< how it goes: see NPCObstacleAnimationController
    std::string actionClip;         ///< what it does there takes as long as this motion ...
    float actionDuration = 0;       ///< ... or, without one, so many seconds
    int actionTimes = 1;            ///< with a breath between: time to get there and stop it
    TextKey actionNotice;           ///< told when it begins; may be empty

    // --- its parts, which may all be absent
    Ref<AudioSource> voice;         ///< while it does it
    Ref<Object> aura;               ///< as long as it is up
    Ref<Object> hauntedArea;        ///< there while it haunts a place

    // --- what its event makes it do afterwards
    void Vanish();                  ///< at once; its event is over
    void Haunt();                   ///< stays until somebody knocks it out
    void Flee();                    ///< back to where it came from

  protected:
    void SpawnNPC() override;
    void OnPunch() override;
    void OnZeroHP() override;
    void KnockedOut() override;

  private:
    EventObstacleGhost& Sender() const;
    void WalkToDestinationUpdate();
    void DoingActionEnter();
    void DoingActionUpdate();
    void DespawningUpdate();
    void Act(bool acts);
    bool _isActing = false;
};
