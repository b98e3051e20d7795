// What comes when a quest is over, or while it waits: rewards are told where they are seen, last scenes aren't missed, and
// nobody is sent to look for what isn't there.
#include "core/language/UITextLanguage.h"
#include "engine/input/Input.h"
#include "engine/ui/Text.h"
#include "events/EventChanceSpawnStains.h"
#include "interaction/tools/StainTargetInteractBroom.h"
#include "persistence/OfflineDataManager.h"
#include "quests/log/MarkedQuestHUD.h"
#include "story/StoryWorld.h"
#include "ui/PopupTextManager.h"

namespace {

// A test calls Begin to get to a quest, then polls IsCutscene and Told inside RunUntil, with
// ReadTalk to get through the talks on the way.
class AfterQuestsTest : public StoryWorld {
  protected:
    // Sets the hour before it skips to the quest, then looks among all stories for the one that
    // has this quest as its current one, and keeps it in story.
    void Begin(const std::string& quest, float hour = 12) {
        DayNightManager::Instance()->SetTime(hour);
        StoryReferenceManager::Instance()->SkipTo(quest);
        for (const auto& each : StoryReferenceManager::Instance()->AllStories()) {
            if (each->currQuestID == quest) story = each;
        }
        ASSERT_TRUE(story);
        Run(1);
    }
    /// Notices of money and things that have risen.
    int Told() {
        Ref<ObtainNotifier> notices = PopupTextManager::Instance()->itemObtainPopup;
        int shown = int(notices->Queue().size());
        // Notices that still wait in the queue count like those on the screen: two waiting and one
        // active give 3. So 0 means that nothing has even been announced.
        for (const Object* entry : notices->root->Children()) shown += entry->IsActive();
        return shown;
    }
    // Looks for timelines that play. Talks of a QuestDialogScript alone are not cutscenes in this
    // sense.
    bool IsCutscene() { return std::ranges::any_of(world().FindAll<engine::TimelinePlayer>(), [](const auto& one) { return one->IsPlaying(); }); }
    void ReadTalk() {
        for (const auto& talk : world().FindAll<QuestDialogScript>()) {
            // A talk that can't be skipped at the moment is left as it is, so this can be called
            // again and again while waiting.
            if (talk->IsPlaying() && talk->IsDialogueSkippable()) talk->SkipDialogue();
        }
    }
};

TEST_F(AfterQuestsTest, WhatAQuestGaveIsToldAfterItsCutscene) {
    Begin("Story2-24");
    Talk("Emak");
    // The comma runs ReadTalk at each check and hands on the value of IsCutscene alone.
    ASSERT_TRUE(RunUntil([&] { return ReadTalk(), IsCutscene(); }, 30));
    int told = 0;
    // Keeps the highest count of the whole cutscene, since a notice might come and be gone again
    // before the end. The wait itself goes by IsCutscene.
    ASSERT_TRUE(RunUntil([&] { return told = std::max(told, Told()), !IsCutscene(); }, 40));
    EXPECT_EQ(told, 0) << "nobody would see it";
    ASSERT_TRUE(RunUntil([&] { return Told() > 0; }, 10));
    EXPECT_FALSE(PlayerHold::IsHeld(kHud));
}

TEST_F(AfterQuestsTest, ATabletOpenedInTheFadeDoesNotCoverTheCutscene) {
    Begin("Story1-8");
    ASSERT_TRUE(DoSomething());
    Frame(5);
    Input::Press("Tablet");
    Frame(2);
    // Without this the test could pass with a tablet that never opened.
    ASSERT_TRUE(GameUIScreensManager::Instance()->IsScreenOpen());
    ASSERT_TRUE(RunUntil([&] { return IsCutscene(); }, 5));
    EXPECT_FALSE(GameUIScreensManager::Instance()->IsScreenOpen());
}

// The parameter is a pair: the quest, and the name of the person who gives its reward.
class LastSceneTest : public AfterQuestsTest, public testing::WithParamInterface<std::pair<const char*, const char*>> {};

TEST_P(LastSceneTest, WhoQuitsAtTheRewardSeesItNextTime) {
    const auto& [quest, giver] = GetParam();
    Begin(quest, 21);
    Talk(giver);
    Ref<ClaimRewardScript> reward = GameUIScreensManager::Instance()->claimRewardScreen;
    // Stops as soon as the reward screen has been called. The last scene hasn't begun by then,
    // which the next check makes sure of.
    ASSERT_TRUE(RunUntil([&] { return ReadTalk(), reward->isRewardScreenCalled; }, 30));
    EXPECT_FALSE(IsCutscene());
    Frame(5);
    // The game ends with the reward screen just called, so the scene that follows can come only
    // from what was saved by this time.
    Restart();
    ASSERT_NO_FATAL_FAILURE(EnterTown());
    EXPECT_TRUE(RunUntil([&] { return IsCutscene(); }, 15));
    // The scene has to be over and the player free again before the second restart; otherwise it
    // wouldn't count as seen.
    ASSERT_TRUE(ReadOnUntil([&] { return !IsCutscene() && PlayerScript::Instance()->CanMove(); }));
    Run(3);
    Restart();
    ASSERT_NO_FATAL_FAILURE(EnterTown());
    // Waits the full five seconds, as the condition must not come true.
    EXPECT_FALSE(RunUntil([&] { return IsCutscene(); }, 5)) << "once is enough";
}
INSTANTIATE_TEST_SUITE_P(Town, LastSceneTest, testing::Values(std::pair("napos-19", "Napos"), std::pair("frev-13", "Fera")));

TEST_F(AfterQuestsTest, ThereIsAlwaysAStainForAQuestThatCountsThem) {
    Ref<EventChanceSpawnStains> stains = LanoraManager::Instance()->spawnStainManager;
    Begin("mobile-1");
    // "mobile-1" doesn't count stains, so for the whole 20 seconds none may appear.
    EXPECT_FALSE(RunUntil([&] { return stains->GetObjActiveAmount() > 0; }, 20)) << "nobody has played here";
    Begin("mobile-2");
    for (int swept = 0; swept < 3; ++swept) {
        // Each round waits anew, because the next stain may come only after the last one was
        // swept.
        ASSERT_TRUE(RunUntil([&] { return stains->GetObjActiveAmount() > 0; }, 20)) << swept;
        Ref<Object> stain = stains->ActiveStains().front();
        // The stain is swept by a direct call, without a broom in the hand or a walk to it.
        stain->Get<StainTargetInteractBroom>()->Interacted({});
    }
    EXPECT_TRUE(QuestManager::Instance()->IsQuestComplete("mobile-2"));
    // Three were enough. With the quest complete, no more stains come.
    EXPECT_FALSE(RunUntil([&] { return stains->GetObjActiveAmount() > 0; }, 20));
}

/// Before the quest was given, and once it has begun.
TEST_F(AfterQuestsTest, TheQuestPanelSaysTheSameInTheCinema) {
    for (bool isStarted : {false, true}) {
        SCOPED_TRACE(isStarted);
        Begin("Story2-7");
        if (isStarted) QuestManager::Instance()->StartQuest("Story2-7");
        Run(1);
        // The panel is looked up at each call, since the one in town doesn't outlive the change of
        // scene. inTown is therefore a copy of the text.
        auto words = [&] { return world().FindAll<MarkedQuestHUD>().at(0)->questDescription->Get<Text>()->text; };
        const std::string inTown = words();
        EXPECT_FALSE(inTown.empty());
        ASSERT_TRUE(world().LoadScene("Cinema"));
        Run(2);
        EXPECT_EQ(words(), inTown);
        ASSERT_NO_FATAL_FAILURE(EnterTown());
    }
}

TEST_F(AfterQuestsTest, WhoSpeaksAndIsNowhereIsComplainedAbout) {
    // Has to exist before Build, to catch what the story says when it starts.
    log::Capture log;
    // Napos speaks in both quests, but only "test-2" gives him a place among its people. Emak is
    // the giver in both, and no complaint about her is expected.
    Build(R"([{"name": "Test story", "BaseStorySceneInstance": {"storyID": "test", "questExecutions": [
        {"questID": "test-1", "giver": "Emak"}, {"questID": "test-2", "giver": "Emak", "people": [{"who": "Napos", "at": "Here"}]}]},
        "QuestDialogScript": {"startingQuestMultiNPCCutscenes": [
            {"questID": "test-1", "dialogues": [{"speaker": "Napos", "dialogueStringID": "napos-19-ask-1"}]},
            {"questID": "test-2", "dialogues": [{"speaker": "Napos", "dialogueStringID": "napos-19-ask-1"}]}]},
        "children": [{"name": "Here"}]}])");
    Frame(3);
    EXPECT_TRUE(log.Has("test-1: Napos has no place"));
    EXPECT_FALSE(log.Has("test-2") || log.Has("Emak has"));
}

}  // namespace
