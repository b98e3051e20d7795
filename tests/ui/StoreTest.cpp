/*
 * Buys things in the tablet's store and reads tutorials from their collection, playing through the
 * same taps as a player. Both tests look at what a purchase or a reading leaves behind: money, the
 * bonus to experience, the sold mark, the order of the list and the badge on the tablet button.
 */
#include "core/objects/ButtonWithSound.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/TabletWorld.h"
#include "ui/UIUtilityManager.h"
#include "ui/store/ExclusiveUnlockUIScript.h"
#include "ui/tutorial/TutorialPopupCollectionGrid.h"
#include "venue/PcOpScreen.h"
#include "venue_services/RatingManager.h"

using StoreTest = TabletWorld;

TEST_F(StoreTest, WhatWasBoughtIsKept) {
    game->SetMoneyLp(100000);
    Tap("Tablet button");
    Tap("Store app");
    Tap("Tile Bigfoot/Price");
    // The price of 15000 is taken off once: 100000 - 15000 = 85000.
    EXPECT_EQ(game->moneyLp(), 85000);
    EXPECT_EQ(RatingManager::Instance()->CurrentXPIncrease(), 0.5f);
    EXPECT_FALSE(Ui::Tap(Part("Tile Bigfoot/Price"))) << "sold out";
    game->SetMoneyLp(1000);
    Tap("Tile Yeti/Price");
    // Too little money leaves the amount as it was and queues one notice.
    EXPECT_EQ(game->moneyLp(), 1000);
    EXPECT_EQ(PopupTextManager::Instance()->topPopup->Queue().size(), 1u) << "not enough money";

    Restart();
    // Fetches the managers again, since those from before the restart are gone.
    Begin();
    EXPECT_EQ(RatingManager::Instance()->CurrentXPIncrease(), 0.5f) << "before anybody opens the store";
    Tap("Tablet button");
    Tap("Store app");
    EXPECT_TRUE(Part("Tile Bigfoot/Sold")->IsActive());
    EXPECT_FALSE(Part("Tile Yeti/Sold")->IsActive());
    // The bonus was already applied at the start; opening the store must not add it again, which
    // would give 1.
    EXPECT_EQ(RatingManager::Instance()->CurrentXPIncrease(), 0.5f) << "counted once";
}

TEST_F(StoreTest, UnreadTutorialsComeFirst) {
    using Type = OneTimePopUpTypeEnum;
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    Ref<Object> badge = Part("Tablet button/Badge");
    // These two count as read from the start, so the badge can come only from the two shown next.
    hub->oneTimePopUpShown = {int(Type::Fishing), int(Type::Kitchen)};
    for (Type type : {Type::Console, Type::Makan}) OneTimePopUpManagers::Instance()->TryShowPopUp(type);
    EXPECT_TRUE(badge->IsActiveSelf());
    Ref<Object> list = Part("Tutorial collection/Content/List/View/Content");
    auto shown = [&] {
        std::string names;
        for (Object* entry : list->Children()) {
            // Entries that are not in use stay in the list as inactive objects and are passed
            // over.
            if (entry->IsActive()) names += entry->FindDeep("Name")->Get<Text>()->text + ", ";
        }
        return names;
    };

    QuestManager::Instance()->isInTutorial = true;
    screens->OpenTutorialCollectionScreen();
    EXPECT_FALSE(screens->IsScreenOpen());
    QuestManager::Instance()->isInTutorial = false;
    screens->OpenTutorialCollectionScreen();
    Frame(30);
    EXPECT_EQ(shown(), "Eating, Console table, Scissors, Broom, Build a station, The first customer, Getting paid, Fishing, Kitchen, ");

    EXPECT_TRUE(Ui::Tap(list->Child(0)));
    Frame(30);
    // Once read, Eating leaves the front and takes its place between Fishing and Kitchen.
    EXPECT_EQ(shown(), "Console table, Scissors, Broom, Build a station, The first customer, Getting paid, Fishing, Eating, Kitchen, ");
    Tap("Pages/Window/OK", UIUtilityManager::Instance()->object());
    // Console table is still unread, so the badge stays until that one is opened too.
    EXPECT_TRUE(badge->IsActiveSelf());
    EXPECT_TRUE(Ui::Tap(list->Child(0)));
    EXPECT_FALSE(badge->IsActiveSelf());
    OneTimePopUpManagers::Instance()->TryShowPopUp(Type::Makan);
    EXPECT_FALSE(badge->IsActiveSelf()) << "read already";
}
