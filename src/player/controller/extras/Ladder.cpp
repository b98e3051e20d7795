/*
 * Projects positions onto the line between two anchors, which follow from the object's transform,
 * pathOffset and pathLength. The end points are projected likewise, so progress is measured
 * between them and not over the whole line.
 */
#include "player/controller/extras/Ladder.h"

#include "engine/audio/AudioClip.h"
#include "player/controller/GameUtils.h"

DESCRIBE(Gaitwork::Extras::Ladder) {
    FIELDS(pathLength, pathOffset, topPoint, bottomPoint, centerPoint, offer, climbSound, climbingSound);
}

namespace Gaitwork::Extras {

void Ladder::Offer() {
    // Has to be renewed within 0.1 seconds, or OnUpdate hides the offer again.
    offeredUntil = Time::Now() + 0.1;
}

void Ladder::OnUpdate() {
    if (offer) offer->SetActive(Time::Now() < offeredUntil);
}

Vec3 Ladder::BottomAnchorPoint() const {
    return object()->ToWorld(pathOffset);
}

Vec3 Ladder::TopAnchorPoint() const {
    return BottomAnchorPoint() + object()->Up() * pathLength;
}

Vec3 Ladder::ClosestPointOnPath(Vec3 position) const {
    return Utils::GameUtils::GetClosestPointOnLine(position, BottomAnchorPoint(), TopAnchorPoint());
}

Vec3 Ladder::ClosestPointOnPath(Vec3 position, float& pathPosition) const {
    Vec3 point = ClosestPointOnPath(position), bottom = ClosestPointOnPath(bottomPoint->Position());
    float activeLength = Distance(ClosestPointOnPath(topPoint->Position()), bottom);
    // With end points that project to 1 m and 9 m up the path, a position at 3 m gives 2 / 8 =
    // 0.25. End points that project to one spot give 0, not a division by zero.
    pathPosition = activeLength > 0 ? Distance(point, bottom) / activeLength : 0;
    return point;
}

Ref<Object> Ladder::GetClosestPointByPosition(Vec3 position) const {
    Vec3 point = ClosestPointOnPath(position);
    return Distance(point, topPoint->Position()) <= Distance(point, bottomPoint->Position()) ? topPoint : bottomPoint;
}

Ref<Object> Ladder::GetFarthestPointByPosition(Vec3 position) const {
    Vec3 point = ClosestPointOnPath(position);
    return Distance(point, topPoint->Position()) >= Distance(point, bottomPoint->Position()) ? topPoint : bottomPoint;
}

}  // namespace Gaitwork::Extras
