// A time bomb hidden in the tower of a PC: ticks, and goes off unless its wires are cut in time.
#pragma once

#include "engine/World.h"

namespace engine {
class AudioSource;
class Collider;
class ParticleEmitter;
}  // namespace engine
class EnemyHealthDisplay;
using namespace engine;

class BombScript : public Component {
    COMPONENT(BombScript, Component);

  public:
    // --- settings
    int bombHealth = 10;             ///< strength of its wires
    float explotionRadius = 3;       ///< metres in which customers die
    Ref<ParticleEmitter> ExplotionParticle;  ///< not below the visible bomb
    Ref<Object> bombObject;          ///< what is seen
    Ref<Collider> interactCollider;  ///< what the scissors cut
    Ref<AudioSource> bombSound;      ///< ticking

    Ref<EnemyHealthDisplay> bombHealthbar;  ///< wires left; may be absent

    Event<> OnTimesUp, OnDefuse, OnWiresCut;  ///< emptied when it is over

    void SetActive(bool value);
    /// Starts the fuse.
    void SetActiveBomb(float duration, std::function<void()> onTimesUp);
    /// From the scissors. Whoever set the bomb hears of the last wire and has it defused.
    void DamageWire(int value);
    void DefuseBomb();
    void Explode();

  protected:
    void OnUpdate() override;

  private:
    void ResetBomb();
    float _bombTimer = 0;            ///< seconds left
    int _bombHealth = 0;
};
