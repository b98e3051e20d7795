// Walks its object over the ground to where it is sent, round obstacles and other agents. Switched off it
// leaves the object alone, so that anything else can move it; switched on again it starts from there.
#pragma once

#include "engine/Component.h"
#include "engine/navigation/Navigation.h"

namespace engine {

/// How well an agent keeps clear of others; with None it walks through them.
ENUM(NavAvoidance, None, Low, Medium, High);

class NavAgent : public Component {
    COMPONENT(NavAgent, Component);

  public:
    float speed = 1.75f;       ///< metres per second
    float acceleration = 8;    ///< metres per second per second
    float angularSpeed = 360;  ///< degrees per second
    float radius = 0.3f;       ///< room it keeps to other agents, in metres
    float height = 1.7f;
    float stoppingDistance = 0;  ///< how far before its target it stops, in metres
    int priority = 50;  ///< 0..99: it goes round those with the same or a lower number, and who stands
    NavAvoidance avoidance = NavAvoidance::High;
    NavAreas areas = kAllNavAreas;  ///< kinds of ground it may walk on
    bool updateRotation = true;     ///< turns the object to where it walks

    /// Sends it there, or as near as it can get. False when the agent is off the ground or switched off, or
    /// no ground is near the point. Asking again for the same point is free until the ground changes.
    bool SetDestination(Vec3 point);
    /// Follows a path computed earlier. False when the path is none, or the agent isn't near its beginning.
    bool SetPath(const NavPath& path);
    void ResetPath();
    /// Pauses on its way, keeping it.
    void Stop() { stopped_ = true; }
    void Resume() { stopped_ = false; }
    /// Puts the object there, snapped to the ground, and forgets its path. False, and nothing moves, when no
    /// ground is near.
    bool Warp(Vec3 point);

    bool IsOnGround() const;
    bool HasPath() const;        ///< also after it has arrived, until another or ResetPath
    bool IsPathPending() const;  ///< its way is still being looked for, which may take a few frames
    NavPath::Status PathStatus() const;
    Vec3 Destination() const;  ///< what was asked for; its own position without a path
    Vec3 Velocity() const;
    /// Metres along its way; infinite while the path is pending, 0 without one.
    float RemainingDistance() const;
    /// It has a path and stands at its end.
    bool HasArrived() const;
    /// The way ahead, for drawing it.
    std::vector<Vec3> Corners() const;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class NavCrowd;
    bool stopped_ = false;
    int walker_ = -1;  ///< in the crowd, -1 while switched off
};

}  // namespace engine
