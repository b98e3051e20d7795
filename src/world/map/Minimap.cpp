/*
 * Redraws the map when the player, the mark or the picture has changed enough to show, and keeps
 * pins within the circle.
 */
#include "world/map/Minimap.h"

#include "engine/ui/Image.h"
#include "world/map/MapPicture.h"
#include "world/map/MapScreenScript.h"

DESCRIBE(Minimap) {
    FIELDS(mapMarkerBoundaryDistanceFromEdge);
}

/// Steps too small to be seen don't have the screen drawn anew.
void Minimap::OnUpdate() {
    Ref<Object> walker = Walker();
    Ref<MapPicture> map = SceneMap();
    picture->object()->SetActive(walker && map);
    if (!walker || !map) return;
    Vec3 now(walker->Position().x, walker->EulerAngles().y, walker->Position().z);
    std::optional<Vec3> marked = MapScreenScript::Instance()->Goal();
    constexpr float kStep = 0.15f, kTurn = 2;  // metres, degrees
    bool isSame = map == map_ && picture->texture == map->Get() && marked == marked_ && std::abs(DeltaAngle(now.y, seen_.y)) < kTurn &&
                  glm::distance(Vec2(now.x, now.z), Vec2(seen_.x, seen_.z)) < kStep;
    if (isSame) return;
    // Stored only when drawing, so slow steps add up against the last drawn place until they reach
    // a limit.
    map_ = map, marked_ = marked, seen_ = now;
    Show({now.x, now.z});
}

std::optional<Vec2> Minimap::PinAt(Vec2 units, bool isGoal) const {
    // In units: 100 metres shown, 1 from the edge and a height of 200 give 98. A goal 196 away is
    // halved onto the rim; other pins out there vanish.
    float radius = (metres / 2 - mapMarkerBoundaryDistanceFromEdge) * Rect::Of(*picture->object()).Height() / metres;
    float away = glm::length(units);
    if (away <= radius) return units;
    return isGoal ? std::optional(units * (radius / away)) : std::nullopt;
}
