// A ladder: a path straight up, with a place to stand at each end. Its trigger has the tag "Climbable".
#pragma once

#include "engine/World.h"

namespace engine {
class AudioClip;
}
using namespace engine;

namespace Gaitwork::Extras {

class Ladder : public Component {
    COMPONENT(Ladder, Component);

  public:
    float pathLength = 10;          ///< metres along the object's up axis
    Vec3 pathOffset{0, 0, -0.5f};   ///< of the path's lower end, in the object's frame
    Ref<Object> topPoint, bottomPoint;  ///< where the player stands after it; they face the ladder
    Ref<Object> centerPoint;        ///< the player must face it to take hold
    Ref<Object> offer;              ///< shown while the player could take hold
    Asset<AudioClip> climbSound;    ///< once
    Asset<AudioClip> climbingSound; ///< all the way

    /// Where on the path; pathPosition is 0 at the lower end point and 1 at the upper one.
    Vec3 ClosestPointOnPath(Vec3 position, float& pathPosition) const;
    Vec3 ClosestPointOnPath(Vec3 position) const;
    /// Of the two end points.
    Ref<Object> GetClosestPointByPosition(Vec3 position) const;
    Ref<Object> GetFarthestPointByPosition(Vec3 position) const;

    /// In every physics step in which the player could take hold.
    void Offer();

  protected:
    void OnUpdate() override;

  private:
    double offeredUntil = -1;
    Vec3 BottomAnchorPoint() const;
    Vec3 TopAnchorPoint() const;
};

}  // namespace Gaitwork::Extras
