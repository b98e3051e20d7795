// The three windows that anybody may open: pages to read, a question with two answers, a question to type into.
#include <algorithm>

#include "core/GameManager.h"
#include "core/language/PopUpWindowPageScript.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Button.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Ui.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"
#include "ui/widgets/UIFirstChoice.h"

/// Each window closes with its answer, but can still be tapped meanwhile: a second tap must not buy once more.
static void SetListener(UIUtilityManager* owner, const Ref<Button>& button, const std::function<void()>& listener) {
    if (!button) return;
    // The buttons are shared by all uses of a window. Without this, the answer to an earlier
    // question would run along with the new one.
    button->onClick.RemoveListeners();
    if (!listener) return;
    // The flag starts as false and is shared by all copies of the lambda, so the first click
    // counts whichever copy runs. Each showing of the window makes a new flag.
    button->onClick.Add(owner, [listener, hasAnswered = std::make_shared<bool>()] {
        if (!std::exchange(*hasAnswered, true)) listener();
    });
}

PlayerHold UIUtilityManager::Lock(bool lock) {
    // An empty hold takes nothing from the player. Each window keeps its hold in a member of its
    // own, so closing one releases only what that one took.
    if (!lock || !GameManager::HasInstance()) return {};
    return PlayerHold(this, kWalk | kLook | kAct | kTime | kPointer);
}

// --- pages to read

void UIUtilityManager::ShowPopUpWindow(PopUpWindowTypeEnum type, const std::vector<PopUpWindowContent>& contents,
                                       std::function<void()> OnOkBtnClicked, bool lockInputAndPauseGame,
                                       bool allPagesNeedToBeSeen) {
    struct Title {
        const char* key;
        Paint color;
    };
    // Indexed by the number of the type, so the rows must keep the order of PopUpWindowTypeEnum,
    // and a new type needs a row at its own number.
    const Title titles[] = {{"popup_window_notice_title", popUpNoticeTitleColor},
                            {"popup_window_alert_title", popUpAlertTitleColor},
                            {"popup_window_success_title", popUpSuccessTitleColor},
                            {"popup_window_tutorial_title", popUpNoticeTitleColor}};
    if (popUpWindowTitle) {
        popUpWindowTitle->SetStringID(titles[int(type)].key);
        popUpWindowTitle->SetColor(titles[int(type)].color);
    }
    // Contents beyond the page objects at hand are left out: five contents with four page objects
    // show four.
    popUpPageLength = int(std::min(contents.size(), popUpWindowPages.size()));
    for (int i = 0; i < popUpPageLength; ++i) popUpWindowPages[size_t(i)]->SetUI(contents[size_t(i)]);
    ShowPage(0);
    if (popUpWindowPageNavBtns) popUpWindowPageNavBtns->SetActive(popUpPageLength > 1);
    // A single page never has to be checked: its navigation is hidden, so CheckOKBtn would not run
    // and the button would stay hidden.
    bool mustRead = allPagesNeedToBeSeen && popUpPageLength > 1;
    // Page 0 counts as seen at once, since ShowPage has just put it up.
    pagesSeen = mustRead ? std::vector{0} : std::vector<int>{};
    if (popUpWindowOkButton) popUpWindowOkButton->object()->SetActive(!mustRead);
    SetListener(this, popUpWindowOkButton, OnOkBtnClicked);
    heldByPages = Lock(lockInputAndPauseGame);
    if (popUpWindow) popUpWindow->OpenMenu();
}

void UIUtilityManager::ShowPage(int index) {
    currPopUpPageIdx = index;
    for (size_t i = 0; i < popUpWindowPages.size(); ++i) popUpWindowPages[i]->object()->SetActive(int(i) == index);
}

void UIUtilityManager::NavigatePopUpContentPage(bool isNext) {
    // Also keeps the remainder below from dividing by zero.
    if (popUpPageLength == 0) return;
    // Wraps at both ends. Adding the length keeps the number from going negative: of three pages,
    // back from 0 gives (0 - 1 + 3) % 3 = 2, and on from 2 gives 6 % 3 = 0.
    ShowPage((currPopUpPageIdx + (isNext ? 1 : -1) + popUpPageLength) % popUpPageLength);
    CheckOKBtn();
}

void UIUtilityManager::CheckOKBtn() {
    // Each index is kept once, however often the player turns back, so the size of the list equals
    // the page count only when all were seen. With three pages it grows from {0} to {0, 1} to {0,
    // 1, 2}, and then the button appears.
    if (std::find(pagesSeen.begin(), pagesSeen.end(), currPopUpPageIdx) == pagesSeen.end()) {
        pagesSeen.push_back(currPopUpPageIdx);
    }
    Ref<Object> ok = popUpWindowOkButton->object();
    // When the pages needn't all be read, the button is active from the start and this ends here.
    if (int(pagesSeen.size()) != popUpPageLength || ok->IsActive()) return;
    ok->SetActive(true);
    Ui::LetSettle(ok);  // the last page is to be read, too
}

// PopupTextManager also calls this when a scene replaces the others, so it can run while the
// window isn't open.
void UIUtilityManager::ClosePopUpWindow() {
    popUpWindow->CloseMenu();
    heldByPages.Release();
}

// --- questions

void UIUtilityManager::ShowPopUpWindow2Btns(const PopUpWindow2BtnsData& data) {
    // Without the window the question is dropped and neither callback runs.
    if (!popUpWindow2Btns) return;
    popUpWindow2BtnsTitle->SetStringID(data.titleStringID);
    popUpWindow2BtnsTitle->SetColor(data.titleColor);
    popUpWindow2BtnsContent->SetStringIDText(data.contentStringID, data.contentSubText);
    popUpWindow2BtnsYesBtnText->SetStringID(data.yesBtnStringID);
    popUpWindow2BtnsNoBtnText->SetStringID(data.noBtnStringID);
    SetListener(this, popUpWindow2BtnsYesButton, data.OnYesBtnClicked);
    SetListener(this, popUpWindow2BtnsNoButton, data.OnNoBtnClicked);
    auto begin = [](const Ref<Button>& button, bool here) {
        if (Ref<UIFirstChoice> first = button ? button->Get<UIFirstChoice>() : nullptr)
            first->SetEnabled(here);
    };
    // One of the two buttons has its UIFirstChoice enabled: No if the answer ends something, else
    // Yes. Both are set each time, because the previous question may have left them the other way
    // round.
    begin(popUpWindow2BtnsYesButton, !data.endsSomething);
    begin(popUpWindow2BtnsNoButton, data.endsSomething);
    heldByQuestion = Lock(data.lockInputAndPauseGame);
    popUpWindow2Btns->OpenMenu();
}

void UIUtilityManager::ClosePopUpWindow2Btns() {
    popUpWindow2Btns->CloseMenu();
    heldByQuestion.Release();
}

void UIUtilityManager::ShowPopUpWindowTextBox(const PopUpWindowTextBoxData& data) {
    if (!popUpTextBox) return;
    popUpTextBoxInput->SetText(data.inputFillText);
    popUpTextBoxTitle->SetStringID(data.titleStringID);
    popUpTextBoxTitle->SetColor(data.titleColor);
    popUpTextBoxContent->SetStringIDText(data.contentStringID, data.contentSubText);
    popUpTextBoxOkBtnText->SetStringID(data.okBtnStringID);
    popUpTextBoxCancelBtnText->SetStringID(data.cancelBtnStringID);
    // The text is read at the click, not when the window opens. The callback is copied, since
    // `data` is only borrowed for this call.
    SetListener(this, popUpTextBoxOkButton, [this, ok = data.OnOkBtnClicked] {
        if (ok) ok(popUpTextBoxInput->text);
    });
    SetListener(this, popUpTextBoxCancelButton, data.OnCancelBtnClicked);
    heldByTextBox = Lock(data.lockInputAndPauseGame);
    if (data.lockInputAndPauseGame && GameUIScreensManager::HasInstance()) {
        GameUIScreensManager::Instance()->SetIsPCShortcutDisabled(true);
    }
    popUpTextBox->OpenMenu();
}

void UIUtilityManager::ClosePopUpWindowTextBox() {
    popUpTextBox->CloseMenu();
    heldByTextBox.Release();
    // Undoes what ShowPopUpWindowTextBox switched off; otherwise the shortcuts would stay off
    // after the window has gone.
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->SetIsPCShortcutDisabled(false);
}
