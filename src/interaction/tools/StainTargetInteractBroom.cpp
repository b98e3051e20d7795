/*
 * Credits a swept stain to quests, XP and achievements, then hides it. It is deactivated and not
 * destroyed, so enabling it again brings it back with a newly drawn icon.
 */
#include "interaction/tools/StainTargetInteractBroom.h"

#include "core/LevelXPManager.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "engine/ui/Image.h"
#include "quests/QuestManager.h"
#include "world/achievements/AchievementManager.h"

static const Deed kSwept("stain-swept");

DESCRIBE(StainTargetInteractBroom) {
    FIELDS(icon, iconsSprites, OnCleaned);
}

void StainTargetInteractBroom::OnEnabled() {
    if (icon && !iconsSprites.empty()) icon->sprite = iconsSprites[size_t(Random::Range(0, int(iconsSprites.size())))];
    if (Ref<Collider> collider = Get<Collider>()) collider->SetEnabled(true);
}

void StainTargetInteractBroom::Interacted(std::optional<int>) {
    QuestManager::ReportDeed(kSwept);
    // Sweeping during the tutorial gives no XP, but still counts for quests and achievements.
    if (!QuestManager::IsTutorialRunning()) LevelXPManager::Instance()->AddXP(1);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Stain, 1);
    object()->SetActive(false);
    OnCleaned();
    // A stain that is used again must not call the listeners of its previous use.
    OnCleaned.RemoveListeners();
}
