/*
 * Runs a thief from scouting to escape. On the way in Scan fills _scannedItem, ChooseItemToSteal
 * moves one entry to _targetStealedItem, and WalkToTargetUpdate follows it until StealItem hangs
 * it on him. If the target is lost or taken, the choice is made again from what is left, and an
 * empty list sends him home. _isItemStolen tells whether the target is merely wanted or already
 * carried, and KnockedOut depends on it.
 */
#include "events/obstacles/NPCThief.h"

#include "characters/Walker.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/objects/EntityEnumFlag.h"
#include "core/sound/AudioManager.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/Random.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue/stations/PCPartScript.h"

static void Withdraw(const char* textID) { PopupTextManager::Instance()->topPopup->Withdraw(textID); }

DESCRIBE(NPCThief) {
    FIELDS(scanningRadius, minDistanceToScan, maxItemToScan, objectDetachForce, stolenItemRoot);
}

void NPCThief::SpawnNPC() {
    constexpr float kWalks = 1;
    BaseObstacleNPC::SpawnNPC();
    _fsm.Initialize({{ObstacleNPCState::WalkToDestination, {nullptr, [this] { WalkToDestinationUpdate(); }}},
                     {ObstacleNPCState::WalkToTarget, {nullptr, [this] { WalkToTargetUpdate(); }}},
                     {ObstacleNPCState::WalkToSpawn, WalkToSpawnState()},
                     {ObstacleNPCState::Dead, DeadState()}});
    SetDestinationToTarget(_spawnDestination, kWalks);
    _fsm.ChangeState(ObstacleNPCState::WalkToDestination);
}

void NPCThief::WalkToDestinationUpdate() {
    if (walker->IsNear(minDistanceToScan)) Scan();
    // Either is enough: a full list ends the walk early, and on arrival he chooses even if he has
    // seen nothing.
    if (int(_scannedItem.size()) >= maxItemToScan || HasReachedTarget()) ChooseItemToSteal();
}

bool NPCThief::Wants(const Ref<Object>& item) const { return !EntityEnumFlag::Has(item, EntityEnum::NotStealable); }

/// Nobody loses the chair they sit on, and no venue its last stations.
bool NPCThief::IsFree(const PickablesScript& item) const {
    if (item.object()->Layer() != layer::kPickable) return false;
    Ref<PCPartScript> part = item.Get<PCPartScript>();
    // Anything that is no PC part is free, and so is a part outside a set. A part of a set must be
    // out of use, and the venue must be able to spare a station.
    return !part || !part->IsPartOfSet() || (!part->IsInUse() && LanoraManager::Instance()->CanSpareAStation());
}

void NPCThief::Scan() {
    for (const Ref<Collider>& one : Physics::OverlapSphere(object()->Position(), scanningRadius, {layer::kPickable})) {
        Ref<PickablesScript> item = one->Get<PickablesScript>();
        if (!item || !IsFree(*item) || !Wants(Ref<Object>(one->object()))) continue;
        // The scan repeats on each update near the destination, so the same item turns up again
        // and must not be listed twice.
        if (int(_scannedItem.size()) < maxItemToScan && std::ranges::find(_scannedItem, item) == _scannedItem.end()) {
            _scannedItem.push_back(item);
        }
    }
}

void NPCThief::ChooseItemToSteal() {
    constexpr float kWalks = 1;
    _targetStealedItem = nullptr;
    // Between scan and choice an item may have vanished or stopped being free.
    std::erase_if(_scannedItem, [this](const auto& item) { return !item || !IsFree(*item); });
    if (_scannedItem.empty()) {
        if (manager->IsAwaited()) Warn();  // else the player may miss him
        return Leave(false);
    }
    size_t chosen = 0;
    // Draws again while the item is marked least likely, at most as often as there are items; the
    // last draw stands. Of two items, one of them marked, the marked one goes only if both draws
    // hit it, one chance in four. A single item is taken in any case.
    for (size_t draw = 0; draw < _scannedItem.size(); ++draw) {
        chosen = size_t(Random::Range(0, int(_scannedItem.size())));
        if (!EntityEnumFlag::Has(Ref<Object>(_scannedItem[chosen]->object()), EntityEnum::LeastLikelyStealable)) break;
    }
    _targetStealedItem = _scannedItem[chosen];
    // Off the list, so that a later choice can't return to it.
    _scannedItem.erase(_scannedItem.begin() + long(chosen));
    // Lasts until he steals the item, gives it up or is knocked out; each of those ways takes the
    // handler off again.
    _targetStealedItem->onItemPickedUp.Add(this, &NPCThief::OnItemPickedUp);
    ItemChosen();
    SetDestinationToTarget(Ref<Object>(_targetStealedItem->object()), kWalks);
    _fsm.ChangeState(ObstacleNPCState::WalkToTarget);
}

void NPCThief::ItemChosen() { Warn(); }

void NPCThief::OnItemPickedUp() {
    // Must come before the new choice, which overwrites _targetStealedItem.
    _targetStealedItem->onItemPickedUp.Remove(this, &NPCThief::OnItemPickedUp);
    ChooseItemToSteal();
}

void NPCThief::WalkToTargetUpdate() {
    // The item is gone altogether, so there is no handler to take off.
    if (!_targetStealedItem) return ChooseItemToSteal();
    if (!IsFree(*_targetStealedItem)) return OnItemPickedUp();  // somebody sat down
    if (HasReachedTarget()) ReachedItem();
}

void NPCThief::ReachedItem() {
    StealItem();
    Leave(true);
}

// Skips scouting and walking: he is put where the item lies, made visible and open to hits, and
// steals at once.
void NPCThief::RunOffWith(const Ref<PickablesScript>& item) {
    if (!item) return;
    object()->SetPosition(item->object()->Position());
    npcModel->SetActive(true);
    hitBoxCollider->SetEnabled(true);
    _targetStealedItem = item;
    StealItem();
    Leave(true);
}

void NPCThief::StealItem() {
    AudioManager::Instance()->PlaySFXAtPoint("Thief Stealing", object()->Position());
    Ref<Object> item(_targetStealedItem->object());
    PlayerScript::Instance()->pickupScript->SetPickedUpObjectProperties(item, true);
    // Taken off before the item is told of the pick-up, or his own theft could count as the
    // player's and send him after another item.
    _targetStealedItem->onItemPickedUp.Remove(this, &NPCThief::OnItemPickedUp);
    _targetStealedItem->OnItemPickedUp();
    item->SetParent(stolenItemRoot, false);
    // Position and angles are relative to the new parent, so zero puts the item exactly at
    // stolenItemRoot.
    item->SetLocalPosition(Vec3(0));
    item->SetLocalEulerAngles(Vec3(0));
    _isItemStolen = true;
    Withdraw("popup-item-steal");
    EventBaseClass::TellLoss("popup-thief-has", LootName());
}

void NPCThief::Escaped() {
    // The item may be gone by now, and LootName needs it.
    if (_isItemStolen && _targetStealedItem) EventBaseClass::TellLoss("popup-thief-gone", LootName());
}

std::string NPCThief::LootName() const {
    return LanguageLibraryManager::GetText(_targetStealedItem->itemToPlace->ItemNameID());
}

/// From now on the event is over for a save: he doesn't come a second time.
void NPCThief::Leave(bool isRunning) {
    manager->eventComplete = true;
    ReturnToSpawn(isRunning);
}

// --- caught

void NPCThief::OnPunch() {
    // A further blow must not enter Dead a second time.
    if (State() != ObstacleNPCState::Dead) _fsm.ChangeState(ObstacleNPCState::Dead);
}
void NPCThief::OnZeroHP() { OnPunch(); }

void NPCThief::KnockedOut() {
    // Carried loot is dropped; an item he was only walking to just loses its handler.
    if (_isItemStolen) {
        LetGoItem();
    } else if (_targetStealedItem) {
        _targetStealedItem->onItemPickedUp.Remove(this, &NPCThief::OnItemPickedUp);
    }
    manager->EventComplete();
}

void NPCThief::LetGoItem() {
    // From here Loot() is empty, even if the item itself no longer exists.
    _isItemStolen = false;
    Withdraw("popup-thief-has");
    if (!_targetStealedItem) return;
    Ref<Object> item(_targetStealedItem->object());
    item->SetParent(PlacedObjectStorage::Instance()->objectParent);
    PlayerScript::Instance()->pickupScript->RestoreObjectPropertiesAndLayers(item, false);
    _targetStealedItem->Thrown();
    Ref<RigidBody> body = item->Get<RigidBody>();
    if (!body) return;
    // The impulse would have no effect on a kinematic body.
    body->SetKinematic(false);
    body->AddForce(kUp * objectDetachForce, ForceMode::Impulse);
}
