// Plain examples of what can be held and what a tool works on. The scene BuildMenu shows them at work.
#pragma once

#include "interaction/tools/InteractablePickableWithAnimBaseClass.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"

/// Shoots at what is in the middle of the picture.
class TestGunPickable : public InteractableHeldPickableBaseClass {
    COMPONENT(TestGunPickable, InteractableHeldPickableBaseClass);

  public:
    Ref<Object> bulletSpawnPoint;
    Asset<Template> bulletTemplate;

    void Interact() override;
    bool CanInteract() const override { return true; }
};

/// Flies straight on, and does its work on every target that it meets.
class TestBulletGunPickable : public Component {
    COMPONENT(TestBulletGunPickable, Component);

  public:
    void Spawned(Vec3 direction) { object()->LookAt(direction); }  ///< a point to fly to

  protected:
    void OnUpdate() override;
    void OnTriggerEnter(Ref<Collider> other) override;
};

/// Heals a little at the end of its animation.
class TestInteractableHeldPickable : public InteractablePickableWithAnimBaseClass {
    COMPONENT(TestInteractableHeldPickable, InteractablePickableWithAnimBaseClass);

  public:
    void AnimEventDoneInteract() override;
};

/// Gone once a tool has worked on it.
class TestTargetInteractPickable : public TargetInteractablePickableBaseClass {
    COMPONENT(TestTargetInteractPickable, TargetInteractablePickableBaseClass);

  public:
    void Interacted(std::optional<int>) override { object()->Destroy(); }
};
