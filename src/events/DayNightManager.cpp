/*
 * Moves the time of day on and derives the phase, the light and the displayed minute from it, in
 * that order, because the lights depend on the phase. Nothing runs until Load has set the time and
 * the weekday. When a frame finds that night has turned to day, a new calendar day starts: the
 * weekday advances, the daily list is emptied and the day events fire.
 */
#include "events/DayNightManager.h"

#include "engine/render/Light.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"

DESCRIBE(DayNightManager) {
    FIELDS(realLifeSecondsTo1InGameMinuteDay, realLifeSecondsTo1InGameMinuteNight, isTimeDisabled, dayStartsNightEnds,
           nightStartsDayEnds, lightPreset, usePresetForEnvironmentLightning, directionalLight, nightDirectionalLight,
           directionalLightRotations, dirLightRotOnAxis, daySkyboxStarts, daySkyboxEnds, nightSkyboxStarts,
           nightSkyboxEnds, OnDayStartEvent, OnNightStartEvent, OnDayStart, OnChangeDay, timeOfDay);
    OPERATIONS(SetTime, SetTimingDay, ResetTimingDay);
}

void DayNightManager::OnStarted() { originalTimingDay = realLifeSecondsTo1InGameMinuteDay; }

void DayNightManager::OnUpdate() {
    if (!hasInit) return;
    if (!isTimeDisabled) {
        if (!lightPreset) return;
        float pace = currTimeDay == TimeDay::Night ? realLifeSecondsTo1InGameMinuteNight : realLifeSecondsTo1InGameMinuteDay;
        // The pace is real seconds per game minute, so the division by 60 gives hours. At a pace
        // of 1, a full day takes 1440 seconds.
        if (pace > 0) timeOfDay += Time::Delta() / pace / 60;
        timeOfDay = std::fmod(timeOfDay, 24.f);
    }
    // This also runs while the time is disabled, so that a time set by hand still reaches phase,
    // lights and listeners.
    CheckTimeDay(false);
    UpdateLighting();
    CheckHourAndMinute();
}

void DayNightManager::Load(float savedTime, int dayEnum) {
    dayID = DayID(dayEnum);
    StartANewDay(true, savedTime);
    // Only the first load reads the full intensities. From then on TurnLight writes faded values
    // into the same lights.
    if (!hasInit) {
        if (directionalLight) dirLightIntensity = directionalLight->intensity;
        if (nightDirectionalLight) nightDirLightIntensity = nightDirectionalLight->intensity;
    }
    hasInit = true;
}

void DayNightManager::StartANewDay(bool isFromLoad, float currTime) {
    if (isFromLoad) {
        timeOfDay = currTime;
        CheckTimeDay(true);
    } else {
        SetNextDay();
    }
    OnChangeDay();
    if (isFromLoad) timeOfDay = currTime;  // whatever the listeners did to it
    currentHour = int(std::floor(timeOfDay));
    if (isFromLoad) return;
    OfflineDataManager::Instance()->dailyStringList.clear();
    OnDayStart();
}

void DayNightManager::CheckTimeDay(bool isInit) {
    // The start counts and the end doesn't: with the defaults, 6 is day and 18 is night.
    TimeDay now = timeOfDay >= dayStartsNightEnds && timeOfDay < nightStartsDayEnds ? TimeDay::Day : TimeDay::Night;
    // Loading goes on even when the phase is unchanged, so that listeners hear the first one.
    if (!isInit && now == currTimeDay) return;
    SetTimeDay(now);
    if (isInit) return;
    if (QuestManager::HasInstance()) QuestManager::Instance()->CheckClearAllQuestMarker();
    // The weekday therefore changes in the morning, not at midnight.
    if (now == TimeDay::Day) StartANewDay(false, 0);
}

void DayNightManager::SetTimeDay(TimeDay phase) {
    // The phase is stored before the event fires, because listeners read it from here.
    currTimeDay = phase;
    (phase == TimeDay::Day ? OnDayStartEvent : OnNightStartEvent)();
}

void DayNightManager::SetNextDay() {
    if (int(dayID) >= 0 && int(dayID) <= 6) dayID = DayID((int(dayID) + 1) % 7);
}

void DayNightManager::CheckHourAndMinute() {
    int hour = int(std::floor(timeOfDay)), minute = int((timeOfDay - std::floor(timeOfDay)) * 60);
    if (hour == currentHour && minute == currentMinute) return;
    currentHour = hour;
    currentMinute = minute;
    timeChanged(hour, minute, timeOfDay);
}

std::string DayNightManager::GetTimeString() const { return fmt::format("{:02}:{:02}", currentHour, currentMinute); }

bool DayNightManager::IsCurrentTimeWithinRange(Vec2 startEndTime) const {
    bool afterStart = timeOfDay >= startEndTime.x, beforeEnd = timeOfDay < startEndTime.y;
    // For 22 to 6, the hour 23 passes the first test and 3 the second. Equal bounds cover the
    // whole day.
    return startEndTime.x < startEndTime.y ? afterStart && beforeEnd : afterStart || beforeEnd;
}

void DayNightManager::LoadFrom(OfflineDataManager& hub) { Load(hub.currTime, hub.currDay); }

void DayNightManager::SaveTo(OfflineDataManager& hub) {
    hub.currTime = timeOfDay;
    hub.currDay = int(dayID);
}
