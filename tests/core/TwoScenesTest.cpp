// Town and another place by turns: whatever works in a scene works again in each later one.
#include "TownWorld.h"
#include "core/LevelXPManager.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/ui/Button.h"
#include "events/DayNightManager.h"
#include "events/OnTriggerInteractSleep.h"
#include "interaction/PickablesScript.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/OnTriggerSave.h"
#include "player/PlayerScript.h"
#include "quests/dialogue/QuestDialogScript.h"

// The helpers act as a player would and check the result on the spot. Their ASSERT lines end just
// the helper itself, so a test has to ask HasFatalFailure before it goes on. The player, the clock
// and the managers are fetched anew in each helper, because a change of scene may have replaced
// them.
class TwoScenesTest : public TownWorld {
  protected:
    /// Somebody to talk to, who then turns the player's head away, and a place to save.
    static constexpr const char* kPeople = R"({"name": "Innkeeper", "QuestDialogScript": {"startingQuestMultiNPCCutscenes": [{"questID": "hello",
            "dialogues": [{"dialogueStringID": "ball-1-ask", "dialogueData": {"onDialogueEnd": [{"do": "PlayerScript.SetLook", "with": false}]}},
                          {"dialogueStringID": "ball-1-yes"}]}]}},
        {"name": "Save here", "OnTriggerSave": {}})";

    void GoTo(const std::string& scene) {
        SceneLoadManager::Instance()->LoadScene(scene, false, false, true, false);
        ASSERT_TRUE(RunUntil([&] { return world().ActiveScene().name == scene && !SceneLoadManager::Instance()->IsInLoading(); }, 20));
        // The scene being loaded is not enough: the steps that follow need a player who is free to
        // move.
        ASSERT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }, 5));
    }
    void Talk() {
        Ref<QuestDialogScript> talk = The<QuestDialogScript>("Innkeeper");
        bool ended = false;
        talk->StartStartingCutscene("hello", {.onFinish = [&] { ended = true; }});
        // Skipping is tried once the dialogue says that it can be skipped.
        ASSERT_TRUE(RunUntil([&] { return talk->IsDialogueSkippable(); }));
        EXPECT_FALSE(PlayerScript::Instance()->CanMove());
        // Two lines need few skips. The limit of ten keeps a talk that won't end from hanging the
        // test.
        for (int i = 0; i < 10 && talk->IsPlaying(); ++i) talk->SkipDialogue();
        ASSERT_TRUE(RunUntil([&] { return ended && PlayerScript::Instance()->CanMove(); }));
        // The first line of the talk calls PlayerScript.SetLook with false when it ends, so a
        // player who can still look means that the call reached somebody else.
        EXPECT_FALSE(PlayerScript::Instance()->CanLook()) << "the call went to a player who isn't there";
        // Looking is given back, since the next check of the same kind would otherwise pass
        // without any call.
        PlayerScript::Instance()->SetLook(true);
        EXPECT_TRUE(PlayerScript::Instance()->CanLook());
    }
    void Sleep() {
        Ref<DayNightManager> clock = DayNightManager::Instance();
        // Sleeping must move the time of day on, whichever time it was before, so the old value is
        // compared and not a fixed one.
        TimeDay before = clock->currTimeDay;
        world().FindFirst<OnTriggerInteractSleep>()->Execute();
        EXPECT_FALSE(PlayerScript::Instance()->CanMove());
        ASSERT_TRUE(RunUntil([] { return PlayerScript::Instance()->CanMove(); }));
        EXPECT_NE(clock->currTimeDay, before);
    }
    void EarnAndSave() {
        GameManager::Instance()->AddCurrency(MoneyType::Lp, 100, false);
        earned += 100;
        The<OnTriggerSave>("Save here")->Execute();
        // The save is written in the background, so the check has to wait for it.
        LocalSaveFile::WaitUntilWritten();
        EXPECT_EQ(OfflineDataManager::Instance()->money, earned);
        Run(2.5f);
    }
    // What the player should own by now. It begins with the money of a new game, which the first
    // visit checks, and grows by 100 with each save.
    float earned = 1500;
};

TEST_F(TwoScenesTest, TalkSleepAndSaveWorkAtEveryVisit) {
    // The text ends in a comma so that kPeople and the closing bracket complete the list. The
    // button on the door names "Player", which in this file is the scene's own copy.
    std::string inn = WriteScene("inn", std::string(R"([{"name": "Game", "GameManager": {}}, {"name": "Sun", "Light": {}}, {"name": "Moon", "Light": {}},
        {"name": "Clock", "DayNightManager": {"lightPreset": "events/daylight", "directionalLight": "Sun", "nightDirectionalLight": "Moon"}},
        {"name": "Floor", "layer": 17, "EntityEnumFlag": {"_entityEnum": ["SleepArea"]}, "BoxCollider": {"size": [40, 0.2, 40]}},
        {"template": "player/player", "name": "Player", "position": [2, 0.5, 2]},
        {"template": "furniture/bed", "position": [-5, 0.3, 0]},
        {"name": "Door", "Canvas": {}, "Button": {"onClick": [{"on": "Player", "do": "PlayerScript.SetLook", "with": false}]}}, )") + kPeople + "]");
    EnterTown();
    // The order is Town, inn, Town, inn, so each scene is also entered again after the other has
    // been loaded.
    for (int visit = 1; visit <= 2; ++visit) {
        for (const std::string& scene : {std::string("Town"), inn}) {
            SCOPED_TRACE(scene + fmt::format(", visit {}", visit));
            if (world().ActiveScene().name != scene) GoTo(scene);
            if (HasFatalFailure()) return;
            // People added to Town are lost when it is left and must be built at each visit. The
            // inn has them in its file.
            if (scene == "Town") Build(std::string("[") + kPeople + "]");
            EXPECT_EQ(GameManager::Instance()->moneyLp(), earned);
            Talk();
            if (scene == inn) {
                // Called directly, without a click, to show that a reference from the scene's data
                // reaches the player who came along.
                The<Button>("Door")->onClick();
                EXPECT_FALSE(PlayerScript::Instance()->CanLook()) << "the call went to this scene's own player, who is gone";
                PlayerScript::Instance()->SetLook(true);
            }
            Sleep();
            EarnAndSave();
            if (HasFatalFailure()) return;
        }
    }
    Restart();
    EnterTown();
    // Four saves of 100 make 1500 + 400 = 1900, which must come back from the file after the
    // restart.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), earned);
}

TEST_F(TwoScenesTest, WhatStandsInTheCinemaHelpsInTown) {
    EnterTown();
    // Measures what 10 points of experience really add: 20 at the outset, and 22 with the reel in
    // place, a tenth more.
    auto gain = [] {
        float before = LevelXPManager::Instance()->totalXP;
        LevelXPManager::Instance()->AddXP(10, true);
        return LevelXPManager::Instance()->totalXP - before;
    };
    EXPECT_EQ(gain(), 20);
    GoTo("Cinema");
    // The copy goes under "Placed Things", where it is looked for again after the restart.
    // OnPlaced is called by hand, as nobody sets the thing down.
    Ref<Object> reel = world().Copy(Asset<Template>("cinema/golden-reel"), {0, 0.1f, 2}, Quat(1, 0, 0, 0), Find("Placed Things"));
    reel->Get<PickablesScript>()->OnPlaced();
    // The reel stands in the cinema alone, so the gain in Town shows that its effect outlives the
    // scene.
    for (const char* scene : {"Town", "Cinema", "Town"}) {
        GoTo(scene);
        Run(0.5f);
        EXPECT_NEAR(gain(), 22, 0.01f) << scene;
    }
    Restart();
    EnterTown();
    EXPECT_NEAR(gain(), 22, 0.01f) << "after a new start";
    GoTo("Cinema");
    Run(0.5f);
    // The reel from before was lost with the restart, so this is the one made again from the save.
    // Picking it up must take the bonus away at once.
    Ref<PickablesScript> kept = Find("Placed Things")->GetInChildren<PickablesScript>();
    ASSERT_TRUE(kept);
    kept->onItemPickedUp();
    EXPECT_EQ(gain(), 20);
}
