/*
 * Cuts what the scissors are aimed at, and lets the thing being cut refuse a tool of too low a
 * tier. The damage travels from the tool through Interacted to the listeners of OnInteract.
 */
#include "interaction/tools/Gunting.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/sound/AudioManager.h"
#include "ui/PopupTextManager.h"

DESCRIBE(Gunting) {
    FIELDS(damage);
}

DESCRIBE(GuntingInteractable) {
    FIELDS(useMinLevel, minLevelToolType, minToolLevelToInteract, OnInteract);
}

void Gunting::CheckRaycastAndInteract() {
    Ref<TargetInteractablePickableBaseClass> target = Target();
    if (!target) return;
    target->Interacted(damage);
    if (!audioID.empty()) AudioManager::Instance()->PlaySFX(audioID);
}

void GuntingInteractable::Interacted(std::optional<int> damage) {
    // Tiers count from 0 but are shown from 1: with a minimum of 2, a tool of tier 1 is refused
    // and the message asks for level 3.
    if (useMinLevel && ToolsManager::Instance()->GetToolCurrTier(minLevelToolType) < minToolLevelToInteract) {
        PopupTextManager::Instance()->topPopup->AddNotify(
            "popup-tool-level-not-met", "", true, {}, 3,
            {{"{tool-name}", LanguageLibraryManager::GetText("tool-" + EnumName(minLevelToolType))},
             {"{min-level}", std::to_string(minToolLevelToInteract + 1)}});
        return;
    }
    OnInteract(damage.value_or(0));
}
