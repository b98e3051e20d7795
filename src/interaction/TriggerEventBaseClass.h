// The base of everything in the world that the player uses through a button on the screen: shop counters,
// doors, chests, teleporters. The player's view finds it, lists it and outlines it; the button runs Execute.
#pragma once

#include "core/language/TextKey.h"
#include "engine/audio/Sounds.h"
#include "interaction/OutlinedComponent.h"

class TriggerEventBaseClass : public OutlinedComponent {
    COMPONENT(TriggerEventBaseClass, OutlinedComponent);

  public:
    TextKey interactionNameStringID;  ///< the button's label
    Paint interactionNameTextColor{0.6666667f, 1, 0.9529412f, 0.78431374f};
    SoundName sfxIdToPlayOnInteract;
    bool clearInteractionOnInteract = true;  ///< the button goes after a click
    int levelRequirement = 0;                ///< the player's level; 0 or less: none
    Event<> OnEnabledEvent;                  ///< "OnEnabled" and "OnDisabled" in files
    Event<> OnDisabledEvent;

    /// What it does. Most overrides run this one first, for the sound.
    virtual void Execute();
    virtual bool IsLevelRequirementMet() const;
    void ChangeInteractionNameStringID(std::string stringID) { interactionNameStringID = stringID; }

  protected:
    void OnStarted() override;
    void OnEnabled() override { OnEnabledEvent(); }
    void OnDisabled() override;
};
