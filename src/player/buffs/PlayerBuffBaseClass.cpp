/*
 * Runs one timed buff: ActivateBuff sets the clock, UpdateTimer counts it down and calls
 * DeactivateBuff at the end, and listeners hear of each step through events.
 */
#include "player/buffs/PlayerBuffBaseClass.h"

#include "player/buffs/PlayerBuffUI.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(PlayerBuffBaseClass) {
    FIELDS(type, buffValuePercentage, defaultDuration, objToActivateWhenActive, OnBuffActivate, OnTimerUpdate,
           OnBuffDeactivate);
    OPERATIONS(ActivateBuff, DeactivateBuff);
}

void PlayerBuffBaseClass::ActivateBuff(float duration) {
    isActive = true;
    // A second call replaces the time left and adds nothing: with 50 seconds left, a new 60 gives
    // 60.
    timer = duration > 0 ? duration : defaultDuration;
    ShowObjects(true);
    // The icon reads Timer() at once, so the timer must be set before this.
    if (GameUIScreensManager::HasInstance()) {
        if (auto icons = GameUIScreensManager::Instance()->playerBuffUIManager) icons->ActivateIcon(type, this);
    }
    OnBuffActivate();
}

void PlayerBuffBaseClass::UpdateTimer() {
    if (!isActive) return;
    timer -= Time::Delta();
    OnTimerUpdate(std::max(timer, 0.f));
    if (timer <= 0) DeactivateBuff();
}

void PlayerBuffBaseClass::DeactivateBuff() {
    isActive = false;
    timer = 0;
    ShowObjects(false);
    OnBuffDeactivate();
}

void PlayerBuffBaseClass::ShowObjects(bool show) {
    for (const Ref<Object>& shown : objToActivateWhenActive) {
        if (shown) shown->SetActive(show);
    }
}
