#pragma once

#include "engine/physics/Collider.h"
#include "engine/World.h"

using namespace engine;

/// Tells who comes near a character and who leaves, also while a street thug is hostile.
class NPCDetectionPlayerArea : public Component {
    COMPONENT(NPCDetectionPlayerArea, Component);

  public:
    bool isTriggeredPlayerOnly = false;
    Event<Ref<Collider>> onTriggerEnter, onTriggerExit;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    bool Counts(const Ref<Collider>& other) const;
};
