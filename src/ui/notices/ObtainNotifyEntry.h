// One thing that the player got: its icon and amount rise and fade.
#pragma once

#include "core/simpleFSM.h"
#include "engine/World.h"

namespace engine {
class CanvasGroup;
class Image;
class Rect;
class Sprite;
class Text;
}
using namespace engine;

class ObtainNotifyEntry : public Component {
    COMPONENT(ObtainNotifyEntry, Component);

  public:
    ObtainNotifyEntry();

    Ref<Image> itemIcon;
    Ref<CanvasGroup> canvasGroup;
    Ref<Rect> objectTransform;  ///< rises
    Ref<Text> amountText;
    Vec2 _startingPos{0, -475}, _endingPos{0, -375};

    bool isActive() const { return _isDisplaying; }
    /// Shows its object for so many real seconds. An amount of -1 is not written.
    void DisplayNotif(float lifetime, const Asset<Sprite>& icon, float amount);

  protected:
    void OnUpdate() override;

  private:
    enum class EntryState { Idle, FadeIN, FadeOut };
    void Fade(float from, float to, EntryState next);
    void SetAlpha(float alpha);
    void ResetEntry();

    simpleFSM<EntryState> _fsm;
    float _lifetimeDuration = 0;    ///< each fade takes a quarter of it, and as long again until the next state
    float _transitionDuration = 0;  ///< since it was shown
    float _timer = 0;               ///< in the current state
    bool _isDisplaying = false;
};
