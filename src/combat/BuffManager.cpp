/*
 * Runs timed effects on one enemy. ActivateBuff starts an entry from buffList, OnUpdate counts it
 * down, and SetEffect switches what it does to the target on and off.
 */
#include "combat/BuffManager.h"

#include "combat/EnemyBaseClass.h"

DESCRIBE(Buff) {
    FIELDS(type, alwaysActive, duration);
}
DESCRIBE(BuffManager) {
    FIELDS(buffedTarget, buffList);
    OPERATIONS(RemoveAllBuff);
}

void BuffManager::SetEffect(BuffType type, bool on) {
    if (type == BuffType::Invincibility) buffedTarget->SetInvincible(on);
}

void BuffManager::ActivateBuff(BuffType type, std::function<void()> onBuffRemoved) {
    auto buff = std::ranges::find(buffList, type, &Buff::type);
    if (buff == buffList.end()) return log::Error("{}: has no such buff", object()->PathName());
    // Overwriting drops the former callback uncalled. A counter of 0 is skipped by OnUpdate, so
    // such a buff stays until RemoveAllBuff.
    running_[type] = {buff->alwaysActive ? 0 : buff->duration, std::move(onBuffRemoved)};
    SetEffect(type, true);
}

void BuffManager::RemoveAllBuff() {
    for (const Buff& buff : buffList) SetEffect(buff.type, false);
    running_.clear();
}

void BuffManager::OnUpdate() {
    for (const Buff& buff : buffList) {
        auto found = running_.find(buff.type);
        if (found == running_.end() || found->second.counter <= 0) continue;
        found->second.counter -= Time::Delta();
        if (found->second.counter > 0) continue;
        // Moved out before erase destroys it, and called last, so that it may activate the same
        // buff again without losing it.
        std::function<void()> removed = std::move(found->second.onBuffRemoved);
        running_.erase(found);
        SetEffect(buff.type, false);
        if (removed) removed();
    }
}
