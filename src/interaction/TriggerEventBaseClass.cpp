#include "interaction/TriggerEventBaseClass.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "engine/render/Outline.h"
#include "player/PlayerScript.h"

DESCRIBE(TriggerEventBaseClass) {
    FIELDS(interactionNameStringID, interactionNameTextColor, sfxIdToPlayOnInteract, clearInteractionOnInteract,
           outline, levelRequirement);
    FIELD_AS(OnEnabledEvent, "OnEnabled");
    FIELD_AS(OnDisabledEvent, "OnDisabled");
    OPERATIONS(Execute, ChangeInteractionNameStringID);
}

void TriggerEventBaseClass::OnCreated() {
    if (!outline) outline = Get<Outline>();
}

void TriggerEventBaseClass::OnStarted() {
    if (!outline || !GameManager::HasInstance()) return;
    Ref<GameManager> game = GameManager::Instance();
    outline->color = game->interactionOutlineColor;
    outline->width = game->interactionOutlineWidth;
}

void TriggerEventBaseClass::OnDisabled() {
    OnDisabledEvent();
}

void TriggerEventBaseClass::Execute() {
    if (!sfxIdToPlayOnInteract.empty()) AudioManager::Instance()->PlaySFX(sfxIdToPlayOnInteract);
}

bool TriggerEventBaseClass::IsLevelRequirementMet() const {
    return levelRequirement < 1 || LevelXPManager::Instance()->IsRequiredLevelMet(levelRequirement);
}

void TriggerEventBaseClass::SetOutline(bool active) {
    if (!outline || !PlayerScript::HasInstance()) return;
    Ref<PlayerScript> player = PlayerScript::Instance();
    if (active && !player->IsF1ObjActive()) return;
    outline->FadeOutline(active);
    player->OnF1Toggle.Remove(this, &TriggerEventBaseClass::F1Listener);
    if (active) player->OnF1Toggle.Add(this, &TriggerEventBaseClass::F1Listener);
}

void TriggerEventBaseClass::F1Listener(bool active) {
    if (!active && outline && outline->IsEnabled()) SetOutline(false);
}
