// Coin machines and their own guests.
#include "TownWorld.h"
#include "engine/ui/Text.h"
#include "events/EventChanceSpawnStains.h"
#include "interaction/PickablesScript.h"
#include "ui/Told.h"
#include "venue_services/arcade/CoinArcadeMachineScript.h"
#include "venue_services/arcade/CoinArcadeManager.h"
#include "world/achievements/AchievementManager.h"

namespace {

// Follows coin machines from being put down to being emptied: a guest comes, plays, pays into the
// machine, and the player takes the coins out. Machine sets up the state before it reports the
// machine as placed, so placement already sees a saved game and the zero waiting time. What a
// machine holds is read back through its saved text, its coin display and the popups the player
// was told.
class ArcadeTest : public TownWorld {
  protected:
    void SetUp() override { EnterTown(); }
    Ref<CoinArcadeMachineScript> Machine(Vec3 where, const std::string& saved = "", const std::string& kind = "volcano") {
        Ref<Object> made = world().Copy(Asset<Template>("arcade/machine-" + kind), where, Quat(1, 0, 0, 0));
        auto machine = made->Get<CoinArcadeMachineScript>();
        machine->callCustRandomDur = {0, 0};
        if (!saved.empty()) machine->SetItemProperties(saved);
        made->Get<PickablesScript>()->OnPlaced();
        Run(0.1f);
        return machine;
    }
    static constexpr Vec3 kInside{2, 0.2f, 21.6f}, kOutside{-30, 0.1f, 5.6f};
};

TEST_F(ArcadeTest, SomebodyComesPlaysAndPaysTheMachineWhichThePlayerEmpties) {
    auto games = [] {
        return AchievementManager::Instance()->GetCurrAchievementProgress("achievementBilling1");
    };
    EXPECT_EQ(games(), 0);
    auto machine = Machine(kInside);
    machine->InteractTakeCoins();
    EXPECT_TRUE(WasToldThat("popup-coin-arcade-machine-no-coin"));
    // A chance of 100 makes the stain that is checked for below certain instead of a matter of
    // luck.
    CoinArcadeManager::Stains()->spawnChance = 100;
    ASSERT_TRUE(RunUntil([&] { return machine->State() == PCState::InUse; }, 60));
    EXPECT_NE(machine->GetItemProperties().find("coin-"), std::string::npos);
    EXPECT_EQ(games(), 1);
    ASSERT_TRUE(RunUntil([&] { return machine->CoinStored() > 0; }, 100));
    EXPECT_GT(CoinArcadeManager::Stains()->GetObjActiveAmount(), 0);
    float coins = machine->CoinStored();
    machine->InteractTakeCoins();
    EXPECT_EQ(GameManager::Instance()->moneyCoin(), coins);
    // 95 + 10 would be 105, but the machine stops at 100. With nobody playing, the saved text is
    // the coins alone.
    machine->CustomerBayar(95);
    machine->CustomerBayar(10);
    EXPECT_EQ(machine->GetItemProperties(), "100") << "more doesn't fit";
}

TEST_F(ArcadeTest, ElsewhereItSaysWhyNobodyComes) {
    auto machine = Machine(kOutside);
    EXPECT_EQ(machine->State(), PCState::NotReady);
    EXPECT_TRUE(WasToldThat("popup-coin-machine-outside"));
    EXPECT_EQ(machine->coinStoredText->text.find('/'), std::string::npos) << machine->coinStoredText->text;
    machine->object()->SetPosition(kInside);
    // The machine is told to look at its place again; inside, the display gets its limit of 100.
    machine->TablePlaced();
    EXPECT_EQ(machine->State(), PCState::Standby);
    EXPECT_EQ(machine->coinStoredText->text, "0/100");
    machine->Get<PickablesScript>()->Thrown();
    EXPECT_TRUE(WasToldThat("popup-thrown-no-guests"));
}

TEST_F(ArcadeTest, MachinesWithAThemeCallGuestsOfTheirOwn) {
    for (const auto& [kind, guest] : {std::pair{"rocket", "coin-galaxy-"}, {"duck", "coin-wonderland-"}}) {
        auto machine = Machine(kInside, "", kind);
        ASSERT_TRUE(RunUntil([&] { return machine->State() == PCState::InUse; }, 90)) << kind;
        // Position 0 means that the saved text begins with the guest's name.
        EXPECT_EQ(machine->GetItemProperties().find(guest), 0u) << machine->GetItemProperties();
        // Cleared away, as the next machine goes to the same spot.
        machine->object()->Destroy();
    }
}

TEST_F(ArcadeTest, AGameGoesOnWhereItWasSaved) {
    // Guest, seconds played, length of the game, coins. 35 of 40 are over, so 6 more seconds end
    // it, and the payment brings 12 coins to 14.
    auto machine = Machine(kInside, "coin-kid|35|40|12");
    EXPECT_EQ(machine->State(), PCState::InUse);
    EXPECT_EQ(machine->CoinStored(), 12);
    EXPECT_EQ(AchievementManager::Instance()->GetCurrAchievementProgress("achievementBilling1"), 0)
        << "counted when it began";
    Run(6);
    EXPECT_EQ(machine->CoinStored(), 14);
    // An unknown guest can't go on playing, so the machine isn't in use at first.
    EXPECT_NE(Machine(kInside, "nobody|35|40|12")->State(), PCState::InUse) << "it calls somebody new";
    EXPECT_EQ(Machine(kOutside, "7")->CoinStored(), 7) << "coins stay in it wherever it stands";
}

}  // namespace
