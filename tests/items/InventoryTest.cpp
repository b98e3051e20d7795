/*
 * Checks the player's inventories without any screens: adding, removing, moving, sorting,
 * resizing, loading and saving, and also the purchase check of an item price. Fill writes a bag
 * from a string and Shown turns it back into one, so that a whole bag is compared at once.
 * ListenToBag notes events by slot in heard; it is called after Fill, or the filling would be
 * noted too. The size of the bag has to be set before it is filled.
 */
#include "items/InventoryManager.h"

#include "TestWorld.h"
#include "core/GameManager.h"
#include "interaction/building/BuildItem.h"
#include "items/DataManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"

namespace {

using Type = InventoryManager::InventoryTypeEnum;
using Source = ItemSourceChangeEnum;
using Item = Asset<BuildSystem::BuildItem>;

class InventoryTest : public TestWorld {
  protected:
    Ref<InventoryManager> bags = Make<InventoryManager>("Bags");
    std::vector<std::string> heard;  ///< "+3" added to slot 3, "-3" emptied, "~3" moved

    Item Stool() { return DataManager::Instance()->GetBuildItemData("stool"); }
    Item Football() { return DataManager::Instance()->GetBuildItemData("football"); }
    /// What is in a list: a letter for each slot, the first of the item's id.
    std::string Shown(Type type) {
        std::string shown;
        for (const ItemDataRuntime& slot : bags->GetListInventory(type)) {
            // The character is appended first, so size minus one is this slot's position. The slot
            // must know the same number, also when it is empty.
            shown += slot.IsEmpty() ? '.' : slot.ItemID()[0];
            EXPECT_EQ(slot.ItemSlot, int(shown.size()) - 1);
        }
        return shown;
    }
    void UseBagOf(int slots) { bags->_maxGlobalBagItemAmount = slots; }
    void Fill(const std::string& slots) {
        for (size_t i = 0; i < slots.size(); ++i) {
            // A character other than s and f gives a null item, which leaves the slot free.
            Item item = slots[i] == 's' ? Stool() : slots[i] == 'f' ? Football() : Item();
            bags->AddItemToSlot(item, int(i), "", Type::GlobalBag, Source::System);
        }
    }
    void ListenTo(InventoryManager::SlotEvent& event, char sign) {
        event.Add(bags.Get(), [this, sign](int slot, Source) { heard.push_back(sign + std::to_string(slot)); });
    }
    void ListenToBag() {
        ListenTo(bags->onListGlobalBagItemAdded, '+');
        ListenTo(bags->onListGlobalBagItemDestroyed, '-');
        ListenTo(bags->onListGlobalBagItemMoved, '~');
    }
    using Heard = std::vector<std::string>;
};

TEST_F(InventoryTest, WhatFindsNoPlaceIsToldAndKeptNowhere) {
    UseBagOf(4);
    Fill("f.f.");
    ListenToBag();
    int rejected = 0;
    // Three stools meet two free slots: 1 and 3 are taken and one stool is rejected. The result is
    // false although two were stored.
    EXPECT_FALSE(bags->AddItem(Stool(), Type::GlobalBag, Source::System, 3, "", &rejected));
    EXPECT_EQ(rejected, 1);
    EXPECT_EQ(Shown(Type::GlobalBag), "fsfs");
    EXPECT_EQ(heard, (Heard{"+1", "+3"}));
    EXPECT_TRUE(bags->CheckInventoryIsFull(Type::GlobalBag));
    EXPECT_EQ(bags->CheckAllInventoryAnyAvailable(), Type::Hand);
}

TEST_F(InventoryTest, TheHandTakesNoMoreThanThePlayerCanUse) {
    auto player = Make<PlayerScript>("Player");
    player->pickupScript = player->object()->Add<PickupPlaceScript>();
    // Five is fewer than the hand's eight slots. At that limit the hand is not full, as three
    // slots are empty, yet no slot counts as available.
    player->pickupScript->maxHandItems = 5;
    EXPECT_TRUE(bags->AddItem(Stool(), Type::Hand, Source::System, 5));
    EXPECT_FALSE(bags->AddItem(Stool(), Type::Hand));
    EXPECT_EQ(Shown(Type::Hand), "sssss...");
    EXPECT_FALSE(bags->CheckInventoryIsFull(Type::Hand));
    EXPECT_FALSE(bags->CheckAnyInventorySlotEmpty(Type::Hand));
}

TEST_F(InventoryTest, ThingsAreTakenAwayFromTheFirstSlotOn) {
    UseBagOf(8);
    Fill("s.ffs.sf");
    ListenToBag();
    EXPECT_TRUE(bags->DestroyItem("stool", Type::GlobalBag, Source::System, 2));
    EXPECT_EQ(Shown(Type::GlobalBag), "..ff..sf");
    // Asking for three when one is left returns false, but the last stool is taken all the same,
    // hence -6 in the events.
    EXPECT_FALSE(bags->DestroyItem("stool", Type::GlobalBag, Source::System, 3)) << "only one was left";
    EXPECT_FALSE(bags->HasItem("stool", Type::GlobalBag));
    EXPECT_EQ(bags->DestroyItemTypeAll("football", Type::GlobalBag, Source::System), 3);
    EXPECT_EQ(heard, (Heard{"-0", "-4", "-6", "-2", "-3", "-7"}));
    EXPECT_FALSE(bags->DestroyItem(8, Type::GlobalBag, Source::System));
    EXPECT_FALSE(bags->DestroyItem(-1, Type::GlobalBag, Source::System));
}

TEST_F(InventoryTest, MovingSwapsTwoSlotsAndTellsEverybodyAfterwards) {
    UseBagOf(4);
    bags->AddItemToSlot(Stool(), 3, "state|1", Type::GlobalBag, Source::System);
    ListenToBag();
    ListenTo(bags->onListHandItemMoved, 'h');
    bags->onRuntimeItemMoved.Add(bags.Get(), [&](Type from, int slotFrom, Type to, int slotTo) {
        heard.push_back(fmt::format("{} {} {} {}", int(from), slotFrom, int(to), slotTo));
        // The item has to be in the hand by the time this event comes.
        EXPECT_TRUE(bags->HasItem("stool", Type::Hand));
    });
    bags->MoveItem(3, Type::GlobalBag, 0, Type::Hand);
    // The events of the two slots come first, then the one for the whole move: from bag type 21,
    // slot 3, to hand type 1, slot 0.
    EXPECT_EQ(heard, (Heard{"~3", "h0", "21 3 1 0"}));
    EXPECT_EQ(bags->GetItemRuntime(0, Type::Hand)->ItemProperties, "state|1");
    EXPECT_EQ(Shown(Type::GlobalBag), "....");
}

TEST_F(InventoryTest, SortingAPageLeavesTheOthersAlone) {
    UseBagOf(9);
    Fill("fs..sf.sf");
    // The range takes in slots 3 to 6; the end, 7, is not part of it. So ".sf." becomes "sf.." and
    // the stool in slot 7 stays.
    bags->SortItem(Type::GlobalBag, ItemSortTypeEnum::ItemName, true, 3, 7);
    EXPECT_EQ(Shown(Type::GlobalBag), "fs.sf..sf") << "from Z to A, free slots last";
    bags->SortItem(Type::GlobalBag, ItemSortTypeEnum::ItemName, false);
    EXPECT_EQ(Shown(Type::GlobalBag), "fffsss...");
}

TEST_F(InventoryTest, ABagGrowsByFreeSlots) {
    UseBagOf(2);
    Fill("sf");
    int told = 0;
    bags->onListGlobalBagItemSlotAmountChanged.Add(bags.Get(), [&] { ++told; });
    bags->AddSlotAmount(3, Type::GlobalBag);
    EXPECT_EQ(Shown(Type::GlobalBag), "sf...");
    // Five slots less four leaves one, so the football in slot 1 goes with its slot.
    bags->AddSlotAmount(-4, Type::GlobalBag);
    EXPECT_EQ(Shown(Type::GlobalBag), "s");
    EXPECT_EQ(told, 2);
}

TEST_F(InventoryTest, ABagIsReadOnceAndDropsWhatTheGameDoesNotKnow) {
    auto record = [](const char* id, int slot, const char* properties = "") {
        ItemDataWithPropertiesSaveData one;
        one.ItemID = id;
        one.ItemSlot = slot;
        one.ItemProperties = properties;
        return one;
    };
    OfflineDataManager& hub = *OfflineDataManager::Instance();
    hub.maxBagSlot = 5;
    // Of the six records two survive: one has no id, one an unknown id, and slots 20 and -1 lie
    // outside the twelve.
    hub.globalBagItemsList = {record("stool", 5, "a||b"), record("", 1), record("no such thing", 2), record("stool", 20),
                              record("stool", -1), record("football", 0)};
    bags->Load(hub);
    EXPECT_EQ(Shown(Type::GlobalBag), "f....s......") << "no bag is smaller than twelve slots";
    hub.globalBagItemsList.clear();
    // The list is empty now, but a second Load must not replace what the manager already holds.
    bags->Load(hub);
    EXPECT_TRUE(bags->HasItem("stool", Type::GlobalBag));
    std::vector<ItemDataWithPropertiesSaveData> saved = bags->SaveListItem(Type::GlobalBag);
    // Free slots are not saved.
    ASSERT_EQ(saved.size(), 2u);
    EXPECT_EQ(saved[1].ItemSlot, 5);
    EXPECT_EQ(saved[1].ItemProperties, "a||b");
}

/// The manager may be made long after the scene began, by the first who asks for it.
TEST_F(InventoryTest, WhatThePlayerOwnsSurvivesALateManager) {
    auto begin = [&] {
        OfflineDataManager::Instance();
        Ref<GameManager> game = GameManager::Instance();
        EXPECT_TRUE(RunUntil([&] { return game->isFinishLoading; }));
    };
    begin();
    bags->Load(*OfflineDataManager::Instance());
    bags->GiveItem("stool");
    OfflineDataManager::Instance()->SaveAllData();
    Run(0.5f);
    Restart();
    begin();
    // Made only after the game has finished loading, this manager must still get the saved items.
    bags = InventoryManager::Instance();
    EXPECT_TRUE(bags->HasItem("stool", Type::GlobalBag));
}

TEST(ItemPriceTest, ABuyerNeedsTheLevelAndTheMoney) {
    struct Case {
        MoneyType kind;
        int level;
        std::initializer_list<float> buyer;
        PurchaseCode code;
    };
    // For Lp the first and third numbers count together: 75 + 25 reaches 100, 74.99 + 25 does not.
    // For Crystal the 75 is not enough, even with the 25 beside it. The second number is the
    // level, and it may be left out only when no level is required.
    for (const Case& one : {Case{MoneyType::Lp, 0, {100}, PurchaseCode::Allowed},
                            Case{MoneyType::Lp, 0, {75, 1, 25}, PurchaseCode::Allowed},
                            Case{MoneyType::Lp, 0, {74.99f, 1, 25}, PurchaseCode::NotEnoughMoney},
                            Case{MoneyType::Crystal, 0, {75, 1, 25}, PurchaseCode::NotEnoughMoney},
                            Case{MoneyType::Lp, 3, {100, 2.9f}, PurchaseCode::LevelTooLow},
                            Case{MoneyType::Lp, 3, {100, 3}, PurchaseCode::Allowed},
                            Case{MoneyType::Lp, 3, {100}, PurchaseCode::NothingToCheck},
                            Case{MoneyType::Lp, 0, {}, PurchaseCode::NothingToCheck}}) {
        ItemPrice price;
        price.moneyType = one.kind;
        price.buyPriceProtected = 100;
        price.levelRequiredToBuy = one.level;
        // Left without a value because CheckPurchase must set it in each case, refused or not.
        PurchaseCode code;
        EXPECT_EQ(price.CheckPurchase(code, one.buyer), one.code == PurchaseCode::Allowed);
        EXPECT_EQ(code, one.code);
    }
}

}  // namespace
