// Lets a character fall like a doll: its parts get bodies and joints while it is on, and cost nothing while off.
#pragma once

#include <vector>

#include "engine/Component.h"

namespace engine {

class RigidBody;

struct RagdollPart {
    RECORD(RagdollPart);
    Ref<Object> part;
    Vec3 size{0.2f};       ///< of its box in metres
    Vec3 centre{0};        ///< of its box, from the part's pivot
    float mass = 3;        ///< kilograms
    float bend = 50;       ///< how far its joint gives way, in degrees
};

class Ragdoll : public Component {
    COMPONENT(Ragdoll, Component);

  public:
    std::vector<RagdollPart> parts;  ///< the first is the torso, which takes pushes

    void TurnOn();
    void TurnOff();  ///< back to the pose that it had, for the animator to take over
    void SetOn(bool on) { on ? TurnOn() : TurnOff(); }
    bool IsOn() const { return on_; }
    /// A push on the torso in newtons for one physics step; nothing while off.
    void Push(Vec3 force);
    Ref<RigidBody> Torso() const;

  protected:
    void OnDestroyed() override;

  private:
    struct Rest {
        Vec3 position;
        Quat rotation;
    };
    std::vector<Rest> rests_;
    std::vector<Ref<Thing>> made_;  ///< bodies, colliders and joints, to be taken away again
    bool on_ = false;
};

}  // namespace engine
