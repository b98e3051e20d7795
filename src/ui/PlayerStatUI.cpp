/*
 * Fills the health and XP widgets of the HUD from the health system and the level manager. Once
 * GameManager is ready, OnStarted draws each part by hand and then subscribes to its changes, as
 * the events only tell of later ones. Both update methods read the current values afresh and keep
 * nothing.
 */
#include "ui/PlayerStatUI.h"

#include <fmt/core.h>

#include <cmath>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"

DESCRIBE(PlayerStatUI) {
    FIELDS(healtPointSlide, healthText, expSlider, lvlText, xpProgressText, maxLevelText);
}

void PlayerStatUI::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        if (LevelXPManager::HasInstance()) {
            UpdateXPVisual();
            LevelXPManager::Instance()->OnXPChanged.Add(this, &PlayerStatUI::UpdateXPVisual);
        }
        if (PlayerScript::HasInstance() && PlayerScript::Instance()->playerHealth) {
            UpdateHPVisual();
            Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
            health->onHealthValueChange.Add(this, &PlayerStatUI::UpdateHPVisual);
            health->onMaxHealthValueChange.Add(this, &PlayerStatUI::UpdateHPVisual);
        }
    });
}

void PlayerStatUI::UpdateHPVisual() {
    if (!healtPointSlide || !healthText) return;
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    // Rounded up, so that any health above zero shows as at least 1: 0.3 of 100 gives 1, and 0.01
    // on the bar.
    float points = std::ceil(health->healthPoint()), most = health->maxHealthPoint();
    healtPointSlide->SetValue(points / most);
    healthText->text = fmt::format("{}/{}", points, most);
}

void PlayerStatUI::UpdateXPVisual(float) {
    Ref<LevelXPManager> level = LevelXPManager::Instance();
    lvlText->text = fmt::format("{}", level->currPlayerLevel);
    // At least 1, so that a requirement of 0 is never a divisor.
    expSlider->SetValue(level->currXPThisLevel / float(std::max(1, level->currXPRequired)));
    bool isMaxed = level->IsCurrXPMaxed();
    maxLevelText->SetActive(isMaxed);
    xpProgressText->object()->SetActive(!isMaxed);
    // Rounded down, so that the text doesn't reach the requirement early: 119.9 of 120 shows as
    // 119.
    xpProgressText->text = fmt::format("{}/{}", std::floor(level->currXPThisLevel), level->currXPRequired);
}
