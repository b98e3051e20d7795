/*
 * Runs the operator's screen, which is shown either as a PC or as a tablet and holds several
 * program windows. Labels for money, experience and time follow events of their managers, while
 * the blackout cover and the badges are polled on each update. Closing the screen records which
 * windows were open, and SetScreenAsPC later brings those windows back. The rest are button
 * handlers that check the tutorial, the venue or the saved markers before they act.
 */
#include "venue/PcOpScreen.h"

#include <fmt/core.h>

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/TextFormat.h"
#include "core/animation/AnimationOpenClose.h"
#include "core/objects/ButtonWithSound.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/DayNightManager.h"
#include "items/RewardData.h"
#include "items/coupons/RedeemCodeScript.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/store/ExclusiveStoreUIScript.h"
#include "ui/tutorial/TutorialPopupCollectionScreen.h"
#include "venue/DigitalBankSystem.h"
#include "venue/LanoraManager.h"
#include "venue_services/sign/UICustomize.h"

DESCRIBE(PcOpScreen) {
    FIELDS(_btnSound, _objectsActivateOnPC, _objectsActivateOnTablet, _allScreens,
           exclusiveScreen, tutorialCollectionScreen, redeemCodeScreen, customizeScreen,
           activeOnStatusLanoraOpen, bankApp, bankBadge, tutorialsBadge, matiListrikScreen, moneyText,
           crystalText, coinText, lvlText, xpProgressText, expSlider, maxLevelText, timeText, dayNightIcon,
           dayIcon, nightIcon, disableOnLootbox, claimRewardQuestArcadeBtn, OnOpenPC, OnClosed);
    OPERATIONS(OpenTutorial, OpenPhotoMode, OnClickToggleLanoraOpenStatus, DisableExit, OnClickClaimRewardCoinQArcade);
}

void PcOpScreen::OnStarted() {
    GameManager::InEveryGame(this, [this] {
        // The remembered windows belong to the game before, so a new one starts without them.
        _statePC.clear();
        _stateTablet.clear();
        Ref<GameManager> game = GameManager::Instance();
        game->OnLpChange.Add(this, &PcOpScreen::SetMoneyText);
        game->OnCrystalChange.Add(this, &PcOpScreen::SetCrystalText);
        game->OnCoinChange.Add(this, &PcOpScreen::SetCoinText);
        SetMoneyText(game->moneyLp());
        SetCrystalText(game->moneyCrystal());
        SetCoinText(game->moneyCoin());
        if (LevelXPManager::HasInstance()) {
            auto& changed = LevelXPManager::Instance()->OnXPChanged;
            // This block runs again for each game. Removing first keeps a LevelXPManager that is
            // still there from calling the handler twice per change.
            changed.Remove(this, &PcOpScreen::UpdateXPVisual);
            changed.Add(this, &PcOpScreen::UpdateXPVisual);
            UpdateXPVisual(0);
        }
        // Leaves the whole block, so anything that doesn't need the clock has to stand above this
        // line.
        if (!DayNightManager::HasInstance()) return;
        Ref<DayNightManager> clock = DayNightManager::Instance();
        clock->timeChanged.Add(this, &PcOpScreen::RefreshTime);
        clock->OnDayStartEvent.Add(this, &PcOpScreen::OnTimeDayChanged);
        clock->OnNightStartEvent.Add(this, &PcOpScreen::OnTimeDayChanged);
        // The handler ignores its arguments and asks the clock itself, so zeros will do for the
        // first drawing. UpdateXPVisual(0) above works the same way.
        RefreshTime(0, 0, 0);
        OnTimeDayChanged();
    });
}

void PcOpScreen::OnUpdate() {
    RefreshBlackout();
    RefreshBadges();
}

void PcOpScreen::RefreshBadges() {
    Ref<DigitalBankSystem> bank =
        LanoraManager::HasInstance() ? LanoraManager::Instance()->bankSystem : nullptr;
    // Lit while the bank is in service but can't take money at the moment; a bank that isn't
    // active gets no badge.
    if (bankBadge) bankBadge->SetActive(bank && bank->isActive && !bank->IsAvailable());
    if (tutorialsBadge)
        tutorialsBadge->SetActive(!OfflineDataManager::Instance()->oneTimePopUpNotRead.empty());
}

void PcOpScreen::RefreshBlackout() {
    if (!matiListrikScreen) return;
    // The cover belongs to the PC alone: the same screen opened as a tablet stays usable in a
    // blackout.
    bool isDark = _isPCOpen && LanoraManager::HasInstance() && LanoraManager::Instance()->IsBlackOut();
    // Compares with the cover's state before it is switched, so the button is released once as the
    // dark begins and not on each update. Without this, a player whose exit DisableExit had locked
    // would be stuck behind the cover.
    if (isDark && !matiListrikScreen->IsActiveSelf()) _btnSound->SetIsInteractableAndAnimated(true);  // also from a loot box
    matiListrikScreen->SetActive(isDark);
}

static void WriteAmount(const Ref<Text>& label, float amount) {
    if (label) label->text = TextFormat::CurrencyDigit(amount);
}

void PcOpScreen::SetMoneyText(float val) { WriteAmount(moneyText, val); }
void PcOpScreen::SetCrystalText(float val) { WriteAmount(crystalText, val); }
void PcOpScreen::SetCoinText(float val) { WriteAmount(coinText, val); }

void PcOpScreen::UpdateXPVisual(float) {
    Ref<LevelXPManager> level = LevelXPManager::Instance();
    int needed = level->GetCurrXPNeeded();
    if (lvlText) TextFormat::ShowLevel(lvlText, level->currPlayerLevel);
    // The lower bound of 1 avoids a division by zero when no experience is needed.
    if (expSlider) expSlider->SetFillAmount(level->currXPThisLevel / float(std::max(1, needed)));
    if (xpProgressText) {
        xpProgressText->object()->SetActive(!level->IsCurrXPMaxed());
        xpProgressText->text = fmt::format("{}/{}", level->GetCurrXPForCurrLvl(), needed);
    }
    if (maxLevelText) maxLevelText->SetActive(level->IsCurrXPMaxed());
}

void PcOpScreen::RefreshTime(int, int, float) {
    if (timeText) timeText->text = DayNightManager::Instance()->GetTimeString();
}

void PcOpScreen::OnTimeDayChanged() {
    if (dayNightIcon) dayNightIcon->sprite = DayNightManager::Instance()->currTimeDay == TimeDay::Night ? nightIcon : dayIcon;
}

void PcOpScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    RefreshUI();
}

void PcOpScreen::CloseMenu() {
    // Has to come before the base class closes the screen, since it reads which windows are active
    // or animating.
    SaveStateWindow();
    OpenClosePopUp::CloseMenu();
    if (QuestManager::IsTutorialRunning()) {
        Ref<QuestManager> quests = QuestManager::Instance();
        Ref<TutorialUIBlockerScript> highlights = GameUIScreensManager::Instance()->tutorialUIBlocker;
        // True between two claims: Story0-10 is claimed and Story0-11 isn't yet. At other points
        // of the tutorial the highlight stays when the screen closes.
        bool hasServed = quests->IsCompletedQuestClaimed("Story0-10") && !quests->IsCompletedQuestClaimed("Story0-11");
        if (hasServed && highlights) highlights->DeactivateBlocker();
    }
    OnClosed();
}

void PcOpScreen::RefreshUI() {
    RefreshLanoraOpenStatus();
    Ref<DigitalBankSystem> bank = LanoraManager::HasInstance() ? LanoraManager::Instance()->bankSystem : nullptr;
    if (bankApp) bankApp->SetActive(bank && bank->isActive);
    if (claimRewardQuestArcadeBtn) claimRewardQuestArcadeBtn->SetActive(IsCoinRewardWaiting());
}

// --- coins, once

static constexpr const char* kCoinsOffered = "ShowClaimBtnCoinQArcade";
static constexpr const char* kCoinsClaimed = "ClaimedCoinQArcade";

bool PcOpScreen::IsCoinRewardWaiting() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    // Two markers make the reward a single one: the first offers it, the second records that it
    // was taken. Neither is removed here.
    return hub->HasMarker(kCoinsOffered) && !hub->HasMarker(kCoinsClaimed);
}

void PcOpScreen::OnClickClaimRewardCoinQArcade() {
    // Checked again on the click, because the button may still be showing after the reward was
    // taken.
    if (!IsCoinRewardWaiting()) return;
    constexpr float kCoins = 25;
    GameManager::Instance()->AddCurrency(MoneyType::Coin, kCoins, false);
    GameUIScreensManager::Instance()->OpenRewardScreen({RewardData({0, 0}, RewardTypeEnum::Coin, kCoins)});
    OfflineDataManager::Instance()->AddMarker(kCoinsClaimed);
    // The marker is set before the save, so the coins and the proof of the claim are written
    // together. Saving first would let a reload offer the coins again.
    OfflineDataManager::Instance()->SaveAllData(true, true);
    RefreshUI();
}

void PcOpScreen::DisableExit(bool state) {
    _btnSound->SetIsInteractableAndAnimated(!state);
    // True locks the exit and hides these objects, false brings both back. The shortcut is locked
    // along with them, or it would be another way out.
    for (const Ref<Object>& one : disableOnLootbox) one->SetActive(!state);
    GameUIScreensManager::Instance()->SetIsPCShortcutDisabled(state);
}

void PcOpScreen::RefreshLanoraOpenStatus() {
    if (LanoraManager::HasInstance()) {
        activeOnStatusLanoraOpen.ActivateDeactivateObjects(LanoraManager::Instance()->IsLanoraOpen());
    }
}

void PcOpScreen::OnClickToggleLanoraOpenStatus() {
    if (PopupTextManager::RefusesInTutorial()) return;
    if (!LanoraManager::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    Ref<LanoraManager> venue = LanoraManager::Instance();
    // The setter also turns away customers who are still walking in when this closes the venue.
    venue->SetIsLanoraOpen(!venue->IsLanoraOpen());
    RefreshLanoraOpenStatus();
}

void PcOpScreen::SaveStateWindow() {
    std::vector<bool>& open = OpenWindows();
    open.clear();
    for (const Ref<AnimationOpenClose>& window : _allScreens) {
        // The animation outranks the active flag. A window that is closing is still active but
        // counts as closed, and one that is opening counts as open; at rest, the active flag
        // decides.
        bool isOpen = window->IsAnimatingOpen() || (!window->IsAnimatingClose() && window->object()->IsActiveSelf());
        open.push_back(isOpen);
    }
}

void PcOpScreen::SetScreenAsPC(bool state, bool isDeactivateAll) {
    // Set before RefreshBlackout below, which reads it to decide whether the cover may show.
    _isPCOpen = state;
    OnOpenPC(state);
    if (_btnSound) _btnSound->AudioName = SoundName{state ? "Shutdown" : ""};  // putting the tablet away has its own
    RefreshBlackout();
    for (const Ref<Object>& one : _objectsActivateOnPC) one->SetActive(state);
    for (const Ref<Object>& one : _objectsActivateOnTablet) one->SetActive(!state);
    std::vector<bool> open = OpenWindows();
    // The list is empty before the first save, and the padding is false, so no window opens then.
    // It also keeps the index below within range.
    open.resize(_allScreens.size());
    for (size_t i = 0; i < _allScreens.size(); ++i) {
        Ref<Object> window = _allScreens[i]->object();
        // Each window is switched off first, also those about to return, so Reopen starts from a
        // closed window.
        window->SetActive(false);
        if (!open[i] || isDeactivateAll) continue;
        // What a program said or offered the last time may be wrong by now.
        for (const Ref<OpenClosePopUp>& popup : window->GetAllInChildren<OpenClosePopUp>(true)) {
            // The window carries an OpenClosePopUp of its own, which the search finds too; it is
            // skipped here because Reopen handles it.
            if (popup->object() != window) popup->object()->SetActive(false);
        }
        window->Get<OpenClosePopUp>()->Reopen();
    }
}

void PcOpScreen::OpenTutorial() {
    if (tutorialCollectionScreen) tutorialCollectionScreen->OpenMenu();
}

void PcOpScreen::OpenPhotoMode() {
    if (PopupTextManager::RefusesInTutorial()) return;
    // Closes this screen first, so it isn't in the way of the photo mode.
    CloseUI();
    GameUIScreensManager::Instance()->OpenPhotoMode();
}
