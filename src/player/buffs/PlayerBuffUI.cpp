/*
 * Ties HUD icons to running buffs. The manager gives a buff to the first icon of its type; the
 * icon then follows the buff's timer event and hides on its end event.
 */
#include "player/buffs/PlayerBuffUI.h"

#include "engine/ui/Text.h"

DESCRIBE(PlayerBuffUIIcon) {
    FIELDS(type, timerText);
}
DESCRIBE(PlayerBuffUIManager) {
    FIELDS(icons);
}

void PlayerBuffUIIcon::Activate(const Ref<PlayerBuffBaseClass>& buff) {
    // A buff that starts over comes here again, so the old subscriptions go first; otherwise they
    // would pile up.
    Deactivate();
    buffClass = buff;
    object()->SetActive(true);
    UpdateUI(buff->Timer());
    buff->OnTimerUpdate.Add(this, &PlayerBuffUIIcon::UpdateUI);
    buff->OnBuffDeactivate.Add(this, &PlayerBuffUIIcon::Deactivate);
}

void PlayerBuffUIIcon::UpdateUI(float timer) {
    // Cuts off the fraction: 75.9 shows as 01:15, and during the last second it reads 00:00.
    int seconds = int(timer);
    timerText->text = fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}

void PlayerBuffUIIcon::Deactivate() {
    if (buffClass) {
        buffClass->OnTimerUpdate.Remove(this, &PlayerBuffUIIcon::UpdateUI);
        buffClass->OnBuffDeactivate.Remove(this, &PlayerBuffUIIcon::Deactivate);
        buffClass = nullptr;
    }
    object()->SetActive(false);
}

void PlayerBuffUIManager::OnStarted() {
    // One that runs already, since before this scene, stays.
    for (const Ref<PlayerBuffUIIcon>& icon : icons) icon->object()->SetActive(icon->IsShowing());
}

void PlayerBuffUIManager::ActivateIcon(PlayerBuffTypeEnum type, const Ref<PlayerBuffBaseClass>& buffClass) {
    for (const Ref<PlayerBuffUIIcon>& icon : icons) {
        if (icon->type == type) return icon->Activate(buffClass);
    }
}
