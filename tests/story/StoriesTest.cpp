// Every story of the town can be played from its first quest to its last, also by somebody who quits before each.
#include "combat/BossBaseClass.h"
#include "combat/EnemyPreman.h"
#include "combat/EnemySpawner.h"
#include "player/IPunchableObject.h"
#include "core/language/UITextLanguage.h"
#include "engine/input/Input.h"
#include "quests/log/MarkedQuestHUD.h"
#include "story/StoryFight.h"
#include "persistence/OfflineDataManager.h"
#include "story/StoryWorld.h"
#include "world/map/MapScreenScript.h"
#include "world/motorcycle/MotorcycleControllerScript.h"
#include "world/motorcycle/MotorcycleManager.h"

namespace {

// Puts the story manager at a chosen quest and plays on from there, checking fights, chases,
// places, markers and hours of the day. Begin picks the story that stands at the quest, and
// FightBegins takes its next step and reads on until one of its fights runs. Both work on the
// shared story member, so that has to be set before RunningFight or DoSomething is used. A
// separate parameterised suite plays the stories to their ends in shares.
class StoriesTest : public StoryWorld {
  protected:
    void Begin(const std::string& quest) {
        StoryReferenceManager::Instance()->SkipTo(quest);
        for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
            // The story must stand at exactly this quest. Where SkipTo stops at an earlier one, as
            // with Story1-10, tests fetch the story by its ID instead.
            if (each->currQuestID == quest) story = each;
        }
        ASSERT_TRUE(story);
        Run(1);
    }
    Ref<StoryFight> RunningFight() {
        // Looks only below this story's own object, so a fight of another story is not mistaken
        // for it; the result is empty if none runs.
        for (const auto& fight : story->object()->GetAllInChildren<StoryFight>()) {
            if (fight->IsRunning()) return fight;
        }
        return {};
    }
    bool FightBegins() {
        return DoNext() && ReadOnUntil([&] { return bool(RunningFight()); });
    }
};

TEST_F(StoriesTest, NoStreetThugJoinsTheGang) {
    Begin("frev-5");
    DayNightManager::Instance()->SetTime(9);
    Run(1);
    Ref<SpawnerPreman> spot = Find("Thug Spot 1")->GetInChildren<SpawnerPreman>();
    // Somebody has to be standing there first, or the check after the fight begins would pass
    // without proving anything.
    ASSERT_TRUE(spot->spawnedEnemy);
    ASSERT_TRUE(FightBegins());
    EXPECT_FALSE(spot->spawnedEnemy);
}

/// By the quest with which the fight begins: one in the street, one in the mist.
class LostFightTest : public StoriesTest, public testing::WithParamInterface<const char*> {};

TEST_P(LostFightTest, BeginsAgainAndCanBeWonThen) {
    const std::string quest = GetParam();
    Begin(quest);
    ASSERT_TRUE(FightBegins());
    Ref<StoryFight> fight = RunningFight();
    Run(2);
    // Far more than a fight would cost, so the player is down at once and the fight ends as lost.
    PlayerScript::Instance()->playerHealth->ReduceHealth(100000, false);
    Run(3);
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(6);
    EXPECT_EQ(story->currQuestID, quest);
    // The quest has to be unstarted again, not merely current, for the second FightBegins below to
    // start it in the usual way.
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted(quest));
    EXPECT_FALSE(fight->arena->IsActive() || MusicHold::Heard() == "Fight Theme");
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());

    ASSERT_TRUE(FightBegins());
    Run(2);
    ASSERT_TRUE(DoSomething());
    // The fight's own quest is asked for, as it need not be the one that led to the fight.
    EXPECT_TRUE(ReadOnUntil([&] { return QuestManager::Instance()->IsCompletedQuestClaimed(fight->quest) && PlayerScript::Instance()->CanMove(); }));
}
INSTANTIATE_TEST_SUITE_P(Town, LostFightTest, testing::Values("frev-5", "napos-17"));

TEST_F(StoriesTest, APlaceOpensAroundWhoWaitsThereForItsHour) {
    DayNightManager::Instance()->SetTime(12);
    StoryReferenceManager::Instance()->SkipTo("Story5-18");
    story = StoryReferenceManager::Instance()->GetStoryInstance("story5");
    DayNightManager::Instance()->SetTime(21);
    Run(1);
    // The player is put in the place at 21, before the hour has come, and doesn't move afterwards.
    // The start at 9 therefore can't depend on walking in.
    PlayerScript::Instance()->TeleportPlayer(story->object()->Find("Among the neighbours")->Position() + Vec3(0, 0.2f, 0), Vec3(0), true, true);
    Run(1);
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted("Story5-18"));
    DayNightManager::Instance()->SetTime(9);
    Run(1);
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("Story5-18"));
}

TEST_F(StoriesTest, WhoRidesIntoAPlaceGetsOffThere) {
    Begin("Story1-1");
    DayNightManager::Instance()->SetTime(9);
    Ref<Object> street = Make("Street");
    street->SetPose({-16, 0.2f, 2.6f}, FromEuler({0, 90, 0}));
    Ref<MotorcycleManager> motorcycles = MotorcycleManager::Instance();
    motorcycles->SpawnMotor("motor-default", false, street);
    Run(1);
    motorcycles->ForceInteractPlayerInsideMotor();
    Run(1);
    ASSERT_TRUE(motorcycles->IsPlayerInMotor());
    Input::SetAxis("Movement", {0, 1});
    EXPECT_TRUE(RunUntil([] { return QuestManager::Instance()->IsQuestStarted("Story1-1"); }, 5));
    // The axis keeps its value until it is set again; left at 1 it would go on pushing the player
    // after the ride.
    Input::SetAxis("Movement", {0, 0});
    EXPECT_FALSE(motorcycles->IsPlayerInMotor());

    auto isAtRest = [&] { return motorcycles->SpawnedMotor()->currVelocityOffset == 0; };
    // The distance is measured only at rest, since a motorcycle still rolling could be near enough
    // now and too far a moment later.
    ASSERT_TRUE(RunUntil(isAtRest, 5));
    auto away = [&] { return Distance(motorcycles->SpawnedMotor()->object()->Position(), PlayerScript::Instance()->object()->Position()); };
    EXPECT_LT(away(), 3.5f) << "it rolled on into those who wait there";
    ASSERT_TRUE(ReadOnUntil([] { return PlayerScript::Instance()->CanMove(); }));
    Vec3 before = PlayerScript::Instance()->object()->Position();
    motorcycles->ForceInteractPlayerInsideMotor();
    Run(1);
    Input::SetAxis("Movement", {0, 1});
    Run(2);
    Input::SetAxis("Movement", {0, 0});
    EXPECT_GT(Distance(PlayerScript::Instance()->object()->Position(), before), 5) << "and can be ridden on";
}

TEST_F(StoriesTest, ThereIsAsMuchToCollectAsAQuestAsksFor) {
    std::map<std::string, int> there;
    // A spot that stays or begins adds 0, any other adds 1. Three plain spots and one that stays
    // give 3, which has to equal MaxProgress.
    for (const Ref<QuestSpot>& spot : world().FindAll<QuestSpot>(true)) there[spot->quest] += !spot->stays && !spot->begins;
    for (const auto& [quest, count] : there) {
        // Quests whose spots all stay or begin end up at 0 and are not compared, as they have
        // nothing to collect.
        if (count > 0) EXPECT_EQ(count, QuestManager::Instance()->GetQuestNPC(quest)->MaxProgress) << quest;
    }
}

TEST_F(StoriesTest, TheThirdHitEndsTheRun) {
    Begin("lelak-6");
    Talk("Pak Lamin");
    Ref<Object> runner = story->object()->Find("Runner");
    ASSERT_TRUE(ReadOnUntil([&] { return runner->IsActive(); }));
    for (int hit = 0; hit < 3; ++hit) {
        // Asked before each blow, so the quest is known to be open after none, one and two hits.
        EXPECT_FALSE(QuestManager::Instance()->IsQuestComplete("lelak-6"));
        runner->Get<IPunchableObject>()->Punched(false);
    }
    // An empty ID means that no quest follows in this story; it is waited for because the end
    // comes with talk after the last hit.
    EXPECT_TRUE(ReadOnUntil([&] { return story->currQuestID.empty(); }));
    EXPECT_FALSE(runner->IsActive());
}

TEST_F(StoriesTest, APaperThiefIsHitUntilHeGivesUp) {
    for (const char* quest : {"frev-11", "abraf-11"}) {
        SCOPED_TRACE(quest);
        Begin(quest);
        // Compared as a std::string, since == on two char pointers would compare addresses and not
        // the text.
        Talk(quest == std::string("frev-11") ? "Fera" : "Abrar");
        Ref<Object> thief = story->object()->Find("Paper thief");
        ASSERT_TRUE(ReadOnUntil([&] { return thief->IsActive(); }));
        const Vec3 begun = thief->Position();
        Run(15);
        EXPECT_GT(Distance(thief->Position(), begun), 3) << "he runs";
        for (int hit = 0; hit < 4; ++hit) {
            EXPECT_FALSE(QuestManager::Instance()->IsQuestComplete(quest));
            thief->Get<IPunchableObject>()->Punched(false);
        }
        // Four hits are needed here, and the fourth completes the quest at once, with no frame in
        // between.
        EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete(quest));
        const Vec3 caught = thief->Position();
        // Two seconds are enough to show a thief who still runs: he may drift less than half a
        // unit from where he was caught.
        Run(2);
        EXPECT_LT(Distance(thief->Position(), caught), 0.5f);
    }
}

/// All of them take a while: a share for each test, so that the cores divide them.
constexpr int kShares = 16;
class EachStoryTest : public StoryWorld, public testing::WithParamInterface<int> {};

TEST_P(EachStoryTest, NobodyGetsStuck) {
    std::vector<std::string> ids;
    for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
        if (each->storyID != "story0") ids.push_back(each->storyID);  // has a test of its own
    }
    // Share 3 takes the stories at 3, 19, 35 and so on, so no story is played twice or left out,
    // provided the list has the same order in each test. A share beyond the end of the list plays
    // nothing.
    for (size_t i = size_t(GetParam()); i < ids.size(); i += kShares) PlayToTheEnd(ids[i]);
}
INSTANTIATE_TEST_SUITE_P(Town, EachStoryTest, testing::Range(0, kShares));

TEST_F(StoriesTest, WhoIsBlownUpHearsTheAdviceAgain) {
    StoryReferenceManager::Instance()->SkipTo("Story1-10");
    story = StoryReferenceManager::Instance()->GetStoryInstance("story1");
    // SkipTo was asked for Story1-10 but the story stands one quest earlier, which is why Begin,
    // with its exact match, can't be used here.
    EXPECT_EQ(story->currQuestID, "Story1-9") << "whoever quits before the box begins there, too";
    Run(1);
    ASSERT_TRUE(DoSomething()) ;
    ASSERT_TRUE(ReadOnUntil("Story1-10"));
    The<BomCh1>("Bang box")->Meledak();
    Run(5);
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(6);
    EXPECT_EQ(story->currQuestID, "Story1-9");
    EXPECT_FALSE(QuestManager::Instance()->IsQuestStarted("Story1-9"));
}

TEST_F(StoriesTest, AFightIsWonWhenTheLastBossFallsAndLostWithThePlayer) {
    // The fight refers to its bosses, places and arena by the names of its children. Bosses and
    // ropes start inactive, so seeing them active later shows that Start woke them.
    Build(R"([{"name": "Test fight", "position": [0, 0.1, 0], "StoryFight": {"bosses": [{"boss": "Big thug", "at": "Left"}, {"boss": "Small thug", "at": "Right"}],
        "playerPlace": "Middle", "arena": "Fight ropes"}, "children": [{"template": "combat/boss-brawler", "name": "Big thug", "active": false},
        {"template": "combat/boss-brawler", "name": "Small thug", "active": false}, {"name": "Left", "position": [-5, 0, 0]},
        {"name": "Right", "position": [5, 0, 0]}, {"name": "Middle"}, {"name": "Fight ropes", "active": false}]}])");
    Frame(3);
    Ref<StoryFight> fight = The<StoryFight>("Test fight");
    int won = 0, lost = 0;
    fight->onWon.Add(fight.Get(), [&] { ++won; });
    fight->onLost.Add(fight.Get(), [&] { ++lost; });
    auto hit = [&](const char* boss) {
        // Invincibility is lifted before each blow, so that the damage counts whatever the boss is
        // doing at that moment.
        The<BossBaseClass>(boss)->invincible = false;
        The<BossBaseClass>(boss)->TakeDamage(100000);
    };
    fight->Start();
    Run(1);
    EXPECT_TRUE(Find("Fight ropes")->IsActive() && Find("Big thug")->IsActive());
    hit("Big thug");
    Run(2);
    PlayerScript::Instance()->playerHealth->ReduceHealth(9999, false);
    Run(4);
    PlayerScript::Instance()->playerHealth->Respawn();
    Run(4);
    EXPECT_EQ(lost, 1);
    EXPECT_FALSE(Find("Fight ropes")->IsActive() || Find("Big thug")->IsActive() || MusicHold::Heard() == "Fight Theme");
    fight->Start();
    Run(1);
    hit("Small thug");
    Run(2);
    // Big thug fell in the lost round and Small thug in this one. If the first fall were still
    // counted, both would be down now and won would be 1.
    EXPECT_EQ(won, 0) << "the other one is well again";
    hit("Big thug");
    Run(4);
    EXPECT_EQ(won, 1);
    EXPECT_FALSE(Find("Fight ropes")->IsActive() || MusicHold::Heard() == "Fight Theme");
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

TEST_F(StoriesTest, WhoIsWantedInTwoPlacesIsWhereThePlayerLooksForThem) {
    Ref<NPCQuestScript> karso = TownsPerson::Find("Pak Karso")->Get<NPCQuestScript>();
    LevelXPManager::Instance()->AddXP(1e5f);
    StoryReferenceManager::Instance()->SkipTo("Story1-3");  // he also has a walk to offer
    Run(1);
    EXPECT_EQ(karso->storyID, "story1");
    // The marker alone decides here: with it he moves to the other story, and without it he
    // returns to story1.
    MapScreenScript::Instance()->SetMapMarkerForQuest(*QuestManager::Instance()->GetQuestNPC("satpam-1"));
    EXPECT_TRUE(RunUntil([&] { return karso->storyID == "satpam"; }, 15)) << "the player follows that one";
    EXPECT_EQ(StoryReferenceManager::GoalOf("satpam-1"), Ref<Object>(karso->object()));
    MapScreenScript::Instance()->ClearMapMarker();
    EXPECT_TRUE(RunUntil([&] { return karso->storyID == "story1"; }, 15));
    story = StoryReferenceManager::Instance()->GetStoryInstance("story1");
    Talk("Pak Karso");
    ASSERT_TRUE(ReadOnUntil("Story1-4"));
    // No marker is set this time; finishing Story1-3 is what frees him for the other story.
    EXPECT_TRUE(RunUntil([&] { return karso->storyID == "satpam"; }, 15)) << "his other quest waited";
}

TEST_F(StoriesTest, AQuestForTheNightSaysByDayWhatToDoUntilThen) {
    DayNightManager::Instance()->SetTime(12);
    Begin("Story3-10");
    Ref<UITextLanguage> task = world().FindAll<MarkedQuestHUD>().at(0)->questDescription;
    // The string's ID is compared rather than the words, so the test doesn't depend on the
    // language.
    EXPECT_EQ(task->StringID(), "quest-hud-at-night");
    DayNightManager::Instance()->SetTime(21);
    Run(1);
    EXPECT_EQ(task->StringID(), "quest-Story3-10-desc");
}

TEST_F(StoriesTest, ThereIsAlwaysSomethingToFollow) {
    // A reference and not a copy, so each check below reads the mark as it is at that moment.
    const std::string& followed = OfflineDataManager::Instance()->playerMarkedQuestID;
    Ref<QuestManager> quests = QuestManager::Instance();
    ASSERT_TRUE(RunUntil([&] { return !followed.empty(); }, 5));
    EXPECT_TRUE(quests->IsQuestLevelRequirementMet(followed)) << followed;
    quests->SkipAllQuests();
    // With all else skipped, Story4-1 is the one quest left to follow, which makes the expected
    // mark unambiguous.
    quests->ResetQuestProgress("Story4-1");
    MapScreenScript::Instance()->ClearMapMarker();
    Run(2);
    EXPECT_EQ(followed, "") << "whoever wants no guide has none";
    // The event is raised by hand to set off the choice of a new mark; without it the cleared mark
    // stays empty.
    quests->OnQuestClaimed("Story3-23");
    Run(1);
    EXPECT_EQ(followed, "Story4-1") << "it tells which level it needs";
    quests->ResetQuestProgress("ball-1");
    quests->OnQuestClaimed("Story3-23");
    Run(1);
    EXPECT_EQ(followed, "ball-1") << "what is open comes first";
}

}  // namespace
