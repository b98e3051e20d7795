/*
 * Leads from talking to the trainer to the lifting. Interact picks a talk according to the day,
 * the player's health and money; the events of that talk then take the payment, move the player
 * and start the game. While the game is open, a hold keeps the player still and the trigger is
 * off, until the closing events call ResetState and SetInteractionTrigger.
 */
#include "minigames/gym/NPCGym.h"

#include <fmt/core.h>

#include "core/GameManager.h"
#include "minigames/gym/InteractedGymNPC.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "ui/PopupTextManager.h"

DESCRIBE(NPCGym) {
    FIELDS(dialogScript, dumbellGym, playerPos, interactionTrigger);
    OPERATIONS(Interact, GivePayment, TeleportToDumbell, ExecuteMiniGame, SetInteractionTrigger, ResetState);
}

void NPCGym::Interact() {
    if (QuestManager::IsTutorialRunning()) {
        PopupTextManager::Instance()->topPopup->AddNotify("finish-tutorial-first");
    } else {
        CheckAndStartDialogue();
    }
}

void NPCGym::CheckAndStartDialogue() {
    const std::vector<std::string>& doneToday = OfflineDataManager::Instance()->dailyStringList;
    Ref<PlayerHealthSystem> health = PlayerScript::Instance()->playerHealth;
    const int payment = dumbellGym->payment;
    const std::vector<SubstituteText> price{{"{money}", fmt::format("{} Lp", payment)}};
    // The order decides: somebody who has trained today or reached the limit hears that, however
    // much money there is.
    if (std::find(doneToday.begin(), doneToday.end(), dumbellGym->id) != doneToday.end()) {
        dialogScript->StartStartingCutscene("npc-gym-maaf-dialogue");
    } else if (health->maxHealthPoint() >= health->maxHealthPointLimit()) {
        dialogScript->StartStartingCutscene("npc-gym-temp-limit-dialogue");
    } else if (GameManager::Instance()->moneyLp() >= float(payment)) {
        dialogScript->StartStartingCutscene("npc-gym-dialogue", {.substitutions = price});
    } else {
        dialogScript->StartStartingCutscene("npc-gym-nomoney-dialogue", {.substitutions = price});
    }
}

void NPCGym::GivePayment(int pay) {
    // pay only says whether it costs anything; the amount is the payment named in the talk.
    if (pay != 0) GameManager::Instance()->ReduceCurrency(MoneyType::Lp, float(dumbellGym->payment), false);
}

void NPCGym::TeleportToDumbell() {
    PlayerScript::Instance()->TeleportPlayer(playerPos->Position(), playerPos->EulerAngles(), true, true);
}

void NPCGym::ExecuteMiniGame() {
    // If the game doesn't open, both steps are taken back below, or the player would stay held.
    SetInteractionTrigger(false);
    ResetState(true);
    if (dumbellGym->Execute()) return;
    ResetState(false);
    SetInteractionTrigger(true);
}

void NPCGym::SetInteractionTrigger(bool active) {
    if (interactionTrigger) interactionTrigger->SetActive(active);
}

void NPCGym::ResetState(bool isPlayerOnMiniGame) {
    hold_ = isPlayerOnMiniGame ? PlayerHold(this, kWalk | kLook | kAct | kHands | kHud | kPointer) : PlayerHold();
}
