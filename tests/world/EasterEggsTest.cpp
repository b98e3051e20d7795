// The town's oddities and the ring at the lighthouse, in the real town.
#include "TownWorld.h"
#include "combat/BossBaseClass.h"
#include "core/LevelXPManager.h"
#include "engine/render/Camera.h"
#include "game/GameInputManager.h"
#include "interaction/PickablesScript.h"
#include "interaction/setpieces/BossDungeon.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerHealthSystem.h"
#include "player/PlayerScript.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "world/achievements/AchievementManager.h"
#include "world/decoration/NPCFanArt.h"
#include "world/decoration/PaintingScript.h"
#include "world/eastereggs/EasterEggAyam.h"
#include "world/eastereggs/EasterEggBruntel.h"
#include "world/eastereggs/EasterEggDeveloperRoom.h"
#include "world/eastereggs/EasterEggLubang.h"
#include "world/eastereggs/EasterEggPengemis.h"
#include "world/eastereggs/EasterEggSave.h"
#include "world/eastereggs/NPCAyamWFC.h"
#include "world/eastereggs/NPCYvu.h"

namespace {

// Each oddity is pushed along by direct calls to its script and then checked across restarts,
// deaths and sleep. The helpers find things by place and part, since part names needn't be unique
// in town.
class EasterEggsTest : public TownWorld {
  protected:
    EasterEggsTest() { EnterTown(); }
    Ref<Object> Named(const std::string& place, const std::string& part) { return Find(place)->FindDeep(part); }
    template <class T>
    Ref<T> Only() {
        return world().FindFirst<T>(true);
    }
    static Ref<PlayerHealthSystem> Health() { return PlayerScript::Instance()->playerHealth; }
    // Counts what is held in the hand and leaves the rest of the inventory out.
    static int InHand(const std::string& item) {
        return InventoryManager::Instance()->GetItemStock(item, InventoryManager::InventoryTypeEnum::Hand);
    }
    // The damage is well above what is needed to kill. Time runs before and after the respawn, so
    // that whatever reacts to the death or the return has finished when the tests look.
    void DieAndWakeUp() {
        Health()->ReduceHealth(1000, false);
        Run(3);
        Health()->Respawn();
        Run(3);
    }
};

TEST_F(EasterEggsTest, WhatWasFedGivenAndOpenedStaysSo) {
    // Ten gifts complete all three oddities. The feeding spot must still be there before each of
    // them, the tenth included, and be gone after it.
    for (int i = 0; i < 10; ++i) {
        EXPECT_TRUE(Named("Big Eater", "Feed Him")->IsActive()) << i;
        Only<EasterEggBruntel>()->Feed();
        Only<EasterEggPengemis>()->Gift();
        Only<EasterEggLubang>()->GiveItem();
        // A pause between gifts, so that each is finished before the next begins.
        Run(0.6f);
    }
    EXPECT_FALSE(Named("Big Eater", "Feed Him")->IsActive());
    EXPECT_TRUE(Named("Big Eater", "Pit")->IsActive());
    // The fall plays once and then hides itself, while the pit stays.
    EXPECT_TRUE(RunUntil([&] { return !Named("Big Eater", "Eater Falls")->IsActive(); }, 3));
    EXPECT_EQ(AchievementManager::Instance()->GetCurrAchievementProgress("achievementEasterEggBruntel"), 1);

    Only<EasterEggPengemis>()->SpawnReward();
    // Runs what a pickup would trigger, without carrying the award. It is the taking, not the
    // award's appearance, that makes the beggar leave.
    Find("Acting Award")->Get<PickablesScript>()->onItemPickedUp();
    EXPECT_TRUE(RunUntil([&] { return !Named("Beggar Place", "Beggar")->IsActive(); }, 2)) << "the film is made";

    EXPECT_TRUE(Find("Rope"));
    // Ten items earn the rope, but the way down stays shut until it is put in place.
    EXPECT_FALSE(Named("Hole", "Way Down")->IsActive());
    Only<EasterEggLubang>()->PutRope();
    Run(0.2f);

    Restart();
    EnterTown();
    EXPECT_TRUE(Named("Big Eater", "Pit")->IsActive());
    // After loading, the pit is there at once and the fall isn't played again.
    EXPECT_FALSE(Named("Big Eater", "Eater Falls")->IsActive());
    EXPECT_FALSE(Named("Beggar Place", "Beggar")->IsActive());
    EXPECT_TRUE(Named("Hole", "Way Down")->IsActive());

    // Down there are those who left the street.
    PlayerScript::Instance()->TeleportPlayer(Named("Hole", "Bottom")->Position() + kUp, Vec3(0), true, false);
    // The room turns up some time after the player has arrived below, so the test waits for it and
    // stops if it doesn't come.
    ASSERT_TRUE(RunUntil([&] { return bool(Only<EasterEggDeveloperRoom>()); }, 5));
    Run(0.5f);
    EXPECT_TRUE(Find("Guest Eater")->IsActive());
    EXPECT_TRUE(Find("Guest Actor")->IsActive());
    // Guests are those whose stories were finished above. The chicken's wasn't, so it is absent.
    EXPECT_FALSE(Find("Guest Chicken")->IsActive());
    EXPECT_FALSE(Find("Red Door")->IsActive());
    Only<NPCYvu>()->UnlockDeveloperRoom();
    EXPECT_TRUE(Find("Red Door")->IsActive());
    Restart();  // without a word, as when it is killed
    EnterTown();
    // The saved state may be from before or after the door was opened, but both records must
    // agree: 0 with false or 1 with true. One without the other would lose the achievement or give
    // it for nothing.
    EXPECT_EQ(AchievementManager::Instance()->GetCurrAchievementProgress("achievementEasterDeveloperRoom"),
              int(EasterEggSave::IsComplete("easter-egg-developer-room")));
}

TEST_F(EasterEggsTest, WhoQuitsWhileTheEaterGrowsStillGetsTheAchievement) {
    // Ten feeds without pauses start the eater's end, and the game is left 0.2 later, before that
    // has played out. Loading must make up for the achievement.
    for (int i = 0; i < 10; ++i) Only<EasterEggBruntel>()->Feed();
    Run(0.2f);
    SaveAndComeBack();
    EXPECT_EQ(AchievementManager::Instance()->GetCurrAchievementProgress("achievementEasterEggBruntel"), 1);
}

TEST_F(EasterEggsTest, TheBeggarHasGivenHisAwardOnlyToOneWhoHasIt) {
    Only<EasterEggPengemis>()->SpawnReward();
    // Places the award 0.7 before the camera and a little below its centre, within reach of the
    // pickup. The frame that follows lets the new position take effect.
    const Object& eye = *PlayerScript::Instance()->pickupScript->playerCamera->object();
    Find("Acting Award")->SetPosition(eye.Position() + eye.Forward() * 0.7f - kUp * 0.25f);
    Frame();
    PlayerScript::Instance()->pickupScript->TryPickupOrPlace();
    // Without the award in hand the comparison after the restart would prove nothing.
    ASSERT_EQ(InHand("acting-award"), 1);
    Restart();  // without a word, as when it is killed
    EnterTown();
    // Either both were saved or neither was. A finished story without the award would leave the
    // player unable to get it.
    EXPECT_EQ(EasterEggSave::IsComplete("easter-egg-pengemis"), InHand("acting-award") == 1);
}

TEST_F(EasterEggsTest, TheChickenDancesUntilItHasHadEnoughAndThenWins) {
    Ref<EasterEggAyam> egg = Only<EasterEggAyam>();
    Ref<NPCAyamWFC> chicken = egg->npc;
    // A gift sends the chicken away and a night's sleep brings it back. It still dances before the
    // fourth gift, and after the fourth night it stands idle, ready for the fight.
    for (int gift = 1; gift <= 4; ++gift) {
        EXPECT_EQ(chicken->State(), AyamWFCState::Dancing) << gift;
        egg->Gift();
        EXPECT_FALSE(chicken->object()->IsActive());
        GameManager::Instance()->OnPlayerSleep();
        EXPECT_TRUE(chicken->object()->IsActive());
    }
    EXPECT_EQ(chicken->State(), AyamWFCState::Idle);
    PlayerScript::Instance()->TeleportPlayer(chicken->object()->Position() + Vec3(2, 1, 2), Vec3(0), true, false);
    // The fifth gift starts the fight; the player stands close by, so that the first blow comes
    // within the wait.
    egg->Gift();
    float health = Health()->healthPoint();
    EXPECT_TRUE(RunUntil([&] { return Health()->healthPoint() < health; }, 8));
    // Takes its health down to 0, where an ordinary enemy would die. The player's health is read
    // again so that the next loss is a new blow.
    chicken->TakeDamage(5000);
    EXPECT_EQ(chicken->Health(), 0);
    health = Health()->healthPoint();
    EXPECT_TRUE(RunUntil([&] { return Health()->healthPoint() < health; }, 8)) << "it can't be beaten";
    // The player's death is what ends the fight, and the chicken goes with it.
    DieAndWakeUp();
    EXPECT_FALSE(chicken->object()->IsActive());
}

TEST_F(EasterEggsTest, ThePainterOffersNothingUntilHisPictureIsTaken) {
    Ref<NPCFanArt> painter = Only<NPCFanArt>();
    float money = GameManager::Instance()->moneyLp();
    painter->PaintFanArt();
    // The price is taken when the painting is ordered, not when it is finished.
    EXPECT_EQ(GameManager::Instance()->moneyLp(), money - painter->paintingPrice);
    // Counts paintings anew at each call, so the wait below notices the finished one.
    auto made = [&] { return TheWorld().FindAll<PaintingScript>().size(); };
    size_t before = made();
    ASSERT_TRUE(RunUntil([&] { return made() > before; }, 6));
    EXPECT_FALSE(painter->interactTrigger->object()->IsActive());
    for (const Ref<PaintingScript>& painting : TheWorld().FindAll<PaintingScript>()) {
        // Paintings that can't be picked up have no such script among their parents and are passed
        // over. Taking the new one opens the painter's offer again.
        if (Ref<PickablesScript> thing = painting->object()->GetInParents<PickablesScript>()) thing->onItemPickedUp();
    }
    EXPECT_TRUE(painter->interactTrigger->object()->IsActive());
}

TEST_F(EasterEggsTest, APaintingThatWasPaidIsThereAfterQuitting) {
    Only<NPCFanArt>()->PaintFanArt();
    // Long enough for the order to be taken and too short for the picture to be finished, so the
    // save holds a paid order without a painting.
    Run(0.5f);
    EXPECT_TRUE(TheWorld().FindAll<PaintingScript>().empty()) << "he still paints";
    OfflineDataManager::Instance()->SaveAllData();
    Run(1);
    Restart();
    EnterTown();
    // The restart delivers the picture that was owed, exactly once. The check stops the test
    // because the painting is dereferenced below.
    ASSERT_EQ(TheWorld().FindAll<PaintingScript>().size(), 1u);
    // The loaded painting must block the next order just as a freshly painted one does, until it
    // is taken.
    EXPECT_FALSE(Only<NPCFanArt>()->interactTrigger->object()->IsActive());
    TheWorld().FindFirst<PaintingScript>()->object()->GetInParents<PickablesScript>()->onItemPickedUp();
    EXPECT_TRUE(Only<NPCFanArt>()->interactTrigger->object()->IsActive());
}

TEST_F(EasterEggsTest, ABossOfTheRingCanBeTriedAgainAndIsBeatenForGood) {
    // The dungeon starts switched off, so it has to be woken before its script is used.
    Find("Frog Dungeon")->SetActive(true);
    Ref<BossDungeon> dungeon = The<BossDungeon>("Frog Dungeon");
    PlayerScript::Instance()->TeleportPlayer(Find("Frog Challenge")->Position() + kUp, Vec3(0), true, false);
    Run(0.2f);
    dungeon->InitializeBossFight();
    EXPECT_TRUE(Find("Tide")->IsActive());
    // Level and money are raised for the purchase below, so that a room opens in the middle of the
    // fight. That must not start a cutscene while the player is in the ring.
    LevelXPManager::Instance()->currPlayerLevel = 20;
    GameManager::Instance()->SetMoneyLp(5000);
    ASSERT_TRUE(LanoraUpgradeManager::Instance()->UnlockRoom(LanoraRoomIDEnum::Lt1Dapur));
    Run(1);
    EXPECT_FALSE(GameInputManager::Instance()->IsInTimelineCutscene()) << "the new room would end with them in it";
    // Losing sets the ring back: the tide and the fight music go, and the talker stands where the
    // fighter was.
    DieAndWakeUp();
    EXPECT_FALSE(Find("Tide")->IsActive());
    EXPECT_NE(MusicHold::Heard(), "Fight Theme");
    EXPECT_TRUE(Find("Frog Talker")->IsActive());
    EXPECT_FALSE(Find("Frog Fighter")->IsActive());

    dungeon->InitializeBossFight();
    // The second try begins with a full and attacking boss, not with what the first one left.
    EXPECT_EQ(dungeon->boss->Health(), dungeon->boss->MaxHealth());
    EXPECT_EQ(dungeon->boss->State(), BossState::Targeting);
    // Kept from before the victory, so that the reward can be recognised both now and after the
    // restart.
    float money = GameManager::Instance()->moneyLp();
    dungeon->boss->TakeDamage(1000);
    ASSERT_TRUE(RunUntil([&] { return dungeon->IsComplete(); }, 2));
    EXPECT_GT(GameManager::Instance()->moneyLp(), money);
    EXPECT_TRUE(Find("Frog Way Out")->IsActive());
    // The second dungeon found serves as the next fight. It is switched on and given a moment to
    // start before it is entered.
    Ref<BossDungeon> next = world().FindAll<BossDungeon>(true)[1];
    next->object()->SetActive(true);
    Run(0.2f);
    next->EnterDungeon();
    EXPECT_FALSE(Find("Frog Way Out")->IsActive()) << "it would lead out of the next fight";
    EXPECT_FALSE(Find("Frog Fighter")->IsActive());
    Run(0.2f);
    // The player dies in the other ring. The first one hears of it too, perhaps, but must not
    // bring its beaten boss back.
    DieAndWakeUp();
    EXPECT_FALSE(Find("Frog Talker")->IsActive()) << "he is beaten, whatever happens to the player";

    Restart();
    EnterTown();
    Find("Frog Dungeon")->SetActive(true);
    Run(0.2f);
    // After the restart the dungeon is woken again, and without its gong the fight can't be called
    // for once more.
    EXPECT_FALSE(Find("Frog Gong")->IsActive());
    EXPECT_GT(GameManager::Instance()->moneyLp(), money) << "the reward was saved with it";
}

}  // namespace
