// A box that is ticked or not, alone or as one of a group of which a single one is.
#pragma once

#include "engine/ui/Control.h"

namespace engine {

class Toggle;

class ToggleGroup : public Component {
    COMPONENT(ToggleGroup, Component);

  public:
    bool canBeNone = false;  ///< the chosen one can be switched off
    Ref<Toggle> Chosen() const;

  private:
    friend class Toggle;
    std::vector<Ref<Toggle>> members_;
};

class Toggle : public Control, public PointerClick {
    COMPONENT(Toggle, Control);

  public:
    bool on = false;
    Ref<ToggleGroup> group;
    std::vector<Ref<Object>> shownWhenOn;   ///< a tick, say
    std::vector<Ref<Object>> shownWhenOff;
    Event<bool> onChanged;

    void SetOn(bool newOn);                 ///< raises onChanged when it differs
    void SetOnQuietly(bool newOn);
    void Flip() { SetOn(!on); }
    void Press();                           ///< as a tap does
    void OnPointerClick(const PointerEvent&) override { Press(); }
    void OnSubmit() override { Press(); }

  protected:
    void OnLoaded() override;
    void OnEnabled() override;

  private:
    void Show();
};

}  // namespace engine
