// Turn a contact of their object into an event that data files bind.
//
//     "TriggerEnterRelay": {"isTriggeredPlayerOnly": true, "onEvent": [{"on": "Door", "do": "Door.Open"}]}
//
// The stay relays raise theirs on each physics step while the contact lasts.
#pragma once

#include "engine/physics/Collider.h"
#include "engine/World.h"

using namespace engine;

class TriggerRelay : public Component {
    COMPONENT(TriggerRelay, Component);

  public:
    Event<Ref<Collider>> onEvent;
};

class TriggerEnterRelay : public TriggerRelay {
    COMPONENT(TriggerEnterRelay, TriggerRelay);

  public:
    /// Only for the player, and not while a street thug is hostile.
    bool isTriggeredPlayerOnly = false;

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
};

class TriggerStayRelay : public TriggerRelay {
    COMPONENT(TriggerStayRelay, TriggerRelay);

  protected:
    void OnTriggerEnter(Ref<Collider> other) override { inside_.push_back(other); }
    void OnTriggerExit(Ref<Collider> other) override { std::erase(inside_, other); }
    void OnFixedStep() override;
    void OnDisabled() override { inside_.clear(); }

  private:
    std::vector<Ref<Collider>> inside_;
};

class TriggerExitRelay : public TriggerRelay {
    COMPONENT(TriggerExitRelay, TriggerRelay);

  public:
    bool isTriggeredPlayerOnly = false;  ///< also while a thug is hostile

  protected:
    void OnTriggerExit(Ref<Collider> other) override;
};

class CollisionRelay : public Component {
    COMPONENT(CollisionRelay, Component);

  public:
    Event<Collision> onEvent;
};

class CollisionEnterRelay : public CollisionRelay {
    COMPONENT(CollisionEnterRelay, CollisionRelay);

  protected:
    void OnCollisionEnter(const Collision& collision) override { onEvent(collision); }
};

class CollisionStayRelay : public CollisionRelay {
    COMPONENT(CollisionStayRelay, CollisionRelay);

  protected:
    void OnCollisionEnter(const Collision& collision) override { touching_.push_back(collision); }
    void OnCollisionExit(const Collision& collision) override;
    void OnFixedStep() override;
    void OnDisabled() override { touching_.clear(); }

  private:
    std::vector<Collision> touching_;
};

class CollisionExitRelay : public CollisionRelay {
    COMPONENT(CollisionExitRelay, CollisionRelay);

  protected:
    void OnCollisionExit(const Collision& collision) override { onEvent(collision); }
};
