/*
 * Plays through what can happen between the player and a thug in the town: he is paid, refused,
 * struck first, named as a quest's goal, or hidden behind an old lady. Apart from the last, the
 * tests share one spawner, found once at the start, and ask it for its present thug whenever they
 * need him. A meeting runs in a fixed order: wait for him to spawn, step up to him, wait for the
 * answers to show, let him finish speaking, then tap one. Later checks rely on the state that
 * earlier steps left behind, so the steps within a test can't be reordered.
 */
#include "TownWorld.h"
#include "combat/EnemyPreman.h"
#include "combat/EnemyPremanSementara.h"
#include "combat/EnemySpawner.h"
#include "combat/FightWorld.h"
#include "core/LevelXPManager.h"
#include "engine/Random.h"
#include "engine/input/Input.h"
#include "events/DayNightManager.h"
#include "game/GameInputManager.h"
#include "interaction/tools/TargetInteractablePickableBaseClass.h"
#include "player/controller/Player.h"
#include "quests/QuestManager.h"
#include "story/StoryReferenceManager.h"

namespace {

/// In the real town, since he asks for money first.
class ThugTest : public TownWorld {
  protected:
    ThugTest() {
        EnterTown();
        spot = Find("Thug Spot 3")->FindDeep("Thugs")->Get<SpawnerPreman>();
    }
    // Asked anew each time, because the spawner's thug changes: it is empty once he has left, and
    // filled again on a later morning.
    Ref<EnemyPreman> Thug() { return spot->spawnedEnemy; }
    void Approach() {
        Vec3 place = spot->spawnPos->Position() + Vec3(0, 1, 4);
        Gaitwork::Player::Instance()->Teleport(place);
    }
    // The first answer's button stands for the whole talk: while it is shown, he is waiting for a
    // reply.
    bool IsTalking() { return Part("Answer 1")->IsActive(); }
    Ref<SpawnerPreman> spot;
};

TEST_F(ThugTest, TakesMoneyAndLeavesUntilTheNextDayAfterANight) {
    ASSERT_TRUE(RunUntil([&] { return bool(Thug()); }, 1));
    float money = GameManager::Instance()->moneyLp(), asked = Thug()->RequestedPayAmount();
    Approach();
    ASSERT_TRUE(RunUntil([&] { return IsTalking(); }, 5));
    Run(4);  // he has said it
    Tap("Answer 1");
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money - asked);
    EXPECT_EQ(Thug()->State(), EnemyState::WalkToDespawn);
    EXPECT_TRUE(RunUntil([&] { return !Thug(); }, 40));
    Ref<DayNightManager> clock = DayNightManager::Instance();
    // A new day alone must not bring him back. Only the night and the day after it, sent below, do
    // that.
    clock->OnDayStartEvent();
    Run(0.2f);
    EXPECT_FALSE(Thug());
    clock->OnNightStartEvent();
    clock->OnDayStartEvent();
    Run(0.2f);
    EXPECT_TRUE(Thug());
}

TEST_F(ThugTest, WhoIsRefusedFightsAndIsBeatenOnce) {
    ASSERT_TRUE(RunUntil([&] { return bool(Thug()); }, 1));
    Approach();
    ASSERT_TRUE(RunUntil([&] { return IsTalking(); }, 5));
    Run(4);  // he has said it
    Tap("Answer 2");
    // Read after the refusal and before his first blow, so that the wait below notices any loss.
    float health = PlayerScript::Instance()->playerHealth->healthPoint();
    EXPECT_TRUE(RunUntil([&] { return PlayerScript::Instance()->playerHealth->healthPoint() < health; }, 10));
    float xp = LevelXPManager::Instance()->totalXP;
    // Kept apart from the spawner, since the last check waits for this very thug to be gone.
    Ref<EnemyPreman> thug = Thug();
    thug->BatHit(100);
    float won = LevelXPManager::Instance()->totalXP - xp;
    EXPECT_GT(won, 0);
    // He is already beaten by now: another hit must add no experience, and a punch must report
    // that it did nothing.
    thug->BatHit(100);
    EXPECT_FALSE(thug->Punched(false));
    EXPECT_EQ(LevelXPManager::Instance()->totalXP - xp, won);
    EXPECT_TRUE(RunUntil([&] { return !thug; }, 10));
}

TEST_F(ThugTest, HitFirstHeGoesWildUntilHeHasLostThePlayer) {
    ASSERT_TRUE(RunUntil([&] { return bool(Thug()); }, 1));
    Ref<GameManager> game = GameManager::Instance();
    int full = Thug()->Health();
    // The second round needs the first to have ended with him idle and at full health, or its
    // checks would start from a wounded thug.
    for (bool withBat : {true, false}) {
        // Both sides of the ?: have to be void, hence the cast on the punch.
        withBat ? Thug()->object()->Get<TargetInteractablePickableBaseClass>()->Interacted(5) : void(Thug()->Punched(false));
        EXPECT_TRUE(game->isPremanWild);
        EXPECT_LT(Thug()->Health(), full);
        Thug()->onPlayerSighted();
        GameInputManager::Instance()->OnPlayerNaikMotor();  // nobody follows a motorcycle
        EXPECT_FALSE(game->isPremanWild);
        EXPECT_TRUE(RunUntil([&] { return Thug()->State() == EnemyState::Idle; }, 60)) << "home, and well again";
        EXPECT_EQ(Thug()->Health(), full);
    }
}

TEST_F(ThugTest, WhoIsSentToBeatOneFindsTheWayToOneWhoIsThere) {
    Run(0.5f);
    for (const char* quest : {"satpam-2", "lelak-3", "frev-2", "abraf-2", "arcade-dlc-mobile-5"}) {
        SCOPED_TRACE(quest);
        StoryReferenceManager::Instance()->SkipTo(quest);
        QuestManager::Instance()->StartQuest(quest);
        Ref<Object> goal = StoryReferenceManager::GoalOf(quest);
        ASSERT_TRUE(goal);
        // Each of the five quests must lead to within a metre of this spot's thug.
        EXPECT_LT(Distance(goal->Position(), Thug()->object()->Position()), 1);
    }
    const std::string last = "arcade-dlc-mobile-5";
    // With him gone the goal has to move to another spot, more than 20 metres away. Once every
    // spawner is emptied there must be no goal at all.
    spot->DespawnEnemy();  // paid
    Run(0.1f);
    Ref<Object> goal = StoryReferenceManager::GoalOf(last);
    ASSERT_TRUE(goal) << "there are others";
    EXPECT_GT(Distance(goal->Position(), spot->spawnPos->Position()), 20);
    for (const auto& each : world().FindAll<SpawnerPreman>()) each->DespawnEnemy();
    Run(0.1f);
    EXPECT_FALSE(StoryReferenceManager::GoalOf(last)) << "nobody is left until tomorrow";
}

TEST_F(ThugTest, ADearOldLadyMayBeNoLady) {
    Ref<Object> place = Find("False Granny");
    place->GetInChildren<EnemyPremanSementara>()->StartDialouge();
    Ref<EnemyPreman> thug = place->GetInChildren<EnemyPreman>(true);
    ASSERT_TRUE(RunUntil(
        [&] {
            // Pressed now and then at random, not on every check, to get through the talk until
            // the thug appears.
            if (Random::Range(0, 30) == 0) Input::Press("Talk On");
            return thug->object()->IsActive();
        },
        20));
    EXPECT_FALSE(place->FindDeep("Dear Old Lady")->IsActive());
    Run(0.5f);
    EXPECT_TRUE(thug->IsCombating());
    thug->BatHit(100);
    Run(8);
    EXPECT_FALSE(thug->premanModel->IsActive());
}

}  // namespace
