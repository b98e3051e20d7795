// Turns a person's head and chest towards whom they look at.
#pragma once

#include "engine/World.h"

namespace engine {
class Aim;
}
using namespace engine;

class NPCRigSystem : public Component {
    COMPONENT(NPCRigSystem, Component);

  public:
    static constexpr float DefaultWeight = 1, MinWeight = 0;

    // --- settings
    /// The first and the second Aim of the person on the object or below it, when not set.
    Ref<Aim> bodyConstraint, headConstraint;
    bool onlyHead = false, onlyBody = false;  ///< which of them follow a player who comes near
    bool useCustomWeight = false;
    float headWeight = 1, bodyWeight = 1;     ///< how far they turn in the end, when custom

    // --- running state
    bool disablePlayerDetection = false;  ///< a player who comes near makes no difference

    /// true switches the reaction to the player off.
    void SetPlayerDetection(bool active) { disablePlayerDetection = active; }
    void PlayerTriggerEnter();
    void PlayerTriggerExit();

    void SetOnlyOneTarget(const Ref<Object>& target, float defaultWeight = DefaultWeight);
    /// Fades in, or out when reversed.
    void RiggingHeadAnimation(bool reverse);
    void RiggingBodyAnimation(bool reverse);
    void RiggingBodyHeadAnimation(bool reverse);
    // At once.
    void EnableHeadRigging() { SetWeight(Head(), 1); }
    void DisableHeadRigging() { SetWeight(Head(), 0); }
    void EnableBodyRigging() { SetWeight(Body(), 1); }
    void DisableBodyRigging() { SetWeight(Body(), 0); }

  protected:
    void OnStarted() override;

  private:
    Ref<Aim> Head();
    Ref<Aim> Body();
    void FindConstraints();
    static void SetWeight(const Ref<Aim>& aim, float weight);
    void Fade(const Ref<Aim>& aim, float to, float seconds, int& tween);

    int ltIDHead = -1, ltIDBody = -1;
};
