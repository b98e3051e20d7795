/*
 * Tries out the held-item and target bases with a gun, its bullet and a healing item. The gun
 * copies a bullet and turns it once; from then on the bullet moves itself.
 */
#include "interaction/tools/TestPickables.h"

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/Time.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

DESCRIBE(TestGunPickable) {
    FIELDS(bulletSpawnPoint, bulletTemplate);
    OPERATIONS(Interact);
}
DESCRIBE(TestBulletGunPickable) {}
DESCRIBE(TestInteractableHeldPickable) { OPERATIONS(Interact); }
DESCRIBE(TestTargetInteractPickable) {}

void TestGunPickable::Interact() {
    constexpr float kFar = 1000;
    Ref<Object> eye = Camera::Main()->object();
    // The bullet starts at the spawn point, not at the eye, so it is turned towards a point 1000
    // units along the view to fly to the middle of the picture. The template must carry a
    // TestBulletGunPickable.
    Ref<Object> bullet = TheWorld().Copy(bulletTemplate, bulletSpawnPoint->Position(), bulletSpawnPoint->Rotation());
    bullet->Get<TestBulletGunPickable>()->Spawned(eye->Position() + eye->Forward() * kFar);
}

void TestBulletGunPickable::OnUpdate() {
    constexpr float kSpeed = 10;
    object()->SetPosition(object()->Position() + object()->Forward() * kSpeed * Time::Delta());
}

// Works on targets of every kind, as typeEnum isn't compared, and the bullet flies on afterwards.
void TestBulletGunPickable::OnTriggerEnter(Ref<Collider> other) {
    if (auto target = other->Get<TargetInteractablePickableBaseClass>()) target->Interacted(std::nullopt);
}

void TestInteractableHeldPickable::AnimEventDoneInteract() {
    log::Info("TEST INTERACT HELD PICKABLE");
    if (PlayerScript::HasInstance()) PlayerScript::Instance()->playerHealth->AddHealth(1);
    // Last, because the base may destroy this item.
    InteractablePickableWithAnimBaseClass::AnimEventDoneInteract();
}
