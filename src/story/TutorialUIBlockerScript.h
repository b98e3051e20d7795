/*
 * Ties each tutorial ID to an object that blocks the screen. The list comes from data, and the
 * script's two methods switch its objects along with the script's own object.
 */
#pragma once

#include "engine/World.h"

using namespace engine;

// The numbers don't follow the quests: Q6TokopheeExitBtn is 15, after those of Q10. Give a new
// entry an unused number, since shifting the others would change what a stored number means.
ENUM(TutorialUIBlockerIDEnum, HighlightInventoryBtn = 0, Q3HighlightGunting = 1, Q5HighlightBroom = 2,
     Q6HighlightTokopheeAppBtn = 3, Q6TokopheePlusBtn = 4, Q6TokopheeBuyBtn = 5, Q6TokopheeOkBuyBtn = 6,
     Q6TokopheeTowerTab = 7, Q6TokopheeKeyboardTab = 8, Q6TokopheeMouseTab = 9, Q6TokopheeChairTab = 10,
     Q6TokopheeTableTab = 11, Q7SilambatTakeItem = 12, Q10HighlightBillingAppBtn = 13, Q10HighlightAccBillingBtn = 14,
     Q6TokopheeExitBtn = 15, Q6ExitPcOpBtn = 16);

struct TutorialUIBlockerContainer {
    RECORD(TutorialUIBlockerContainer);
    // An entry that names no ID counts as this one.
    TutorialUIBlockerIDEnum id = TutorialUIBlockerIDEnum::HighlightInventoryBtn;
    Ref<Object> blocker;  ///< covers the screen but for one control
};

/// In the tutorial: leaves the player a single button to press.
class TutorialUIBlockerScript : public Component {
    COMPONENT(TutorialUIBlockerScript, Component);

  public:
    // Every entry needs its blocker, as both methods touch them all, whichever ID is asked for.
    std::vector<TutorialUIBlockerContainer> blockersList;

    void ActivateBlocker(TutorialUIBlockerIDEnum id);
    void DeactivateBlocker();
};
