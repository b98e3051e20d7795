#pragma once

#include "engine/World.h"

namespace engine {
class RigidBody;
}
using namespace engine;

/// The volume over a table or a shelf: when that goes, what stood on it falls.
class RigidbodyKinematicerScript : public Component {
    COMPONENT(RigidbodyKinematicerScript, Component);

  public:
    void MakeAllRBNonKinematic();

  protected:
    void OnStarted() override;
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;
    void OnDisabled() override { MakeAllRBNonKinematic(); }

  private:
    std::vector<Ref<RigidBody>> rbList;  ///< what stands there now
};
