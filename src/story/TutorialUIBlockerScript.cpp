/*
 * Switches the tutorial's blockers so that only those of the requested ID show, or none.
 */
#include "story/TutorialUIBlockerScript.h"

DESCRIBE(TutorialUIBlockerContainer) {
    FIELDS(id, blocker);
}
DESCRIBE(TutorialUIBlockerScript) {
    FIELDS(blockersList);
    OPERATIONS(ActivateBlocker, DeactivateBlocker);
}

void TutorialUIBlockerScript::ActivateBlocker(TutorialUIBlockerIDEnum id) {
    object()->SetActive(true);
    // Entries that share the ID all come on. With an ID that has no entry, every blocker goes off
    // while this object stays on.
    for (TutorialUIBlockerContainer& one : blockersList) one.blocker->SetActive(one.id == id);
}

void TutorialUIBlockerScript::DeactivateBlocker() {
    object()->SetActive(false);
    for (TutorialUIBlockerContainer& one : blockersList) one.blocker->SetActive(false);
}
