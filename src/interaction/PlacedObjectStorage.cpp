/*
 * Makes the things a scene has kept and gathers them again for the save. Once the game is
 * initialised, LoadScene deals with what the scene came with, OnUpdate makes the saved things in
 * batches, and after a further physics step Finish ends the loading. Until isFinishLoading is set,
 * saving yields nothing, so a half loaded scene can't replace the stored list. Places and
 * rotations are kept relative to objectParent. What couldn't be restored stays below it, switched
 * off, and its text is saved again as it was read.
 */
#include "interaction/PlacedObjectStorage.h"

#include "core/GameManager.h"
#include "engine/Failures.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "interaction/building/BuildItem.h"
#include "interaction/IItemProperties.h"
#include "interaction/PickablesScript.h"
#include "interaction/WalledInThings.h"
#include "items/DataManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "ui/UIUtilityManager.h"
#include "venue_services/RatingManager.h"

DESCRIBE(PlacedObjectArea) {
    FIELDS(areaBoundaryTopLeft, areaBoundaryBotRight);
}

DESCRIBE(PlacedObjectStorage) {
    FIELDS(saveGroundObjInThisScene, areasToSavePlacedObject);
}

namespace {

constexpr float kLostBelow = -1000000;  ///< metres: what fell out of the world

/// The game was saved a moment after it was thrown, say.
bool HangsInTheAir(const PickablesScript& thing) {
    constexpr float kNear = 0.15f;  // metres
    const BuildSystem::BuildItem* item = thing.itemToPlace.Get();
    // Things for walls and ceilings hang there by design.
    if (!item || item->isWallObject || item->isCeilingObject) return false;
    Bounds bounds;  // a desk's first collider is its top
    for (const Ref<Collider>& shape : thing.object()->GetAll<Collider>()) {
        if (!shape->IsTrigger()) bounds.Add(shape->WorldBounds());
    }
    if (bounds.IsEmpty()) return false;
    // The middle of the underside. The box around it covers the thing's footprint and a little
    // height up and down, so that a small gap still counts as standing.
    Vec3 foot = bounds.Center() - kUp * bounds.Extents().y;
    LayerMask solid = LayerMask::All().Without({layer::kHeld, layer::kPlayer, layer::kGhost});
    auto below = Physics::OverlapBox(foot, {bounds.Size().x, 2 * kNear, bounds.Size().z}, Quat(1, 0, 0, 0), solid);
    // Its own colliders are no support. If nothing at all is found, all_of is true as well, and
    // the thing hangs.
    return std::all_of(below.begin(), below.end(),
                       [&](const Ref<Collider>& one) { return one->object()->IsChildOf(thing.object()); });
}

/// It belongs to what a scene keeps, wherever it stands.
bool IsWorthKeeping(const PickablesScript& thing) {
    const Object& at = *thing.object();
    bool isSold = at.Layer() == layer::kSold;  // and paid; it is only still to be seen
    return thing.itemToPlace && !thing.itemToPlace->dontSaveObject && !isSold && at.Position().y >= kLostBelow;
}

}  // namespace

bool PlacedObjectArea::IsWithinBoundary(Vec3 position) const {
    if (!areaBoundaryTopLeft || !areaBoundaryBotRight) return false;
    Vec3 topLeft = areaBoundaryTopLeft->Position(), botRight = areaBoundaryBotRight->Position();
    // Seen from above, with x growing to the right and z towards the top; height doesn't matter.
    // With corners at x 0, z 10 and x 10, z 0, the point 5, 5 is inside, while 0, 5 lies on the
    // edge and so outside.
    return position.x > topLeft.x && position.x < botRight.x && position.z < topLeft.z && position.z > botRight.z;
}

void PlacedObjectStorage::OnCreated() {
    SceneInstance::OnCreated();
    objectParent = Ref<Object>(object());
}

std::string PlacedObjectStorage::SceneName() const {
    return object()->GetScene()->name;
}

void PlacedObjectStorage::OnStarted() {
    StartRoutine(BringBackWhatFell());
    GameManager::WaitUntilInitialize(this, [this] { LoadScene(); });
}

void PlacedObjectStorage::LoadScene() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // A stored list means that the scene's own things were taken over into the save before. They
    // go, or they would stand beside their saved copies; without a list they stay and are told
    // that they are loaded.
    const bool wasHere = hub->HasListItemGround(SceneName());
    for (const Ref<PickablesScript>& thing : objectParent->GetAllInChildren<PickablesScript>()) {
        if (wasHere) {
            TheWorld().DestroyNow(thing->object());
        } else {
            thing->OnLoadedAsPlacedItem();
            contactsPending = true;
        }
    }
    LoadListGroundedItem(hub->GetListItemGroundThisScene(SceneName()));
}

void PlacedObjectStorage::LoadListGroundedItem(const std::vector<ItemGroundedWithPropertiesSaveData>& saved) {
    if (!saveGroundObjInThisScene) {
        // A scene that keeps nothing is done at once, so callbacks in WaitUntilInitialize don't
        // wait forever. Finish is not run for it.
        isFinishLoading = true;
        return;
    }
    idx = 0;
    spawnCounter = 0;
    listItemSaves = saved;
    isStartLoading = true;
}

void PlacedObjectStorage::OnUpdate() {
    if (!isStartLoading || isFinishLoading) return;
    if (idx < listItemSaves.size()) {
        // The counter lets kFramesBetween updates pass after a batch, which spreads the work of a
        // long list.
        if (spawnCounter > 0) {
            --spawnCounter;
            return;
        }
        spawnCounter = kFramesBetween;
        // The last batch may be smaller: from index 8 of 10, a batch of 4 would end at 10.
        size_t end = std::min(listItemSaves.size(), idx + kBatch);
        while (idx < end) Make(listItemSaves[idx++]);
        contactsPending = true;
    } else if (!contactsPending) {
        // Reached when the list is used up and a physics step has run since the last batch. With
        // an empty list and nothing pending, that is the first update.
        Finish();
    }
}

/// Things know what stands on them by their contacts, and those of the last ones come with the next physics step.
void PlacedObjectStorage::OnFixedStep() {
    contactsPending = false;
}

// Makes one thing from its record. It returns null when the item or its template is unknown, when
// the place is too far down, or when restoring failed; only in the last case does an object
// remain.
Ref<Object> PlacedObjectStorage::Make(const ItemGroundedWithPropertiesSaveData& record) {
    Asset<BuildSystem::BuildItem> item = DataManager::Instance()->GetBuildItemData(record.ItemID);
    Vec3 place = record.LocalPosition;
    if (!item || !item->Template() || place.y < kLostBelow) return nullptr;
    Ref<Object> made = TheWorld().Copy(item->Template(), objectParent->ToWorld(place),
                                       objectParent->Rotation() * FromEuler(record.LocalEulerAngle), objectParent);
    bool restored = true;
    if (Ref<PickablesScript> thing = made->Get<PickablesScript>()) {
        // The loaded event comes before the properties, so what its listeners set up is there when
        // the saved text is applied.
        restored = Restore("ERROR LOAD PICKABLE ", record.ItemID, thing, [&] { thing->OnLoadedAsPlacedItem(); });
        if (item->ratingIncrease > 0 && RatingManager::HasInstance()) {
            RatingManager::Instance()->AddXPIncrease(item->ItemID(), made->Id(), item->ratingIncrease);
        }
    }
    if (Ref<IItemProperties> state = made->Get<IItemProperties>()) {
        // The &= still runs the work when the step before has failed, and keeps that failure.
        restored &= Restore("ERROR SET PROP LOAD PICKABLE ", record.ItemID, state.As<Component>(),
                            [&] { state->SetItemProperties(record.ItemPropeties); });
    }
    // Held still while loading, or it could fall before the thing it stands on is made. Finish
    // frees what has nothing below it.
    if (Ref<RigidBody> body = made->Get<RigidBody>()) body->SetKinematic(true);
    if (restored) return made;
    made->SetActive(false);
    // Keeps the text as it was read, for SaveListGroundedItem to write back; the object's own
    // state can't be relied on after the failure.
    unrestored.push_back({made, record.ItemPropeties});
    showPopupErrorLoad = true;
    return nullptr;
}

bool PlacedObjectStorage::Restore(const char* complaint, const std::string& itemID, const Ref<Component>& component,
                                  const std::function<void()>& work) {
    // Success shows in the count of failed calls: if it is 4 before the work and 5 after it,
    // something in the work failed.
    int failures = FailedCallCount();
    World::Guard(component.Get(), "loading", work);
    if (FailedCallCount() == failures) return true;
    log::Error("{}{}", complaint, itemID);
    return false;
}

// Looks once a second, for as long as the routine runs, for things that fell below the world, and
// puts them in front of the player. Without a player it tries again a second later.
Routine PlacedObjectStorage::BringBackWhatFell() {
    constexpr float kWorldsEnd = -50;  // metres: deeper than any sea
    while (true) {
        co_await Seconds(1);
        if (!PlayerScript::HasInstance()) continue;
        const Object& player = *PlayerScript::Instance()->object();
        for (const Ref<PickablesScript>& thing : objectParent->GetAllInChildren<PickablesScript>()) {
            if (thing->object()->Position().y > kWorldsEnd) continue;
            thing->object()->SetPosition(player.Position() + player.Forward());
            // Otherwise it would go on with the speed of its long fall.
            if (Ref<RigidBody> body = thing->Get<RigidBody>()) body->Stop();
        }
    }
}

void PlacedObjectStorage::Finish() {
    // From here on saving works, and the routines waiting in RunWhenFinished go on.
    isFinishLoading = true;
    listItemSaves.clear();
    Ref<Object> home = GameManager::Instance()->GetPlayerSpawnPos();
    for (const Ref<PickablesScript>& thing : objectParent->GetAllInChildren<PickablesScript>()) {
        Ref<RigidBody> body = thing->Get<RigidBody>();
        // The others stay kinematic, so what stood still in the save isn't pushed about by
        // physics.
        if (body && HangsInTheAir(*thing)) body->SetKinematic(false);
        if (home && interaction::IsWalledIn(*thing, home->Position())) interaction::BringOut(*thing, home->Position());
    }
    // However many things failed, one notice is shown.
    if (!showPopupErrorLoad) return;
    PopUpWindowContent page;
    page.contentStringID = "popup-error-load-item";
    UIUtilityManager::Instance()->ShowPopUpWindow(PopUpWindowTypeEnum::Notice, {page}, {}, true, false);
}

// Runs the callback at once if loading is over, else when it ends. The owner may be null; one that
// is destroyed during the wait cancels the callback. The storage must exist by now.
void PlacedObjectStorage::WaitUntilInitialize(Thing* owner, std::function<void()> onFinishedInitialized) {
    if (!onFinishedInitialized) return;
    Ref<PlacedObjectStorage> storage = Instance();
    if (storage->isFinishLoading) {
        onFinishedInitialized();
    } else {
        // Whether there was an owner is passed along separately, because later an empty reference
        // could mean either that there was none or that it is gone.
        storage->StartRoutine(storage->RunWhenFinished(owner, owner != nullptr, std::move(onFinishedInitialized)));
    }
}

Routine PlacedObjectStorage::RunWhenFinished(Ref<Thing> owner, bool owned, std::function<void()> callback) {
    co_await Until([this] { return isFinishLoading; });
    if (owned && !owner) co_return;
    // An owner that is no component gives null here, as does a missing one.
    World::Guard(dynamic_cast<const Component*>(owner.Get()), "after placed things were loaded", callback);
}

bool PlacedObjectStorage::IsInArea(Vec3 position) const {
    // Without any areas the whole scene counts.
    if (areasToSavePlacedObject.empty()) return true;
    return std::any_of(areasToSavePlacedObject.begin(), areasToSavePlacedObject.end(),
                       [&](const PlacedObjectArea& area) { return area.IsWithinBoundary(position); });
}

std::optional<std::vector<ItemGroundedWithPropertiesSaveData>> PlacedObjectStorage::SaveListGroundedItem() const {
    // No value means that there is nothing to say about this scene, which differs from an empty
    // list: SaveTo then leaves the stored one alone, while an empty list is stored.
    if (!saveGroundObjInThisScene || !isFinishLoading) return {};
    std::vector<ItemGroundedWithPropertiesSaveData> records;
    // True takes in switched off objects, among them those that couldn't be restored; without it
    // they would drop out of the save.
    for (const Ref<PickablesScript>& thing : objectParent->GetAllInChildren<PickablesScript>(true)) {
        const Object& at = *thing->object();
        if (!IsWorthKeeping(*thing) || !IsInArea(at.Position())) continue;
        ItemGroundedWithPropertiesSaveData& record = records.emplace_back();
        record.ItemID = thing->itemToPlace->ItemID();
        record.LocalPosition = objectParent->ToLocal(at.Position());
        // The reverse of what Make does: with the parent turned by 90 degrees and the thing by 120
        // about the same axis, 30 is stored.
        record.LocalEulerAngle = ToEuler(glm::inverse(objectParent->Rotation()) * at.Rotation());
        auto kept = std::find_if(unrestored.begin(), unrestored.end(), [&](const auto& one) { return one.first == &at; });
        if (kept != unrestored.end()) {
            record.ItemPropeties = kept->second;
        } else if (Ref<IItemProperties> state = at.Get<IItemProperties>()) {
            record.ItemPropeties = state->GetItemProperties();
        }
    }
    return records;
}

// Tells whether something here would not be kept. In a scene that saves nothing, any child is
// enough; otherwise it takes a thing worth keeping that stands outside the areas.
bool PlacedObjectStorage::ShouldShowPopUpWarning() const {
    if (!objectParent) return false;
    if (!saveGroundObjInThisScene && objectParent->ChildCount() > 0) return true;
    if (areasToSavePlacedObject.empty()) return false;
    for (const Ref<PickablesScript>& thing : objectParent->GetAllInChildren<PickablesScript>()) {
        if (IsWorthKeeping(*thing) && !IsInArea(thing->object()->Position())) return true;
    }
    return false;
}

void PlacedObjectStorage::SaveTo(OfflineDataManager& hub) {
    if (auto placed = SaveListGroundedItem()) hub.SaveListItemGround(SceneName(), std::move(*placed));
}
