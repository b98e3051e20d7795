/*
 * Checks the rules of the quest manager on small chains built in code: how quests start, progress,
 * finish, get claimed, saved and marked, and which buffs they leave. Begin() makes a manager from
 * such chains, loads a save into it and then listens to its events. Each event adds a few words to
 * one string, which Told() hands over and empties, so an expected text covers exactly what
 * happened since the last call. The mark is kept in OfflineDataManager, and Marked() reads it
 * there. Tests that need a clock or money make those objects before the quests.
 */
#include "quests/Quests.h"

#include "TestWorld.h"
#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "world/map/MapScreenScript.h"

namespace {

// Sets the value alone and leaves the kind of buff at its default, which the buff test reads back
// as MaxHP.
QuestStatBuff Health(float points) { return {.value = points}; }

class QuestManagerTest : public TestWorld {
  protected:
    /// Starts the quests, and writes down what they tell.
    Ref<QuestManager> Begin(std::vector<Asset<QuestNPCHolder>> chains, std::vector<Quest_Data> saved = {}) {
        quests = WithChains(std::move(chains));
        // Loaded before the listeners are added, so nothing that loading may tell gets into the
        // text.
        quests->LoadQuestData(saved);
        // The listeners keep a bare pointer to the words, which is fine for the literals passed
        // below.
        auto write = [this](Event<std::string>& event, const char* what) {
            event.Add(quests.Get(), [this, what](std::string id) { told += fmt::format("{} {}, ", what, id); });
        };
        write(quests->OnQuestStart, "start");
        write(quests->OnAddProgress, "progress");
        write(quests->OnQuestFinish, "finish");
        write(quests->OnQuestClaimed, "claim");
        write(quests->OnQuestCompletedBySleeping, "slept");
        return quests;
    }
    std::string Told() { return std::exchange(told, ""); }
    static std::string Marked() { return OfflineDataManager::Instance()->playerMarkedQuestID; }

    Ref<QuestManager> quests;
    std::string told;
};

TEST_F(QuestManagerTest, ADeedCountsForTheCurrentQuestOfEachChain) {
    Begin({Chain("a", {{.QuestID = "a-1", .counts = {"sweep"}, .awaits = "rain"}, {.QuestID = "a-2", .MaxProgress = 3, .counts = {"cook", "sweep"}}}),
           Chain("b", {{.QuestID = "b-1", .counts = {"sweep"}}})});
    // Claims a-1 and starts a-2 from inside the finish event, while the deed is still being
    // reported. As a-2 also counts "sweep", the same deed could otherwise be counted for it as
    // well.
    quests->OnQuestFinish.Add(quests.Get(), [this](std::string id) {
        if (id != "a-1") return;
        quests->ClaimCompletedQuest("a-1");
        quests->StartQuest("a-2");
    });
    QuestManager::ReportDeed("sweep");
    EXPECT_EQ(Told(), "") << "nothing has begun";
    quests->StartQuest("a-1");
    EXPECT_TRUE(quests->IsAwaited("rain"));
    QuestManager::ReportDeed("sweep");
    EXPECT_EQ(quests->GetQuestData("a-2")->CurrentProgress, 0) << "one deed is one step";
    // a-1 awaited the rain, and it is over.
    EXPECT_FALSE(quests->IsAwaited("rain"));
    // b-1 counts "sweep" too, but a deed doesn't start a quest.
    EXPECT_FALSE(quests->IsQuestStarted("b-1"));
    // Two steps of three, so a-2 stays open. No quest counts "sing", and reporting it changes
    // nothing.
    QuestManager::ReportDeed("cook", 2);
    QuestManager::ReportDeed("sing");
    EXPECT_EQ(quests->GetQuestData("a-2")->CurrentProgress, 2);
}

TEST_F(QuestManagerTest, AQuestGoesItsWayOnce) {
    Make<GameManager>("Game");
    Frame(2);
    Begin({Chain("chain", {{.QuestID = "a-1", .MaxProgress = 3, .questType = QuestType::SideQuest,
                            .rewards = {RewardData({0, 99}, RewardTypeEnum::Lp, 40)}},
                           {.QuestID = "a-2"}})});
    float money = GameManager::Instance()->moneyLp();
    quests->AddQuestProgress("a-1", 1);
    EXPECT_EQ(Told(), "") << "it wasn't started";
    quests->StartQuest("a-1");
    // A second start is silent: the text below holds only one.
    quests->StartQuest("a-1");
    EXPECT_EQ(Told(), "start a-1, ");
    EXPECT_EQ(Marked(), "a-1");
    quests->AddQuestProgress("a-1", 1);
    EXPECT_EQ(Told(), "progress a-1, ");
    // 1 and 5 make 6, more than the 3 needed. The quest finishes once, and the finish is told
    // before the progress.
    quests->AddQuestProgress("a-1", 5);
    EXPECT_EQ(Told(), "finish a-1, progress a-1, ");
    EXPECT_TRUE(quests->IsQuestComplete("a-1"));
    // A finished quest can't be set back, and unknown ids are passed over without an event.
    quests->SetQuestProgressValue("a-1", 1);
    quests->StartQuest("unknown");
    quests->ClaimCompletedQuest("unknown");
    EXPECT_EQ(Told(), "");
    quests->ClaimCompletedQuest("a-1");
    EXPECT_EQ(Told(), "claim a-1, ");
    // The claim clears the mark, because a-2 isn't started by it.
    EXPECT_EQ(Marked(), "");
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money + 40);
    EXPECT_EQ(OfflineDataManager::Instance()->sideQuestCompleted, 1);
    // Both quests are written, also a-2, which nobody has touched.
    ASSERT_EQ(OfflineDataManager::Instance()->questDataList.size(), 2) << "saved at once";
    EXPECT_TRUE(OfflineDataManager::Instance()->questDataList[0].isClaimed);
    // Asked about a claimed quest, it answers with the one that is next in the chain.
    EXPECT_EQ(quests->GetQuestDataOngoingProgress("a-1")->QuestID, "a-2");
}

TEST_F(QuestManagerTest, LoadsOnceAndForgetsWhatNoChainHas) {
    // The save knows Story1-16 and a quest of no chain, but not Story1-9, which stands earlier in
    // the chain.
    Begin({Chain("story", {{.QuestID = "Story1-9"}, {.QuestID = "Story1-16", .MaxProgress = 2}})},
          {{"Story1-16", 1, true}, {"gone-1", 1, true}});
    EXPECT_TRUE(quests->IsCompletedQuestClaimed("Story1-9")) << "it came later than the save";
    EXPECT_TRUE(quests->IsQuestStarted("Story1-9"));
    // A second load is ignored, or it would take the claim of Story1-16 back.
    quests->LoadQuestData({{"Story1-16", 0, false}});
    EXPECT_TRUE(quests->IsCompletedQuestClaimed("Story1-16"));
    quests->SaveQuestData();
    // Story1-9 was filled in as claimed while its progress stayed at -1, so the claim alone makes
    // it count as started. gone-1 is dropped.
    EXPECT_EQ(ToText(OfflineDataManager::Instance()->questDataList),
              R"([{"questID":"Story1-9","currProgress":-1,"isClaimed":true},{"questID":"Story1-16","currProgress":1,"isClaimed":true}])");
}

TEST_F(QuestManagerTest, AManagerThatHasNotLoadedSavesNothing) {
    OfflineDataManager::Instance()->questDataList = {{"a-1", 1, true}};
    // LoadQuestData() is never called here. Saving the empty state would wipe the one quest that
    // is stored.
    WithChains({})->SaveQuestData();
    EXPECT_EQ(OfflineDataManager::Instance()->questDataList.size(), 1);
}

TEST_F(QuestManagerTest, EachChainGivesItsLastBuffUpToTheFirstOpenQuest) {
    // Four quests with buffs of 10, 20, none and 50. Within a chain a later buff replaces the
    // earlier one, and the chains are added up.
    auto chain = [](const std::string& id) {
        return Chain(id, {{.QuestID = id + "-1", .statBuffOnComplete = {Health(10)}},
                          {.QuestID = id + "-2", .statBuffOnComplete = {Health(20)}},
                          {.QuestID = id + "-3"},
                          {.QuestID = id + "-4", .statBuffOnComplete = {Health(50)}}});
    };
    // a-3 isn't in the save and stays open, so chain a stops at the 20 of a-2 although a-4 is
    // claimed. With the 10 of b-1 that makes 30.
    Begin({chain("a"), chain("b")}, {{"a-1", 1, true}, {"a-2", 1, true}, {"a-4", 1, true}, {"b-1", 1, true}});
    auto total = [&] {
        auto buffs = quests->GetStatBuff(QuestStatBuffTypeEnum::MaxHP);
        // The chains have to come summed up in a single entry. Any other number of entries gives
        // -1, which matches no expected total.
        return buffs.size() == 1 ? buffs[0].value : -1;
    };
    EXPECT_EQ(total(), 30);
    int changes = 0;
    quests->OnTotalStatBuffChanged.Add(quests.Get(), [&](QuestStatBuffTypeEnum) { ++changes; });
    // Chain b goes from 10 to 20, so the total is 20 + 20 = 40.
    quests->ClaimCompletedQuest("b-2");
    EXPECT_EQ(total(), 40);
    quests->ClaimCompletedQuest("a-3");
    EXPECT_EQ(changes, 1) << "that one gives nothing itself";
    // With a-3 claimed, chain a reaches the 50 of a-4, and 50 + 20 makes 70. Calculating twice
    // shows that the total is made anew and not added to the old one.
    quests->CalculateTotalStatBuff();
    quests->CalculateTotalStatBuff();
    EXPECT_EQ(total(), 70) << "a-4 counts now";
}

TEST_F(QuestManagerTest, ANightsSleepEndsOneQuestOfAChain) {
    // a-1 needs three steps and asks for level 20, and nobody has gained a level here. Sleeping
    // completes it all the same.
    Begin({Chain("a", {{.QuestID = "a-1", .MaxProgress = 3, .questProgressedBySleeping = true, .minLevelRequirement = 20},
                       {.QuestID = "a-2", .questProgressedBySleeping = true}}),
           Chain("b", {{.QuestID = "b-1"}})});
    quests->CompleteCurrentSleepQuests();
    // One night takes a-1 from not started to claimed. a-2 would go by sleep as well but waits for
    // the next night, and b-1 doesn't go by sleep.
    EXPECT_EQ(Told(), "start a-1, finish a-1, progress a-1, claim a-1, slept a-1, ");
    // a-2 is marked before it has started; its start is only told after the next night.
    EXPECT_EQ(Marked(), "a-2");
    quests->StartQuest("b-1");
    // Throws away the start of b-1, so that the last text tells of the nights alone.
    Told();
    quests->CompleteCurrentSleepQuests();
    // The chain has no sleep quest left, so this second night adds nothing to the text.
    quests->CompleteCurrentSleepQuests();
    EXPECT_EQ(Marked(), "b-1") << "the player follows another chain";
    EXPECT_EQ(Told(), "start a-2, finish a-2, progress a-2, claim a-2, slept a-2, ");
}

TEST_F(QuestManagerTest, TheMarkGoesWithItsTimeAndFollowsItsChain) {
    Ref<DayNightManager> clock = Make<DayNightManager>("Clock");
    clock->timeOfDay = 12;
    Begin({Chain("a", {{.QuestID = "a-1", .availableTime = QuestAvailableTime::DaytimeOnly}, {.QuestID = "a-2"}}),
           Chain("b", {{.QuestID = "b-1", .availableTime = QuestAvailableTime::NighttimeOnly}, {.QuestID = "b-2"}})});
    quests->StartQuest("b-1");
    EXPECT_EQ(Marked(), "") << "not by day";
    quests->StartQuest("a-1");
    // The mark moves on only from the quest it stands on, and it stands on a-1, not on b-1.
    quests->MarkNextQuest("b-1", "b-2", true);
    EXPECT_EQ(Marked(), "a-1") << "the player follows another one";
    quests->CheckClearAllQuestMarker();
    EXPECT_EQ(Marked(), "a-1");
    // Hour and phase both have to change, because a time window stays open while either of them
    // still fits.
    clock->timeOfDay = 20;
    clock->SetTimeDay(TimeDay::Night);
    quests->CheckClearAllQuestMarker();
    EXPECT_EQ(Marked(), "");
    // Nothing is marked at this moment, so no other quest is in the way and a-2 takes the mark.
    quests->MarkNextQuest("a-1", "a-2", true);
    EXPECT_EQ(Marked(), "a-2");
    quests->CheckClearAllQuestMarker();
    EXPECT_EQ(Marked(), "a-2") << "at any time";
    // With no next quest the last argument decides: false leaves the mark where it is, true clears
    // it.
    quests->MarkNextQuest("a-2", "", false);
    EXPECT_EQ(Marked(), "a-2");
    quests->MarkNextQuest("a-2", "", true);
    EXPECT_EQ(Marked(), "");
}

TEST_F(QuestManagerTest, TimeWindowsHoldWhileEitherClockSaysSo) {
    Ref<DayNightManager> clock = Make<DayNightManager>("Clock");
    // The windows need only the clock, so these quests stand alone without a chain or a manager.
    QuestNPC byDay{.availableTime = QuestAvailableTime::DaytimeOnly}, byNight{.availableTime = QuestAvailableTime::NighttimeOnly};
    struct {
        float time;
        TimeDay phase;
        bool day, night;
    } cases[] = {{7, TimeDay::Night, true, true},  {7, TimeDay::Day, true, false},   {2, TimeDay::Day, true, true},
                 {2, TimeDay::Night, false, true}, {18, TimeDay::Night, false, true}, {6, TimeDay::Day, true, false}};
    for (const auto& one : cases) {
        clock->timeOfDay = one.time;
        // Written straight into the field, so that the phase can contradict the hour.
        clock->currTimeDay = one.phase;
        EXPECT_EQ(byDay.IsQuestAvailableTime(), one.day) << one.time;
        EXPECT_EQ(byNight.IsQuestAvailableTime(), one.night) << one.time;
    }
}

}  // namespace
