// Lets a character fall like a doll, and throws it away from something.
#pragma once

#include "engine/World.h"

using namespace engine;

class RagdollController : public Component {
    COMPONENT(RagdollController, Component);

  public:
    /// forceSource may be absent: no push. The push grows with the distance from it. The caller switches the animator.
    void SetRagdoll(bool value, const Ref<Object>& forceSource = nullptr, float forceValue = 0);
    Vec3 RagdollForceDirection(const Ref<Object>& forceSource, float force) const;
};
