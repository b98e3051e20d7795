#pragma once

#include "engine/audio/Sounds.h"
#include "engine/ui/Button.h"

using namespace engine;

class ButtonWithSound : public Button {
    COMPONENT(ButtonWithSound, Button);

  public:
    SoundName AudioName;  ///< played on a click

    void OnPointerClick(const PointerEvent& event) override;
    void OnSubmit() override;

    bool IsInteractableAndAnimated() const { return interactable; }
    /// Its press feedback goes with it.
    void SetIsInteractableAndAnimated(bool on);
};
