// The banner at the top of the screen: what was refused, or has happened. One notice after another.
#pragma once

#include <deque>

#include "core/language/SubstituteText.h"
#include "core/simpleFSM.h"
#include "engine/World.h"

namespace engine {
class CanvasGroup;
class Image;
class Rect;
class Sprite;
}
class UITextLanguage;
using namespace engine;

struct NotifyData {
    std::string textID;     ///< also tells notices apart: a second one with the same id is dropped
    std::string SubtextID;  ///< second line, empty for none
    bool useTextID = true;  ///< false: the texts are shown as they are
    Asset<Sprite> icon;
    float duration = 3;  ///< seconds
    std::vector<SubstituteText> substituteText;
    bool isWarning = false;
};

class TopPopupNotifier : public Component {
    COMPONENT(TopPopupNotifier, Component);

  public:
    TopPopupNotifier();

    // --- the banner; without one, notices pass unseen
    Ref<Rect> objTransform;                 ///< slides
    Ref<CanvasGroup> canvasGroup;
    Ref<Image> Icon;
    Ref<UITextLanguage> nosubtexttext;      ///< shown for notices of one line
    Ref<UITextLanguage> text, subtext;      ///< shown for those of two
    Asset<Sprite> defaultIcon, warningIcon;  ///< for notices without an icon
    Vec2 _startingPos{0, 150}, _endingPos{0, -40};  ///< hidden and shown

    /// Callers play their own sound, usually "Duck Fail".
    void AddNotify(const std::string& textID, const std::string& SubtextID = "", bool useStringID = true,
                   Asset<Sprite> icon = {}, float duration = 3, std::vector<SubstituteText> substituteText = {},
                   bool isWarning = false);
    /// What no longer holds: it leaves at once, or never comes up.
    void Withdraw(const std::string& textID);
    void ClearAllPopup();
    void HoldNotif() { _holdDisplay = true; }  ///< the next ones wait
    void PutOff();  ///< the shown one waits, too, and comes again
    void ReleaseNotif();
    void SkipNotif();  ///< the shown one leaves at once
    /// The first one is on screen, unless display is held.
    const std::deque<NotifyData>& Queue() const { return _queue; }

  protected:
    void OnCreated() override { ResetComponent(); }
    void OnUpdate() override { _fsm.Update(); }

  private:
    enum class NotifyState { Idle, Displaying, TransitionIN, TransitionOUT };

    void DisplayNotif();
    void SetNotify(const NotifyData& data);
    void SetTextTemplate(bool subText);
    void DoneNotifying();
    void ResetComponent() { Place(0); }
    void Place(float height, float alpha = 0);  ///< height: 0 hidden, 1 shown
    void Slide(bool in);

    std::deque<NotifyData> _queue;
    simpleFSM<NotifyState> _fsm;
    bool _isFirstShown = false;  ///< the notice on screen is still in the queue
    bool _holdDisplay = false;
    float _displayDuration = 0;  ///< seconds still to show
    float _timer = 0;            ///< real seconds in the running slide
};
