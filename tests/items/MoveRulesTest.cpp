/*
 * Drags and clicks items between slots of the hand, the bag, the quest bag and an open chest and
 * checks which moves are allowed. The mover works on slot buttons: a drag goes through
 * OnBeginDrag, OnDrop and OnEndDrag, while with clicks the first picks and the second puts down. A
 * slot button gives access to the item data behind it, so contents are set up and read back
 * through the buttons.
 */
#include "TestWorld.h"
#include "items/QuestItem.h"
#include "items/chests/ChestSceneInstance.h"
#include "items/inventory/ItemSlotButtons.h"
#include "items/inventory/UISwapItemSlot.h"

namespace {

using Type = InventoryManager::InventoryTypeEnum;
using Item = Asset<BuildSystem::BuildItem>;

class MoveRulesTest : public TestWorld {
  protected:
    Ref<InventoryManager> bags = Make<InventoryManager>("Bags");
    Ref<Chest> chest;
    Ref<UISwapItemSlot> mover;
    Item ordinary, other, quest;

    void SetUp() override {
        ordinary = NewItem<BuildSystem::BuildItem>("ordinary");
        other = NewItem<BuildSystem::BuildItem>("other");
        quest = NewItem<QuestItem>("quest");
        chest = Make<Chest>("Chest");
        // The chest slots made later get just a slot number, so the chest they belong to has to be
        // open by then.
        ChestSceneInstance::Instance()->OpenChest(chest);
        mover = Make<UISwapItemSlot>("Mover");
        mover->itemImgDragged = Make<Image>("Dragged");
    }
    // The type T is what sets a quest item apart from an ordinary one; apart from that only the id
    // is given.
    template <class T>
    Item NewItem(const char* id) {
        auto item = std::make_shared<T>();
        item->itemID = id;
        return Item(item);
    }
    /// A button for slot 2 of a kind: h(and), b(ag), q(uest bag), c(hest). `slot` 3 gives another one beside it.
    Ref<BaseItemSlotButtonScript> Slot(char kind, int slot = 2) {
        auto made = [&](auto button) {
            button->_itemImage = Make<Image>("Icon");
            button->SetItemSlotIndex(slot);
            return Ref<BaseItemSlotButtonScript>(button);
        };
        switch (kind) {
            case 'h': return made(Make<HotbarButtonScript>("Hand"));
            case 'b': return made(Make<BagItemSlotButtonScript>("Bag"));
            case 'q': return made(Make<QuestBagItemSlotButtonScript>("Quests"));
            default: return made(Make<ChestItemSlotButtonScript>("Chest slot"));
        }
    }
    // Writes straight into the slot without asking the mover, so that a quest item can also be set
    // up in the ordinary bag.
    void Put(const Ref<BaseItemSlotButtonScript>& slot, const Item& item) { slot->RuntimeItemData()->ItemData = item; }
    std::string In(const Ref<BaseItemSlotButtonScript>& slot) { return slot->RuntimeItemData()->ItemID(); }
};

TEST_F(MoveRulesTest, QuestItemsAndOthersKeepApart) {
    struct Case {
        char from;
        Item moved;
        char to;
        Item there;
        bool allowed;
    };
    // A swap has to be allowed for both things. A quest item may go from q to a free b slot, but
    // not onto an ordinary thing, which would then land in q. Likewise an ordinary thing in c
    // cannot trade places with a quest item in the hand, which may not enter a chest.
    for (const Case& one : {
             Case{'b', ordinary, 'b', other, true},  Case{'b', ordinary, 'h', {}, true},
             Case{'h', ordinary, 'c', {}, true},     Case{'c', ordinary, 'h', other, true},
             Case{'c', ordinary, 'c', other, true},  Case{'b', ordinary, 'q', {}, false},
             Case{'q', quest, 'b', ordinary, false}, Case{'q', quest, 'b', {}, true},
             Case{'b', quest, 'q', {}, true},        Case{'b', quest, 'b', {}, false},
             Case{'b', quest, 'h', {}, false},       Case{'h', quest, 'h', ordinary, true},
             Case{'h', quest, 'c', {}, false},       Case{'c', ordinary, 'h', quest, false},
         }) {
        // Within one kind the target is slot 3, or source and target would be the same slot.
        auto from = Slot(one.from), to = Slot(one.to, one.from == one.to ? 3 : 2);
        Put(from, one.moved);
        Put(to, one.there);
        std::string moved = In(from), there = In(to);
        mover->OnBeginDrag(from);
        mover->OnDrop(to);
        mover->OnEndDrag();
        EXPECT_EQ(In(to), one.allowed ? moved : there) << moved << " from " << one.from << " to " << one.to;
        EXPECT_EQ(In(from), one.allowed ? there : moved) << moved << " from " << one.from << " to " << one.to;
    }
}

TEST_F(MoveRulesTest, WhatGoesIntoAChestKeepsItsState) {
    auto bag = Slot('b'), box = Slot('c');
    bags->AddItemToSlot(ordinary, 2, "a|7", Type::GlobalBag, ItemSourceChangeEnum::System);
    std::vector<std::string> heard;
    chest->onListChestItemAdded.Add(chest.Get(), [&](Ref<Chest>, int slot, ItemSourceChangeEnum source) {
        heard.push_back(fmt::format("chest {} {}", slot, EnumName(source)));
    });
    bags->onListGlobalBagItemAdded.Add(bags.Get(), [&](int slot, ItemSourceChangeEnum source) {
        heard.push_back(fmt::format("bag {} {}", slot, EnumName(source)));
    });
    mover->OnClick(bag);
    mover->OnClick(box);
    EXPECT_EQ(box->RuntimeItemData()->ItemProperties, "a|7");
    EXPECT_TRUE(bag->IsRuntimeItemDataNull());
    // Both ends send their added event, the emptied bag slot too, and the bag comes first.
    EXPECT_EQ(heard, (std::vector<std::string>{"bag 2 Inventory", "chest 2 Inventory"}));
}

TEST_F(MoveRulesTest, ARefusedClickKeepsThePick) {
    auto bag = Slot('b'), quests = Slot('q'), hand = Slot('h');
    bag->clickSelectedIndicator = Make("Mark");
    Put(bag, ordinary);
    mover->OnClick(hand);  // nothing there to pick
    mover->OnClick(bag);
    // The quest bag refuses the ordinary item, but the pick stays, so the next click can still put
    // it into the hand.
    mover->OnClick(quests);
    EXPECT_TRUE(bag->clickSelectedIndicator->IsActive());
    mover->OnClick(hand);
    EXPECT_FALSE(bag->clickSelectedIndicator->IsActive());
    EXPECT_EQ(In(hand), "ordinary");
}

TEST_F(MoveRulesTest, ADropBesideEverySlotChangesNothing) {
    auto bag = Slot('b');
    Put(bag, ordinary);
    // The icon is hidden in its slot during the drag. It must be back after OnEndDrag even when
    // nothing was moved, or the slot would look empty.
    mover->OnBeginDrag(bag);
    EXPECT_FALSE(bag->_itemImage->object()->IsActive());
    mover->OnDrop(bag);
    mover->OnEndDrag();
    EXPECT_TRUE(bag->_itemImage->object()->IsActive());
    EXPECT_FALSE(mover->itemImgDragged->object()->IsActive());
    EXPECT_EQ(In(bag), "ordinary");
}

}  // namespace
