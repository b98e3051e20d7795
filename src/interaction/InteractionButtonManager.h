// The buttons on the screen for what the player can use now: one for each listed trigger, from a fixed pool. A tap
// runs the trigger unless the player is busy, a street thug is loose or the player's level is too low.
#pragma once

#include "core/SceneInstance.h"

class AnimationOpenClose;
class ButtonWithSound;
class InteractionButtonScript;
class TriggerEventBaseClass;

struct InteractionButton {
    Ref<ButtonWithSound> interactionButton;
    Ref<TriggerEventBaseClass> triggerEvent;
    Ref<InteractionButtonScript> optionButton;   ///< the view on the same object
    Ref<AnimationOpenClose> animationOpenClose;  ///< there may be none
};

class InteractionButtonManager : public SceneInstance<InteractionButtonManager> {
    COMPONENT(InteractionButtonManager, SceneInstance);

  public:
    std::vector<Ref<Object>> buttonWithSounds;  ///< the pool: as many options show at most

    void SetInterationButton(const Ref<TriggerEventBaseClass>& triggerEventButton);
    /// removeInteractionTrigger: the player's list forgets it too.
    void RemoveInterationButton(const Ref<TriggerEventBaseClass>& triggerEventButton, bool removeInteractionTrigger,
                                bool useCloseAnim);
    void ResetInteractionButton();
    const std::vector<InteractionButton>& ShownButtons() const { return showInteractButtons; }
    // --- for keys, which reach one option at a time
    int CurrOptionsAmount() const { return int(showInteractButtons.size()); }
    void Choose(int step);  ///< 1: the next one below, -1: the one above; round the ends
    void PressChosen();

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void Click(Ref<TriggerEventBaseClass> trigger);
    void MarkChosen();
    int chosen = 0;       ///< in the shown ones
    bool byKeys = false;  ///< the player uses keys or a gamepad, and sees which one would press it
    std::vector<InteractionButton> showInteractButtons;  ///< in the order they came
};
