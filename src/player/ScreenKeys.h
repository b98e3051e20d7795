#pragma once

#include "engine/World.h"

class TutorialPopupCollectionScreen;
class UIAchievementScript;
using namespace engine;

/// The keys and buttons that open screens: menu, bag, journal, tablet, tool wheel. Pressed again they close them, and
/// from one screen they lead to another. The menu's key closes what lies on top.
/// The game also pauses when the player turns to another program.
class ScreenKeys : public Component {
    COMPONENT(ScreenKeys, Component);

  protected:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

  private:
    void TurnedAway(bool away) { hasTurnedAway |= away; }
    Ref<UIAchievementScript> achievements;         ///< on the tablet, found at the first need
    Ref<TutorialPopupCollectionScreen> tutorials;  ///< the same
    bool hasTurnedAway = false;  ///< since the last frame
};
