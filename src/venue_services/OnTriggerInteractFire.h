// A machine on fire. The watering can puts it out, which repairs the machine; left alone it grows, and
// everybody flees.
#pragma once

#include "interaction/tools/WateringInteract.h"

namespace engine {
class AudioSource;
class Collider;
class ParticleEmitter;
}  // namespace engine
class EnemyHealthDisplay;

class OnTriggerInteractFire : public WateringInteract {
    COMPONENT(OnTriggerInteractFire, WateringInteract);

  public:
    int fireHealth = 60;        ///< water needed, in the measure of the cans
    float timeToFireGrew = 30;  ///< seconds
    float fireDamage = 5;       ///< health a second, of who stands in it
    Event<> onFireGrew;
    Ref<EnemyHealthDisplay> fireHealthUI;
    Ref<ParticleEmitter> smallFireParticle, bigFireParticle;
    Ref<AudioSource> sfxAudioSource;
    std::function<void()> onFireExtinguish;  ///< once, when it is out

    void Initialize();  ///< it begins
    void Extinguish();  ///< water from the can in the player's hand
    void FireGrew();
    void FireExtinguish();
    void TriggerEnter(Ref<Collider>);  ///< the player, by the relays of its object
    void TriggerExit(Ref<Collider>);

  protected:
    void OnUpdate() override;
    void OnDisabled() override;

  private:
    void GoOut();

    bool isBurning = false, isBig = false;
    int watering = -1;          ///< the tween of the bar
    float _timer = 0;           ///< seconds until it grows; 0: it won't
    float _damageDPSTimer = 0;  ///< seconds until it hurts
    float _currentHealth = 0;
    bool _playerIsOnFire = false;
};
