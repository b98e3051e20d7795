// Hits with the bare hand. The hand's clip says when: its events come through PlayerHandAnimEventHandler.
#pragma once

#include "engine/World.h"
#include "engine/physics/Physics.h"

using namespace engine;

class PlayerPunchScript : public Component {
    COMPONENT(PlayerPunchScript, Component);

  public:
    Ref<Object> playerCamera;
    LayerMask raycastLayerMask = LayerMask::All().Without({layer::kHeld, layer::kPlayer, layer::kGhost});
    float raycastDist = 4;          ///< metres
    Ref<Object> hitParticle;        ///< moved to what was hit
    std::string punchTrigger = "Punch";  ///< of the hand's animator
    float longestPunch = 1.5f;      ///< seconds after which it has ended whatever the clip does

    bool is1HitPunch = false;       ///< a buff

    /// Meanwhile the hand does nothing else.
    bool isPunching() const { return _isPunching; }
    /// "Fire", or the button on the screen. Only with an empty hand, and when nothing holds the player back.
    void StartPunch();

    void PunchAnimEvent();          ///< the fist is there
    void PlaySwishSFXAnimEvent();
    void PunchingAnimDone();

  protected:
    void OnUpdate() override;

  private:
    bool CanPunch() const;
    Routine Strike();
    bool _isPunching = false;
    int tweenID = -1;
};

/// On the hand in view: passes the events of its clips on.
class PlayerHandAnimEventHandler : public Component {
    COMPONENT(PlayerHandAnimEventHandler, Component);

  public:
    void AnimEventApplyPunch();
    void AnimEventPlaySFXSwish();
    void AnimEventPunchDone();
};
