// The clock of the world: the time of day, day and night, the day of the week. It also turns sun and moon.
#pragma once

#include "core/SceneInstance.h"
#include "events/DayNightLightningPreset.h"
#include "persistence/ISaved.h"

namespace engine {
class Light;
}

ENUM(TimeDay, Day = 0, Night = 1);
ENUM(DayID, MONDAY = 0, TUESDAY = 1, WEDNESDAY = 2, THURSDAY = 3, FRIDAY = 4, SATURDAY = 5, SUNDAY = 6);
ENUM(DirLightRotAxis, x = 0, y = 1, z = 2);

class DayNightManager : public SceneInstance<DayNightManager>, public ISaved {
    COMPONENT(DayNightManager, SceneInstance);

  public:
    // --- settings
    float realLifeSecondsTo1InGameMinuteDay = 1;    ///< not above 0 holds the time
    float realLifeSecondsTo1InGameMinuteNight = 1;
    bool isTimeDisabled = false;
    float dayStartsNightEnds = 6;   ///< hours
    float nightStartsDayEnds = 18;  ///< hours
    // sun, moon and sky
    Asset<DayNightLightningPreset> lightPreset;     ///< without one the time stands still
    bool usePresetForEnvironmentLightning = true;
    Ref<Light> directionalLight, nightDirectionalLight;
    Vec3 directionalLightRotations{0, -38, 0};      ///< degrees; one of them turns with the time
    DirLightRotAxis dirLightRotOnAxis = DirLightRotAxis::x;
    float daySkyboxStarts = 7, daySkyboxEnds = 16.5f, nightSkyboxStarts = 19, nightSkyboxEnds = 5;  ///< hours

    // --- events
    Event<> OnDayStartEvent;    ///< also when a save made by day was loaded
    Event<> OnNightStartEvent;
    Event<> OnDayStart;         ///< a new calendar day was set up; not on loading
    Event<> OnChangeDay;        ///< the day of the week was set
    Event<int, int, float> timeChanged;  ///< hour, minute, and both in hours: on every new minute

    // --- state
    float timeOfDay = 8;  ///< hours; whoever changes it causes at most one change of phase in the next frame
    DayID dayID = DayID::MONDAY;
    TimeDay currTimeDay = TimeDay::Day;
    int CurrentHour() const { return currentHour; }
    int CurrentMinute() const { return currentMinute; }
    std::string GetTimeString() const;  ///< "07:05"
    /// From the first hour to just before the second; over midnight when that isn't the greater one.
    bool IsCurrentTimeWithinRange(Vec2 startEndTime) const;
    /// 0 shows the day's sky, 1 the night's.
    float SkyShare() const;

    /// The start-up push. Until then the clock stands.
    void Load(float savedTime, int dayEnum);
    /// Changes the phase alone: no new day begins.
    void SetTimeDay(TimeDay phase);
    void SetTime(float hours) { timeOfDay = hours; }
    void SetTimingDay(float rlSecToGameMin) { realLifeSecondsTo1InGameMinuteDay = rlSecToGameMin; }
    void ResetTimingDay() { realLifeSecondsTo1InGameMinuteDay = originalTimingDay; }
    void SetNextDay();

    SaveTurn Turn() const override { return SaveTurn::Clock; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void StartANewDay(bool isFromLoad, float currTime);
    void CheckTimeDay(bool isInit);
    void CheckHourAndMinute();
    void UpdateLighting();
    void TurnLight(const Ref<Light>& light, bool shines, const DayGradient& color, float degrees, float fullIntensity,
                   float rises, float sets);

    float originalTimingDay = 1;
    int currentHour = 0, currentMinute = 0;
    float dirLightIntensity = 1, nightDirLightIntensity = 1;  ///< full ones, as the lights were made
    bool hasInit = false;
};
