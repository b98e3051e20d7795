#include "interaction/tools/StainTargetInteractBroom.h"

#include "core/LevelXPManager.h"
#include "engine/physics/Collider.h"
#include "engine/Random.h"
#include "engine/ui/Image.h"
#include "quests/QuestManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(StainTargetInteractBroom) {
    FIELDS(icon, iconsSprites, OnCleaned);
}

namespace {

/// Quests that ask for sweeping, and the one that must have been claimed before each.
constexpr std::pair<const char*, const char*> kSweepingQuests[] = {{"mobile-2", "mobile-1"},
                                                                   {"mobile-2-3", "mobile-2-2"},
                                                                   {"mobile-3-3", "mobile-3-2"},
                                                                   {"grob-2", "grob-1"},
                                                                   {"arcade-dlc-mobile-6", "arcade-dlc-mobile-5"}};

}  // namespace

void StainTargetInteractBroom::OnEnabled() {
    if (icon && !iconsSprites.empty()) icon->sprite = iconsSprites[size_t(Random::Range(0, int(iconsSprites.size())))];
    if (Ref<Collider> collider = Get<Collider>()) collider->SetEnabled(true);
}

void StainTargetInteractBroom::Interacted(std::optional<int>) {
    bool inTutorial = false;
    if (QuestManager::HasInstance()) {
        Ref<QuestManager> quests = QuestManager::Instance();
        inTutorial = quests->isInTutorial;
        for (auto [step, previous] : kSweepingQuests) {
            if (!quests->IsCompletedQuestClaimed(step) && quests->IsCompletedQuestClaimed(previous)) {
                quests->AddQuestProgress(step, 1);
            }
        }
    }
    if (!inTutorial) LevelXPManager::Instance()->AddXP(1);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Stain, 1);
    object()->SetActive(false);
    OnCleaned();
    OnCleaned.RemoveListeners();
}
