/*
 * Runs the tutorial chapter by listening to the venue, the shops and the deliveries. OnStarted
 * subscribes once, and the handlers ask IsTurnOf first, so the same events pass without effect
 * when their step isn't current. A handler then completes its quest and often moves the on-screen
 * guide, which Highlight sets and FreeTheKeys clears. Steps about buying parts look at what the
 * player owns or has ordered instead of counting purchases.
 */
#include "story/StoryCh0SceneInstance.h"

#include "core/GameManager.h"
#include "engine/Tween.h"
#include "events/EventChanceSpawnStains.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/shop/OnlineShopScreen.h"
#include "player/PlayerScript.h"
#include "player/controller/InputManager.h"
#include "quests/QuestManager.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/UIUtilityManager.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScreen.h"
#include "venue/stations/LanoraTableScript.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "world/motorcycle/MotorcycleManager.h"

DESCRIBE(StoryCh0SceneInstance) {
    FIELDS(blockerQ2, objInteractionTaliQ3, q9AbisRakitPcTeleportPos, objAfterQ4, objAfterQ13, stainsQ5, motorIDToUnlock, firstParts);
    OPERATIONS(SetIsInTutorial, SetBlockerQ2, SetObjTaliQ3, SetObjAfterQ4, SetObjectsAfterQ13, SpawnStainQ5, OpenVenue,
               UnlockAndSpawnMotor, UnlockMotor, ShowPopUpQ2Gunting, ShowPopUpQ4Broom, ShowPopUpQ6Tokophee, ShowPopUpQ6ToQ7Silambat,
               ShowPopUpQ7Silambat, ShowPopUpQ8RakitPc, ShowPopUpUnlockRQ, LookForParcelsQ7);
}

void StoryCh0SceneInstance::OnStarted() {
    BaseStorySceneInstance::OnStarted();
    Ref<LanoraManager> venue = LanoraManager::Instance();
    venue->OnSetupComplete.Add(this, &StoryCh0SceneInstance::RakitSetupPcProgressQ9);
    venue->OnCustomerSeated.Add(this, &StoryCh0SceneInstance::CustomerSampeQ9);
    venue->OnBillingAccepted.Add(this, &StoryCh0SceneInstance::AccBillingProgressQ10);
    venue->OnCustomerGoesToPay.Add(this, &StoryCh0SceneInstance::CustDoneProgressQ11);
    venue->OnCustomerPaid.Add(this, &StoryCh0SceneInstance::AccBayarProgressQ12);
    OnlineDeliveryManager::Instance()->onItemTaken.Add(this, &StoryCh0SceneInstance::SiLambatTakeItemProgressQ7);
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    // The handlers below are tied to closing this screen and to paying in a shop; shops are
    // searched for under the screens' object.
    if (screens->pcOpScreen) screens->pcOpScreen->OnClosed.Add(this, &StoryCh0SceneInstance::ClosePcOpProgressQ6);
    for (const Ref<OnlineShopScreen>& shop : screens->object()->GetAllInChildren<OnlineShopScreen>(true)) {
        shop->onPaid.Add(this, &StoryCh0SceneInstance::BuyPcPartProgressQ6);
    }
}

void StoryCh0SceneInstance::InitializeStory(std::string questID) {
    if (isInitialized) return;
    bool isOver = QuestManager::Instance()->IsCompletedQuestClaimed("Story0-13");
    // Set before the base class goes on with the quest: without this flag IsTurnOf says no to each
    // step.
    SetIsInTutorial(!isOver);
    ActivateObjectsAfterChapterComplete(isOver);
    BaseStorySceneInstance::InitializeStory(questID);
}

/// A step is done by whatever happens elsewhere only while it is its turn.
bool StoryCh0SceneInstance::IsTurnOf(const char* quest) const {
    Ref<QuestManager> quests = QuestManager::Instance();
    // Being current isn't enough: a quest whose reward was claimed must not be done a second time
    // by a late event.
    return quests->isInTutorial && currQuestID == quest && !quests->IsCompletedQuestClaimed(quest);
}

// --- what is explained

void StoryCh0SceneInstance::Highlight(TutorialUIBlockerIDEnum control) {
    if (auto guide = GameUIScreensManager::Instance()->tutorialUIBlocker) guide->ActivateBlocker(control);
}

void StoryCh0SceneInstance::FreeTheKeys() {
    Ref<Gaitwork::InputManager> keys = Gaitwork::InputManager::Instance();
    // Any of these may be missing, hence the test for each. The guide is cleared too, so a handler
    // that wants a new highlight has to set it after this call.
    for (const Ref<InputAction>& action : {keys->toolWheelAction, keys->menuInputAction, keys->questJournalAction,
                                           keys->inventoryAction, keys->tabletAction}) {
        if (action) action->SetEnabled(true);
    }
    if (auto guide = GameUIScreensManager::Instance()->tutorialUIBlocker) guide->DeactivateBlocker();
}

void StoryCh0SceneInstance::ShowPopUpQ2Gunting() {
    Show(OneTimePopUpTypeEnum::Ch0Q2PopupGunting, [this] { Highlight(TutorialUIBlockerIDEnum::HighlightInventoryBtn); });
}
void StoryCh0SceneInstance::ShowPopUpQ4Broom() {
    Show(OneTimePopUpTypeEnum::Ch0Q4PopupSapu, [this] { Highlight(TutorialUIBlockerIDEnum::HighlightInventoryBtn); });
}
void StoryCh0SceneInstance::ShowPopUpQ6Tokophee() { Show(OneTimePopUpTypeEnum::Ch0Q6PopupTokophee); }
void StoryCh0SceneInstance::ShowPopUpQ6ToQ7Silambat() { Show(OneTimePopUpTypeEnum::Ch0Q6ToQ7PopupSilambat); }
void StoryCh0SceneInstance::ShowPopUpQ7Silambat() {
    Show(OneTimePopUpTypeEnum::Ch0Q7PopupSilambat, [this] {
        // The screen is opened first, then the guide is put on it.
        GameUIScreensManager::Instance()->OpenDeliveryScreen(nullptr);
        Highlight(TutorialUIBlockerIDEnum::Q7SilambatTakeItem);
    });
}
void StoryCh0SceneInstance::ShowPopUpQ8RakitPc() { Show(OneTimePopUpTypeEnum::Ch0Q8PopupRakitPC); }
void StoryCh0SceneInstance::ShowPopUpUnlockRQ() { Show(OneTimePopUpTypeEnum::RQUnlock); }

// --- things in the world

void StoryCh0SceneInstance::SetIsInTutorial(bool isInTutorial) { QuestManager::Instance()->isInTutorial = isInTutorial; }
void StoryCh0SceneInstance::SetBlockerQ2(bool isActive) {
    if (blockerQ2) blockerQ2->SetActive(isActive);
}
void StoryCh0SceneInstance::SetObjTaliQ3(bool isActive) { objInteractionTaliQ3->SetActive(isActive); }

void StoryCh0SceneInstance::SpawnStainQ5() {
    Ref<EventChanceSpawnStains> stains = LanoraManager::Instance()->spawnStainManager;
    // Has to be set before the spawn call, which is given no stains of its own.
    stains->tutorialStain = stainsQ5;
    stains->SpawnStainTutorial([self = Ref(this)] {
        // Called back from elsewhere, perhaps after this story is gone, so only a checked
        // reference is kept.
        if (self) self->CleanStainProgressQ5();
    });
}

void StoryCh0SceneInstance::OpenVenue() { LanoraManager::Instance()->SetIsLanoraOpen(true); }

void StoryCh0SceneInstance::UnlockMotor() {
    Ref<MotorcycleManager> garage = MotorcycleManager::Instance();
    // May be called again, also through UnlockAndSpawnMotor; a motorcycle already owned is left as
    // it is.
    if (!garage->IsMotorUnlocked(motorIDToUnlock)) garage->UnlockForFree(motorIDToUnlock);
}

void StoryCh0SceneInstance::UnlockAndSpawnMotor() {
    UnlockMotor();
    MotorcycleManager::Instance()->SpawnMotor(motorIDToUnlock, true);
}

// --- what the player does

void StoryCh0SceneInstance::CleanStainProgressQ5() {
    if (!IsTurnOf("Story0-5")) return;
    Ref<QuestManager> quests = QuestManager::Instance();
    // Progress goes to a started quest, so it is started here first.
    quests->StartQuest("Story0-5");
    quests->AddQuestProgress("Story0-5", 1);
    // With more stains to clean, the handler ends here, and the keys stay as they are until the
    // last one.
    if (!quests->IsQuestComplete("Story0-5")) return;
    FreeTheKeys();
    quests->ClaimCompletedQuest("Story0-5");
    StartEndingCutscene("Story0-5");
}

std::vector<Asset<BuildSystem::BuildItem>> StoryCh0SceneInstance::MissingParts() const {
    using Bag = InventoryManager::InventoryTypeEnum;
    // A copy, because parts are struck from it while firstParts must keep its order for the shop's
    // tabs.
    auto missing = firstParts;
    std::erase_if(missing, [](const Asset<BuildSystem::BuildItem>& part) {
        const std::string id = part->ItemID();
        Ref<InventoryManager> bags = InventoryManager::Instance();
        const auto& ordered = OnlineDeliveryManager::Instance()->DeliveryList();
        // A part counts as had in the bag, in the hand or still on its way. Without the
        // deliveries, one just paid for would be asked for again.
        return bags->HasItem(id, Bag::GlobalBag) || bags->HasItem(id, Bag::Hand) ||
               std::ranges::any_of(ordered, [&](const auto& each) { return each.item->ItemID() == id; });
    });
    return missing;
}

/// Shows where the next part is to be had. They stand in the order of the shop's tabs.
void StoryCh0SceneInstance::BuyPcPartProgressQ6() {
    if (!IsTurnOf("Story0-6")) return;
    auto missing = MissingParts();
    // Nothing left to buy: the guide points to the way out, and closing the screen completes the
    // quest.
    if (missing.empty()) return Highlight(TutorialUIBlockerIDEnum::Q6TokopheeExitBtn);
    constexpr TutorialUIBlockerIDEnum kTabs[] = {
        TutorialUIBlockerIDEnum::Q6TokopheePlusBtn,  TutorialUIBlockerIDEnum::Q6TokopheeTowerTab,
        TutorialUIBlockerIDEnum::Q6TokopheeKeyboardTab, TutorialUIBlockerIDEnum::Q6TokopheeMouseTab,
        TutorialUIBlockerIDEnum::Q6TokopheeChairTab, TutorialUIBlockerIDEnum::Q6TokopheeTableTab};
    // The place in firstParts picks the tab. If the parts at 2 and 4 are missing, the first of
    // them gives 2, the keyboard tab. A list longer than the tabs stays on the last one, 5.
    size_t next = size_t(std::ranges::find(firstParts, missing.front()) - firstParts.begin());
    Highlight(kTabs[std::min(next, std::size(kTabs) - 1)]);
}

/// Whoever spent the money on other things gets what is missing: nobody is stuck without a first PC.
void StoryCh0SceneInstance::ClosePcOpProgressQ6() {
    // Comes before the turn is checked, so closing the screen frees the keys in any step.
    FreeTheKeys();
    if (!IsTurnOf("Story0-6")) return;
    auto missing = MissingParts();
    if (missing.empty()) return StartAndAutoCompleteQuest("Story0-6");
    float needed = 0;
    // Adds up only the parts still missing, at their present buying price.
    for (const auto& part : missing) needed += part->ItemPrice().BuyPrice();
    Ref<GameManager> game = GameManager::Instance();
    // With 500 needed and 420 in hand, 80 is added. With 500 or more nothing is given, only a
    // reminder. Either way the quest stays open, and the next closing of the screen checks again.
    if (float lacks = needed - game->moneyLp(); lacks > 0) {
        game->AddCurrency(MoneyType::Lp, lacks, true);
        PopupTextManager::Instance()->topPopup->AddNotify("Story0-6-ivan-pays");
    } else {
        PopupTextManager::Instance()->topPopup->AddNotify("Story0-6-parts-missing");
    }
}

void StoryCh0SceneInstance::LookForParcelsQ7() { StartRoutine(LookForParcels()); }

/// They may have been fetched before anybody asked for it.
Routine StoryCh0SceneInstance::LookForParcels() {
    // Gives the step a second to settle before the same check that a fetched parcel makes.
    co_await Seconds(1);
    SiLambatTakeItemProgressQ7();
}

void StoryCh0SceneInstance::SiLambatTakeItemProgressQ7() {
    // Each parcel taken calls this, but only an empty list ends the step.
    if (!IsTurnOf("Story0-7.5") || !OnlineDeliveryManager::Instance()->DeliveryList().empty()) return;
    FreeTheKeys();
    // Closed before the quest completes, so that what follows doesn't start behind an open screen.
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    StartAndAutoCompleteQuest("Story0-7.5");
}

void StoryCh0SceneInstance::RakitSetupPcProgressQ9(Ref<LanoraTableScript>) {
    if (!IsTurnOf("Story0-9")) return;
    StartAndAutoCompleteQuest("Story0-9");
    constexpr float kLongest = 8;  // seconds: the guest may be held up
    // Keeps the player from walking off until the guest is there. CustomerSampeQ9 lets go when the
    // guest sits down; the timer does so after 8 seconds if that never comes.
    wait_ = PlayerHold(this, kWalk | kAct | kHud);
    Tween::Later(object(), kLongest, [this] { wait_.Release(); });
    // The move happens once the screen is dark, and the picture stays so for another second.
    UIUtilityManager::Instance()->FadeTransition({.onFadeInDone = [self = Ref(this)] { if (self) self->TeleportPlayer(self->q9AbisRakitPcTeleportPos); },
                                                  .fadeInDur = 0.5f,
                                                  .fadeOutStartDelay = 1,
                                                  .fadeOutDur = 0.5f});
    PopupTextManager::Instance()->topPopup->AddNotify("Story0-9-coming");
}

void StoryCh0SceneInstance::CustomerSampeQ9(Ref<CustomerScript>) {
    // Checks Story0-10, because the setup handler has completed Story0-9 by the time a guest sits
    // down. Nothing is completed here: that takes an accepted billing.
    if (!IsTurnOf("Story0-10")) return;
    wait_.Release();
    Show(OneTimePopUpTypeEnum::Ch0Q9PopupServeCust);
}

void StoryCh0SceneInstance::AccBillingProgressQ10(Ref<CustomerScript>) {
    if (!IsTurnOf("Story0-10")) return;
    StartAndAutoCompleteQuest("Story0-10");
    FreeTheKeys();
    // Has to follow FreeTheKeys, which would otherwise clear this highlight at once.
    Highlight(TutorialUIBlockerIDEnum::Q6TokopheeExitBtn);
}

void StoryCh0SceneInstance::CustDoneProgressQ11(Ref<CustomerScript>) {
    if (!IsTurnOf("Story0-11")) return;
    StartAndAutoCompleteQuest("Story0-11");
    // Explains the payment that AccBayarProgressQ12 waits for in the next step.
    Show(OneTimePopUpTypeEnum::Ch0Q12PopupCustBayar);
}

void StoryCh0SceneInstance::AccBayarProgressQ12(Ref<CustomerScript>) {
    // Payments outside this step, such as those of later guests, end here.
    if (!IsTurnOf("Story0-12")) return;
    StartAndAutoCompleteQuest("Story0-12");
}
