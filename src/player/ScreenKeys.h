#pragma once

#include "player/PlayerHold.h"

class TutorialPopupCollectionScreen;
class UIAchievementScript;
using namespace engine;

/// The keys and buttons that open screens: menu, bag, journal, tablet, tool wheel. Pressed again they close
/// them, and from one screen they lead to another. The menu's key closes what lies on top, and so does the
/// one for "back". While the player is at another program the game rests.
class ScreenKeys : public Component {
    COMPONENT(ScreenKeys, Component);

  protected:
    void OnUpdate() override;

  private:
    Ref<UIAchievementScript> achievements;         ///< on the tablet, found at the first need
    Ref<TutorialPopupCollectionScreen> tutorials;  ///< the same
    PlayerHold away;                               ///< while they are at another program
};
