/*
 * Moves a story's thing off a spot that the player has built over. TakeFreeFloor waits for the
 * placed objects, since before that nothing of theirs could be found in the way. Move then asks
 * whether the thing stands on furnished floor and is covered, and NearestFree tries rings of
 * growing size, testing each point for obstacles first and for reachable floor second.
 */
#include "story/FreeFloor.h"

#include "characters/TownsPerson.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "story/QuestSpot.h"

namespace {

constexpr const char* kFurnished = "PlaceableGround";
constexpr float kAboveFloor = 0.06f;  // metres: mats and rugs are no obstacle

std::vector<Ref<Collider>> WhatIsIn(const Bounds& room, Vec3 at, const Quat& rotation, LayerMask layers, Triggers triggers) {
    Bounds above = room;
    // A box from 0 to 1 m is tested from 0.06 to 1 m; a low edge already above 0.06 stays.
    above.low.y = std::max(above.low.y, kAboveFloor);
    return Physics::OverlapBox(at + rotation * above.Center(), above.Size(), rotation, layers, triggers);
}

/// Of the player's to furnish, right below.
bool IsOnTheirFloor(const Object& thing) {
    constexpr float kNear = 0.2f;  // metres
    Hit floor = Physics::CastRay(thing.Position() + kUp * kNear, -kUp, 2 * kNear, {Layers::Number("Placeable")});
    return floor && floor.object->tag == kFurnished;
}

bool IsCovered(const Object& thing, const Bounds& room) {
    // Only pickable things count here. Walls or people at the planned place are no reason to move.
    auto inside = WhatIsIn(room, thing.Position(), thing.Rotation(), {layer::kDefault, layer::kPickable}, Triggers::Ignore);
    return std::ranges::any_of(inside, [](const Ref<Collider>& one) { return bool(one->object()->GetInParents<PickablesScript>()); });
}

/// Guests walk on; those who belong to a story, and its other things, stay.
bool IsFree(const Object& thing, const Bounds& room, Vec3 at) {
    const LayerMask passing = LayerMask{layer::kHeld, layer::kPlayer, layer::kGhost, layer::kSold};
    auto inside = WhatIsIn(room, at, thing.Rotation(), LayerMask::All().Without(passing), Triggers::Include);
    return std::ranges::none_of(inside, [&](const Ref<Collider>& one) {
        const Object& other = *one->object();
        // Its own colliders are no obstacle, as a near spot may overlap the one it still stands
        // on.
        if (other.IsChildOf(&thing)) return false;
        // Asked before the trigger test below, so these block even where their collider is a
        // trigger.
        if (other.Get<TownsPerson>() || other.Get<QuestSpot>()) return true;
        static const LayerMask kPeople = LayerMask::Named({"CustAndPed"});
        return !one->IsTrigger() && !kPeople.Has(other.Layer());
    });
}

/// Where it would stand there; none when there is no floor of that height.
std::optional<Vec3> Floor(Vec3 planned, Vec3 there, bool isFurnished) {
    constexpr float kStep = 0.35f;  // metres
    Hit floor = Physics::CastRay(there + kUp * kStep, -kUp, 2 * kStep, {layer::kDefault, Layers::Number("Placeable")});
    // A normal of 0.95 allows a slope of about 18 degrees.
    if (!floor || floor.normal.y < 0.95f || (isFurnished && floor.object->tag != kFurnished)) return {};
    if (!Navigation::FindPath(planned, floor.point).IsComplete()) return {};
    constexpr float kSame = 0.1f;  // metres: some lie a hair above it
    // Floor 0.04 m above the planned height keeps the planned height; floor 0.2 m above it is
    // taken as found.
    return std::abs(floor.point.y - planned.y) < kSame ? Vec3(there.x, planned.y, there.z) : floor.point;
}

std::optional<Vec3> NearestFree(const Object& thing, const Bounds& room, bool isFurnished) {
    constexpr float kStep = 0.4f, kFar = 16;  // metres
    const Vec3 planned = thing.Position();
    for (float way = kStep; way < kFar; way += kStep) {
        // Keeps points about one step apart: 6 on the ring at 0.4 m, 12 at 0.8 m. The first that
        // fits wins, so near means the smallest ring.
        const int around = int(glm::two_pi<float>() * way / kStep);
        for (int i = 0; i < around; ++i) {
            const float angle = float(i) * glm::two_pi<float>() / float(around);
            const Vec3 there = planned + Vec3(std::sin(angle), 0, std::cos(angle)) * way;
            if (!IsFree(thing, room, there)) continue;
            if (std::optional<Vec3> floor = Floor(planned, there, isFurnished)) return floor;
        }
    }
    return {};
}

bool Move(const Ref<Object>& thing, const Bounds& room) {
    if (!IsOnTheirFloor(*thing) || !IsCovered(*thing, room)) return false;
    // Furnished floor is searched out to the last ring before any other floor is considered.
    std::optional<Vec3> free = NearestFree(*thing, room, true);
    if (!free) free = NearestFree(*thing, room, false);  // a full hall: before its door
    if (!free) return false;
    thing->SetPosition(*free);
    return true;
}

}  // namespace

void TakeFreeFloor(Thing* owner, const Ref<Object>& thing, const Bounds& room, std::function<void()> onMoved) {
    if (!PlacedObjectStorage::HasInstance()) return;
    PlacedObjectStorage::WaitUntilInitialize(owner, [thing, room, onMoved = std::move(onMoved)] {
        // The thing may have gone during the wait, and onMoved is empty by default.
        if (thing && Move(thing, room) && onMoved) onMoved();
    });
}
