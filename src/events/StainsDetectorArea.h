#pragma once

#include "engine/World.h"

using namespace engine;

/// Knows which customers are in a room. On the room's trigger.
class StainsDetectorArea : public Component {
    COMPONENT(StainsDetectorArea, Component);

  public:
    bool ContainCustomer(const Ref<Object>& customer) const;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;

  private:
    std::vector<Ref<Object>> customerObjList;
};
