// One notice at the left of the screen. Its slot moves up and down in the stack, and the banner within the slot
// slides in and out.
#pragma once

#include "core/simpleFSM.h"
#include "engine/World.h"
#include "ui/notices/LeftNotifyData.h"

namespace engine {
class CanvasGroup;
class Image;
class Rect;
}
class UITextLanguage;

class LeftNotifierEntry : public Component {
    COMPONENT(LeftNotifierEntry, Component);

  public:
    LeftNotifierEntry();

    Ref<CanvasGroup> canvasGroup;
    Ref<Rect> parentTransform, popupTransform;  ///< the slot; the banner
    Ref<UITextLanguage> obtainText;
    Ref<Image> popupIcon;
    Asset<Sprite> defaultIcon;                        ///< for notices without one
    Ref<Object> normalBackground, warningBackground;  ///< shown by the kind of notice
    Vec2 _startingPos{-600, 0}, _endingPos{30, 0};    ///< of the banner, hidden and shown

    /// Free again when false.
    bool isActive() const { return _isActive; }
    /// On its way out for good, or gone.
    bool isLeaving() const { return !_isActive || (!_isHiding && _fsm.currentstate == EntryState::TransitionOUT); }
    bool isTransitioningIn() const { return _fsm.currentstate == EntryState::TransitionIN; }

    void DisplayNotif(const LeftNotifyData& data);
    void DeactivateNotif();        ///< slides out, then is free
    void HideNotif(bool hide);     ///< slides out and keeps its notice, or comes back
    void AdjustEntry(float height);  ///< moves the slot within the stack

  protected:
    void OnUpdate() override;

  private:
    enum class EntryState { Idle, TransitionIN, TransitionOUT, Hide, Displaying };
    void Slide(bool in);
    void Expire();
    void Place(float share, float alpha);
    void ResetEntry();

    simpleFSM<EntryState> _fsm;
    bool _isActive = false, _isHiding = false, _isAdjusting = false;
    float _lifetimeCounter = 0;                 ///< real seconds left, 0 for no end
    float _timer = 0;                           ///< real seconds in the running slide
    float _adjustTimer = 0, _adjustFrom = 0, _adjustTo = 0;
};
