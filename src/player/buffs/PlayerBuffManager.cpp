/*
 * Hands calls on to the buffs in buffsList: the start and the countdown go to each, an activation
 * only to the first of its type.
 */
#include "player/buffs/PlayerBuffManager.h"

#include "core/scenes/SceneLoadManager.h"

DESCRIBE(PlayerBuffManager) {
    FIELDS(buffsList);
}

void PlayerBuffManager::OnStarted() {
    for (const Ref<PlayerBuffBaseClass>& buff : buffsList) buff->OnStart();
}

void PlayerBuffManager::OnUpdate() {
    if (SceneLoadManager::IsInLoading()) return;
    for (const Ref<PlayerBuffBaseClass>& buff : buffsList) buff->UpdateTimer();
}

void PlayerBuffManager::ActivateBuff(PlayerBuffTypeEnum type, float duration) {
    for (const Ref<PlayerBuffBaseClass>& buff : buffsList) {
        if (buff->type == type) return buff->ActivateBuff(duration);
    }
}

float PlayerBuffManager::Factor(PlayerBuffTypeEnum type) const {
    float factor = 1;
    for (const Ref<PlayerBuffBaseClass>& buff : buffsList) {
        // Percentages multiply instead of adding up: running buffs of 20 and 50 give 1.2 * 1.5 =
        // 1.8.
        if (buff->type == type && buff->IsActive()) factor *= 1 + buff->buffValuePercentage / 100;
    }
    return factor;
}
