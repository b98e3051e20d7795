// The base of everything in the world that the player uses through a button on the screen: shop counters,
// doors, chests, teleporters. The player's view finds it, lists it and outlines it; the button runs Execute.
#pragma once

#include "core/language/TextKey.h"
#include "engine/audio/Sounds.h"
#include "engine/render/Palette.h"
#include "engine/World.h"

namespace engine {
class Outline;
}
using namespace engine;

class TriggerEventBaseClass : public Component {
    COMPONENT(TriggerEventBaseClass, Component);

  public:
    TextKey interactionNameStringID;  ///< the button's label
    Paint interactionNameTextColor{0.6666667f, 1, 0.9529412f, 0.78431374f};
    SoundName sfxIdToPlayOnInteract;
    bool clearInteractionOnInteract = true;  ///< the button goes after a click
    Ref<Outline> outline;                    ///< that of its object when unset
    int levelRequirement = 0;                ///< the player's level; 0 or less: none
    Event<> OnEnabledEvent;                  ///< "OnEnabled" and "OnDisabled" in files
    Event<> OnDisabledEvent;

    /// What it does. Most overrides run this one first, for the sound.
    virtual void Execute();
    virtual bool IsLevelRequirementMet() const;
    /// Fades the highlight in or out; not in while the HUD is hidden.
    void SetOutline(bool active);
    void ChangeInteractionNameStringID(std::string stringID) { interactionNameStringID = stringID; }

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override { OnEnabledEvent(); }
    void OnDisabled() override;

  private:
    void F1Listener(bool active);
};
