/*
 * Draws the level, the progress bar and the mark for the maximum once at the start, then again at
 * each XP event.
 */
#include "core/LevelXPUI.h"

#include <fmt/core.h>

#include "core/LevelXPManager.h"

DESCRIBE(LevelXPUI) {
    FIELDS(lvlText, xpBar, xpProgressText, _maxLvel);
}

void LevelXPUI::OnStarted() {
    if (!LevelXPManager::HasInstance()) return;
    Refresh(0);
    LevelXPManager::Instance()->OnXPChanged.Add(this, &LevelXPUI::Refresh);
}

// The event's value is ignored; all is read from the manager.
void LevelXPUI::Refresh(float) {
    Ref<LevelXPManager> level = LevelXPManager::Instance();
    lvlText->text = fmt::format("Lvl {}", level->currPlayerLevel);
    // At least 1, since a level that requires 0 XP would divide by zero.
    xpBar->SetValue(level->currXPThisLevel / float(std::max(1, level->currXPRequired)));
    xpProgressText->text = fmt::format("{}/{}", level->GetCurrXPForCurrLvl(), level->currXPRequired);
    _maxLvel->SetActive(level->IsCurrXPMaxed());
}
