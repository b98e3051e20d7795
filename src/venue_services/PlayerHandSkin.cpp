/*
 * Sets the bracelets and the skin colour on one hand model. The bracelets wait for the game to be
 * initialized, while a colour can be set at any time and falls back to the saved one.
 */
#include "venue_services/PlayerHandSkin.h"

#include "core/GameManager.h"
#include "engine/animation/Outfit.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "venue_services/PlayerHandChangeSystem.h"

DESCRIBE(PlayerHandSkin) {
    FIELDS(CloverBracelet, FightingBracelet);
    OPERATIONS(isUsingCloverBracelete, isUsingFightingBracelet);
}

void PlayerHandSkin::OnStarted() {
    // With no GameManager there is nothing to wait for, and both bracelets are hidden at once.
    if (!GameManager::HasInstance()) {
        isUsingCloverBracelete(false);
        isUsingFightingBracelet(false);
        return;
    }
    GameManager::WaitUntilInitialize(this, [this] {
        isUsingCloverBracelete(true);
        isUsingFightingBracelet(true);
    });
}

void PlayerHandSkin::Show(const Ref<Object>& bracelet, bool on) {
    if (bracelet) bracelet->SetActive(on);
}

void PlayerHandSkin::ChangeSkinColor(std::string color) {
    // The fallback needs the player's list of colours. Without a player the colour stays empty and
    // the outfit is left as it is.
    if (color.empty() && PlayerScript::HasInstance()) {
        if (Ref<PlayerHandChangeSystem> hands = PlayerScript::Instance()->playerHandChangeSystem) {
            color = FindSkinColor(hands->skinMaterial, OfflineDataManager::Instance()->skinColorIdx);
        }
    }
    Ref<Outfit> outfit = Get<Outfit>();
    if (!color.empty() && outfit) outfit->SetColor("skin", color);
}
