// The bases of everything that can be used while it is in the hand. The hand passes its buttons on: Interact when
// the main one goes down, ReleaseInteract when it goes up, SecondaryInteract for tools with a second action.
//
//     InteractablePickableWithAnimBaseClass          its action is an animation: food
//     InteractablePickableWithRaycastBaseClass       acts at once on what is aimed at
//     InteractablePickableWithAnimRaycastBaseClass   swings, and a clip's event says when it hits
//     MultiInteractablePickable...                   the same with two actions
#pragma once

#include "core/language/TextKey.h"
#include "engine/ui/Sprite.h"
#include "engine/World.h"

using namespace engine;

class InteractableHeldPickableBaseClass : public Component {
    COMPONENT(InteractableHeldPickableBaseClass, Component);

  public:
    Asset<Sprite> interactionBtnSprite;  ///< on the button of the main action
    TextKey interactionPCHintStringID;   ///< what the mouse button does

    bool IsInteracting() const { return isInteracting; }
    virtual void Interact() = 0;
    virtual void ReleaseInteract() {}
    virtual bool CanInteract() const = 0;
    virtual void SetCurrentlyHeld(bool isHeld) { currentlyHeld = isHeld; }

  protected:
    InteractableHeldPickableBaseClass() = default;
    /// Put away in the middle of an action, it comes back idle.
    void OnEnabled() override { isInteracting = false; }
    /// Used up. Things that can't be destroyed stay.
    static void DestroyHeldItem();

    bool isInteracting = false;
    bool currentlyHeld = false;  ///< in the selected slot
};

/// A tool with a secondary action.
class MultiInteractHeldPickableBaseClass : public InteractableHeldPickableBaseClass {
    COMPONENT(MultiInteractHeldPickableBaseClass, InteractableHeldPickableBaseClass);

  public:
    Asset<Sprite> secondaryInteractionBtnSprite;
    TextKey secondaryInteractPCHintStringID;

    bool isSecondaryInteracting() const { return _isSecondaryInteracting; }
    virtual void SecondaryInteract() = 0;

  protected:
    MultiInteractHeldPickableBaseClass() = default;
    void OnEnabled() override;

    bool _isSecondaryInteracting = false;
};
