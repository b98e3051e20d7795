/*
 * Gives usable world objects their shared behaviour: outline colours from the game manager, a
 * sound on use, a level check and a clean withdrawal when disabled. A subclass adds its own action
 * by overriding Execute.
 */
#include "interaction/TriggerEventBaseClass.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "player/PlayerInteractScript.h"
#include "player/PlayerScript.h"

DESCRIBE(TriggerEventBaseClass) {
    FIELDS(interactionNameStringID, interactionNameTextColor, sfxIdToPlayOnInteract, clearInteractionOnInteract,
           levelRequirement);
    FIELD_AS(OnEnabledEvent, "OnEnabled");
    FIELD_AS(OnDisabledEvent, "OnDisabled");
    OPERATIONS(Execute, ChangeInteractionNameStringID);
}

void TriggerEventBaseClass::OnStarted() {
    if (!GameManager::HasInstance()) return;
    Ref<GameManager> game = GameManager::Instance();
    SetOutlineLook(game->interactionOutlineColor, game->interactionOutlineWidth);
}

void TriggerEventBaseClass::OnDisabled() {
    // The probe lets go of this trigger before the event runs, so listeners find it already
    // withdrawn.
    if (PlayerScript::HasInstance()) {
        Ref<PlayerInteractScript> probe = PlayerScript::Instance()->playerInteractScript;
        if (probe) {
            probe->ClearTriggerEvent(Ref<TriggerEventBaseClass>(this));
            probe->ClearSceneObjectInteraction(Ref<Object>(object()));  // it may be back before the player looks away
        }
    }
    OnDisabledEvent();
}

void TriggerEventBaseClass::Execute() {
    if (!sfxIdToPlayOnInteract.empty()) AudioManager::Instance()->PlaySFX(sfxIdToPlayOnInteract);
}

bool TriggerEventBaseClass::IsLevelRequirementMet() const {
    // At 0 or less the level manager isn't asked at all, so such a trigger works in a scene
    // without one.
    return levelRequirement < 1 || LevelXPManager::Instance()->IsRequiredLevelMet(levelRequirement);
}
