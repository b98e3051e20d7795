#pragma once

#include "engine/World.h"

using namespace engine;

ENUM(AxisFollowEnum, none = 0, X = 1, Y = 2, Z = 3);

/// Stays with another object in the chosen directions.
class FollowObjectScript : public Component {
    COMPONENT(FollowObjectScript, Component);

  public:
    Ref<Object> objectToFollow;
    bool followPosX = false, followPosY = false, followPosZ = false;
    /// The angle of the followed object that each of its own angles takes.
    AxisFollowEnum ThisRotXFollowObjRot = AxisFollowEnum::none;
    AxisFollowEnum ThisRotYFollowObjRot = AxisFollowEnum::none;
    AxisFollowEnum ThisRotZFollowObjRot = AxisFollowEnum::none;

  protected:
    void OnUpdate() override;
};
