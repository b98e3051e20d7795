// When random events begin and end.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "events/EventGroupManager.h"
#include "events/EventManager.h"
#include "player/PlayerHold.h"
#include "quests/QuestManager.h"
#include "venue/LanoraManager.h"

namespace {

// An event that does nothing but count how often it began. It runs until a test calls
// EventComplete, so the tests decide how long it lasts.
class Flood : public EventBaseClass {
    COMPONENT(Flood, EventBaseClass);

  public:
    float reduction = 0;
    int begun = 0;
    float ChanceReduction() const override { return reduction; }
    void InitializeEvent() override {
        EventBaseClass::InitializeEvent();
        ++begun;
    }
    // ReportEnd takes it off the manager's list at once; tests look at ActiveEvents right after
    // this call, without a frame.
    void EventComplete() override {
        EventBaseClass::EventComplete();
        ReportEnd();
    }
};
// Makes reduction settable from the scene text, as one test does.
DESCRIBE(Flood) { FIELDS(reduction); }

class EventManagerTest : public TestWorld {
  protected:
    /// One event that waits two seconds; more of its entry in `config`.
    void Begin(const std::string& config, const std::string& flood = "") {
        // Both strings are pasted into the JSON: flood must bring its own leading comma, while
        // config follows a comma and so must not be empty.
        Build(R"([{"name": "Flood", "Flood": {"eventID": "flood")" + flood + R"(}},
                  {"name": "Events", "EventManager": {"eventRollInterval": 1, "events": [
                      {"eventConfig": {"_event": "Flood", )" + config + R"(}, "activeCountdown": 2}]}}])");
        Frame();
    }
    Ref<Flood> flood() { return The<Flood>("Flood"); }
    Ref<EventManager> events() { return EventManager::Instance(); }
};

TEST_F(EventManagerTest, AnEventWaitsItsCountdownAndComesOnceUntilItIsOver) {
    Begin(R"("chances": 100)");
    // The countdown takes two seconds and the next roll up to one more, so nothing has begun at
    // 2.8 seconds and the event has by 3.3. Later waits in these tests rest on the same sum.
    Run(2.8f);
    EXPECT_EQ(flood()->begun, 0);
    Run(0.5f);
    EXPECT_EQ(flood()->begun, 1);
    Run(10);
    EXPECT_EQ(flood()->begun, 1);
    flood()->EventComplete();
    EXPECT_TRUE(events()->ActiveEvents().empty());
    // Completion starts the whole wait anew, countdown and roll.
    Run(3.3f);
    EXPECT_EQ(flood()->begun, 2);
}

TEST_F(EventManagerTest, SkillsLowerTheChance) {
    Begin(R"("chances": 30)", R"(, "reduction": 30)");
    // The reduction is taken from the chance: 30 - 30 leaves 0, so hundreds of rolls bring
    // nothing.
    Run(300);
    EXPECT_EQ(flood()->begun, 0);
    // High enough to make the roll certain even after the reduction of 30.
    events()->ManipulateEventChances("flood", 130, -1);
    Run(4);
    EXPECT_EQ(flood()->begun, 1);
    events()->ReturnChanceToDefault("flood");
    EXPECT_EQ(events()->GetEvent("flood")->eventConfig.chances, 30);
}

TEST_F(EventManagerTest, WhoIsExpectedByAStoryDoesNotWaitOutAnOldCountdown) {
    Begin(R"("chances": 1)");
    // Far longer than the test runs, and the chance is only 1. Expect must overcome both, so that
    // the event begins within about a minute.
    events()->GetEvent("flood")->timerCountdown = 5000;
    Run(2);
    events()->Expect("flood");
    Run(61);
    EXPECT_EQ(flood()->begun, 1);
}

TEST_F(EventManagerTest, ItComesOnlyAtItsTime) {
    // Text for the event's entry, the time of day, whether the venue is open, and whether the
    // event may then begin. The chance is 100, so the conditions alone decide.
    struct {
        const char* when;
        TimeDay phase;
        bool isOpen, comes;
    } cases[] = {
        {R"("timeAvailable": "NightOnly")", TimeDay::Day, true, false},
        {R"("timeAvailable": "NightOnly")", TimeDay::Night, true, true},
        {R"("timeAvailable": "DayOnly")", TimeDay::Night, true, false},
        {R"("timeAvailable": "Undefined")", TimeDay::Day, true, false},
        {R"("availability": "OnOpenOnly")", TimeDay::Day, false, false},
        {R"("availability": "OnCloseOnly")", TimeDay::Day, false, true},
        {R"("availability": "OnCloseOnly")", TimeDay::Day, true, false},
    };
    for (const auto& one : cases) {
        auto clock = Make<DayNightManager>("Clock");
        auto venue = Make<LanoraManager>("Venue");
        // Loading comes first; the phase and the open state are set afterwards, so that they hold
        // when the event is tried.
        ASSERT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        clock->currTimeDay = one.phase;
        venue->SetIsLanoraOpen(one.isOpen);
        Begin(R"("chances": 100, )" + std::string(one.when));
        Run(5);
        EXPECT_EQ(flood()->begun, one.comes ? 1 : 0) << one.when;
        // Clears the world, so the next case builds its own managers and counts from zero.
        Restart();
    }
}

TEST_F(EventManagerTest, NothingHappensDuringTheTutorial) {
    Make<QuestManager>("Quests")->isInTutorial = true;
    Begin(R"("chances": 100)");
    // Three times as long as a certain event needs, so the tutorial flag is what holds it back.
    Run(10);
    EXPECT_EQ(flood()->begun, 0);
}

TEST_F(EventManagerTest, NothingBeginsWhileThePlayerIsAway) {
    Begin(R"("chances": 100)");
    // While this hold lasts no event begins, however long its countdown is over; after Release one
    // comes within the usual few seconds.
    PlayerHold talk(flood().Get(), kDuty);
    Run(10);
    EXPECT_EQ(flood()->begun, 0);
    talk.Release();
    Run(4);
    EXPECT_EQ(flood()->begun, 1);
}

TEST_F(EventManagerTest, WhereOneRestsBetweenThemTheyComeOneAtATime) {
    // Flood's countdown is shorter, so it comes first. It is also marked as ended by the player
    // alone, which matters for the last part of the test.
    Build(R"([{"name": "Flood", "Flood": {"eventID": "flood", "clearOnInteract": true}}, {"name": "Drought", "Flood": {"eventID": "drought"}},
              {"name": "Events", "EventManager": {"eventRollInterval": 1, "restBetween": 20, "events": [
                  {"eventConfig": {"_event": "Flood", "chances": 100}, "activeCountdown": 1},
                  {"eventConfig": {"_event": "Drought", "chances": 100}, "activeCountdown": 2}]}}])");
    Ref<Flood> drought = The<Flood>("Drought");
    Run(10);
    EXPECT_EQ(flood()->begun, 1);
    EXPECT_EQ(drought->begun, 0);
    flood()->EventComplete();
    // Still within the rest of 20 seconds, which counts from the end of an event. Three seconds
    // more lead past it.
    Run(19);
    EXPECT_EQ(flood()->begun + drought->begun, 1);
    Run(3);
    EXPECT_EQ(drought->begun, 1) << "its turn, after a rest";
    drought->EventComplete();
    // The rest of 20 and a few seconds for the roll. Now it is Flood's turn again, since Drought
    // was the last.
    Run(24);
    ASSERT_EQ(flood()->begun, 2);
    events()->Expect("drought");
    // Flood is never completed here, yet an expected event begins beside it within this time.
    Run(70);
    EXPECT_EQ(drought->begun, 2) << "a story doesn't wait for what only the player ends";
}

TEST_F(EventManagerTest, WhatNobodyEndsHoldsBackOthersForAWhileOnly) {
    Build(R"([{"name": "Flood", "Flood": {"eventID": "flood", "clearOnInteract": true}}, {"name": "Drought", "Flood": {"eventID": "drought"}},
              {"name": "Frost", "Flood": {"eventID": "frost"}},
              {"name": "Events", "EventManager": {"eventRollInterval": 1, "restBetween": 5, "forgottenAfter": 60, "events": [
                  {"eventConfig": {"_event": "Flood", "chances": 100}, "activeCountdown": 1},
                  {"eventConfig": {"_event": "Drought", "chances": 100}, "activeCountdown": 2},
                  {"eventConfig": {"_event": "Frost", "chances": 100}, "activeCountdown": 2}]}}])");
    Ref<Flood> drought = The<Flood>("Drought"), frost = The<Flood>("Frost");
    // Short of the 60 seconds after which a running event stops blocking others. Both of the
    // others have long been ready.
    Run(55);
    EXPECT_EQ(flood()->begun, 1);
    EXPECT_EQ(drought->begun + frost->begun, 0);
    // By now Flood has run for more than 60 seconds and the rest of 5 is over too. Either of the
    // two may come, so their counts are added, and the newcomer blocks the other in turn.
    Run(15);
    EXPECT_EQ(drought->begun + frost->begun, 1) << "still one at a time";
    EXPECT_TRUE(events()->GetActiveEvent("flood")) << "it isn't over";
}

TEST_F(EventManagerTest, WhatRanAndWhatWaitedGoesOnAfterLoading) {
    Begin(R"("chances": 100)");
    Run(2);
    // Saved with about a second left to wait. The same timer loaded into a fresh world begins the
    // event between 0.9 and 1.2 seconds, instead of after the usual three.
    std::vector<std::string> waiting = events()->SaveStandbyTimers();
    ASSERT_EQ(waiting.size(), 1u);
    Run(2);
    std::vector<std::string> running = events()->SaveActiveEvents();
    // The id, then flags. The first is eventActive and the last eventComplete, as the test of
    // damaged saves shows.
    EXPECT_EQ(running, std::vector<std::string>{"flood|True|False|False"});

    Restart();
    Begin(R"("chances": 100)");
    events()->LoadStandbyTimers(waiting);
    Run(0.9f);
    EXPECT_EQ(flood()->begun, 0);
    Run(0.3f);
    EXPECT_EQ(flood()->begun, 1);

    Restart();
    Begin(R"("chances": 100)");
    // An empty line, an id that isn't in this scene and an event already complete: none of them
    // may start anything.
    events()->LoadActiveEvents({"", "drought|True|False|False", "flood|True|False|True"});
    EXPECT_EQ(flood()->begun, 0);
    events()->LoadActiveEvents(running);
    // The count starts at zero in the new world, so 1 means that loading ran InitializeEvent
    // again.
    EXPECT_EQ(flood()->begun, 1);
    EXPECT_EQ(events()->GetActiveEvent("flood"), flood());
}

TEST_F(EventManagerTest, DamagedSavesChangeNothing) {
    Begin(R"("chances": 100)");
    EventManager::Entry* entry = events()->GetEvent("flood");
    // No separator, no number, nothing after the separator, not a number, and a value too large
    // for a float. In each case the countdown of 2 must stay.
    for (const char* data : {"flood", "flood|abc", "flood|", "flood|nan", "flood|1e99"}) {
        entry->LoadTimerData(data);
        EXPECT_EQ(entry->timerCountdown, 2) << data;
    }
    // Only the word true counts, in either case of letters: "yes" leaves the event inactive,
    // "true" marks it complete.
    flood()->LoadEventPropertyData("flood|yes|False|true");
    EXPECT_FALSE(flood()->eventActive);
    EXPECT_TRUE(flood()->eventComplete);
}

TEST_F(EventManagerTest, TheResetSparesWhatOnlyThePlayerEnds) {
    Begin(R"("chances": 100)", R"(, "clearOnInteract": true)");
    Run(4);
    events()->ResetManager();
    EXPECT_EQ(events()->ActiveEvents().size(), 1u);
    // The same running event without the mark: now the reset ends it.
    flood()->clearOnInteract = false;
    events()->ResetManager();
    EXPECT_TRUE(events()->ActiveEvents().empty());
}

TEST_F(EventManagerTest, OfAGroupOneRunsAtATime) {
    Build(R"([{"name": "Flood", "Flood": {"eventID": "flood"}}, {"name": "Drought", "Flood": {"eventID": "drought"}},
              {"name": "Groups", "EventGroupManager": {"events": [{"activeCountdown": 1, "events": [
                  {"_event": "Flood", "chances": 50}, {"_event": "Drought", "chances": 50}]}]}}])");
    GameManager::Instance()->isFinishLoading = true;
    Ref<Flood> drought = The<Flood>("Drought");
    // One of the two begins within 1.1 seconds, and two more seconds must not bring the other. The
    // round then ends whichever is running, so the sum grows by one a round.
    for (int round = 1; round <= 20; ++round) {
        Run(1.1f);
        ASSERT_EQ(flood()->begun + drought->begun, round);
        Run(2);
        ASSERT_EQ(flood()->begun + drought->begun, round);
        (flood()->eventActive && !flood()->eventComplete ? flood() : drought)->EventComplete();
    }
    // With even odds, 20 rounds without one of them happen about once in half a million runs.
    EXPECT_GT(flood()->begun, 0);
    EXPECT_GT(drought->begun, 0);
}

}  // namespace
