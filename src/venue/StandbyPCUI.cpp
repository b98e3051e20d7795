/*
 * Keeps the idle monitor up to date, mostly by listening: once the game is initialized, OnStarted
 * subscribes to the operator's screen, the billing screen and the clock, then calls the same
 * handlers by hand to fill in the first values. Only the blackout is polled, in OnUpdate.
 */
#include "venue/StandbyPCUI.h"

#include "core/CoreExtension.h"
#include "core/GameManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"
#include "venue/BillingUIScreen.h"
#include "venue/LanoraManager.h"
#include "venue/PcOpScreen.h"
#include "venue_services/sign/UICustomize.h"

DESCRIBE(StandbyPCUI) {
    FIELDS(lanoraNameText, timeText, tipsText, dayNighIcon, dayIcon, nightIcon, redInfo, tipsStringIds, dark,
           glow);
}

void StandbyPCUI::OnStarted() {
    // Done before the wait for initialization, so that no dot shows until OnBillingAvailable
    // reports a customer.
    for (const Ref<Object>& dot : redInfo) dot->SetActive(false);
    GameManager::WaitUntilInitialize(this, [this] {
        // Each source is optional: without it, its part of the monitor gets no updates, and the
        // rest still works.
        if (GameUIScreensManager::HasInstance() && GameUIScreensManager::Instance()->pcOpScreen) {
            Ref<PcOpScreen> screen = GameUIScreensManager::Instance()->pcOpScreen;
            screen->OnOpenPC.Add(this, &StandbyPCUI::OpenPC);
            if (screen->customizeScreen) screen->customizeScreen->OnNameChanged.Add(this, &StandbyPCUI::ChangeLanoraName);
        }
        if (LanoraManager::HasInstance() && LanoraManager::Instance()->billingScreen) {
            LanoraManager::Instance()->billingScreen->OnBillingAvailable.Add(this, &StandbyPCUI::OnBillingAvailable);
        }
        if (DayNightManager::HasInstance()) {
            Ref<DayNightManager> clock = DayNightManager::Instance();
            clock->timeChanged.Add(this, &StandbyPCUI::RefreshTime);
            clock->OnDayStartEvent.Add(this, &StandbyPCUI::OnTimeDayChanged);
            clock->OnNightStartEvent.Add(this, &StandbyPCUI::OnTimeDayChanged);
            // The arguments don't matter, as RefreshTime ignores them and asks the clock for its
            // text.
            RefreshTime(0, 0, 0);
            OnTimeDayChanged();
        }
        ChangeLanoraName(OfflineDataManager::Instance()->lanoraName);
        // Picks the first tip, as if the screen had just been opened on the PC.
        OpenPC(true);
    });
}

void StandbyPCUI::OnUpdate() {
    const bool isDark = LanoraManager::HasInstance() && LanoraManager::Instance()->IsBlackOut();
    if (dark) dark->SetActive(isDark);
    if (glow) glow->SetActive(!isDark);
}

void StandbyPCUI::ChangeLanoraName(std::string name) { lanoraNameText->text = name; }

/// Another tip for the next time that the monitor is seen.
void StandbyPCUI::OpenPC(bool state) {
    // Opening on the tablet passes false and keeps the tip. With an empty list the text stays as
    // it is.
    if (state && !tipsStringIds.empty()) tipsText->SetStringID(CoreExtension::GetRandomItem(tipsStringIds));
}

void StandbyPCUI::OnBillingAvailable(StationKind kind, bool available) {
    // The kind serves as the index, so redInfo must keep the order of StationKind; a kind past the
    // end of the list has no dot and is ignored.
    if (size_t(kind) < redInfo.size()) redInfo[size_t(kind)]->SetActive(available);
}

void StandbyPCUI::RefreshTime(int, int, float) { timeText->text = DayNightManager::Instance()->GetTimeString(); }

void StandbyPCUI::OnTimeDayChanged() {
    dayNighIcon->sprite = DayNightManager::Instance()->currTimeDay == TimeDay::Night ? nightIcon : dayIcon;
}
