/*
 * Shows the amount won in a pop-up and passes its OK button on to the game, which Init must have
 * set first.
 */
#include "minigames/casino/casiyes/CasiyesScore.h"

#include <fmt/core.h>

#include "engine/ui/Text.h"
#include "minigames/casino/casiyes/CasiyesMiniGame.h"
#include "ui/OpenClosePopUp.h"

DESCRIBE(CasiyesScore) {
    FIELDS(panel, amountText);
    OPERATIONS(OnClickOK);
}

void CasiyesScore::Init(const Ref<CasiyesMiniGame>& newGame) {
    game = newGame;
    panel->object()->SetActive(false);
}

void CasiyesScore::ShowPanel(int amount) {
    amountText->text = fmt::format("{}", amount);
    panel->OpenMenu();
}

void CasiyesScore::HidePanel() {
    // Resetting a round calls this even when the panel isn't open.
    if (panel->object()->IsActive()) panel->CloseMenu();
}

void CasiyesScore::OnClickOK() { game->OnOKClick(); }
