#pragma once

#include "engine/World.h"
#include "engine/physics/RigidBody.h"

using namespace engine;

namespace Gaitwork::Extras {

/// Pushes the player who steps into its trigger: a trampoline, a wind.
class AddForcePlatform : public Component {
    COMPONENT(AddForcePlatform, Component);

  public:
    ForceMode mode = ForceMode::Force;
    Vec3 force{0};                ///< in its own frame
    bool continuous = false;      ///< as long as they stay, else once
    float smoothSpeed = 1;        ///< share a second by which a lasting push grows
    bool matchDirection = false;  ///< only who moves the same way
    float matchMaxAngle = 80;     ///< degrees
    Event<> OnAddForce;

    bool MatchDir(Vec3 dir) const;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;
    void OnFixedStep() override;

  private:
    Vec3 WorldForce() const;
    std::vector<Ref<RigidBody>> inside;  ///< players
    float currentSpeed = 0;
    bool eventFlag = false;
};

}  // namespace Gaitwork::Extras
