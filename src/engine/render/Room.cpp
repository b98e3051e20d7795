/*
 * Works out which rooms a camera can't look into, so that what lies in them can be left out.
 * Enabled rooms enter themselves in the shared list of Shown. A RoomView goes through that list
 * once, when it is built, and keeps the world boxes of the hidden ones for Hides to compare with.
 * It is a snapshot: rooms that move or change later need a new view.
 */
#include "engine/render/Room.h"

#include <algorithm>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/render/Camera.h"
#include "engine/render/Shown.h"

namespace engine {

DESCRIBE(Room) { FIELDS(from, to, seenFrom, outside, opening); }

void Room::OnEnabled() { Shown::Add(Shown::Get().rooms, this); }
void Room::OnDisabled() { Shown::Remove(Shown::Get().rooms, this); }

Bounds Room::WorldBounds() const { return Bounds{glm::min(from, to), glm::max(from, to)}.Moved(object()->WorldMatrix()); }

RoomView::RoomView(const Camera& camera) {
    // A plan or a map looks through roofs that it cuts off.
    if (camera.orthographic) return;
    Vec3 eye = camera.object()->Position();
    std::vector<const Room*> around;
    for (const Room* room : Shown::Get().rooms) {
        if (room->WorldBounds().Contains(eye)) around.push_back(room);
    }
    for (const Room* room : Shown::Get().rooms) {
        Bounds box = room->WorldBounds();
        // One link is enough, and it works one way: a room that names the hall is seen from the
        // hall, not the reverse.
        bool seen = std::ranges::any_of(around, [&](const Room* from) {
            return from == room || std::ranges::any_of(room->seenFrom, [&](const Ref<Room>& one) { return one == from; });
        });
        if (around.empty() && room->outside > 0) {
            Vec3 nearest = glm::clamp(eye, box.low, box.high);
            Vec3 way = room->object()->DirectionToWorld(room->opening);
            // The wall with the opening is the far side of the box that way.
            float wall = glm::dot(box.Center(), way) + glm::dot(box.Extents(), glm::abs(way));
            // With a box from z -2 to 6 and way (0, 0, -1), wall is -2 + 4 = 2, so the eye must be
            // below z -2.
            seen = Distance(eye, nearest) < room->outside && (way == Vec3(0) || glm::dot(eye, way) > wall);
        }
        if (!seen) hidden_.push_back(box);
    }
}

bool RoomView::Hides(Vec3 middle, Vec3 half) const {
    return std::ranges::any_of(hidden_, [&](const Bounds& box) {
        return box.Contains(middle) && glm::all(glm::lessThanEqual(half, box.Extents()));
    });
}

}  // namespace engine
