/*
 * Gathers the options of one object and watches its child triggers. When one of them is enabled or
 * disabled, the player's interaction with the whole object is cleared, instead of changing a
 * single button.
 */
#include "interaction/MultipleInteractionTriggerScript.h"

#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"

DESCRIBE(MultipleInteractionTriggerScript) {
    FIELDS(interactionTriggerList);
}

std::vector<Ref<TriggerEventBaseClass>> MultipleInteractionTriggerScript::GetActiveTriggers() const {
    std::vector<Ref<TriggerEventBaseClass>> active;
    for (const Ref<TriggerEventBaseClass>& trigger : interactionTriggerList) {
        // Unset entries are skipped like inactive ones, so the result may be empty.
        if (trigger && trigger->object()->IsActive()) active.push_back(trigger);
    }
    return active;
}

void MultipleInteractionTriggerScript::OnStarted() {
    TriggerEventBaseClass::OnStarted();
    for (const Ref<TriggerEventBaseClass>& trigger : interactionTriggerList) {
        trigger->OnEnabledEvent.Add(this, &MultipleInteractionTriggerScript::ActiveTriggersChangedListener);
        trigger->OnDisabledEvent.Add(this, &MultipleInteractionTriggerScript::ActiveTriggersChangedListener);
    }
}

void MultipleInteractionTriggerScript::ActiveTriggersChangedListener() {
    if (!PlayerScript::HasInstance()) return;
    // Without a player there is no interaction to clear, hence the check before.
    PlayerScript::Instance()->playerInteractScript->ClearSceneObjectInteraction(Ref<Object>(object()));
}
