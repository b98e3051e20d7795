// Tools and the bag get better for money.
#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "interaction/tools/ToolsManager.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "TestWorld.h"
#include "venue_services/BagUpgradeManager.h"

using Tool = ToolsManager::ToolTypeEnum;
using Bag = InventoryManager::InventoryTypeEnum;

class UpgradesTest : public TestWorld {
  protected:
    void Begin() {
        Build(R"([{"template": "Managers/InventoryManager"}, {"template": "Managers/ToolsManager"}, {"template": "Managers/BagUpgradeManager"}])");
        GameManager::Instance();
        ASSERT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        // Set after loading has ended, and high, so that money is what decides about the upgrades.
        LevelXPManager::Instance()->currPlayerLevel = 50;
    }
};

TEST_F(UpgradesTest, ABetterToolTakesThePlaceOfTheOldOne) {
    Begin();
    Ref<ToolsManager> tools = ToolsManager::Instance();
    const auto& broom = tools->toolsList[0];
    // Read before the upgrade, since afterwards the next tier is another one. One less than the
    // price is refused; the exact price is enough and leaves 0.
    float price = broom.GetNextTierStats()->unlockPrice.BuyPrice();
    GameManager::Instance()->SetMoneyLp(price - 1);
    EXPECT_FALSE(tools->UpgradeTool(Tool::Brush));
    GameManager::Instance()->SetMoneyLp(price);
    EXPECT_TRUE(tools->UpgradeTool(Tool::Brush));
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 0);
    EXPECT_EQ(InventoryManager::Instance()->GetItemRuntime(broom.slotIdx, Bag::Hand)->ItemID(), "broom-2");
    // Everything is built again after this, so the manager is fetched anew instead of using
    // `tools`. Tiers count from 0: broom-2 is tier 1.
    Restart();
    Begin();
    EXPECT_EQ(ToolsManager::Instance()->GetToolCurrTier(Tool::Brush), 1) << "it was saved";
}

TEST_F(UpgradesTest, SavedTiersThatThereArentAreIgnored) {
    Make<ToolsManager>("Tools")->toolsList = {{}};
    Ref<ToolsManager> tools = ToolsManager::Instance();
    tools->toolsList[0].tiers.resize(3);
    // Three tiers are 0 to 2, so 3 is dropped and the 2 before it stays. The bat isn't in the
    // list, and its tier is reported as -1.
    tools->Load({{int(Tool::Brush), 2}, {int(Tool::Brush), 3}, {int(Tool::Bat), 1}});
    EXPECT_EQ(tools->GetToolCurrTier(Tool::Brush), 2);
    EXPECT_EQ(tools->GetToolCurrTier(Tool::Bat), -1);
}

TEST_F(UpgradesTest, TheBagGrowsAndNeverShrinks) {
    Begin();
    Ref<BagUpgradeManager> bag = BagUpgradeManager::Instance();
    Ref<InventoryManager> inventory = InventoryManager::Instance();
    GameManager::Instance()->SetMoneyLp(1000000);
    while (!bag->IsMaxUpgraded()) {
        // Read before upgrading, as the upgrade moves on to the next tier. The bag may already
        // have more slots than a tier promises, hence "at least".
        int next = bag->GetNextTierBagSlotAmount();
        ASSERT_TRUE(bag->UpgradeTier());
        EXPECT_GE(inventory->SaveListItemSlotAmount(Bag::GlobalBag), next);
    }
    EXPECT_FALSE(bag->UpgradeTier());
    int slots = inventory->SaveListItemSlotAmount(Bag::GlobalBag);
    // There is no such tier, so the bag falls back to tier 0, but the slots already gained must
    // stay.
    bag->Load(99);
    EXPECT_EQ(bag->CurrTier(), 0);
    EXPECT_EQ(inventory->SaveListItemSlotAmount(Bag::GlobalBag), slots);
}
