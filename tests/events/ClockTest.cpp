// Day, night, the days of the week, and what follows them.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "engine/render/Light.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"

namespace {

// Builds a clock with a sun and a moon and writes down, in order, which of its events fire. One
// real second is one minute of the game, so tests skip long stretches by setting timeOfDay and
// letting a frame pass.
class ClockTest : public TestWorld {
  protected:
    void Begin(float time, DayID day = DayID::MONDAY) {
        Build(R"([{"name": "Sun", "Light": {"intensity": 1}}, {"name": "Moon", "Light": {"intensity": 0.5}},
                  {"name": "Clock", "DayNightManager": {"lightPreset": "events/daylight", "directionalLight": "Sun",
                   "nightDirectionalLight": "Moon"}}])");
        clock = DayNightManager::Instance();
        // Makes a listener that appends its word and a space; that is why the expected strings end
        // in a space.
        auto note = [this](const char* what) { return [this, what] { heard += std::string(what) + " "; }; };
        clock->OnDayStartEvent.Add(clock.Get(), note("day"));
        clock->OnNightStartEvent.Add(clock.Get(), note("night"));
        clock->OnChangeDay.Add(clock.Get(), note("weekday"));
        clock->OnDayStart.Add(clock.Get(), note("new"));
        // Something to lose: the list must be empty once a new day has begun.
        OfflineDataManager::Instance()->dailyStringList = {"gym"};
        // Loaded last, after the listeners are in place, so that the events fired by loading
        // itself are heard as well.
        clock->Load(time, int(day));
    }
    // Hands over what was heard and empties it, so the next check sees new events alone.
    std::string Heard() { return std::exchange(heard, ""); }
    Ref<DayNightManager> clock;
    std::string heard;
};

TEST_F(ClockTest, ANewDayBeginsInTheMorningNotAtMidnight) {
    Begin(23.99f, DayID::SUNDAY);
    EXPECT_EQ(Heard(), "night weekday ");
    // Two hours of the game: 23.99 runs past 24 and ends just under 2, so the hour reads 1.
    // Midnight changes neither the weekday nor fires an event.
    Run(120);
    EXPECT_EQ(clock->CurrentHour(), 1);
    EXPECT_EQ(clock->dayID, DayID::SUNDAY);
    EXPECT_EQ(Heard(), "");
    clock->timeOfDay = 6.01f;
    Frame();
    // The order matters: the weekday has changed before the new day is announced. Sunday wraps
    // round to Monday.
    EXPECT_EQ(Heard(), "day weekday new ");
    EXPECT_EQ(clock->dayID, DayID::MONDAY);
    EXPECT_TRUE(OfflineDataManager::Instance()->dailyStringList.empty());
    clock->timeOfDay = 18.01f;
    Frame();
    EXPECT_EQ(Heard(), "night ");
}

TEST_F(ClockTest, AnHourIsAMinuteAndAPausedClockStandsStill) {
    Begin(7);
    // Sixty-five and a half minutes after 07:00; the half keeps the reading away from the change
    // of a minute.
    Run(65.5f);
    EXPECT_EQ(clock->GetTimeString(), "08:05");
    // Zero stops the clock, and ResetTimingDay gives it back its usual pace without making up for
    // the time it stood.
    clock->SetTimingDay(0);
    Run(60);
    EXPECT_EQ(clock->GetTimeString(), "08:05");
    clock->ResetTimingDay();
    Run(60.5f);
    EXPECT_EQ(clock->GetTimeString(), "09:05");
}

TEST_F(ClockTest, SpansOfTimeMayGoOverMidnight) {
    // A span whose start is later than its end runs over midnight: (22, 4) holds 23.5 and 1, but
    // not 12. Equal ends mean the whole day. The end itself is outside, so 10 isn't in (8, 10).
    const struct {
        Vec2 span;
        float time;
        bool isIn;
    } cases[] = {{{22, 4}, 23.5f, true}, {{22, 4}, 1, true}, {{22, 4}, 12, false}, {{8, 8}, 3, true}, {{8, 10}, 10, false}};
    Begin(8);
    for (const auto& one : cases) {
        clock->timeOfDay = one.time;
        EXPECT_EQ(clock->IsCurrentTimeWithinRange(one.span), one.isIn) << one.span.x << " " << one.time;
    }
}

TEST_F(ClockTest, SunAndMoonTakeTurns) {
    Begin(6);
    Ref<Light> sun = The<Light>("Sun"), moon = The<Light>("Moon");
    // Lights fade around 6 and 18. An hour inside its time a light has half its own intensity: the
    // sun 0.5 of 1, the moon 0.25 of 0.5.
    const struct {
        float time, sun, moon;
    } cases[] = {{7, 0.5f, 0}, {12, 1, 0}, {17, 0.5f, 0}, {19, 0, 0.25f}, {0.5f, 0, 0.5f}, {5, 0, 0.25f}};
    for (const auto& one : cases) {
        clock->timeOfDay = one.time;
        Frame();
        // A light that isn't running counts as dark, whatever intensity it still holds.
        auto shines = [](const Ref<Light>& light) { return light->IsRunning() ? light->intensity : 0; };
        EXPECT_NEAR(shines(sun), one.sun, 0.01f) << one.time;
        EXPECT_NEAR(shines(moon), one.moon, 0.01f) << one.time;
    }
}

TEST_F(ClockTest, LampsBurnAtNight) {
    Begin(12);
    GameManager::Instance();
    world().Copy(Asset<Template>("town/lamp"));
    ASSERT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
    // The clock went on while the game was loading, so noon is set again.
    clock->timeOfDay = 12;
    Frame(2);
    EXPECT_FALSE(Find("Lamp/Shine")->IsActive());
    clock->timeOfDay = 20;
    Frame(2);
    EXPECT_TRUE(Find("Lamp/Shine")->IsActive());
}

}  // namespace
