// The neighbours' quest, in the real town.
#include "characters/TownsPerson.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Text.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/log/MarkedQuestHUD.h"
#include "quests/npc/NPCDailyReward.h"
#include "quests/npc/NPCRepeatableDialogScript.h"
#include "quests/npc/OnTriggerEnterNPCQuest.h"
#include "ui/dialogue/DialogueSceneInstance.h"
#include "venue/VenueWorld.h"
#include "world/map/MapScreenScript.h"

namespace {

class LostBallTest : public VenueWorld {
  protected:
    // Looks her up anew at each call, so no reference is kept across a reload of the town.
    Ref<Object> Wati(const char* part) { return TownsPerson::Find("Nek Wati")->object()->Find(part); }
    // Plays one whole talk with her, from trigger to end. A failed ASSERT leaves only this helper,
    // and the calling test goes on.
    void TalkToWati() {
        ASSERT_TRUE(Wati("Talk")->IsActive());
        Wati("Talk")->Get<OnTriggerEnterNPCQuest>()->Execute();
        Ref<QuestDialogScript> talk = The<QuestDialogScript>("Lost ball");
        // A talk can't be skipped from its first moment, so the skipping waits until it allows it.
        ASSERT_TRUE(RunUntil([&] { return talk->IsDialogueSkippable(); }));
        // Each skip may end only a part of the talk. The limit of ten keeps a talk that never ends
        // from hanging the test.
        for (int i = 0; i < 10 && talk->IsPlaying(); ++i) talk->SkipDialogue();
        Run(2);
    }
};

TEST_F(LostBallTest, TheBallComesHomeOnce) {
    EXPECT_FALSE(Find("Lost football")->IsActive());
    TalkToWati();
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("ball-1"));
    // Coming back from the save shows that the ball appears because of the stored quest, not
    // because of something left over from the talk.
    SaveAndComeBack();
    ASSERT_TRUE(Find("Lost football")->IsActive());
    EXPECT_FALSE(Wati("Talk")->IsActive()) << "she waits";
    The<TriggerEventBaseClass>("Lost football")->Execute();
    EXPECT_FALSE(Find("Lost football")->IsActive());
    SaveAndComeBack();
    EXPECT_FALSE(Find("Lost football")->IsActive()) << "it isn't there a second time";
    // Read just before the second talk, so that the difference is the reward alone.
    float before = Money();
    TalkToWati();
    EXPECT_EQ(Money(), before + 150);
    EXPECT_TRUE(Find("Ball at home")->IsActive());
    SaveAndComeBack();
    // The end state has to come back from the save too: the ball lies at home, she is still there,
    // and she has nothing more to offer.
    EXPECT_TRUE(Find("Ball at home")->IsActive() && TownsPerson::Find("Nek Wati")->object()->IsActive());
    EXPECT_FALSE(Wati("Talk")->IsActive() || Wati("Sign")->IsActive());
}

TEST_F(LostBallTest, WhoHasFoundItIsSentBackToWati) {
    TalkToWati();
    MapScreenScript::Instance()->SetMapMarkerForQuest(*QuestManager::Instance()->GetQuestNPC("ball-1"));
    // Finds the display and reads its text at each call, so it also holds after the town was
    // loaded again. With no display in the world, at(0) throws.
    auto asks = [&](const char* words) {
        std::string task = world().FindAll<MarkedQuestHUD>().at(0)->questDescription->Get<engine::Text>()->text;
        return task.find(words) != std::string::npos;
    };
    EXPECT_FALSE(asks("Go back"));
    // No time runs between this and the check, so the task has to change at once.
    The<TriggerEventBaseClass>("Lost football")->Execute();
    EXPECT_TRUE(asks("Go back") && asks("Nek Wati"));
    OfflineDataManager::Instance()->SetLanguageUsed(Language::Russian);
    EXPECT_TRUE(asks("Нек Вати")) << "names change with the language";
    // The last check looks for English words again.
    OfflineDataManager::Instance()->SetLanguageUsed(Language::English);
    SaveAndComeBack();
    EXPECT_TRUE(asks("Go back"));
}

TEST_F(LostBallTest, WhoLeavesInTheMiddleIsFreeAgain) {
    // Started without the helper, because the talk must still be going on when the town is entered
    // anew.
    Wati("Talk")->Get<OnTriggerEnterNPCQuest>()->Execute();
    Run(2);
    ASSERT_TRUE(DialogueSceneInstance::Instance()->IsDialogueActive());
    EXPECT_FALSE(PlayerScript::Instance()->mainPlayerHand->IsActive());
    // Entering again cuts the talk off. Its end never comes in the usual way, so the hand and the
    // movement it took away have to be given back here.
    EnterTown();
    EXPECT_FALSE(DialogueSceneInstance::Instance()->IsDialogueActive());
    EXPECT_TRUE(PlayerScript::Instance()->mainPlayerHand->IsActive());
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
}

TEST_F(LostBallTest, TheNeighboursTalkEveryDayAndFeedThePlayerOnce) {
    Ref<Object> words = TownsPerson::Find("Dimas")->object()->Find("Small talk");
    ASSERT_TRUE(words->IsActive());
    Ref<QuestDialogScript> talk = words->Get<QuestDialogScript>();
    // The talk, its script and the "Chat" child belong to the same object. The child is hidden
    // while they speak and comes back only some time after the end: not yet after 0.5 seconds, but
    // by 1.5.
    words->Get<NPCRepeatableDialogScript>()->InteractRepeatableDialogueNPC();
    EXPECT_TRUE(talk->IsPlaying());
    EXPECT_FALSE(words->Find("Chat")->IsActive());
    talk->SkipDialogue();
    Run(0.5f);
    EXPECT_FALSE(words->Find("Chat")->IsActive());
    Run(1);
    EXPECT_TRUE(words->Find("Chat")->IsActive());

    // Switched on by hand, so the test doesn't depend on what would show it otherwise.
    Find("Snack")->SetActive(true);
    Ref<InventoryManager> bags = InventoryManager::Instance();
    constexpr auto kBag = InventoryManager::InventoryTypeEnum::GlobalBag;
    // Counts free slots by asking for one more until the bag says it is full. With three free, the
    // questions for 1, 2 and 3 pass, the one for 4 fails, and the answer is 3.
    auto free = [&] {
        int slots = 0;
        while (!bags->CheckInventoryIsFull(kBag, slots + 1)) ++slots;
        return slots;
    };
    int before = free();
    Ref<NPCDailyReward> snack = The<NPCDailyReward>("Snack");
    // Talks and skips to the end of the offer. If no offer begins, the loop does nothing.
    auto eat = [&] {
        snack->Talk();
        Ref<QuestDialogScript> offer = The<QuestDialogScript>("Snack");
        while (offer->IsPlaying()) offer->SkipDialogue();
    };
    eat();
    EXPECT_EQ(free(), before - 1);
    eat();
    EXPECT_EQ(free(), before - 1) << "one a day";
    // Sleep opens the offer again. Then rugs take every free slot, so the meal has no place to go
    // and the day's claim must stay unused.
    GameManager::Instance()->OnPlayerSleep();
    bags->AddItem(Asset<BuildSystem::BuildItem>("Build Items/furniture/rug"), kBag, ItemSourceChangeEnum::System, free());
    eat();
    EXPECT_FALSE(snack->AlreadyClaim()) << "the bag is full";
}

}  // namespace
