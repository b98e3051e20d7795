/*
 * Runs a coin machine: it calls a guest, times his game, stores his coins until the player takes
 * them, and puts all this into a save text. Reserve, CallBilling and the end of the billing move
 * it from Standby through Reserved to InUse and back, while NotReady keeps it idle outside the
 * arcade. One timer serves both the wait for a guest and the game, and SetState clears it at each
 * change. Machine and guest call each other when a visit ends, so the machine drops its reference
 * before it tells him.
 */
#include "venue_services/arcade/CoinArcadeMachineScript.h"

#include <sstream>

#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Random.h"
#include "engine/ui/Text.h"
#include "interaction/PlacedObjectStorage.h"
#include "ui/PopupTextManager.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue_services/arcade/CoinArcadeCustomerScript.h"
#include "venue_services/arcade/CoinArcadeManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(CoinArcadeMachineScript) {
    FIELDS(callCustRandomDur, custPlayingAnim, custStandPos, machineTheme, bonusBillingArcade, maxCoinStored, coinStoredText);
    OPERATIONS(TablePlaced, TellWhetherGuestsCome, TableThrown, TablePickedUp, InteractTakeCoins);
}

void CoinArcadeMachineScript::OnStarted() {
    ShowCoins();
    PlacedObjectStorage::WaitUntilInitialize(this, [this] { LoadSavedCustomer(); });
}

void CoinArcadeMachineScript::SetState(PCState state) {
    _state = state;
    timer = 0;
    // Drawn anew each time, so the waits differ from guest to guest.
    if (state == PCState::Standby) callCustomerDur = Random::Range(callCustRandomDur.x, callCustRandomDur.y);
}

// --- in the arcade or elsewhere

bool CoinArcadeMachineScript::IsInArcade() const {
    return LanoraManager::IsInVenue(object()->Position(), -object()->Up(), EntityEnum::ArcadeArea);
}

void CoinArcadeMachineScript::TablePlaced() {
    isOutside = !IsInArcade();
    // Only an idle machine is woken; one that is reserved or in use keeps its guest and its timer.
    if (!isOutside && _state == PCState::NotReady) SetState(PCState::Standby);
    ShowCoins();
    if (isOutside) TablePickedUp();
}

void CoinArcadeMachineScript::TableThrown() {
    if (IsInArcade()) PopupTextManager::Instance()->topPopup->AddNotify("popup-thrown-no-guests");
}

void CoinArcadeMachineScript::TellWhetherGuestsCome() {
    if (isOutside) PopupTextManager::Instance()->topPopup->AddNotify("popup-coin-machine-outside");
}

void CoinArcadeMachineScript::TablePickedUp() {
    // The guest is taken out first. BikinExit calls CustomerLeft, which would otherwise find him
    // still here and set the machine back to Standby.
    Ref<CoinArcadeCustomerScript> guest = std::exchange(customer, nullptr);
    SetState(PCState::NotReady);
    if (guest) guest->BikinExit();
}

// --- guests

void CoinArcadeMachineScript::OnUpdate() {
    if (_state != PCState::Standby && _state != PCState::InUse) return;
    if (_state == PCState::Standby) {
        // While guests may not be called, the timer pauses and keeps its value. Waiting for
        // isDoneLoad leaves the machine free for a saved guest.
        bool mayCall = isDoneLoad && CoinArcadeManager::HasInstance() && LanoraManager::HasInstance() &&
                       LanoraManager::Instance()->IsLanoraOpen() && CustomerSpawnerScript::Instance()->IsCounterCustomerAvailableToSpawn();
        if (!mayCall) return;  // the stations come first
        timer += Time::Delta();
        if (timer < callCustomerDur) return;
        // Cleared before the call: if no guest comes of it, the same wait runs again instead of a
        // new try every frame.
        timer = 0;
        return CoinArcadeManager::Instance()->SpawnCustomer(Ref<CoinArcadeMachineScript>(this));
    }
    // A game that has begun runs on whether or not the venue is open.
    timer += Time::Delta();
    if (timer < billingDuration) return;
    Ref<CoinArcadeCustomerScript> guest = std::exchange(customer, nullptr);
    SetState(PCState::Standby);
    if (guest) guest->CustomerDonePakeSetup(billingDuration, bonusBillingArcade);
}

void CoinArcadeMachineScript::Reserve(const Ref<CoinArcadeCustomerScript>& guest) {
    customer = guest;
    SetState(PCState::Reserved);
}

// For a fresh game only. A restored one goes straight to Play, so it isn't counted as an
// achievement again.
void CoinArcadeMachineScript::CallBilling(float duration) {
    Play(duration);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Billing, 1);
}

void CoinArcadeMachineScript::Play(float duration) {
    billingDuration = duration;
    SetState(PCState::InUse);
}

void CoinArcadeMachineScript::CustomerLeft(const Ref<CoinArcadeCustomerScript>& guest) {
    // Ignores a guest whom the machine has already let go, so that he can't reset its state or
    // free it under a successor.
    if (customer != guest) return;
    customer = nullptr;
    SetState(PCState::Standby);
}

// --- coins

void CoinArcadeMachineScript::CustomerBayar(float coins) {
    // What doesn't fit is lost: with 98 of 100 stored, a payment of 7 leaves 100.
    coinStored = std::min(coinStored + coins, maxCoinStored);
    ShowCoins();
}

void CoinArcadeMachineScript::ShowCoins() {
    if (!coinStoredText) return;
    coinStoredText->text = isOutside ? LanguageLibraryManager::GetText("coin-machine-outside")
                                     : fmt::format("{:g}/{:g}", coinStored, maxCoinStored);
}

void CoinArcadeMachineScript::InteractTakeCoins() {
    if (coinStored <= 0) {
        return PopupTextManager::Instance()->topPopup->AddNotify(
            isOutside ? "popup-coin-machine-outside" : "popup-coin-arcade-machine-no-coin");
    }
    // The exchange empties the machine as it pays out, so the same coins can't be taken twice.
    GameManager::Instance()->AddCurrency(MoneyType::Coin, std::exchange(coinStored, 0.f), false);
    AudioManager::Instance()->PlaySFX("Coin");
    ShowCoins();
}

// --- saves: the coins, or guest|seconds played|seconds paid|coins

std::string CoinArcadeMachineScript::GetItemProperties() const {
    // A guest still on his way is not saved, only the coins. A game saved as c1|40|120|15 has run
    // 40 of 120 seconds, with 15 coins stored.
    if (!customer || _state != PCState::InUse) return fmt::format("{:g}", coinStored);
    return fmt::format("{}|{:g}|{:g}|{:g}", customer->customerID, timer, billingDuration, coinStored);
}

void CoinArcadeMachineScript::SetItemProperties(const std::string& itemProperties) {
    savedData.clear();
    std::istringstream in(itemProperties);
    for (std::string field; std::getline(in, field, '|');) savedData.push_back(field);
    if (savedData.empty()) return;
    float coins = 0;
    // The coins come last in both forms, so they are restored whatever becomes of the guest. Text
    // that is no number gives 0.
    std::istringstream(savedData.back()) >> coins;
    coinStored = std::clamp(coins, 0.f, maxCoinStored);
    ShowCoins();
}

void CoinArcadeMachineScript::LoadSavedCustomer() {
    // Set before the checks, since a machine without a saved guest must start calling too.
    isDoneLoad = true;
    // Emptied at once, so the saved guest is used no more than once.
    std::vector<std::string> saved = std::exchange(savedData, {});
    float played = 0, paid = 0;
    if (saved.size() != 4 || _state != PCState::Standby || !CoinArcadeManager::HasInstance()) return;
    if (!(std::istringstream(saved[1]) >> played) || !(std::istringstream(saved[2]) >> paid)) return;
    if (!CoinArcadeManager::Instance()->SpawnCustomerOnPC(saved[0], Ref<CoinArcadeMachineScript>(this))) return;
    Play(paid);
    // Has to follow Play, which sets the timer to 0. With 120 seconds paid and 40 played, 80
    // remain.
    timer = played;
}
