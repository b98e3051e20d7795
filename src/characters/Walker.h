// Walks its object over the ground: after somebody, to a point, and the last bit into place. Every character that
// goes anywhere has one beside a NavAgent, which is switched on only on the way, so that whoever stands or sits can
// be moved by anything else. What the body does meanwhile is up to the character.
#pragma once

#include "engine/World.h"

namespace engine {
class NavAgent;
}
using namespace engine;

class Walker : public Component {
    COMPONENT(Walker, Component);

  public:
    // --- settings
    float walkSpeed = 1.75f, runSpeed = 3;  ///< metres per second
    float turnRate = 360;                   ///< degrees per second
    float repathEvery = 0.5f;               ///< seconds; targets move, and things are put in the way
    float snapDuration = 0.25f;             ///< seconds for the last bit into place
    bool avoidsOthers = true;               ///< else it walks through people
    Event<> onStuck;  ///< it hasn't come on for a while, and new ways didn't help; again and again until it does

    float speedFactor = 1;  ///< on both speeds, from the next walk on

    /// Also when the target moves on. Walks until Stop.
    void Follow(const Ref<Object>& target, bool run = false);
    void GoTo(Vec3 point, bool run = false);
    void Stop();
    /// The rest of the way in one step, for somebody who is stuck where nobody would wait for them. It walks on from
    /// there when its target moves.
    void SkipWay();
    bool IsWalking() const { return isWalking; }

    Vec3 Target() const;             ///< where it was sent last
    bool IsNear(float metres) const; ///< the target, measured on the ground and on the same floor
    /// As near as it can get: something may stand on the very spot.
    bool HasArrived() const;
    /// Whether a whole way leads there.
    bool CanWalk(Vec3 from, Vec3 to) const;

    // A new way, another place and Warp end a glide; what was to follow it is dropped.
    void SnapTo(const Ref<Object>& place, std::function<void()> then = {});
    void SnapTo(Vec3 position, Vec3 degrees, std::function<void()> then = {});
    void TurnTowards(Ref<Object> whom);
    /// At once, with the direction of the place.
    void Warp(Ref<Object> place);

    void SetAvoidance(bool on);

  protected:
    void OnCreated() override;
    void OnUpdate() override;

  private:
    NavAgent& Agent();
    void Start(bool run);
    void EndGlide();
    void LookWhetherStuck();

    Ref<NavAgent> agent;
    Ref<Object> followed;  ///< absent: a point
    Vec3 point{0};
    bool isWalking = false;
    float untilRepath = 0, untilLook = 0;  ///< seconds
    Vec3 lastSeen{0};
    int failures = 0;      ///< looks in a row at which it hadn't moved
    int move = -1, turn = -1;  ///< the glide's tweens
};
