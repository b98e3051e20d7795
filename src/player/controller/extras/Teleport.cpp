/*
 * Entering the trigger moves a body to the target, or to the exit of the pad there. The player
 * goes through Player::Teleport, other bodies have their transform set directly. The receiving pad
 * remembers the arriving collider until it leaves.
 */
#include "player/controller/extras/Teleport.h"

#include "engine/audio/AudioSource.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "player/controller/Player.h"

DESCRIBE(Gaitwork::Extras::Teleport) {
    FIELDS(playerOnly, target, rotateToTargetDir, outClip, inClip, exit);
    OPERATIONS(DoFXOut, DoFXIn);
}

namespace Gaitwork::Extras {

void Teleport::OnCreated() {
    if (!target) {
        log::Warning("{}: Target can't be null", object()->PathName());
        object()->SetActive(false);
    } else if (target == object()) {
        // Only reported: the object stays active, and OnTriggerEnter ignores such a target.
        log::Error("{}: Target can't be itself", object()->PathName());
    }
}

void Teleport::OnTriggerEnter(Ref<Collider> other) {
    Ref<RigidBody> body = other->Body();
    if (!body || body->IsKinematic() || other == waitForColliderExit || !target || target == object()) return;
    Ref<Player> player = Player::Instance();
    bool isPlayer = player && body->object() == player->object();
    // Others on the player's layer belong to the player.
    if (!isPlayer && (playerOnly || other->object()->Layer() == layer::kPlayer)) return;

    Ref<Teleport> pad = target->Get<Teleport>();
    Ref<Object> destination = pad && pad->exit ? pad->exit : target;
    // Set before the move, since arriving can set off the other pad's trigger, which would send
    // the collider straight back.
    if (pad) pad->waitForColliderExit = other;
    if (!isPlayer) return TeleportTo(body->object(), destination);
    if (pad) {
        // A pad plays its own inClip; for a plain place this pad's inClip is played there instead.
        pad->DoFXIn();
    } else if (inClip) {
        AudioSource::PlayAt(inClip, destination->Position(), 0.5f, 1, 10);
    }
    // Without rotateToTargetDir no rotation is passed on.
    player->Teleport(destination->Position(), rotateToTargetDir ? std::optional(destination->Rotation()) : std::nullopt);
    DoFXOut();
}

void Teleport::OnTriggerExit(Ref<Collider> other) {
    if (other == waitForColliderExit) waitForColliderExit = nullptr;
}

void Teleport::TeleportTo(const Ref<Object>& who, const Ref<Object>& destination) {
    who->SetPosition(destination->Position());
    if (rotateToTargetDir) who->SetRotation(destination->Rotation());
    DoFXOut();
}

void Teleport::PlayHere(const Asset<AudioClip>& clip) const {
    if (clip) AudioSource::PlayAt(clip, object()->Position(), 0.5f, 1, 10);
}

}  // namespace Gaitwork::Extras
