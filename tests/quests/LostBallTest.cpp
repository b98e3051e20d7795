// The neighbours' quest, in the real town.
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/npc/OnTriggerEnterNPCQuest.h"
#include "venue/VenueWorld.h"

namespace {

class LostBallTest : public VenueWorld {
  protected:
    Ref<Object> Wati(const char* part) { return Find("Nek Wati")->Find(part); }
    void TalkToWati() {
        ASSERT_TRUE(Wati("Talk")->IsActive());
        Wati("Talk")->Get<OnTriggerEnterNPCQuest>()->Execute();
        Ref<QuestDialogScript> talk = The<QuestDialogScript>("Lost ball");
        ASSERT_TRUE(RunUntil([&] { return talk->IsDialogueSkippable(); }));
        for (int i = 0; i < 10 && talk->IsPlaying(); ++i) talk->SkipDialogue();
        Run(2);
    }
    void SaveAndComeBack() {
        OfflineDataManager::Instance()->SaveAllData(true, false, false);
        Restart();
        EnterTown();
    }
};

TEST_F(LostBallTest, TheBallComesHomeOnce) {
    EXPECT_FALSE(Find("Lost football")->IsActive());
    TalkToWati();
    EXPECT_TRUE(QuestManager::Instance()->IsQuestStarted("ball-1"));
    SaveAndComeBack();
    ASSERT_TRUE(Find("Lost football")->IsActive());
    EXPECT_FALSE(Wati("Talk")->IsActive()) << "she waits";
    The<TriggerEventBaseClass>("Lost football")->Execute();
    EXPECT_FALSE(Find("Lost football")->IsActive());
    SaveAndComeBack();
    EXPECT_FALSE(Find("Lost football")->IsActive()) << "it isn't there a second time";
    float before = Money();
    TalkToWati();
    EXPECT_EQ(Money(), before + 150);
    EXPECT_TRUE(Find("Ball at home")->IsActive());
    SaveAndComeBack();
    EXPECT_TRUE(Find("Ball at home")->IsActive() && Find("Nek Wati")->IsActive());
    EXPECT_FALSE(Wati("Talk")->IsActive() || Wati("Sign")->IsActive());
}

}  // namespace
