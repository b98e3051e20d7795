// What quests do to the world around them, written in data.
#include "TestWorld.h"
#include "core/GameManager.h"
#include "events/DayNightManager.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "quests/Quests.h"
#include "quests/executions/BaseQuestExecution.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"
#include "quests/triggers/OnTriggerGetQuestItem.h"
#include "quests/triggers/QuestDoneChecker.h"
#include "quests/triggers/QuestUniqueInteractableChecker.h"

/// Runs the list of its only quest.
class TestStory : public Component {
    COMPONENT(TestStory, Component);

  public:
    QuestExecutions executions;
    // Public, so that the tests can run the list whenever they want and more than once.
    void Start() { Executes(executions.startQuest, {"story", executions.questID}); }
};
// Lets the JSON in Story() fill the list by its field name.
DESCRIBE(TestStory) { FIELDS(executions); }

namespace {

using Bag = InventoryManager::InventoryTypeEnum;

class QuestWorldTest : public TestWorld {
  protected:
    // Runs before each test, so the game is there before any chains or objects are built.
    QuestWorldTest() {
        Make<GameManager>("Game");
        Frame(3);
    }
    // Puts the given steps, written as JSON objects, into the start list of quest a-1. The lamp
    // begins switched off and the flag stands at 1, 2, 3, so a step shows its effect on them.
    Ref<TestStory> Story(const std::string& steps) {
        Build(R"([{"name": "Lamp", "active": false}, {"name": "Flag", "position": [1, 2, 3]},
                  {"name": "Story", "TestStory": {"executions": {"questID": "a-1", "startQuest": [)" + steps + "]}}}]");
        return The<TestStory>("Story");
    }
    static int Count(const std::string& item, Bag bag) { return InventoryManager::Instance()->GetItemStock(item, bag); }
};

// It toggles, so running it an even number of times would leave the lamp dark.
const char* const kLight = R"({"GenericEventExecution": {"genericEvent": [{"on": "Lamp", "do": "ToggleActive"}]}})";

TEST_F(QuestWorldTest, ListsWithinListsGoByTheClockAndTheQuest) {
    Ref<DayNightManager> clock = Make<DayNightManager>("Clock");
    Ref<QuestManager> quests = WithChains({Chain("a", {{.QuestID = "a-1"}})});
    clock->SetTimeDay(TimeDay::Night);
    // Four lists deep: by day the lamp goes to the flag. At any other time it is switched, but
    // only while a-1 is going on and no cutscene is playing.
    Ref<TestStory> story = Story(std::string(R"({"DayNightExecution": {"dayExecution": [{"TeleportGameObjectExecution":
        {"objectTeleported": "Lamp", "teleportTo": "Flag"}}], "allOtherTimeExecution":
        [{"HaventStartedOrOnGoingExecution": {"onGoingExecution": [{"IsNotInCutsceneExecution": {"executions": [)") +
                                 kLight + "]}}]}}]}}");
    story->Start();
    EXPECT_FALSE(Find("Lamp")->IsActive()) << "the quest hasn't begun";
    quests->StartQuest("a-1");
    story->Start();
    EXPECT_TRUE(Find("Lamp")->IsActive());
    clock->SetTimeDay(TimeDay::Day);
    // Runs a copy of the object, so the nested lists have to be copied along with it. By day the
    // other branch is taken, and the lamp moves to the flag.
    world().Copy(story->object())->Get<TestStory>()->Start();
    EXPECT_EQ(Find("Lamp")->Position(), Vec3(1, 2, 3));
}

TEST_F(QuestWorldTest, ItemsComeAndGo) {
    Ref<InventoryManager> bags = InventoryManager::Instance();
    Asset<BuildSystem::BuildItem> rug("Build Items/furniture/rug");
    // Two in every bag, so that it shows how many are taken and from where.
    for (Bag bag : {Bag::Hand, Bag::GlobalBag, Bag::QuestBag}) bags->AddItem(rug, bag, ItemSourceChangeEnum::System, 2);
    // The first stools name no bag and go to the global one. The id no-such belongs to no item and
    // must not stop the rest of the list.
    Story(R"({"AddRemoveItemExecution": {
        "itemsToAdd": [{"itemID": "stool", "amount": 2, "itemProperty": "x"}, {"itemID": "stool", "itemProperty": "x", "addItemTo": "QuestBag"}, {"itemID": "no-such"}],
        "itemsToRemove": [{"itemID": "rug"}]}})")->Start();
    // A removal without amount or bag takes one rug from each of the three.
    for (Bag bag : {Bag::Hand, Bag::GlobalBag, Bag::QuestBag}) EXPECT_EQ(Count("rug", bag), 1);
    EXPECT_EQ(Count("stool", Bag::GlobalBag), 2);
    EXPECT_EQ(Count("stool", Bag::QuestBag), 1);
    // Gives the properties of the first stool in the bag. "none" keeps a missing stool apart from
    // one whose properties are empty.
    auto stool = [&](Bag bag) {
        for (const ItemDataRuntime& slot : bags->GetListInventory(bag)) {
            if (slot.ItemID() == "stool") return slot.ItemProperties;
        }
        return std::string("none");
    };
    // The property arrives only with the stool that names its bag.
    EXPECT_EQ(stool(Bag::GlobalBag), "");
    EXPECT_EQ(stool(Bag::QuestBag), "x");
}

TEST_F(QuestWorldTest, AWrongKindIsAFaultInTheFile) {
    // Has to be there before the story is built, because the fault is logged while the data is
    // read.
    log::Capture log;
    Story(R"({"FlyToTheMoon": {}})");
    EXPECT_TRUE(log.Has("FlyToTheMoon"));
}

TEST_F(QuestWorldTest, ObjectsComeWithTheLastOfTheirQuests) {
    // Stored before the manager is made, as this test never calls LoadQuestData() itself.
    OfflineDataManager::Instance()->questDataList = {{"a-1", 1, true}};
    Ref<QuestManager> quests = WithChains({Chain("a", {{.QuestID = "a-1"}, {.QuestID = "a-2"}})});
    // The doubled braces stand for single ones in the text. {0} is the name, and {1} is printed as
    // true or false, which is valid JSON.
    auto activator = [](const char* name, bool all) {
        return fmt::format(R"({{"name": "{0}", "QuestCompleteGameobjectActivator": {{"checkMultipleQuests": true,
            "checkMultipleUsingAnd": {1}, "multipleQuestID": ["a-1", "a-2"], "objects": {{"objectsToActivate": ["New"],
            "objectsToDeactivate": ["Old"]}}}}, "children": [{{"name": "New"}}, {{"name": "Old"}}]}})", name, all);
    };
    Build("[" + activator("All", true) + "," + activator("Any", false) + R"(,
        {"name": "Checker", "QuestDoneChecker": {"checkOnStart": true, "questToCheckIsCompleted": ["a-1", "x-1"],
         "gameobjectsToActivate": ["Shop"]}, "children": [{"name": "Shop"}]}])");
    Frame(2);
    // a-1 is claimed and a-2 isn't, which is enough for "Any" but not for "All".
    EXPECT_TRUE(Find("Any/New")->IsActive());
    EXPECT_FALSE(Find("Any/Old")->IsActive());
    EXPECT_FALSE(Find("All/New")->IsActive());
    EXPECT_TRUE(Find("All/Old")->IsActive());
    EXPECT_FALSE(Find("Checker/Shop")->IsActive()) << "nobody knows x-1";
    // No frame runs before the check, so the objects have to change during the claim itself.
    quests->ClaimCompletedQuest("a-2");
    EXPECT_TRUE(Find("All/New")->IsActive());
    // Switched off by hand, so that another activation would be seen.
    Find("All/New")->SetActive(false);
    quests->ClaimCompletedQuest("a-1");
    EXPECT_FALSE(Find("All/New")->IsActive()) << "it listens no more";
}

TEST_F(QuestWorldTest, WhatWasUsedOnceIsGoneForGood) {
    Build(R"([{"name": "Chest", "QuestUniqueInteractableChecker": {"interactableID": "old-chest", "objectsToActivate": ["Lid"]},
               "children": [{"name": "Lid", "active": false}]}])");
    Frame();
    EXPECT_TRUE(Find("Chest/Lid")->IsActive());
    // From here on the chest counts as used under its id.
    The<QuestUniqueInteractableChecker>("Chest")->InteractAndDisableGameobjects();
    // The lid is put back by hand, and switching the chest off and on makes it look again. It must
    // remember its use and hide the lid.
    Find("Chest/Lid")->SetActive(true);
    Find("Chest")->SetActive(false);
    Find("Chest")->SetActive(true);
    EXPECT_FALSE(Find("Chest/Lid")->IsActive());
}

TEST_F(QuestWorldTest, AClueIsThereOnceWhereverThePlayerKeepsIt) {
    Ref<QuestManager> quests = WithChains({Chain("a", {{.QuestID = "a-1"}}), Chain("b", {{.QuestID = "b-1"}})});
    // The kite comes when a-1 starts and goes when a-1 is done.
    Build(R"([{"name": "Clues", "StoryClues": {"clues": [{"item": "Build Items/clues/kite", "from": "a-1", "atItsStart": true, "until": "a-1"}]}}])");
    Frame(3);
    quests->StartQuest("a-1");
    ASSERT_EQ(Count("kite", Bag::QuestBag), 1);
    // Moves the kite from the first slot of the quest bag to another bag, as a player might.
    InventoryManager::Instance()->MoveItem(0, Bag::QuestBag, 3, Bag::GlobalBag);
    // The start of another quest must not bring a second kite while the first lies elsewhere.
    quests->StartQuest("b-1");
    EXPECT_EQ(Count("kite", Bag::QuestBag), 0);
    // One step is enough to finish a-1, and the kite is taken from the bag it was moved to.
    quests->AddQuestProgress("a-1", 1);
    EXPECT_EQ(Count("kite", Bag::GlobalBag), 0);
}

TEST_F(QuestWorldTest, InteractionsWaitForRoomInTheBag) {
    Build(R"([{"name": "Lamp", "active": false}, {"name": "Lever", "OnTriggerEnterEventQuest": {"needEmptyInventorySlot": 2,
                "genericEvent": [{"on": "Lamp", "do": "SetActive", "with": true}]}},
              {"name": "Shelf", "OnTriggerGetQuestItem": {"itemsToAdd": [{"itemID": "stool", "addItemTo": "Bag"}]}}])");
    Ref<InventoryManager> bags = InventoryManager::Instance();
    Asset<BuildSystem::BuildItem> rug("Build Items/furniture/rug");
    // Leaves a single free slot where the lever needs two.
    bags->AddItem(rug, Bag::GlobalBag, ItemSourceChangeEnum::System, bags->MaxGlobalBagItemAmount() - 1);
    The<OnTriggerEnterEventQuest>("Lever")->Execute();
    EXPECT_FALSE(Find("Lamp")->IsActive());
    // With a rug gone there is room for two, and the same lever works.
    bags->DestroyItem("rug", Bag::GlobalBag, ItemSourceChangeEnum::System);
    The<OnTriggerEnterEventQuest>("Lever")->Execute();
    EXPECT_TRUE(Find("Lamp")->IsActive());
    The<OnTriggerGetQuestItem>("Shelf")->Execute();
    // The shelf says "Bag", and the stool lands in the quest bag.
    EXPECT_EQ(Count("stool", Bag::QuestBag), 1);
    // With the stool already inside, this leaves one slot free.
    bags->AddItem(rug, Bag::QuestBag, ItemSourceChangeEnum::System, bags->MaxQuestBagItemAmount() - 2);
    // Now two things are to be given. The stool alone would still fit, but either all of them are
    // handed over or none.
    The<OnTriggerGetQuestItem>("Shelf")->itemsToAdd.push_back({.itemID = "rug"});
    The<OnTriggerGetQuestItem>("Shelf")->Execute();
    EXPECT_EQ(Count("stool", Bag::QuestBag), 1) << "there is room for one of the two";
}

}  // namespace
