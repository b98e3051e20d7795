// People who give quests, and cutscenes in which they talk.
#include "TestWorld.h"
#include "characters/NPCRigSystem.h"
#include "core/GameManager.h"
#include "engine/animation/Aim.h"
#include "engine/animation/Animator.h"
#include "engine/render/ModelRenderer.h"
#include "game/GameInputManager.h"
#include "quests/Quests.h"
#include "quests/dialogue/ClearView.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/NPCControllerScript.h"
#include "quests/npc/NPCQuestScript.h"
#include "quests/npc/OnTriggerEnterNPCQuest.h"
#include "ui/GameUIScreensManager.h"
#include "ui/dialogue/DialogueSceneInstance.h"

namespace {

// Two settings share this fixture, and a test builds just the one it needs: MakeGiver fills quests
// and giver, MakeCutscene fills show and counts in ended how often the cutscene has finished. What
// a test didn't build stays an empty Ref.
class TalkTest : public TestWorld {
  protected:
    TalkTest() {
        Make<GameManager>("Game");
        Frame(3);
    }
    // --- a quest giver without a story
    void MakeGiver(std::vector<QuestNPC> chain) {
        // The chain is there before the giver, whose startingQuestID names "a-1" in it. Chain
        // links the quests in the order given.
        quests = WithChains({Chain("a", std::move(chain))});
        // Talk, Give and Pay are built inactive, so a test that finds one of them active knows
        // that the giver's scripts have switched it on.
        Build(R"([{"name": "Giver", "NPCQuestScript": {"startingQuestID": "a-1", "questUtility": "."},
            "NPCQuestUtility": {"interactionTrigger": "Talk", "canvas": "Sign", "giveItemInteraction": "Give", "payMoneyInteraction": "Pay"},
            "NPCControllerScript": {}, "NavAgent": {}, "Walker": {"snapDuration": 0.1}, "children": [
            {"name": "Talk", "active": false, "OnTriggerEnterNPCQuest": {"questScript": "Giver"}},
            {"name": "Give", "active": false, "OnTriggerGiveItem": {}}, {"name": "Pay", "active": false, "OnTriggerPayMoney": {}},
            {"name": "Sign", "NPCQuestCanvasScript": {"availableQuestMarker": "New", "onProgressQuestMarker": "Busy", "finishedQuestMarker": "Done"},
             "children": [{"name": "New"}, {"name": "Busy"}, {"name": "Done"}]}]}])");
        Frame(2);
        giver = The<NPCQuestScript>("Giver");
    }
    // Runs the trigger directly, without a player near it and without asking whether Talk is
    // active. Where that matters, a test asks Shows("Talk") itself.
    void Talk() { The<OnTriggerEnterNPCQuest>("Giver/Talk")->Execute(); }
    bool Shows(const char* part) { return Find(std::string("Giver/") + part)->IsActive(); }

    // --- a cutscene without fades
    void MakeCutscene(const std::string& lines) {
        GameUIScreensManager::Instance();  // with the dialogue box
        // The lines are pasted into the JSON array as they are: objects with commas between them,
        // without brackets, and an empty string for no lines. With both fades at 0 the first line
        // is there at once, so tests read CurrentLine without running any time first.
        Build(R"([{"name": "Lamp", "active": false}, {"name": "Mime", "template": "characters/person", "NPCAnimatorControllerScript": {}},
            {"name": "Camera A", "active": false}, {"name": "Camera B", "active": false},
            {"name": "Show", "QuestDialogScript": {"startingQuestMultiNPCCutscenes": [{"questID": "c-1", "beginCutsceneFadeInDur": 0,
             "endCutsceneFadeInDur": 0, "dialogues": [)" + lines + "]}]}}]");
        show = The<QuestDialogScript>("Show");
        // The callback only adds to ended. Who makes a second cutscene in the same test has to set
        // it back to 0 first.
        show->StartStartingCutscene("c-1", {.onFinish = [this] { ++ended; }});
    }
    Ref<QuestManager> quests;
    Ref<NPCQuestScript> giver;
    Ref<QuestDialogScript> show;
    int ended = 0;
};

TEST_F(TalkTest, AQuestIsBegunAndRewardedByTalking) {
    // For "a-1" a single step of progress is enough. "a-2" asks for level 90, which the player of
    // a fresh test doesn't have.
    MakeGiver({{.QuestID = "a-1"}, {.QuestID = "a-2", .minLevelRequirement = 90}});
    EXPECT_TRUE(Shows("Talk") && Shows("Sign/New"));
    Talk();
    EXPECT_TRUE(quests->IsQuestStarted("a-1"));
    EXPECT_TRUE(Shows("Sign/Busy"));
    Talk();
    EXPECT_FALSE(quests->IsCompletedQuestClaimed("a-1")) << "it isn't done";
    quests->AddQuestProgress("a-1", 1);
    EXPECT_TRUE(Shows("Sign/Done"));
    Talk();
    EXPECT_TRUE(quests->IsCompletedQuestClaimed("a-1"));
    // Claiming "a-1" moves the giver on to "a-2" in the same talk. The sign offers it although the
    // level is too low; it is the next talk that refuses to start it.
    EXPECT_TRUE(Shows("Sign/New"));
    Talk();
    EXPECT_FALSE(quests->IsQuestStarted("a-2")) << "the player's level is too low";
    // The manager starts the quest without the level check that the talk made, so the end of the
    // chain can be reached.
    quests->StartQuest("a-2");
    quests->AddQuestProgress("a-2", 1);
    Talk();
    // "a-2" was the last of the chain. With nothing left to offer, the trigger and the whole sign
    // go.
    EXPECT_FALSE(Shows("Talk") || Shows("Sign"));
}

TEST_F(TalkTest, ItemsComeOneByOneAndMoneyAtOnce) {
    MakeGiver({{.QuestID = "a-1", .MaxProgress = 2}, {.QuestID = "a-2", .MaxProgress = 2}});
    // An item that is given before the quest has begun must not start it.
    giver->ProgressQuestGiveItem();
    EXPECT_FALSE(quests->IsQuestStarted("a-1"));
    quests->StartQuest("a-1");
    // Puts the giver from talking to receiving: while the running quest wants items, Give stands
    // in the place of Talk.
    giver->RefreshCurrOngoingQuestGiveItem();
    EXPECT_TRUE(Shows("Give") && !Shows("Talk"));
    giver->ProgressQuestGiveItem();
    // One item of two has come, so Give stays. The second makes it 2 of 2, and Talk returns for
    // the reward.
    EXPECT_TRUE(Shows("Give") && !Shows("Talk"));
    giver->ProgressQuestGiveItem();
    EXPECT_TRUE(!Shows("Give") && Shows("Talk"));
    // Claims "a-1", which makes "a-2" the giver's current quest before it is started.
    Talk();
    quests->StartQuest("a-2");
    giver->RefreshCurrOngoingQuestPayMoney();
    EXPECT_TRUE(Shows("Pay") && !Shows("Talk"));
    // One payment fills the whole MaxProgress of 2, where items needed a call for each step.
    giver->ProgressQuestPayMoney();
    EXPECT_TRUE(quests->IsQuestComplete("a-2"));
    EXPECT_TRUE(!Shows("Pay") && Shows("Talk"));
}

TEST_F(TalkTest, WhoArrivesCanBeTalkedToAgain) {
    MakeGiver({{.QuestID = "a-1"}});
    Ref<Object> there = Make("There");
    // About 0.22 from the giver, who is built without a position of his own: a way short enough
    // for the 0.3 seconds below.
    there->SetPosition({0.2f, 0, 0.1f});
    bool isThere = false;
    The<NPCControllerScript>("Giver")->MoveToTarget(there, {.interactionTrigger = true}, [&] { isThere = true; });
    // No frame has passed since the order to walk: the offer has to vanish at once, not when the
    // first step is made.
    EXPECT_FALSE(Shows("Talk") || Shows("Sign"));
    Run(0.3f);
    EXPECT_TRUE(isThere && Shows("Talk") && Shows("Sign"));
    EXPECT_NEAR(giver->object()->Position().x, 0.2f, 1e-4f);
}

TEST_F(TalkTest, LinesLeadToEachOther) {
    struct Case {
        const char* what;
        const char* lines;
        // One entry for each line that is shown, so it is as long as seen. From 0 on it is the
        // index of the option that is chosen.
        std::vector<int> choices;  // -1: goes on
        std::vector<int> seen;
    };
    // The lines have the indices 0 to 4 in this order. "ball-1-yes" (1) and "ball-1-roof" (4) are
    // not reached in any case: a cutscene that merely went on in order would land on them after
    // the question or after "ball-1-back".
    const char* kOptions = R"({"dialogueStringID": "ball-1-ask", "nextDialogueID": "ball-1-how", "options": [
            {"textStringID": "ball-1-yes", "nextDialogueID": "ball-1-back"}, {"textStringID": "ball-1-yes", "nextDialogueID": "nowhere"},
            {"textStringID": "ball-1-yes", "nextDialogueID": "---", "OnOptionSelected": [{"on": "Lamp", "do": "SetActive", "with": true}]}]},
        {"dialogueStringID": "ball-1-yes"}, {"dialogueStringID": "ball-1-how", "nextDialogueID": "ball-1-ask"}, {"dialogueStringID": "ball-1-back", "nextDialogueID": "---"}, {"dialogueStringID": "ball-1-roof"})";
    const Case cases[] = {
        {"an answer names its line, which is the last", kOptions, {0, -1}, {0, 3}},
        {"an unknown answer goes by the line's rule; back to the first ends it", kOptions, {1, -1}, {0, 2}},
        {"an answer ends it", kOptions, {2}, {0}},
        {"nothing is said", "", {}, {}},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.what);
        if (world().Find("Show")) {
            // Objects are looked up by name, so those of the previous case have to go, and a frame
            // has to pass, before Build makes others with the same names.
            for (const char* old : {"Show", "Lamp", "Mime", "Camera A", "Camera B"}) Find(old)->Destroy();
            Frame();
        }
        ended = 0;
        MakeCutscene(test.lines);
        // Expected of the cutscene without lines too.
        EXPECT_TRUE(GameInputManager::Instance()->IsInDialogueCutscene());
        std::vector<int> seen;
        for (int choice : test.choices) {
            // The line is noted before the choice, which may already move on to another one or end
            // the cutscene.
            seen.push_back(show->CurrentLine());
            EXPECT_EQ(ended, 0);
            choice < 0 ? show->SkipDialogue() : DialogueSceneInstance::Instance()->ChooseDialogueOption(choice);
        }
        Run(0.1f);
        EXPECT_EQ(seen, test.seen);
        EXPECT_EQ(ended, 1);
        EXPECT_FALSE(show->IsPlaying() || GameInputManager::Instance()->IsInDialogueCutscene());
        // Just the third option carries an OnOptionSelected action, so the lamp also shows that
        // the other choices don't run it.
        EXPECT_EQ(Find("Lamp")->IsActiveSelf(), test.choices == std::vector<int>{2});
    }
}

TEST_F(TalkTest, TwoCutscenesThatStartTogetherPlayInTurn) {
    GameUIScreensManager::Instance();
    Build(R"([{"name": "Show", "QuestDialogScript": {"startingQuestMultiNPCCutscenes": [
        {"questID": "c-1", "dialogues": [{"dialogueStringID": "ball-1-ask"}]}, {"questID": "c-2", "dialogues": [{"dialogueStringID": "ball-1-yes"}]}]}},
        {"name": "Other", "QuestDialogScript": {"startingQuestMultiNPCCutscenes": [{"questID": "c-1", "dialogues": [{"dialogueStringID": "ball-1-how"}]}]}}])");
    std::string told;
    auto start = [&](const char* runner, const char* id) {
        // The callbacks run long after start has returned, so runner and id are captured by value.
        // told lives until the end of the test and is shared by reference.
        The<QuestDialogScript>(runner)->StartStartingCutscene(id, {.onFinish = [&told, runner, id] { told += std::string(runner) + id + " "; }});
    };
    start("Show", "c-1");
    EXPECT_TRUE(PlayerHold::IsHeld(kAct)) << "while it fades in, the player doesn't begin a talk with somebody else";
    start("Other", "c-1");
    // Five starts lead to three endings. The same runner with the same id is a repetition, whether
    // it plays or waits, and is dropped; "c-1" of another runner is a cutscene of its own and
    // takes its turn.
    start("Show", "c-1");  // plays already
    start("Show", "c-2");
    start("Other", "c-1");  // waits already
    Ref<DialogueSceneInstance> box = DialogueSceneInstance::Instance();
    // No fade is set to 0 here. Ten seconds with a press after each half second leave room for
    // three cutscenes, one after the other, with their fades.
    for (int i = 0; i < 20; ++i) {
        Run(0.5f);
        box->NextDialogueOrChooseOption();
    }
    EXPECT_EQ(told, "Showc-1 Otherc-1 Showc-2 ");
    EXPECT_FALSE(box->IsDialogueActive() || GameInputManager::Instance()->IsInDialogueCutscene());
}

TEST_F(TalkTest, ASilentLinePassesByItself) {
    // The first line is silent and has no duration of its own; it is over within the 5.1 seconds
    // below. The second is shown and gives its duration as 1.
    MakeCutscene(R"({"dialogueStringID": "ball-1-ask", "showDialogue": false, "npcAnims": [{"npc": "Mime", "animType": "Angry"}], "staticCam": "Camera A"},
                    {"dialogueStringID": "ball-1-yes", "duration": 1, "staticCam": "Camera B", "prevCamToThisSwitchType": "Tween1s"})");
    Ref<Animator> mime = The<Animator>("Mime");
    // A line is filmed by the camera object that suits its prevCamToThisSwitchType: "Cut" where
    // none is given, "Tween 1s" for "Tween1s".
    Ref<Object> first = Find("Cam Cutscene Cut"), second = Find("Cam Cutscene Tween 1s");
    EXPECT_TRUE(mime->IsOn("IsAngry") && first->IsActive());
    show->SkipDialogue();
    EXPECT_EQ(show->CurrentLine(), 0) << "the player can't go on";
    Run(5.1f);
    EXPECT_EQ(show->CurrentLine(), 1);
    // Leaving a line takes back what it set: the anger of the mime as well as its camera.
    EXPECT_FALSE(mime->IsOn("IsAngry") || first->IsActive());
    EXPECT_TRUE(second->IsActive());
    // Nobody presses anything: the duration of the last line runs out, and that ends the cutscene.
    Run(1);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(second->IsActive());
}

TEST_F(TalkTest, WhoPassesBetweenCameraAndSpeakerIsNotSeen) {
    // The view runs from the origin along z to the speaker at 3, and the passer-by stands across
    // it at z = 1. Moved to x = 3 with a radius of 0.3, it is well clear of that line.
    Build(R"([{"name": "Eye", "ClearView": {}}, {"name": "Speaker", "position": [0, 0, 3]},
        {"name": "Passer-by", "layer": 8, "position": [0, -0.5, 1], "CapsuleCollider": {"radius": 0.3, "height": 1.6}, "ModelRenderer": {"model": "models/furniture/stool"}}])");
    The<ClearView>("Eye")->speaker = Find("Speaker");
    Frame(2);
    Ref<ModelRenderer> seen = The<ModelRenderer>("Passer-by");
    EXPECT_FALSE(seen->IsEnabled());
    Find("Passer-by")->SetPosition({3, -0.5f, 1});
    Frame(2);
    EXPECT_TRUE(seen->IsEnabled());
}

TEST_F(TalkTest, WhoLooksAwayEndsTheLook) {
    Build(R"([{"name": "Mime", "template": "characters/person", "NPCRigSystem": {"useCustomWeight": true, "headWeight": 0.8}}])");
    Frame();
    Ref<NPCRigSystem> rig = The<NPCRigSystem>("Mime");
    std::vector<Ref<Aim>> aims = Find("Mime")->GetAll<Aim>();
    // The argument tells whether the look ends: false turns the head, true lets it go.
    rig->RiggingHeadAnimation(false);
    Run(0.25f);
    // Half of the headWeight of 0.8 after a quarter of a second, so the full turn takes about half
    // a second.
    EXPECT_NEAR(aims[1]->weight, 0.4f, 0.05f);
    rig->RiggingHeadAnimation(true);
    Run(0.6f);
    // Compared exactly: the weight has to arrive at 0, not just come near it.
    EXPECT_EQ(aims[1]->weight, 0);
    EXPECT_EQ(aims[0]->weight, 0);
}

}  // namespace
