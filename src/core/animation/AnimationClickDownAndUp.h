// Feedback of a button: smaller while pressed, larger while pointed at.
#pragma once

#include "core/animation/CancelTweenOnDestroy.h"
#include "core/animation/TweenAnimationData.h"
#include "engine/ui/Button.h"

using namespace engine;

class AnimationClickDownAndUp : public CancelTweenOnDestroy, public PointerHover, public PointerPress {
    COMPONENT(AnimationClickDownAndUp, CancelTweenOnDestroy);

  public:
    Ref<Button> _button;             ///< the one on its object when unset; no feedback while it is disabled
    Ref<Object> _targetSceneObject;  ///< the child "Button Icon" when unset, else the own object
    TweenAnimationData AnimOnPointerDown, AnimOnPointerUp;
    bool _useAnimOnHover = false;
    TweenAnimationData AnimOnPointerEnter;

    Ref<Object> TargetSceneObject();
    void ShrinkAndGrow();         ///< fills in the standard feedback
    void ShrinkAndGrowOnHover();  ///< the same, and grows while pointed at

    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;

  protected:
    void OnCreated() override;

  private:
    bool IsOff() const { return _button && !_button->IsInteractable(); }
    bool _isHovered = false, _isHeld = false;
};
