// The keepers of the shops, who buy, repair and dress.
#include "TownWorld.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "items/ItemData.h"
#include "items/keepers/OnTriggerEnterSellPlaceable.h"
#include "player/PlayerScript.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"
#include "ui/Told.h"
#include "ui/UIUtilityManager.h"
#include "ui/dialogue/DialogueSceneInstance.h"
#include "venue/stations/PCPartScript.h"

namespace {

// Begins in the town with no money, so that a balance shows just what the keeper paid or took.
// Things are laid into a keeper's box or on the counter with Put, then Agree talks the deal
// through.
class KeepersTest : public TownWorld {
  protected:
    void SetUp() override {
        EnterTown();
        game = GameManager::Instance();
        game->SetMoneyLp(0);
    }
    // Lays a copy a little above the place and lets some time pass, so that the zone there can
    // notice it.
    Ref<Object> Put(const char* thing, const std::string& where, float above = 0.15f) {
        Ref<Object> made = world().Copy(Asset<Template>(thing), Find(where)->Position() + Vec3(0, above, 0), Quat(1, 0, 0, 0));
        Run(0.2f);
        return made;
    }
    Ref<OnTriggerEnterEventQuest> Trade(const std::string& keeper) { return Find(keeper + "'s counter")->Find("Trade")->Get<OnTriggerEnterEventQuest>(); }
    /// Talks, and takes the first answer or, without answers, goes on.
    void Agree(const std::string& keeper) {
        Trade(keeper)->Execute();
        Run(1);
        EXPECT_TRUE(DialogueSceneInstance::Instance()->IsDialogueActive());
        // Eight steps at most, so a dialogue that does not end cannot hang the test.
        for (int i = 0; i < 8 && DialogueSceneInstance::Instance()->IsDialogueActive(); ++i) {
            Ref<DialogueSceneInstance> box = DialogueSceneInstance::Instance();
            bool isAsked = box->dialogueOptionButtonsParent->IsActiveSelf();
            isAsked ? box->ChooseDialogueOption(0) : box->NextDialogueOrChooseOption();
            Run(0.3f);
        }
    }
    Ref<GameManager> game;
};

TEST_F(KeepersTest, TheWholeBoxIsSoldAtOnceButNotWhatWasTakenOut) {
    Ref<Object> monitor = Put("stations/pc-monitor", "Places/Second-hand Shop/Works/Box");
    Ref<Object> stool = Put("furniture/stool", "Places/Second-hand Shop/Works/Box");
    Ref<Object> clock = Put("furniture/wall-clock", "Places/Second-hand Shop/Works/Box");
    // Lifted out of the box before the deal, the clock must be neither paid for nor removed.
    clock->SetPosition({0, 5, 0});
    Run(0.2f);
    Agree("Tante Sumi");
    EXPECT_EQ(game->moneyLp(), 122) << "45 % of 180 + 90, rounded to the even number";
    // The trade is closed while the sold things are still being cleared away; after the next Run
    // they are gone and it is open again.
    EXPECT_FALSE(Trade("Tante Sumi")->IsEnabled());
    Run(2.2f);
    EXPECT_FALSE(monitor || stool);
    EXPECT_TRUE(clock);
    EXPECT_TRUE(Trade("Tante Sumi")->IsEnabled());
    Agree("Tante Sumi");
    EXPECT_EQ(game->moneyLp(), 122) << "the box is empty";
}

TEST_F(KeepersTest, WhatIsPaidAndStillLiesInTheBoxIsNotSaved) {
    Ref<Object> stool = Put("furniture/stool", "Places/Second-hand Shop/Works/Box");
    // Below this parent the stool counts as placed in the town and is in the list to be saved.
    stool->SetParent(PlacedObjectStorage::Instance()->objectParent);
    size_t before = PlacedObjectStorage::Instance()->SaveListGroundedItem()->size();
    Find("Places/Second-hand Shop/Works/Box")->GetInChildren<OnTriggerEnterSellPlaceable>()->SetAllPickableLayerDefault();
    EXPECT_EQ(PlacedObjectStorage::Instance()->SaveListGroundedItem()->size(), before - 1);
}

TEST_F(KeepersTest, EachBoxTakesItsOwnAndPaysWithinBounds) {
    auto box = Find("Places/Fish Buyer/Works/Box/Zone")->Get<OnTriggerEnterSellPlaceable>();
    Put("stations/pc-monitor", "Places/Fish Buyer/Works/Box");
    EXPECT_EQ(box->Count(), 0);
    Ref<Object> tuna = Put("fish/tuna", "Places/Fish Buyer/Works/Box");
    EXPECT_EQ(box->Count(), 1);
    // Half is 90, so the tuna is worth 180. A percentage below zero selects the usual one.
    EXPECT_EQ(box->CountMoney(50), 90);
    EXPECT_EQ(box->CountMoney(-5), 18) << "the usual tenth";
    PlayerScript::Instance()->sellPriceIncreaseSkillBuff = 25;
    // The buff of 25 replaces the usual tenth and is not added to it: 25 % of 180 is 45, while 35
    // % would be 63.
    EXPECT_EQ(box->CountMoney(-5), 45);
    // This is 40 % of 180, so the buff adds nothing to a share given outright.
    EXPECT_EQ(box->CountMoney(40), 72);
    // A huge share stops at a fixed limit.
    EXPECT_EQ(box->CountMoney(1e6f), 30000);
}

TEST_F(KeepersTest, OnlyWhoChoosesANewLookPaysForIt) {
    game->SetMoneyLp(500);
    // Talks to the keeper, leaves the wardrobe by this button and gives the money left.
    auto leaveBy = [&](const std::string& button) {
        Agree("Tante Sekar");
        Tap("Wardrobe/Window/" + button);
        return game->moneyLp();
    };
    EXPECT_EQ(leaveBy("Close"), 500);
    EXPECT_EQ(leaveBy("Content/Confirm"), 350);
    EXPECT_EQ(leaveBy("Content/Confirm"), 200) << "once each time";
}

TEST_F(KeepersTest, ABrokenPartIsRepairedForATenthOfItsPrice) {
    Ref<Object> tower = Put("stations/pc-tower", "Places/Repair Shop/Works/Counter/Top", 0.05f);
    EXPECT_TRUE(WasToldThat("ini-tidak-rusak"));
    // Taken off the counter first, the tower breaks in the air, so that it comes back as a newly
    // laid and broken thing.
    tower->SetPosition({0, 5, 0});
    Run(0.1f);
    tower->Get<PCPartScript>()->SetRusak();
    Run(0.1f);
    tower->SetPosition(Find("Places/Repair Shop/Works/Counter/Top")->Position() + Vec3(0, 0.05f, 0));
    Run(0.2f);
    game->SetMoneyLp(34);
    Agree("Mang Obeng");
    Run(1);
    EXPECT_EQ(game->moneyLp(), 34) << "one short";
    game->SetMoneyLp(35);
    Agree("Mang Obeng");
    EXPECT_EQ(game->moneyLp(), 0);
    EXPECT_TRUE(tower->Get<PCPartScript>()->IsRusak()) << "it takes a while";
    EXPECT_TRUE(RunUntil([&] {
        UIUtilityManager::Instance()->ClosePopUpWindow();  // the game explains what has happened
        return !tower->Get<PCPartScript>()->IsRusak();
    }, 8));
    Run(0.1f);
    EXPECT_TRUE(Trade("Mang Obeng")->IsRunning());
}

TEST_F(KeepersTest, WhoLeavesDuringTheRepairFindsItDone) {
    auto place = [&] { return Find("Places/Repair Shop/Works/Counter/Top")->Position() + Vec3(0, 0.02f, 0); };
    // Made under the storage's parent, so that it is saved, and 5 above the counter, so that it is
    // not offered there while it is still whole.
    Ref<Object> tower = world().Copy(Asset<Template>("stations/pc-tower"), place() + Vec3(0, 5, 0), Quat(1, 0, 0, 0),
                                     PlacedObjectStorage::Instance()->objectParent);
    tower->Get<PCPartScript>()->SetRusak();
    Run(0.1f);
    tower->SetPosition(place());
    Run(0.2f);
    game->SetMoneyLp(35);
    Agree("Mang Obeng");
    ASSERT_EQ(game->moneyLp(), 0);
    SaveAndComeBack();
    Ref<PCPartScript> there;
    // Coming back makes the things of the town anew, so the tower is found by its place and not by
    // the old reference.
    for (const auto& part : world().FindAll<PCPartScript>()) {
        if (Distance(part->object()->Position(), place()) < 0.3f) there = part;
    }
    ASSERT_TRUE(there);
    EXPECT_FALSE(there->IsRusak());
    EXPECT_FALSE(WasToldThat("ini-tidak-rusak")) << "nobody put it there just now";
}

}  // namespace
