#include "items/keepers/NPCTokoKosmetik.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "items/keepers/Counter.h"
#include "ui/GameUIScreensManager.h"
#include "world/eastereggs/EasterEggLubang.h"

DESCRIBE(NPCTokoKosmetik) {
    FIELDS(dialogScript, changeCost, dialogueID, noMoneyDialogueID);
    OPERATIONS(StartDialogue, OpenWardrobeUI, ReceiveEasterEggItem);
}

void NPCTokoKosmetik::StartDialogue() {
    CutsceneCalls calls;
    calls.substitutions = {{"{money}", std::to_string(int(changeCost))}};
    bool canPay = GameManager::Instance()->moneyLp() > changeCost;
    Counter::Talk(dialogScript, canPay ? dialogueID : noMoneyDialogueID, calls);
}

void NPCTokoKosmetik::OpenWardrobeUI() {
    if (!GameManager::Instance()->ReduceCurrency(MoneyType::Lp, changeCost, true)) return;
    AudioManager::Instance()->PlaySFX("Buy");
    GameUIScreensManager::Instance()->OpenWardrobeScreen();
}

void NPCTokoKosmetik::ReceiveEasterEggItem() {
    if (EasterEggLubang::HasInstance()) EasterEggLubang::Instance()->GiveItem();
}
