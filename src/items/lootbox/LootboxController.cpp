/*
 * Sells spins of a loot box, gives out the rewards and then plays the show for them. A purchase
 * goes from BuySpinOnClick through ConfirmBuy and TryBuy to TrySpin, which draws, rewards, charges
 * and saves before the reel moves. From there the reel's completion event drives the show, one run
 * per drawn reward, up to ShowWin and ClaimItem. _selectedIndexes holds the draws and
 * _currentIndex the one being shown, and the exits stay locked until the win is claimed or the
 * object is disabled.
 */
#include "items/lootbox/LootboxController.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/Tween.h"
#include "game/GameInputManager.h"
#include "items/InventoryManager.h"
#include "items/lootbox/CaseItemBase.h"
#include "items/lootbox/CaseOpeningVisualController.h"
#include "items/lootbox/ClaimPanel.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/widgets/UISinglePopUpConfirmation.h"
#include "venue/PcOpScreen.h"

DESCRIBE(LootboxController) {
    FIELDS(claimPanel, buyPanel, delayShowWinDuration, blackBG, spinBtn, spinBtn2, freeBtn, infoBtn, pointer, closeBtn, blocker, infoPanel,
           infoTemplate, infoParent, canSpinAmount, isEnterInventory, tipsText);
    OPERATIONS(BuySpinOnClick, ConfirmBuy, TryBuy, ClaimItem, CreateInfoList);
}

// Seconds of real time.
static constexpr float kFurtherRun = 2;
// Has to stay below kFurtherRun. The panel then closes halfway through the next run; if it took
// longer, the close would hit the following result, and its id in _nextStep would already be
// overwritten.
static constexpr float kResultShown = 1;

void LootboxController::OnCreated() {
    if (!caseOpeningVisualController) caseOpeningVisualController = object()->Get<CaseOpeningVisualController>();
    // Further runs raise these events too, so the handlers serve single and tenfold spins alike.
    caseOpeningVisualController->OnAnimationStart.Add(this, &LootboxController::OnAnimationStart);
    caseOpeningVisualController->OnAnimationComplete.Add(this, &LootboxController::OnAnimationComplete);
}

void LootboxController::OnEnabled() {
    ShowResting(true);
    claimPanel->object()->SetActive(false);
    infoPanel->object()->SetActive(false);
    buyPanel->object()->SetActive(false);
}

void LootboxController::OnDisabled() {
    if (!IsSpinning() || !caseOpeningVisualController) return;  // the latter: all screens end, with the game
    // Cutting the show short costs the player nothing, since TrySpin has already given and saved
    // the rewards. Both the reel and the pending step must end, or a panel would still open or
    // close later.
    caseOpeningVisualController->Stop();
    Tween::Cancel(_nextStep);
    _selectedIndexes.clear();
    LockExits(false);
}

void LootboxController::ShowResting(bool resting) {
    blocker->SetActive(!resting);
    pointer->SetActive(!resting);
    blackBG->SetActive(resting);
    infoBtn->SetActive(resting);
    // The box may not be chosen yet when OnEnabled calls this. At a price of 0 all the spin
    // buttons stay hidden, the free one included.
    bool isForSale = resting && caseConfig && caseConfig->buyPrice > 0;
    spinBtn->SetActive(isForSale);
    freeBtn->SetActive(isForSale);
    spinBtn2->SetActive(isForSale && canSpinAmount);
}

void LootboxController::LockExits(bool locked) {
    GameInputManager::Instance()->SetIsEscapeDisabled(locked);
    if (closeBtn) closeBtn->SetActive(!locked);
    if (Ref<PcOpScreen> screen = GameUIScreensManager::Instance()->pcOpScreen) screen->DisableExit(locked);
}

void LootboxController::ShowCase(const Asset<CaseConfig>& box) {
    caseConfig = box;
    // caseConfig must be set by now: SetUpCase fills the reel from it, and ShowResting reads its
    // price.
    SetUpCase();
    ShowResting(true);
    tipsText->object()->SetActive(box->GivesTickets());
    tipsText->SetStringIDText("lootbox_tips_desc", {"{value}", fmt::format("{}", box->receiveStarValue)});
}

// --- buying

void LootboxController::BuySpinOnClick(bool onlyOne) {
    // Kept for ConfirmBuy, which gets no amount of its own. Nothing is charged until the player
    // confirms.
    _amountAsked = onlyOne ? 1 : 10;
    std::string what = fmt::format("{} {}x", LanguageLibraryManager::GetText(caseConfig->caseNameID), _amountAsked);
    buyPanel->descText->SetSubText({"{itemName}", what});
    buyPanel->priceText->text = TextFormat::CurrencyDigit(caseConfig->buyPrice * _amountAsked);
    buyPanel->priceIcon->SetSprite(GameManager::Instance()->GetSpriteCurrency(caseConfig->moneyType));
    buyPanel->object()->Get<OpenClosePopUp>()->OpenMenu();
}

void LootboxController::ConfirmBuy() {
    buyPanel->object()->Get<OpenClosePopUp>()->CloseMenu();
    TryBuy(_amountAsked);
}

void LootboxController::TryBuy(int val) {
    if (IsSpinning()) return;  // a second tap on the closing question
    using Bag = InventoryManager::InventoryTypeEnum;
    // Asks for room for all the spins at once, so ten need ten places, and only when the rewards
    // go into the inventory.
    if (isEnterInventory && InventoryManager::Instance()->CheckInventoryIsFull(Bag::GlobalBag, val)) {
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    }
    if (!caseConfig->CheckPurchasedMoney(GameManager::Instance()->GetCurrency(caseConfig->moneyType), val)) {
        return PopupTextManager::Instance()->Refuse("popup-no-money");
    }
    TrySpin(val);
}

void LootboxController::TrySpin(int val, bool isFree) {
    if (IsSpinning()) return;
    // All draws are made before anything is given or charged, so a failed one can simply be
    // dropped.
    for (int i = 0; i < val; ++i) {
        int drawn = PickItem();
        if (drawn < 0) return _selectedIndexes.clear();  // an empty box costs nothing
        _selectedIndexes.push_back(drawn);
    }
    Ref<GameManager> game = GameManager::Instance();
    // A free spin earns tickets as well. With a value of 2, ten spins bring 20.
    if (caseConfig->GivesTickets()) game->AddCurrency(MoneyType::Ticket, caseConfig->receiveStarValue * float(val), false);
    for (size_t i = 0; i < _selectedIndexes.size(); ++i) Result(i).ReceiveReward(false);
    if (!isFree) game->ReduceCurrency(caseConfig->moneyType, float(caseConfig->buyPrice * val), false);
    // Saving after both the rewards and the charge keeps them together in one save.
    OfflineDataManager::Instance()->SaveAllData(caseConfig->moneyType == MoneyType::Crystal);

    LockExits(true);
    ShowResting(false);
    AudioManager::Instance()->PlaySFX("Buy Lootbox");
    _currentIndex = 0;
    // The first run takes the box's own time, the later ones kFurtherRun: at 2 seconds each, ten
    // spins run for 20.
    caseOpeningVisualController->PlayCaseOpening(_selectedIndexes.front(), caseConfig->spinDur);
}

// --- the show

void LootboxController::OnAnimationStart() { AudioManager::Instance()->PlaySFX("Spin Lootbox"); }

void LootboxController::OnAnimationComplete() {
    if (!IsSpinning()) return;
    // The last result waits for ShowWin, where the player has to claim it. Earlier ones appear
    // without a button and close by themselves while the reel already runs on.
    if (_currentIndex + 1 == _selectedIndexes.size()) {
        _nextStep = Tween::Later(object(), delayShowWinDuration, [this] { ShowWin(); }).RealTime().Id();
        return;
    }
    claimPanel->Setup(Result(_currentIndex), false);
    claimPanel->OpenMenu();
    _nextStep = Tween::Later(object(), kResultShown, [this] { claimPanel->CloseMenu(); }).RealTime().Id();
    // The index moves on here, after Setup has read the result just reached.
    caseOpeningVisualController->PlayCaseOpening(_selectedIndexes[++_currentIndex], kFurtherRun);
}

void LootboxController::ShowWin() {
    claimPanel->Setup(Result(_currentIndex), true);
    claimPanel->OpenMenu();
    // The buttons return with the win, but the exits stay locked until ClaimItem.
    ShowResting(true);
}

void LootboxController::ClaimItem() {
    if (!IsSpinning()) return;
    // Must be empty before the next spin: TrySpin appends its draws and then gives a reward for
    // every entry in the list.
    _selectedIndexes.clear();
    claimPanel->CloseMenu();
    LockExits(false);
}

void LootboxController::CreateInfoList() {
    // Fillers are not in this list, while rewards from groups of weight 0 are.
    const std::vector<RewardData>& items = caseConfig->ItemList();
    _infoCards.InitializePooledComponent(int(items.size()), infoTemplate, infoParent, [&](int i, Ref<CaseItemBase> card) {
        card->Setup(items[size_t(i)]);
        card->object()->SetActive(true);
    });
    infoPanel->OpenMenu();
}
