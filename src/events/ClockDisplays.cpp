/*
 * Shows the time of the DayNightManager in three ways, and each shows nothing new when the scene
 * has none. The screen text reads the clock again every frame. The digits and the hand subscribe
 * to timeChanged instead and draw themselves once at the start, because that event comes only when
 * the minute changes.
 */
#include "events/ClockDisplays.h"

#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Text.h"
#include "events/DayNightManager.h"

DESCRIBE(TimeUI) {
    FIELDS(timeText, dayText);
}
DESCRIBE(TimeDisplay) {
    FIELDS(text);
}
DESCRIBE(TimeAnalogClockDisplay) {
    FIELDS(hourHand, midnightHourHandRot);
}

/// The screen outlives the clock of a scene, so it looks instead of listening.
void TimeUI::OnUpdate() {
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    bool isNight = clock->currTimeDay == TimeDay::Night;
    timeText->text = isNight ? LanguageLibraryManager::GetText("ui-time-display-night-time") : clock->GetTimeString();
    std::string day = LanguageLibraryManager::GetText(EnumName(clock->dayID));
    if (isNight) day += ", " + LanguageLibraryManager::GetText("clock-bedtime");
    dayText->SetText(day);
}

void TimeDisplay::OnStarted() {
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    clock->timeChanged.Add(this, &TimeDisplay::UpdateTimeDisplay);
    // The fraction of the hour becomes minutes: 7.5 gives 450 minutes since midnight, and 450 % 60
    // is 30.
    UpdateTimeDisplay(int(clock->timeOfDay), int(clock->timeOfDay * 60) % 60, 0);
}

void TimeDisplay::UpdateTimeDisplay(int hour, int minute, float) { text->text = fmt::format("{:02}:{:02}", hour, minute); }

void TimeAnalogClockDisplay::OnStarted() {
    if (!DayNightManager::HasInstance()) return;
    Ref<DayNightManager> clock = DayNightManager::Instance();
    clock->timeChanged.Add(this, &TimeAnalogClockDisplay::UpdateTime);
    UpdateTime(0, 0, clock->timeOfDay);
}

void TimeAnalogClockDisplay::UpdateTime(int, int, float timeOfDay) {
    // Subtracting turns the hand by 15 degrees an hour from its midnight position: at 6 it stands
    // 90 degrees below midnightHourHandRot.
    hourHand->SetLocalEulerAngles({0, 0, midnightHourHandRot - timeOfDay / 24 * 360});
}
