// How a chain's people, things and lists follow its quests, with a small story of its own.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/render/Picture.h"
#include "engine/render/Portrait.h"
#include "events/DayNightManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/Quests.h"
#include "story/BaseStorySceneInstance.h"
#include "story/BomCh1.h"
#include "story/QuestSpot.h"
#include "story/StoryReferenceManager.h"
#include "world/map/MapScreenScript.h"

namespace {

// Builds a story of four quests with two people and a few switchable things, moves it along by
// claiming quests, changing the hour or giving XP, and checks who and what is shown. Begin must
// run before a test touches quests or story: it sets up the chain, loads the saved records, builds
// the scene and fetches the story, in that order. The tests of the bomb and the portraits need no
// story and leave Begin out.
class StoryTest : public TestWorld {
  protected:
    // A saved record is a quest, its progress and whether it was claimed, so {"s-1", 1, true} puts
    // the story at s-2. A test with its own chain still gets the scene below, so its quest IDs
    // have to match those there.
    void Begin(const std::vector<Quest_Data>& saved, std::vector<QuestNPC> chain = {{.QuestID = "s-1"}, {.QuestID = "s-2", .MaxProgress = 2}, {.QuestID = "s-3"}, {.QuestID = "s-4"}}) {
        Make<GameManager>("Game");
        quests = WithChains({Chain("quest-s", std::move(chain))});
        quests->LoadQuestData(saved);
        Build(R"([{"name": "Stories", "StoryReferenceManager": {}, "children": [
            {"name": "People", "children": [{"template": "people/ivan"}, {"template": "people/ray"}]}, {"name": "S", "BaseStorySceneInstance": {"storyID": "s", "questExecutions": [
            {"questID": "s-1", "giver": "Ivan", "finishQuest": [{"on": "Once", "do": "ToggleActive"}],
             "persistentAfterFinishExecution": [{"on": "Always", "do": "SetActive", "with": true}]},
            {"questID": "s-2", "giver": "Ray", "people": [{"who": "Ivan", "at": "Corner"}], "whileStarted": [{"on": "Started", "do": "SetActive", "with": true}]},
            {"questID": "s-3", "whileCurrent": [{"on": "Third", "do": "ToggleActive"}]},
            {"questID": "s-4", "backTo": "s-3"}]},
            "children": [{"name": "Corner", "position": [3, 0, 0]},
                {"name": "Once", "active": false}, {"name": "Always", "active": false}, {"name": "Started", "active": false}, {"name": "Third", "active": false},
                {"name": "Thing", "active": false, "QuestSpot": {"quest": "s-2", "stays": true}}, {"name": "Door", "active": false, "QuestSpot": {"quest": "s-3"}}]}]}])");
        Frame(4);
        story = StoryReferenceManager::Instance()->GetStoryInstance("s");
    }
    bool Shows(const char* name) { return Find(name)->IsActive(); }
    Ref<QuestManager> quests;
    Ref<BaseStorySceneInstance> story;
};

TEST_F(StoryTest, PeopleAndThingsAreThereWhenItIsTheirTurn) {
    Begin({});
    EXPECT_TRUE(Shows("Ivan") && !Shows("Ray") && !Shows("Thing"));
    EXPECT_EQ(StoryReferenceManager::GoalOf("s-1"), Find("Ivan"));
    story->StartAndAutoCompleteQuest("s-1");
    EXPECT_TRUE(Shows("Ivan") && Shows("Ray") && Shows("Once") && Shows("Always"));
    EXPECT_NEAR(Find("Ivan")->Position().x, 3, 1e-4f);
    EXPECT_FALSE(Shows("Thing") || Shows("Started")) << "Ray hasn't asked";
    story->StartQuestAndCutscene("s-2");
    EXPECT_TRUE(Shows("Thing") && Shows("Started"));
    // s-2 has a MaxProgress of 2, so one use is not enough; the spot stays, so the same one can be
    // used again.
    The<QuestSpot>("Thing")->Use();
    The<QuestSpot>("Thing")->Use();
    EXPECT_TRUE(quests->IsQuestComplete("s-2"));
    quests->ClaimCompletedQuest("s-2");
    story->StartEndingCutscene("s-2");
    Frame();
    EXPECT_TRUE(Shows("Third") && Shows("Door") && !Shows("Ray") && !Shows("Ivan"));
    The<QuestSpot>("Door")->Enter();
    EXPECT_EQ(story->currQuestID, "s-4") << "nobody gives it: its place begins and ends it";
}

TEST_F(StoryTest, PeopleOfAnHourAreAwayAtOthers) {
    Ref<DayNightManager> clock = Make<DayNightManager>("Clock");
    clock->Load(12, 1);
    // s-1 belongs to the night, s-3 to the day, and s-2 between them has no hour. It is noon at
    // the start, so Ivan is away although it is his turn.
    Begin({}, {{.QuestID = "s-1", .availableTime = QuestAvailableTime::NighttimeOnly}, {.QuestID = "s-2"},
               {.QuestID = "s-3", .availableTime = QuestAvailableTime::DaytimeOnly}, {.QuestID = "s-4"}});
    auto setTime = [&](float hours) {
        clock->Load(hours, 1);
        Frame();
    };
    EXPECT_FALSE(Shows("Ivan"));
    setTime(21);
    EXPECT_TRUE(Shows("Ivan"));
    setTime(9);
    EXPECT_FALSE(Shows("Ivan"));
    story->StartAndAutoCompleteQuest("s-1");
    EXPECT_TRUE(Shows("Ivan")) << "the next one has no hour";
    story->StartAndAutoCompleteQuest("s-2");
    EXPECT_TRUE(Shows("Door"));
    setTime(22);
    EXPECT_FALSE(Shows("Door"));
}

TEST_F(StoryTest, WhoLeftDuringTheLastTalkLosesNothing) {
    Begin({{"s-1", 1, true}});
    EXPECT_FALSE(Shows("Once"));
    quests->OnQuestClaimed("s-1");  // the reward was saved, and then the game ended
    story->isInitialized = false;
    story->InitializeStory("s-2");
    EXPECT_TRUE(Shows("Once"));
    Run(1);
    // Once is switched by ToggleActive, so doing the finish work of s-1 a second time would hide
    // it again.
    story->isInitialized = false;
    story->InitializeStory("s-2");
    EXPECT_TRUE(Shows("Once")) << "once";
}

TEST_F(StoryTest, WhatAFinishedPartLeftIsThereWhileTheNextOneWaitsForALevel) {
    // s-2 waits for level 3, so Ray stays away until the XP comes, while the lasting SetActive of
    // s-1 holds before and after.
    Begin({{"s-1", 1, true}}, {{.QuestID = "s-1"}, {.QuestID = "s-2", .minLevelRequirement = 3}});
    quests->OnQuestClaimed("s-1");  // the game ended during its last talk
    story->BeginAnew();
    EXPECT_TRUE(Shows("Always"));
    EXPECT_FALSE(Shows("Ray"));
    LevelXPManager::Instance()->AddXP(1e4f);
    EXPECT_TRUE(Shows("Always") && Shows("Ray"));
    EXPECT_FALSE(Shows("Once")) << "too late for a scene";
}

TEST_F(StoryTest, ALostFightGoesBackAndSoDoesWhoQuits) {
    // With s-3 claimed the story would stand at s-4, but the backTo of s-4 names s-3, so s-3 is
    // open again while s-2 stays claimed. Retry below gets to the same place without loading.
    Begin({{"s-1", 1, true}, {"s-2", 2, true}, {"s-3", 1, true}});
    EXPECT_EQ(story->currQuestID, "s-3");
    EXPECT_FALSE(quests->IsQuestStarted("s-3"));
    EXPECT_TRUE(quests->IsCompletedQuestClaimed("s-2"));
    story->StartAndAutoCompleteQuest("s-3");
    quests->StartQuest("s-4");
    story->Retry("s-4");
    EXPECT_EQ(story->currQuestID, "s-3");
    EXPECT_FALSE(quests->IsQuestStarted("s-4"));
    EXPECT_TRUE(Shows("Door"));
}

TEST_F(StoryTest, WhatBeginsByItselfLeavesThePlayerTheirTrail) {
    Begin({{"s-1", 1, true}, {"s-2", 2, true}}, {{.QuestID = "s-1"}, {.QuestID = "s-2"}, {.QuestID = "s-3"}, {.QuestID = "s-4"}});
    quests->_questNPCHolderList.push_back(Chain("other", {{.QuestID = "o-1"}}));
    quests->QuestDatas.push_back({"other", {{"o-1"}}});
    // A reference, so each check below reads the quest that is marked at that moment.
    const std::string& followed = OfflineDataManager::Instance()->playerMarkedQuestID;
    MapScreenScript::Instance()->SetMapMarkerForQuest(*quests->GetQuestNPC("o-1"));
    The<QuestSpot>("Door")->Use();
    EXPECT_EQ(story->currQuestID, "s-4");
    EXPECT_EQ(followed, "o-1") << "it has not even begun";
    MapScreenScript::Instance()->SetMapMarkerForQuest(*quests->GetQuestNPC("s-3"));
    story->StartQuestAndCutscene("s-4");
    EXPECT_EQ(followed, "s-4") << "within a chain it goes on";
}

TEST_F(StoryTest, AStoryWaitsForTheOneBefore) {
    // Claiming s-4 must bring Ivan in at once: no frame is run in between.
    Begin({}, {{.QuestID = "s-1", .showOnQuestLogWhenTheseQuestsDone = {"s-4"}}, {.QuestID = "s-4"}});
    EXPECT_FALSE(Shows("Ivan"));
    quests->ClaimCompletedQuest("s-4");
    EXPECT_TRUE(Shows("Ivan"));
}

TEST_F(StoryTest, OnlyTheNamedColourMayBeCut) {
    Build(R"([{"name": "Box", "BomCh1": {"kabelDipotongRequired": 4, "explodeDurationMobile": 5}}])");
    Ref<BomCh1> bomb = The<BomCh1>("Box");
    int defused = 0, exploded = 0;
    bomb->OnDefused.Add(bomb.Get(), [&] { ++defused; });
    bomb->OnMeledak.Add(bomb.Get(), [&] { ++exploded; });
    bomb->Init();
    // Twenty seconds are four times the fuse of 5, so a clock that ran from Init would have gone
    // off.
    Run(20);
    EXPECT_TRUE(bomb->IsArmed()) << "the clock waits for the first cut";
    for (int i = 0; i < 4; ++i) bomb->PotongKabel(bomb->CurrentColor());
    EXPECT_EQ(defused, 1);
    bomb->Init();
    bomb->PotongKabel(bomb->CurrentColor());
    Run(5.1f);
    EXPECT_EQ(exploded, 1);
    bomb->Init();
    // Takes the next of four colours and wraps round, so 3 becomes 0 and the cut is wrong whatever
    // is asked for. No time runs here, so the explosion has to come from the cut itself.
    bomb->PotongKabel(BomCh1KabelWarna((int(bomb->CurrentColor()) + 1) % 4));
    EXPECT_EQ(exploded, 2);
}

TEST_F(StoryTest, APortraitShowsTheirOwnFace) {
    auto ivan = Assets::Load<Template>("people/ivan"), mayor = Assets::Load<Template>("people/bu-mira");
    Picture one = DrawPortrait(*ivan->original, 64), other = DrawPortrait(*mayor->original, 64);
    int drawn = 0, different = 0;
    for (int i = 0; i < 64 * 64; ++i) {
        drawn += one.At(i % 64, i / 64)[3] > 128;
        different += one.At(i % 64, i / 64)[0] != other.At(i % 64, i / 64)[0];
    }
    // Of 4096 points more than 1365 must be largely opaque and more than 1024 must differ in their
    // first channel, so neither an empty picture nor the same face twice gets through.
    EXPECT_GT(drawn, 64 * 64 / 3);
    EXPECT_GT(different, 64 * 64 / 4);
}

}  // namespace
