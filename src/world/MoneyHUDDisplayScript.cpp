/*
 * Shows three currencies on the HUD and keeps their texts current. Init subscribes the setters to
 * GameManager's change events, and later amounts arrive through those. AnimOpen picks the visible
 * panels and plays the opening animation; AnimClose plays the closing one and leaves the choice of
 * panels as it was.
 */
#include "world/MoneyHUDDisplayScript.h"

#include <algorithm>

#include "core/GameManager.h"
#include "core/animation/AnimationOpenClose.h"

DESCRIBE(MoneyHUDDisplayScript) {
    FIELDS(moneyDisplay, crystelDisplay, ticketDisplay, moneyText, crystalText, ticketText, anim);
    OPERATIONS(AnimClose);
}

void MoneyHUDDisplayScript::Init() {
    Ref<GameManager> game = GameManager::Instance();
    game->OnLpChange.Add(this, &MoneyHUDDisplayScript::SetMoneyText);
    game->OnCrystalChange.Add(this, &MoneyHUDDisplayScript::SetCrystalText);
    game->OnTicketChange.Add(this, &MoneyHUDDisplayScript::SetTicketText);
    // The events tell of changes, so the amounts the player already has are read once here.
    Refresh();
}

void MoneyHUDDisplayScript::Refresh() {
    Ref<GameManager> game = GameManager::Instance();
    SetMoneyText(game->moneyLp());
    SetCrystalText(game->moneyCrystal());
    SetTicketText(game->moneyTicket());
}

static void Write(const Ref<Text>& label, MoneyType type, float amount) {
    if (label) label->text = GameManager::Instance()->GetFormattedCurrency(type, amount, false);
}

void MoneyHUDDisplayScript::SetMoneyText(float val) { Write(moneyText, MoneyType::Lp, val); }
void MoneyHUDDisplayScript::SetCrystalText(float val) { Write(crystalText, MoneyType::Crystal, val); }
void MoneyHUDDisplayScript::SetTicketText(float val) { Write(ticketText, MoneyType::Ticket, val); }

void MoneyHUDDisplayScript::SetDisplay(const std::vector<MoneyType>& type) {
    auto show = [&](const Ref<Object>& panel, MoneyType money) {
        // Panels missing from the list are hidden: with Lp alone the other two go, and an empty
        // list hides all three.
        if (panel) panel->SetActive(std::find(type.begin(), type.end(), money) != type.end());
    };
    show(moneyDisplay, MoneyType::Lp);
    show(crystelDisplay, MoneyType::Crystal);
    show(ticketDisplay, MoneyType::Ticket);
}

void MoneyHUDDisplayScript::AnimOpen(const std::vector<MoneyType>& type) {
    // Panels and texts are set first, so the animation opens on the right content.
    SetDisplay(type);
    Refresh();
    anim->ButtonAnimationOpen();
}

void MoneyHUDDisplayScript::AnimClose() {
    anim->ButtonAnimationClose();
}
