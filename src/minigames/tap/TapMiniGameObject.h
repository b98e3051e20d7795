#pragma once

#include "engine/ui/Button.h"

namespace engine {
class Image;
}
using namespace engine;

ENUM(TapMiniGameID, NONE = 0, NORMAL = 1, GOLD = 2, RED = 3);
ENUM(TapObjectState, ACTIVE = 0, INACTIVE = 1, WRONG = 2, CORRECT = 3);

/// One of the buttons that pop up and vanish again.
class TapMiniGameObject : public Component {
    COMPONENT(TapMiniGameObject, Component);

  public:
    Ref<Button> tapButton;
    Ref<Image> tapImage;              ///< takes the colour of its kind
    Event<Ref<TapMiniGameObject>> OnClick;  ///< tapped, too late, or taken away: see its state

    void Spawn();                     ///< somewhere, for 2 seconds
    void SetTapID(TapMiniGameID newID);
    void Correct() { Resolve(TapObjectState::CORRECT); }
    void Wrong() { Resolve(TapObjectState::WRONG); }
    void Remove();

    TapMiniGameID GetTapID() const { return id; }
    TapObjectState GetTapObjectState() const { return state; }
    bool isActive() const { return state == TapObjectState::ACTIVE; }
    bool isObjectActive() const { return object()->IsActiveSelf(); }

  protected:
    void OnCreated() override;

  private:
    void Resolve(TapObjectState outcome);

    TapMiniGameID id = TapMiniGameID::NONE;
    TapObjectState state = TapObjectState::INACTIVE;
    bool canReceiveInput = false;
    int expiry_ = -1;
};
