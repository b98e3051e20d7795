#pragma once

#include "ui/widgets/ButtonToggle.h"

/// Keeps at most one of several toggles on. Each toggle's onToggleON tells it which.
class SelectionToggleHandler : public Component {
    COMPONENT(SelectionToggleHandler, Component);

  public:
    std::vector<Ref<ButtonToggle>> toggleButtons;

    void Initialize();   ///< forgets the choice: all off
    void UntoggleAll();  ///< nothing while one is chosen
    void UntoggleOtherButton(Ref<ButtonToggle> current) { Choose(current, false); }
    void UntoggleOtherButtonAndCallEvent(Ref<ButtonToggle> current) { Choose(current, true); }

  private:
    void Choose(const Ref<ButtonToggle>& current, bool callEvents);
    Ref<ButtonToggle> _currentToggle;
};
