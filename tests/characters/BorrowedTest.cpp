// What the town's counters and the player's staff do while a story has somebody of theirs.
#include "TownWorld.h"
#include "characters/TownsPerson.h"
#include "core/GameManager.h"
#include "quests/QuestManager.h"
#include "quests/npc/NPCRepeatableDialogScript.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"
#include "story/BaseStorySceneInstance.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"
#include "ui/dialogue/DialogueSceneInstance.h"
#include "venue_services/staff/StaffFood.h"
#include "venue_services/staff/StaffManager.h"

namespace {

class BorrowedTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    /// As a story does.
    PersonHold Borrow(const char* who) {
        // The person stays borrowed as long as the caller keeps the returned hold and has not
        // released it. The half second lets the town react before the test looks.
        PersonHold hold(Find("Stories").Get(), TownsPerson::Find(who), PersonRank::Cutscene, {.at = Find("Places/Lighthouse")});
        Run(0.5f);
        return hold;
    }
    bool IsInTown(const char* who) { return TownsPerson::Find(who)->object()->IsActive(); }
};

TEST_F(BorrowedTest, ACounterBuysWithoutItsKeeper) {
    Ref<Object> counter = Find("Tante Sumi's counter"), sign = counter->Find("Back soon");
    EXPECT_FALSE(sign->IsActive());
    PersonHold story = Borrow("Tante Sumi");
    EXPECT_TRUE(sign->IsActive());
    // Starting from nothing, any money at the end must come from the sale.
    GameManager::Instance()->SetMoneyLp(0);
    // The stool is put just above the shop's box, and the short run lets it arrive there before
    // the trade starts.
    world().Copy(Asset<Template>("furniture/stool"), Find("Places/Second-hand Shop/Works/Box")->Position() + Vec3(0, 0.15f, 0), Quat(1, 0, 0, 0));
    Run(0.2f);
    counter->Find("Trade")->Get<OnTriggerEnterEventQuest>()->Execute();
    Run(0.6f);
    // With the keeper away no conversation opens. The trade goes straight to the window with two
    // buttons, and its "Yes" completes the sale.
    EXPECT_FALSE(DialogueSceneInstance::Instance()->IsDialogueActive());
    EXPECT_TRUE(Ui::Tap(UIUtilityManager::Instance()->popUpWindow2Btns->object()->FindDeep("Yes")));
    Run(0.6f);
    EXPECT_GT(GameManager::Instance()->moneyLp(), 0);
    story.Release();
    Run(0.5f);
    EXPECT_FALSE(sign->IsActive());
}

TEST_F(BorrowedTest, StaffAreInTheVenueOrInAStoryButNeverTwice) {
    Ref<StaffManager> staff = StaffManager::Instance();
    ASSERT_FALSE(staff->IsStaffUnlocked(StaffTypeEnum::Masak));
    // The cook is still locked at this point. Claiming the three quests and beginning the story
    // anew is what makes GetUnlockedStaff find him below.
    for (const char* quest : {"derfla-1", "derfla-2", "derfla-3"}) QuestManager::Instance()->ClaimCompletedQuest(quest);
    The<BaseStorySceneInstance>("Story derfla")->BeginAnew();
    Ref<Object> cook(staff->GetUnlockedStaff<StaffFood>(StaffTypeEnum::Masak)->object()), body = cook->Find("Body");
    // The cook counts as at work only if both his object and his body are switched on, since
    // either alone can hide him.
    auto isAtWork = [&] { return cook->IsActive() && body->IsActiveSelf(); };
    Run(1);
    // The cook and Pak Damar are one person, so exactly one of the two may be seen: the cook while
    // he works, the townsperson while a story holds him, and the cook again after the release.
    EXPECT_TRUE(isAtWork() && !IsInTown("Pak Damar"));
    PersonHold story = Borrow("Pak Damar");
    EXPECT_TRUE(!isAtWork() && IsInTown("Pak Damar"));
    story.Release();
    Run(1);
    EXPECT_TRUE(isAtWork() && !IsInTown("Pak Damar"));
}

TEST_F(BorrowedTest, WhoeverWasChattingLeavesNobodyTalking) {
    TownsPerson::Find("Dimas")->object()->Find("Small talk")->Get<NPCRepeatableDialogScript>()->InteractRepeatableDialogueNPC();
    // The chat keeps the player from acting. Borrowing Dimas in the middle of it has to end the
    // chat and lift that hold, or the player would stay stuck with nobody to talk to.
    EXPECT_TRUE(PlayerHold::IsHeld(kAct));
    PersonHold story = Borrow("Dimas");
    EXPECT_FALSE(PlayerHold::IsHeld(kAct));
}

}  // namespace
