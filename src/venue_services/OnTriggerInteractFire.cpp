/*
 * Runs a fire from its outbreak to its end: it counts down to growing, hurts a player standing in
 * it and loses health to the watering can. Initialize starts it, Extinguish lowers the health, and
 * FireExtinguish ends it once the bar has run down. GoOut is the common end for a fire put out and
 * for one disabled while burning. It also looks at the other fires, because the venue's flag and
 * the notice are shared by all of them.
 */
#include "venue_services/OnTriggerInteractFire.h"

#include "characters/EnemyHealthDisplay.h"
#include "engine/audio/AudioSource.h"
#include "engine/render/ParticleEmitter.h"
#include "interaction/tools/Wateringcan.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerHold.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "ui/notices/ObtainLeftNotifierScript.h"
#include "venue/LanoraManager.h"

DESCRIBE(OnTriggerInteractFire) {
    FIELDS(fireHealth, timeToFireGrew, fireDamage, onFireGrew, fireHealthUI, smallFireParticle,
           bigFireParticle, sfxAudioSource);
    OPERATIONS(Extinguish, FireGrew, TriggerEnter, TriggerExit);
}

namespace {
constexpr float kDamageInterval = 1;  // seconds
constexpr float kWateringTime = 0.5f;
}  // namespace

void OnTriggerInteractFire::Initialize() {
    isBurning = true;
    isBig = false;
    if (Ref<ObtainLeftNotifierScript> notices = PopupTextManager::Instance()->leftPopup) {
        notices->AddNotify(PermanentNotifyID::NotifyKebakaran);
    }
    sfxAudioSource->Play();
    bigFireParticle->Stop();
    smallFireParticle->Play();
    // A bar still moving from an earlier watering would otherwise work against the full health set
    // below.
    Tween::Cancel(watering);
    _currentHealth = float(fireHealth);
    fireHealthUI->SetHP(_currentHealth);
    fireHealthUI->DisplayHealth();
    _timer = timeToFireGrew;
}

void OnTriggerInteractFire::OnUpdate() {
    // The countdown stands still while the player is held by kDuty. Once it reaches 0 this
    // condition fails, so onFireGrew is raised once per fire.
    if (_timer > 0 && !PlayerHold::IsHeld(kDuty)) {
        _timer -= Time::Delta();
        if (_timer <= 0) onFireGrew();
    }
    if (_playerIsOnFire) {
        _damageDPSTimer -= Time::Delta();
        // Leaves the whole method, so anything added after this block would be skipped on frames
        // without damage.
        if (_damageDPSTimer > 0) return;
        _damageDPSTimer = kDamageInterval;
        PlayerScript::Instance()->playerHealth->ReduceHealth(fireDamage, false);
    }
}

void OnTriggerInteractFire::TriggerEnter(Ref<Collider>) {
    _playerIsOnFire = true;
    // The first hit comes a second after entering, and leaving and coming back starts that second
    // again. With a fireDamage of 5, about 3.5 seconds inside cost 15 health.
    _damageDPSTimer = kDamageInterval;
}

void OnTriggerInteractFire::TriggerExit(Ref<Collider>) {
    _playerIsOnFire = false;
}

void OnTriggerInteractFire::FireGrew() {
    isBig = true;
    smallFireParticle->Stop();
    bigFireParticle->Play();
    constexpr int kAnimation = 1, kFirePanel = 2;
    Ref<LanoraManager> venue = LanoraManager::Instance();
    venue->isLanoraOnFire = true;
    venue->UsirSemuaCustomer(-1, true, kAnimation, kFirePanel);
}

void OnTriggerInteractFire::Extinguish() {
    Ref<Object> held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    Ref<Wateringcan> can = held ? held->Get<Wateringcan>() : nullptr;
    // The test of the health refuses water while the bar runs down for the last time, so the tween
    // that will put the fire out isn't cancelled.
    if (!can || !isBurning || _currentHealth <= 0) return;
    float before = _currentHealth;
    // The health falls at once and only the bar takes half a second. With 60 health and a can
    // worth 25, three waterings leave 35, 10 and -15, and the third puts the fire out.
    _currentHealth -= float(can->wateringValue);
    Tween::Cancel(watering);
    watering = Tween::Value(object(), before, _currentHealth, kWateringTime,
                            [this](float left) { fireHealthUI->UpdateHealthUI(left); })
                   .Then([this] {
                       if (_currentHealth <= 0) FireExtinguish();
                   })
                   .Id();
}

void OnTriggerInteractFire::FireExtinguish() {
    sfxAudioSource->Stop();
    smallFireParticle->Stop();
    bigFireParticle->Stop();
    fireHealthUI->HideHealth(false);
    GoOut();
    // The callback is emptied before it runs, so it can't run twice and may itself set a new one.
    // A fire that is merely disabled goes through GoOut alone and doesn't call it.
    if (auto repair = std::exchange(onFireExtinguish, nullptr)) repair();
}

void OnTriggerInteractFire::GoOut() {
    // Disabling an object whose fire is already out ends here. The flag is cleared before the
    // search below, so this fire doesn't count itself.
    if (!isBurning) return;
    isBurning = false;
    // Keeps OnUpdate from letting a fire grow that is out.
    _timer = 0;
    Tween::Cancel(watering);
    // Another machine may burn on.
    bool anyBurns = false, anyBig = false;
    for (const Ref<OnTriggerInteractFire>& fire : TheWorld().FindAll<OnTriggerInteractFire>()) {
        anyBurns |= fire->isBurning;
        // isBig stays set after a fire is out, until the next Initialize, so it counts only
        // together with isBurning.
        anyBig |= fire->isBurning && fire->isBig;
    }
    if (LanoraManager::HasInstance()) LanoraManager::Instance()->isLanoraOnFire = anyBig;
    // If one small fire remains, isLanoraOnFire becomes false but the notice stays.
    if (anyBurns || !PopupTextManager::HasInstance()) return;
    if (Ref<ObtainLeftNotifierScript> notices = PopupTextManager::Instance()->leftPopup) {
        notices->RemoveNotify(PermanentNotifyID::NotifyKebakaran);
    }
}

void OnTriggerInteractFire::OnDisabled() {
    GoOut();
    _playerIsOnFire = false;  // a volume that is gone doesn't tell who left it
}
