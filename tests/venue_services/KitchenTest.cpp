// The kitchen at work: what its machines make, when they break, and what a fire does.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "engine/physics/Layers.h"
#include "interaction/PickablesScript.h"
#include "interaction/TriggerEventBaseClass.h"
#include "persistence/SaveRecords.h"
#include "ui/PopupTextManager.h"
#include "venue_services/FoodMachineScript.h"
#include "venue_services/OnTriggerInteractFire.h"

namespace {

// The kitchen stands alone here, without the town. Tests press its buttons, change the values of
// its tiers and look for the dishes that appear in the world.
class KitchenTest : public TestWorld {
  protected:
    KitchenTest() {
        Build(R"([{"template": "kitchen/kitchen"}])");
        kitchen = The<FoodMachinesManager>("Kitchen");
        // EXPECT is used because the ASSERT macros return from the function, which a constructor
        // doesn't allow.
        EXPECT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        GameManager::Instance()->SetMoneyLp(100000);
    }
    // Gives the manager's own entry and not a copy, so a test can change prices, durations or
    // chances in place. The type must be in the list.
    FoodMachineContainer& Machine(FoodTypeEnum type) {
        return *std::find_if(kitchen->foodMachineList.begin(), kitchen->foodMachineList.end(),
                             [&](const auto& one) { return one.typeEnum == type; });
    }
    static Asset<BuildSystem::BuildItem> FoodOf(const Ref<FoodMachineScript>& machine) {
        return machine->interactables[0].pickableToSpawn;
    }
    static void Press(const Ref<FoodMachineScript>& machine) {
        Ref<Object> button = machine->interactables[0].interactactionTrigger;
        // A button that is switched off can't be pressed, so the call then does nothing.
        if (button->IsActive()) button->Get<TriggerEventBaseClass>()->Execute();
    }
    std::vector<Ref<PickablesScript>> Dishes() { return world().FindAll<PickablesScript>(); }
    /// One use from the press to the end, without the dish.
    void Use(const Ref<FoodMachineScript>& machine) {
        Press(machine);
        EXPECT_TRUE(RunUntil([&] { return !machine->IsInteracting(); }, 30));
        // The dish has to go, because one left standing would block the next use.
        for (const Ref<PickablesScript>& dish : Dishes()) world().DestroyNow(dish->object());
    }
    static std::string LastNotice() {
        const auto& notices = PopupTextManager::Instance()->topPopup->Queue();
        // The newest notice is at the back. An empty queue gives an empty text, so a comparison
        // simply fails.
        return notices.empty() ? "" : notices.back().textID;
    }
    Ref<FoodMachinesManager> kitchen;
};

TEST_F(KitchenTest, CooksOneDishAtATimeAndNoneWhereSomethingStands) {
    Ref<FoodMachineScript> water = Machine(FoodTypeEnum::Qamua).CurrTierMachine();
    Press(water);
    Run(0.2f);
    // Cooking here takes half the tier's interactionDur, so later waits use the machine's own
    // figure.
    EXPECT_FLOAT_EQ(water->CurrCookingDur(), Machine(FoodTypeEnum::Qamua).CurrTier().interactionDur / 2);
    water->Interact(FoodTypeEnum::Qamua);  // busy
    EXPECT_TRUE(Dishes().empty());
    Run(water->CurrCookingDur() + 1);
    ASSERT_EQ(Dishes().size(), 1u);
    EXPECT_EQ(Dishes()[0]->itemToPlace->itemID, FoodOf(water)->itemID);
    EXPECT_EQ(Dishes()[0]->object()->Layer(), layer::kPickable);
    EXPECT_FALSE(water->IsInteracting());

    // The first dish still stands at the outlet. The machine must refuse, say why and be ready
    // again, and it works once the dish is removed.
    Press(water);
    Run(1);
    EXPECT_EQ(LastNotice(), "popup-food-machine-spawn-blocked");
    EXPECT_FALSE(water->IsInteracting());
    world().DestroyNow(Dishes()[0]->object());
    Press(water);
    Run(6);
    EXPECT_EQ(Dishes().size(), 1u);
}

TEST_F(KitchenTest, BreaksAfterTenUsesAndIsAsNewOnceRepaired) {
    ASSERT_TRUE(kitchen->UnlockFoodMachine(FoodTypeEnum::Mie));
    // Even with a chance of 100 the first ten uses are spared, and the eleventh breaks the
    // machine. The duration of 1 only keeps the 22 uses short.
    Machine(FoodTypeEnum::Mie).upgradeTiers[0].malfunctionChance = 100;
    Machine(FoodTypeEnum::Mie).upgradeTiers[0].interactionDur = 1;
    Ref<FoodMachineScript> noodles = Machine(FoodTypeEnum::Mie).CurrTierMachine();
    // The second round shows that a repair also starts the count of uses afresh.
    for (int round = 0; round < 2; ++round) {
        for (int use = 0; use < 10; ++use) Use(noodles);
        EXPECT_FALSE(noodles->IsRusak());
        Use(noodles);
        ASSERT_TRUE(noodles->IsRusak());
        Press(noodles);
        EXPECT_FALSE(noodles->IsInteracting());
        // Putting out the fire is what repairs the machine.
        noodles->onFireInteract->FireExtinguish();
        EXPECT_FALSE(noodles->IsRusak());
    }
}

TEST_F(KitchenTest, IsFoundAgainAsItWasSaved) {
    ASSERT_TRUE(kitchen->UnlockFoodMachine(FoodTypeEnum::Mie));
    ASSERT_TRUE(kitchen->UpgradeFoodMachine(FoodTypeEnum::Mie));
    Machine(FoodTypeEnum::Mie).SetRusak();
    std::vector<FoodMachineSaveData> saved = kitchen->Save();
    // Loading nothing locks the machine again, so what is found after the next load can only come
    // from the saved records.
    kitchen->Load({});
    EXPECT_FALSE(Machine(FoodTypeEnum::Mie).IsUnlocked());
    kitchen->Load(saved);
    // Tiers count from 0: unlocking gives 0 and the upgrade 1, which is the object named "Noodle
    // Boiler 2". Only the current tier's object is shown.
    EXPECT_EQ(Machine(FoodTypeEnum::Mie).currTier, 1);
    EXPECT_TRUE(Machine(FoodTypeEnum::Mie).IsRusak());
    EXPECT_FALSE(Find("Kitchen/Noodle Boiler 1")->IsActive());
    EXPECT_TRUE(Find("Kitchen/Noodle Boiler 2")->IsActive());
    EXPECT_FALSE(Find("Kitchen/Noodle Boiler 3")->IsActive());
    // Records are indexed by the type's number. A tier of 99 is brought down to the last one, 2.
    saved[size_t(FoodTypeEnum::Mie)].currTier = 99;  // a damaged save
    kitchen->Load(saved);
    EXPECT_EQ(Machine(FoodTypeEnum::Mie).currTier, 2);
}

TEST_F(KitchenTest, SellsWhatThePlayerCanPayAndOffersOnlyWhatItHas) {
    // Taken from the first tier directly, since the machine isn't unlocked yet.
    Asset<BuildSystem::BuildItem> noodles = FoodOf(Machine(FoodTypeEnum::Mie).upgradeTiers[0].foodMachine);
    EXPECT_FALSE(kitchen->IsFoodUnlocked(noodles));
    EXPECT_FALSE(kitchen->UpgradeFoodMachine(FoodTypeEnum::Mie));
    EXPECT_FALSE(kitchen->UnlockFoodMachine(FoodTypeEnum::Dodol)) << "the player's level is too low";
    // The price is 400, as 2000 becomes 1600 below, so 399 is one short.
    GameManager::Instance()->SetMoneyLp(399);
    EXPECT_FALSE(kitchen->UnlockFoodMachine(FoodTypeEnum::Mie));
    EXPECT_EQ(LastNotice(), "popup-no-money");
    GameManager::Instance()->SetMoneyLp(2000);
    EXPECT_TRUE(kitchen->UnlockFoodMachine(FoodTypeEnum::Mie));
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 1600);
    EXPECT_TRUE(kitchen->IsFoodUnlocked(noodles));
    EXPECT_EQ(kitchen->GetFoodPrice(noodles), Machine(FoodTypeEnum::Mie).CurrTier().foodPrice);

    Press(Machine(FoodTypeEnum::Mie).CurrTierMachine());
    Run(1);
    EXPECT_TRUE(kitchen->UpgradeFoodMachine(FoodTypeEnum::Mie));
    EXPECT_FALSE(Machine(FoodTypeEnum::Mie).CurrTierMachine()->IsInteracting());
    // Long enough for the dish to appear if the old machine had gone on cooking.
    Run(15);
    EXPECT_TRUE(Dishes().empty()) << "what cooked in the old machine is lost";
}

}  // namespace
