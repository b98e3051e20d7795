/*
 * Copies chosen position axes and angles from another object at each update, and keeps its own
 * values for the rest. Without an object to follow it does nothing.
 */
#include "core/objects/FollowObjectScript.h"

DESCRIBE(FollowObjectScript) {
    FIELDS(objectToFollow, followPosX, followPosY, followPosZ, ThisRotXFollowObjRot, ThisRotYFollowObjRot,
           ThisRotZFollowObjRot);
}

void FollowObjectScript::OnUpdate() {
    if (!objectToFollow) return;
    Vec3 own = object()->Position(), followed = objectToFollow->Position();
    object()->SetPosition({followPosX ? followed.x : own.x, followPosY ? followed.y : own.y, followPosZ ? followed.z : own.z});

    Vec3 ownAngles = object()->EulerAngles(), followedAngles = objectToFollow->EulerAngles();
    auto angle = [&](AxisFollowEnum axis, float otherwise) {
        // X is 1, so subtracting it turns an axis into a vector index: Y gives 2 - 1 = 1. Axes may
        // be crossed, so its own x angle can take the followed y angle.
        return axis == AxisFollowEnum::none ? otherwise : followedAngles[int(axis) - int(AxisFollowEnum::X)];
    };
    object()->SetEulerAngles({angle(ThisRotXFollowObjRot, ownAngles.x), angle(ThisRotYFollowObjRot, ownAngles.y),
                              angle(ThisRotZFollowObjRot, ownAngles.z)});
}
