/*
 * Runs a bomb's countdown and wire strength, and reports the outcome through events. A positive
 * timer means armed. Arming, running out, defusing and exploding all pass through ResetBomb, which
 * also drops the listeners, so those for OnDefuse and OnWiresCut must be added after
 * SetActiveBomb.
 */
#include "events/BombScript.h"

#include "characters/EnemyHealthDisplay.h"
#include "engine/audio/AudioSource.h"
#include "engine/physics/Physics.h"
#include "engine/render/ParticleEmitter.h"
#include "events/EventManager.h"
#include "venue/customers/CustomerScript.h"

DESCRIBE(BombScript) {
    FIELDS(bombHealth, explotionRadius, ExplotionParticle, bombObject, interactCollider, bombSound, bombHealthbar, OnTimesUp, OnDefuse, OnWiresCut);
    OPERATIONS(DamageWire);
}

void BombScript::SetActive(bool value) {
    if (bombObject) bombObject->SetActive(value);
    if (interactCollider) interactCollider->SetEnabled(value);
}

void BombScript::SetActiveBomb(float duration, std::function<void()> onTimesUp) {
    ResetBomb();
    _bombTimer = duration;
    OnTimesUp.Add(this, std::move(onTimesUp));
    if (bombHealthbar) {
        bombHealthbar->SetHP(float(bombHealth));
        bombHealthbar->DisplayHealth();
    }
    if (bombSound) bombSound->Play();
}

void BombScript::OnUpdate() {
    if (_bombTimer <= 0 || EventManager::IsPlayerAway()) return;
    _bombTimer -= Time::Delta();
    if (_bombTimer > 0) return;
    // Has to come before the reset, which removes the very listeners being told. A bomb armed
    // again from a listener would be disarmed right after.
    OnTimesUp();
    ResetBomb();
}

void BombScript::DamageWire(int value) {
    if (_bombTimer <= 0) return;
    _bombHealth -= value;
    if (bombHealthbar) bombHealthbar->UpdateHealthUI(float(_bombHealth));
    // The timer runs on until DefuseBomb is called. With a strength of 10 and hits of 4, the third
    // leaves -2 and fires this.
    if (_bombHealth <= 0) OnWiresCut();
}

void BombScript::DefuseBomb() {
    OnDefuse();
    ResetBomb();
}

void BombScript::Explode() {
    // Gathered in full before anyone is hit, so that what customers do in response can't disturb
    // the search.
    std::vector<Ref<CustomerScript>> near;
    for (const Ref<Collider>& one : Physics::OverlapSphere(object()->Position(), explotionRadius)) {
        if (Ref<CustomerScript> customer = one->Get<CustomerScript>()) near.push_back(customer);
    }
    for (const Ref<CustomerScript>& customer : near) customer->MatiKenaBomb(Ref<Object>(object()));
    if (ExplotionParticle) ExplotionParticle->Play();
    ResetBomb();
}

void BombScript::ResetBomb() {
    _bombTimer = 0;
    _bombHealth = bombHealth;
    OnTimesUp.RemoveListeners();
    OnDefuse.RemoveListeners();
    OnWiresCut.RemoveListeners();
    if (bombHealthbar) bombHealthbar->HideHealth(true);
    if (bombSound) bombSound->Stop();
}
