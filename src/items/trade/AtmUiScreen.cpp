/*
 * Changes coins into Lp by way of a keypad. The keys edit currCoinString, and after each edit
 * ParseStringUpdateUI derives currCoinVal and both shown sums from it. OnClickConvert checks that
 * value and opens either a refusal or a question; OnClickOkConvert makes the exchange and saves.
 * Between OpenMenu and CloseMenu the screen listens to the GameManager, so the balances follow
 * each change it reports.
 */
#include "items/trade/AtmUiScreen.h"

#include <charconv>

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(AtmUiScreen) {
    FIELDS(maxLengthInput, coinText, lpText, playerCoinText, playerLpText, confirmPopup, confirmPopupText, noMoneyPopup,
           noMoneyPopupText);
    OPERATIONS(OnClickInput, OnClickClear, OnClickClearAll, OnClickConvert, OnClickOkConvert);
}

void AtmUiScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    OnClickClearAll();
    confirmPopup->object()->SetActive(false);
    noMoneyPopup->object()->SetActive(false);
    Ref<GameManager> game = GameManager::Instance();
    // Filled in by hand, since the events registered below only tell of later changes.
    ChangeTextLp(game->moneyLp());
    ChangeTextCoin(game->moneyCoin());
    Listen(true);
}

void AtmUiScreen::CloseMenu() {
    Listen(false);
    OpenClosePopUp::CloseMenu();
}

void AtmUiScreen::Listen(bool listen) {
    if (!GameManager::HasInstance()) return;
    Ref<GameManager> game = GameManager::Instance();
    // Removed even when about to be added, so that opening the screen twice doesn't register the
    // handlers twice.
    game->OnLpChange.Remove(this, &AtmUiScreen::ChangeTextLp);
    game->OnCoinChange.Remove(this, &AtmUiScreen::ChangeTextCoin);
    if (!listen) return;
    game->OnLpChange.Add(this, &AtmUiScreen::ChangeTextLp);
    game->OnCoinChange.Add(this, &AtmUiScreen::ChangeTextCoin);
}

void AtmUiScreen::ChangeTextLp(float value) {
    playerLpText->SetText(TextFormat::CurrencyDigit(value));
}

void AtmUiScreen::ChangeTextCoin(float value) {
    playerCoinText->SetText(TextFormat::CurrencyDigit(value));
}

// --- the keys

void AtmUiScreen::OnClickInput(std::string number) {
    // The lone zero only stands for "nothing typed". Left in place, a 5 would make "05" and the
    // zero would use up one of the allowed digits.
    if (currCoinString == "0") currCoinString.clear();
    if (int(currCoinString.size()) >= maxLengthInput) return;
    currCoinString += number;
    ParseStringUpdateUI();
}

void AtmUiScreen::OnClickClear() {
    // pop_back must not be called on an empty string. When the last digit goes, as from "7",
    // ParseStringUpdateUI puts "0" back.
    if (!currCoinString.empty()) currCoinString.pop_back();
    ParseStringUpdateUI();
}

void AtmUiScreen::OnClickClearAll() {
    currCoinString.clear();
    ParseStringUpdateUI();
}

void AtmUiScreen::ParseStringUpdateUI() {
    if (currCoinString.empty()) currCoinString = "0";
    // from_chars leaves its target untouched when it can't read a number, so without this the
    // previous value would survive. "250" gives 250 coins and shows 2500 Lp.
    currCoinVal = 0;
    std::from_chars(currCoinString.data(), currCoinString.data() + currCoinString.size(), currCoinVal);
    coinText->SetText(TextFormat::CurrencyDigit(currCoinVal));
    lpText->SetText(TextFormat::CurrencyDigit(currCoinVal * COIN_TO_LP_RATE));
}

void AtmUiScreen::OnClickConvert() {
    // With 100 coins, typing nothing gets the first refusal and 150 the second, while 100 goes on
    // to the question, as the whole balance may be changed.
    if (currCoinVal == 0) {
        OpenNoMoneyPopup("atm-popup-no-input");
    } else if (GameManager::Instance()->moneyCoin() < currCoinVal) {
        OpenNoMoneyPopup("atm-popup-not-enough-coin");
    } else {
        OpenConfirmation(currCoinVal, currCoinVal * COIN_TO_LP_RATE);
    }
}

void AtmUiScreen::OpenNoMoneyPopup(const std::string& stringID) {
    noMoneyPopup->OpenMenu();
    noMoneyPopupText->SetStringID(stringID);
}

void AtmUiScreen::OpenConfirmation(float coin, float lp) {
    confirmPopup->OpenMenu();
    confirmPopupText->SetStringIDText("atm-popup-confirm-value", {{"{coin}", TextFormat::CurrencyDigit(coin)},
                                                                   {"{lp}", TextFormat::CurrencyDigit(lp)}});
}

void AtmUiScreen::OnClickOkConvert() {
    Ref<GameManager> game = GameManager::Instance();
    // A second tap while the question closes finds nothing typed any more.
    if (currCoinVal <= 0 || !game->ReduceCurrency(MoneyType::Coin, currCoinVal, false)) return;
    // Reached only once the coins are gone, so a refused payment brings no Lp.
    game->AddCurrency(MoneyType::Lp, currCoinVal * COIN_TO_LP_RATE, false);
    // Saved after both steps, so that the save holds the whole exchange and not half of it.
    OfflineDataManager::Instance()->SaveAllData();
    // Sets currCoinVal to 0, which is what stops a second tap on the check above.
    OnClickClearAll();
    confirmPopup->CloseMenu();
}
