/*
 * Opens the bag, chest and reward screens on a small canvas and works them through slots, buttons
 * and fingers. Each test first calls Open with the fields of the screens manager, which tell it
 * where its screen lies on the canvas, and then reaches the parts through the singletons. The slot
 * buttons belong to the page in view and not to places in the bag, so many checks ask what becomes
 * of a choice or a drag when the contents change beneath it.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/animation/AnimationOpenClose.h"
#include "engine/Time.h"
#include "engine/ui/Ui.h"
#include "game/GameInputManager.h"
#include "items/InventoryManager.h"
#include "items/chests/ChestSceneInstance.h"
#include "items/inventory/InventoryUIScript.h"
#include "items/inventory/ItemSlotGrids.h"
#include "items/inventory/UIBagItemSlots.h"
#include "items/inventory/UISwapItemSlot.h"
#include "items/rewards/ClaimRewardScript.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"

namespace {

using Type = InventoryManager::InventoryTypeEnum;

class ItemScreensTest : public TestWorld {
  protected:
    // Builds the canvas and the managers from JSON, with the given text put in as the fields of
    // GameUIScreensManager. It returns only when GameManager has finished loading, so that a test
    // does not change bags or money while they are still being filled.
    void Open(const std::string& screens) {
        OfflineDataManager::Instance();
        Build(R"([{"template": "ui/canvas", "children": [{"template": "screens/inventory"}, {"template": "screens/claim-reward"}]},
                  {"name": "Screens", "GameUIScreensManager": )" + screens + R"(}, {"name": "Bags", "InventoryManager": {}},
                  {"name": "Chest", "Chest": {}}, {"name": "Chests", "ChestSceneInstance": {}}, {"name": "Game", "GameManager": {}}])");
        ASSERT_TRUE(RunUntil([&] { return GameManager::Instance()->isFinishLoading; }));
    }
};

TEST_F(ItemScreensTest, TheBagShowsPageAfterPage) {
    Open(R"({"inventoryScreen": "Canvas/Inventory"})");
    auto bags = InventoryManager::Instance();
    // Brings the bag to exactly 30 slots, whatever it begins with. A page shows 24, so six are
    // left for the second one.
    bags->AddSlotAmount(30 - bags->SaveListItemSlotAmount(Type::GlobalBag), Type::GlobalBag);
    GameUIScreensManager::Instance()->OpenInventoryScreen();
    Run(0.5f);
    Ref<UIBagItemSlots> page = GameUIScreensManager::Instance()->inventoryScreen->UIBagItem();
    ASSERT_EQ(page->SlotAmount(), 24);
    page->ChangeTab(1);
    // The same 24 buttons serve each page. On the second page, button 5 stands for the last slot,
    // 24 + 5 = 29 counted from zero, and button 6 has nothing to show.
    EXPECT_TRUE(page->listItemSlotTemplates[5]->object()->IsActive());
    EXPECT_FALSE(page->listItemSlotTemplates[6]->object()->IsActive()) << "the bag has 30 slots";
    bags->GiveItem("stool");
    EXPECT_TRUE(page->listItemSlotTemplates[0]->IsRuntimeItemDataNull()) << "it lies on the first page";
    page->ChangeTab(0);
    // This is a button and not a thing: after ChangeTab it shows another slot of the bag. That is
    // why its mark must go out when the page changes.
    Ref<BaseItemSlotButtonScript> first = page->listItemSlotTemplates[0];
    EXPECT_TRUE(first->_itemImage->object()->IsActive());
    first->OnSubmit();
    page->ChangeTab(1);
    EXPECT_FALSE(first->clickSelectedIndicator->IsActive()) << "what was chosen lies on the other page";
    page->ChangeTab(0);
    Ref<UISwapItemSlot> mover = UISwapItemSlot::Instance();
    mover->OnBeginDrag(first);
    page->ChangeTab(1);  // by another finger
    EXPECT_FALSE(mover->itemImgDragged->object()->IsActive()) << "so does what was dragged";
    page->ChangeTab(0);
    Ref<Object> second = page->listItemSlotTemplates[1]->object(), third = page->listItemSlotTemplates[2]->object();
    // The second stool goes to the second slot, so that two fingers have something to move at the
    // same time.
    bags->GiveItem("stool");
    Vec2 from(first->Get<Rect>()->WorldCenter());
    Ui::PointerDown(1, from);
    Ui::PointerMove(1, from + Vec2(40, 0));
    // Moves the second stool to the third slot while finger 1 still holds the first. When finger 1
    // is lifted over the second slot, its own stool must be back in the first and the other must
    // lie in the third.
    Ui::Drag(second, third);  // by another finger
    Ui::PointerUp(1, Vec2(second->Get<Rect>()->WorldCenter()));
    EXPECT_TRUE(first->_itemImage->object()->IsActive()) << "the first finger's thing went back";
    EXPECT_FALSE(page->listItemSlotTemplates[2]->IsRuntimeItemDataNull());
    first->OnSubmit();
    // Sorting may put something else under the same button, so a choice made before it can't be
    // kept.
    page->SortItem(ItemSortTypeEnum::ItemName);
    EXPECT_FALSE(first->clickSelectedIndicator->IsActive()) << "something else may lie there now";
    mover->OnBeginDrag(first);
    page->ChangeToQuestTab();
    EXPECT_FALSE(mover->itemImgDragged->object()->IsActive());
    EXPECT_FALSE(page->_itemsParent->IsActive());
    EXPECT_TRUE(page->_uiQuestBagItem->_itemsParent->IsActive());
}

TEST_F(ItemScreensTest, AnOpenChestLiesBesideTheBag) {
    Open(R"({"inventoryScreen": "Canvas/Inventory"})");
    // The chest is opened by its own trigger and not by the screens manager, so this also covers
    // the way from the chest to the screen.
    The<Chest>("Chest")->Execute();
    Run(0.5f);
    Ref<InventoryUIScript> screen = GameUIScreensManager::Instance()->inventoryScreen;
    EXPECT_EQ(screen->CurrWindow(), 1);
    EXPECT_EQ(screen->_inventoryParent->LocalPosition().x, -230) << "makes room for the chest, also at the first opening";
    InventoryManager::Instance()->GiveItem("stool");
    Ref<BaseItemSlotButtonScript> inBag = screen->UIBagItem()->listItemSlotTemplates[0];
    Ref<BaseItemSlotButtonScript> inChest = screen->UIChestItem()->listItemSlotTemplates[4];
    // Two submits move a thing: the first chooses it, and the second, on an empty slot, puts it
    // there. Slot 4 is taken to show that it goes to the slot that was touched and not to the
    // first free one.
    inBag->OnSubmit();
    inChest->OnSubmit();
    EXPECT_TRUE(inChest->_itemImage->object()->IsActive());
    EXPECT_FALSE(inBag->_itemImage->object()->IsActive());
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
    // The stock is asked of the chest itself after closing, so what was moved on the screen must
    // have reached it by then.
    EXPECT_EQ(The<Chest>("Chest")->GetItemStock("stool"), 1);
    EXPECT_FALSE(ChestSceneInstance::Instance()->CurrChessSelected());
}

TEST_F(ItemScreensTest, RewardsAreShownWhileTheGameStands) {
    Open(R"({"claimRewardScreen": "Canvas/Rewards"})");
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Ref<ClaimRewardScript> rewards = screens->claimRewardScreen;
    // One of each case for the number on a card: money, a single thing, and several of a thing.
    screens->OpenRewardScreen({RewardData({0, 99}, RewardTypeEnum::Lp, 500),
                               RewardData({0, 99}, RewardTypeEnum::Item, 1, "stool"),
                               RewardData({0, 99}, RewardTypeEnum::Item, 3, "stool")});
    screens->OpenRewardScreen({RewardData({0, 99}, RewardTypeEnum::Coin, 1)});
    EXPECT_EQ(rewards->rewardData.size(), 3u) << "one list at a time";
    EXPECT_TRUE(Time::IsPaused());
    // Game time stands still here, yet the button must appear between the 30th and the 120th
    // frame. What uncovers the cards therefore can't depend on game time.
    Frame(30);
    EXPECT_FALSE(rewards->_buttonClaim->object()->IsActive());
    Frame(90);
    EXPECT_TRUE(rewards->_buttonClaim->object()->IsActive());
    std::vector<std::string> numbers;
    for (const Ref<UIClaimRewardPrefab>& card : rewards->object()->GetAllInChildren<UIClaimRewardPrefab>()) {
        // A hidden label counts as an empty string, so a number left in its text does not matter.
        numbers.push_back(card->valueText->object()->IsActive() ? card->valueText->text : "");
    }
    EXPECT_EQ(numbers, (std::vector<std::string>{"500", "", "3"})) << "one thing needs no number";
    EXPECT_EQ(GameManager::Instance()->moneyLp(), OfflineDataManager::Instance()->money) << "showing is not giving";
    rewards->Claim();
    EXPECT_FALSE(Time::IsPaused());
    EXPECT_FALSE(GameInputManager::Instance()->IsInUIPanel());
    Frame(60);
    EXPECT_FALSE(rewards->_container->object()->IsActive());
}

}  // namespace
