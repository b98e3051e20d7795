/*
 * Sells a change of looks: StartDialogue picks the talk by the player's money, an answer opens the
 * wardrobe, and the price is taken only when the wardrobe reports a confirmed choice.
 */
#include "items/keepers/NPCTokoKosmetik.h"

#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "items/keepers/Counter.h"
#include "items/wardrobe/UIWardrobe.h"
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
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Event<>& confirmed = screens->uiWardrobe.As<UIWardrobe>()->onConfirmed;
    // The wardrobe may be opened many times; without the removal each opening would add another
    // charge to a single confirmation.
    confirmed.Remove(this, &NPCTokoKosmetik::TakeMoney);
    confirmed.Add(this, &NPCTokoKosmetik::TakeMoney);
    screens->OpenWardrobeScreen();
}

void NPCTokoKosmetik::TakeMoney() {
    // The sound is tied to the payment: if the money can't be taken, nothing is heard.
    if (GameManager::Instance()->ReduceCurrency(MoneyType::Lp, changeCost, false)) AudioManager::Instance()->PlaySFX("Buy");
}

void NPCTokoKosmetik::ReceiveEasterEggItem() {
    // Does nothing in a scene without the easter egg.
    if (EasterEggLubang::HasInstance()) EasterEggLubang::Instance()->GiveItem();
}
