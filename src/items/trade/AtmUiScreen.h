// The screen of a machine that changes coins into Lp.
#pragma once

#include "core/language/UITextLanguage.h"
#include "ui/OpenClosePopUp.h"

class AtmUiScreen : public OpenClosePopUp {
    COMPONENT(AtmUiScreen, OpenClosePopUp);

  public:
    static constexpr float COIN_TO_LP_RATE = 10;  ///< Lp for one coin

    int maxLengthInput = 10;  ///< digits
    Ref<Text> coinText, lpText;              ///< what was typed, and its worth
    Ref<Text> playerCoinText, playerLpText;
    Ref<OpenClosePopUp> confirmPopup, noMoneyPopup;
    Ref<UITextLanguage> confirmPopupText, noMoneyPopupText;

    void OpenMenu() override;
    void CloseMenu() override;

    // --- the keys
    void OnClickInput(std::string number);
    void OnClickClear();
    void OnClickClearAll();
    void OnClickConvert();
    void OnClickOkConvert();

    void ChangeTextLp(float value);
    void ChangeTextCoin(float value);

  private:
    void ParseStringUpdateUI();
    void OpenNoMoneyPopup(const std::string& stringID);
    void OpenConfirmation(float coin, float lp);
    void Listen(bool listen);

    std::string currCoinString;
    float currCoinVal = 0;
};
