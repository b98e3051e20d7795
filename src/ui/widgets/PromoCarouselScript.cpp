/*
 * Pairs each panel with the button at the same index and steps through the pairs on a timer. A
 * click and a full timer both end in SelectBtn, which sets the index, restarts the timer and
 * redraws through SetDisplay. OnStarted fills currShowingList first, since SelectBtn refuses every
 * index while that list is empty.
 */
#include "ui/widgets/PromoCarouselScript.h"

#include <algorithm>

#include "engine/Time.h"

DESCRIBE(PromoCarouselItemContainer) { FIELDS(panel); }
DESCRIBE(PromoCarouselSelectorBtn) {
    FIELDS(idx, activeOn, activeOff, timerBar, carouselScript);
    OPERATIONS(OnClickBtn);
}
DESCRIBE(PromoCarouselScript) {
    FIELDS(itemsList, selectorBtnList, showingDur);
    OPERATIONS(SelectBtn);
}

void PromoCarouselSelectorBtn::OnClickBtn() { carouselScript->SelectBtn(idx); }

void PromoCarouselSelectorBtn::SetVisual(bool isOn) {
    for (const Ref<Object>& one : activeOn) one->SetActive(isOn);
    for (const Ref<Object>& one : activeOff) one->SetActive(!isOn);
}

void PromoCarouselSelectorBtn::SetTimerBar(float fill) {
    if (timerBar) timerBar->SetFillAmount(fill);
}

void PromoCarouselScript::OnStarted() {
    for (const auto& button : selectorBtnList) button->object()->SetActive(false);
    for (const auto& item : itemsList) item.panel->SetActive(false);
    // Five panels and three buttons give three pairs; what is left over stays hidden by the loops
    // above.
    size_t shown = std::min(itemsList.size(), selectorBtnList.size());
    for (size_t i = 0; i < shown; ++i) {
        currShowingList.push_back(itemsList[i].panel);
        // A lone panel gets no button, and OnUpdate leaves it standing.
        selectorBtnList[i]->object()->SetActive(shown > 1);
    }
    SelectBtn(0);
}

void PromoCarouselScript::SetDisplay() {
    for (size_t i = 0; i < currShowingList.size(); ++i) {
        currShowingList[i]->SetActive(int(i) == currShowingIdx);
        selectorBtnList[i]->SetVisual(int(i) == currShowingIdx);
    }
}

void PromoCarouselScript::OnUpdate() {
    if (currShowingList.size() < 2) return;
    showingTimer += Time::RealDelta();
    selectorBtnList[size_t(currShowingIdx)]->SetTimerBar(std::min(showingTimer / showingDur, 1.f));
    // The remainder leads from the last panel to the first: of three, (2 + 1) % 3 = 0.
    if (showingTimer >= showingDur) SelectBtn((currShowingIdx + 1) % int(currShowingList.size()));
}

void PromoCarouselScript::SelectBtn(int idx) {
    if (idx < 0 || idx >= int(currShowingList.size())) return;
    currShowingIdx = idx;
    showingTimer = 0;
    SetDisplay();
}
