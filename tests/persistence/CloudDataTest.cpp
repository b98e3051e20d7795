/*
 * Checks how saved progress travels between the device and a cloud kept in memory. Saving while
 * signed in writes the device's data to the slot of the cloud's current user, unless the slot
 * holds progress that got further. Taking progress over happens in the menu, once the cloud
 * reports that it is synchronised. The tests raise the cloud's events by hand, so they decide when
 * an answer comes and whether it is a failure. Much of the checking is done on the text in the
 * slots.
 */
#include <map>

#include "TestWorld.h"
#include "game/MainMenuManager.h"
#include "persistence/CloudLoginSystem.h"
#include "persistence/OfflineDataManager.h"
#include "platform/CloudSave.h"

/// A cloud that answers when the test says so.
struct TestCloud : CloudSave {
    // Whoever is signed in at the cloud. Changing it sends later reads and writes to another slot,
    // which is how a test switches accounts.
    std::string user = "ayu";
    std::map<std::string, std::string> slots;  ///< by user
    std::map<std::string, std::string> others;  ///< under other keys
    // Counts the requests. Synchronise raises no event, so nothing goes on until the test raises
    // onSynchronised.
    int asked = 0;
    bool IsAvailable() const override { return true; }
    void Synchronise() override { ++asked; }
    // The key is ignored: whatever is asked for, the current user's slot is given, which is why
    // GetCloudData("") works in the tests. A user without a slot gets an empty text, not a missing
    // one.
    std::optional<std::string> GetText(const std::string&) const override {
        auto found = slots.find(user);
        return found == slots.end() ? std::string() : found->second;
    }
    // The slot is made by the first write under the cloud's main key. Writes under other keys
    // leave slots alone, so an empty map proves that no progress was uploaded.
    bool SetText(const std::string& key, const std::string& text) override {
        (key == OfflineDataManager::cloudDataKey ? slots[user] : others[key]) = text;
        return true;
    }
};

class CloudDataTest : public TestWorld {
  protected:
    CloudDataTest() {
        auto service = std::make_unique<TestCloud>();
        // The plain pointer is taken before ownership moves to CloudSave. Through it the tests can
        // still reach the slots and events.
        cloud = service.get();
        CloudSave::Use(std::move(service));
        Hub();
        Frame();
    }
    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
    /// The menu is there; nothing in it runs.
    void OpenMenu() {
        Ref<Object> menu = Make("Menu");
        // Switched off before the two components are added, so they join an object that is already
        // inactive.
        menu->SetActive(false);
        menu->Add<MainMenuManager>();
        menu->Add<CloudLoginSystem>();
        MainMenuManager::Instance();
        CloudLoginSystem::Instance();
    }
    // A new game with the given XP, as the text another device would have left in the cloud. The
    // version "0" is low by default, so a test has to ask for a newer one.
    static std::string Progress(float xp, float money = 1500, const std::string& version = "0") {
        PlayerData_Storage data = PlayerData_Storage::NewGame();
        data.lastSavedVersion = version;
        data.totalLevelXP = xp;
        data.money = money;
        return ToText(PlayerData_Storage_Raw(data));
    }
    void SignIn(bool works = true) {
        CloudLoginSystem::Instance()->OnClickLogin();
        // Signing in asks the cloud exactly once. Who calls this repeatedly has to set the counter
        // back to 0 first.
        EXPECT_EQ(cloud->asked, 1);
        // The user is announced before the synchronisation is, and on a failure not at all, so a
        // failed sign-in never names an account.
        if (works) cloud->onUserChanged.Raise(cloud->user, "");
        cloud->onSynchronised.Raise(works);
    }
    TestCloud* cloud;
};

TEST_F(CloudDataTest, TheCloudsTextHasKeysOfItsOwn) {
    Hub()->npcComplexity = 1;
    Hub()->handItemsList = {{{{"bat"}, 2}, "worn"}};
    Hub()->SaveListItemGround("Town", {{{{"chair"}, Vec3(1), Vec3(0)}, "red"}});
    // Redeem codes stay on the device: the text is searched for "ABC" below and must not contain
    // it.
    Hub()->randomizedRedeemCodesList = {{"gift", "ABC"}};
    std::string text = ToText(PlayerData_Storage_Raw(*Hub()));
    EXPECT_NE(text.find(R"("handItemsList":[{"itemID":"bat","itemSlot":2,"itemProperties":"worn"}])"), text.npos);
    EXPECT_NE(text.find(R"("itemID":"chair","LocalPosition":{"x":1.0,"y":1.0,"z":1.0})"), text.npos);
    // Whole numbers are written with their decimal, 100.0 and not 100, and the keys keep this
    // order.
    EXPECT_NE(text.find(R"("currMaxHealth":100.0,"totalLevelXP":0.0,"totalRatingXP")"), text.npos);
    EXPECT_EQ(text.find("isLanoraOpen"), text.npos);
    EXPECT_EQ(text.find("ABC"), text.npos);
    PlayerData_Storage_Raw back;
    EXPECT_TRUE(FromText(back, text));
    // The way back from the text: what was stored as "worn" and "red" must be read again from the
    // same entries.
    EXPECT_EQ(back.handItemsList.at(0).ItemProperties, "worn");
    EXPECT_EQ(back.groundItemsList.at(0).groundItemList.at(0).ItemPropeties, "red");
}

TEST_F(CloudDataTest, SigningInKeepsTheProgressWithMoreXP) {
    // The device has 50 XP in every case, and the cloud wins only with more: 50.5 is taken, 50 and
    // 49 are not. An empty or damaged slot counts as no progress, and the device's own is kept.
    struct {
        const char* name;
        std::string slot;
        float xpAfter;
    } cases[] = {{"empty slot", "", 50}, {"damaged slot", "{\"total", 50}, {"equal", Progress(50), 50},
                 {"less in the cloud", Progress(49), 50}, {"half a point more", Progress(50.5f), 50.5f}};
    OpenMenu();
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        log::Capture log;
        // Each case starts from a fresh game that is signed out, or the XP taken over in one would
        // decide the next.
        Hub()->ResetAllData(true, false);
        Hub()->isLoggedIn = false;
        Hub()->npcComplexity = 1;
        Hub()->totalLevelXP = 50;
        cloud->asked = 0;
        cloud->slots["ayu"] = c.slot;
        SignIn();
        EXPECT_TRUE(Hub()->isLoggedIn);
        EXPECT_EQ(Hub()->totalLevelXP, c.xpAfter);
        // This setting belongs to the device and must survive even when the cloud's progress is
        // taken.
        EXPECT_EQ(Hub()->npcComplexity, 1);
        // Whichever side won, the slot ends up with the same XP as the device.
        EXPECT_EQ(Hub()->GetCloudData("")->totalLevelXP, c.xpAfter);
    }
}

TEST_F(CloudDataTest, WhoHasAllTheXPIsFurtherByQuestsThenByTime) {
    auto device = [](int claimed, const char* time, float money) {
        PlayerData_Storage data = PlayerData_Storage::NewGame();
        data.totalLevelXP = 37719;
        // Five quests, of which the first ones are claimed: with claimed = 4 that is quest-0 to
        // quest-3.
        for (int i = 0; i < 5; ++i) data.questDataList.push_back({fmt::format("quest-{}", i), 1, i < claimed});
        data.timeStamp = time;
        data.money = money;
        return data;
    };
    // The XP is the same on both sides, so it decides nothing. The device has 3 quests claimed: 4
    // in the cloud win in spite of the early date, 2 lose in spite of the late one. With 3 on both
    // sides the time decides, and 2090 wins while 2020 loses.
    struct {
        const char* name;
        int claimed;
        const char* time;
        bool cloudWins;
    } cases[] = {{"more quests, though earlier", 4, "01/02/2020 10:00:00 AM", true},
                 {"fewer quests, though later", 2, "01/02/2090 10:00:00 AM", false},
                 {"as many, later", 3, "01/02/2090 10:00:00 AM", true},
                 {"as many, earlier", 3, "01/02/2020 22:00:00 PM", false}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        cloud->slots["ayu"] = ToText(PlayerData_Storage_Raw(device(c.claimed, c.time, 5)));
        // Replaces the stored data and leaves the rest of the manager as it is. The assignment
        // goes past the manager, so it has to be told that there is something to save.
        static_cast<PlayerData_Storage&>(*Hub()) = device(3, "", 7);
        Hub()->MarkSaveIsRequired();
        Hub()->isLoggedIn = true;
        log::Capture log;
        Hub()->SaveAllData(true);
        EXPECT_EQ(log.Has("got further"), c.cloudWins);
        // The money shows whose data is in the slot: 5 came from the cloud, 7 from the device.
        EXPECT_EQ(Hub()->GetCloudData(Hub()->cloudDataKey)->money, c.cloudWins ? 5 : 7);
    }
}

TEST_F(CloudDataTest, WhatAnotherDevicePutThereIsKeptWhenItIsReplaced) {
    Hub()->isLoggedIn = true;
    Hub()->totalLevelXP = 80;
    // Reads the entry anew at each call. An entry that was never written comes back as an empty
    // text.
    auto kept = [&] { return cloud->others[Hub()->replacedDataKey]; };
    Hub()->SaveAllData(true);
    // The second save finds the text of the first in the slot. That is the device's own and must
    // not be put aside.
    Hub()->SaveAllData(true);
    EXPECT_EQ(kept(), "") << "its own is nothing to keep";
    std::string other = Progress(79);
    cloud->slots["ayu"] = other;
    // 79 XP lose against 80, so the first save replaces the other text and puts it aside. The next
    // two find the device's own text and must not write it over the kept one.
    for (int i = 0; i < 3; ++i) Hub()->SaveAllData(true);
    EXPECT_EQ(kept(), other);
}

TEST_F(CloudDataTest, AFailedSignInChangesNothing) {
    OpenMenu();
    SignIn(false);
    EXPECT_FALSE(Hub()->isLoggedIn);
    // Not even an empty slot may have been made for the user.
    EXPECT_TRUE(cloud->slots.empty());
    EXPECT_EQ(CloudLoginSystem::Instance()->logInState, LoggingInState::NotLoggingIn);
}

TEST_F(CloudDataTest, AnAccountChangedDuringAGameWaitsForTheMenu) {
    struct {
        const char* name;
        std::string slot;
        float xpAfter;
        // The account the device belongs to at the end. Only the last case gives another one,
        // because there the change is turned down.
        std::string userAfter = "budi";
    } cases[] = {{"other progress", Progress(7), 7},
                 {"fresh account", "", 80},
                 {"the same progress", Progress(80.4f), 80},
                 {"of a newer version", Progress(7, 1500, "999.1"), 80, "ayu"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        Restart();
        auto service = std::make_unique<TestCloud>();
        // Each case restarts with a cloud of its own, so the pointer has to be set again or the
        // test would go on talking to the previous one.
        cloud = service.get();
        CloudSave::Use(std::move(service));
        Hub();
        Frame();
        Hub()->ResetAllData(true, false);
        Hub()->isLoggedIn = true;
        Hub()->loggedInUserId = "ayu";
        Hub()->totalLevelXP = 80;

        cloud->user = "budi";
        cloud->slots["budi"] = c.slot;
        cloud->onUserChanged.Raise("budi", "");
        // There is no menu yet, so the save must leave the new user's slot as it was and the game
        // must go on with its 80 XP.
        Hub()->SaveAllData(true);
        EXPECT_EQ(cloud->slots["budi"], c.slot) << "the game's progress must not enter the other account";
        EXPECT_EQ(Hub()->totalLevelXP, 80);

        OpenMenu();
        Hub()->HandleAccountChange();
        // A failed synchronisation leaves the change waiting: the device still belongs to "ayu",
        // and the next answer, a good one, settles it without another request.
        cloud->onSynchronised.Raise(false);
        EXPECT_EQ(Hub()->loggedInUserId, "ayu");
        cloud->onSynchronised.Raise(true);
        EXPECT_EQ(Hub()->loggedInUserId, c.userAfter);
        EXPECT_EQ(Hub()->totalLevelXP, c.xpAfter);
        // An account that was turned down keeps its slot untouched.
        if (c.userAfter == "ayu") EXPECT_EQ(cloud->slots["budi"], c.slot);
    }
}

TEST_F(CloudDataTest, AnotherDevicesProgressIsTakenInTheMenuAndNeverOverwritten) {
    Hub()->isLoggedIn = true;
    Hub()->totalLevelXP = 20;
    Hub()->SaveGenericFloatWithId(OfflineDataManager::kStartedOver, 1);  // another game, and not the cloud's
    PlayerData_Storage other = PlayerData_Storage::NewGame();
    other.totalLevelXP = 70;
    other.timeStamp = "31/12/2025 18:05:09 PM +0700";
    other.languageUsed = Language::Russian;
    other.sfxVol = 0.2f;
    cloud->slots["ayu"] = ToText(PlayerData_Storage_Raw(other));
    {
        log::Capture log;
        // 70 XP in the cloud against 20 on the device: the save must log it and leave the slot
        // alone, so the progress is still there to be taken in the menu.
        Hub()->SaveAllData(true);
        EXPECT_TRUE(log.Has("got further"));
    }
    EXPECT_EQ(Hub()->GetCloudData("")->totalLevelXP, 70);

    // Both start with values that differ from the cloud's, Russian and 0.2, so the checks below
    // can pass only if the listeners were really called.
    Language told = Language::English;
    float heard = 1;
    Hub()->onLanguagedChanged.Add(Hub().Get(), [&](Language language) { told = language; });
    Hub()->OnSFXValueChanged.Add(Hub().Get(), [&](float volume) { heard = volume; });
    OpenMenu();
    Hub()->HandleAccountChange();
    // The one request comes from HandleAccountChange. Saving before it asked for none.
    EXPECT_EQ(cloud->asked, 1);
    cloud->onSynchronised.Raise(true);
    EXPECT_EQ(Hub()->totalLevelXP, 70);
    EXPECT_TRUE(Hub()->isLoggedIn);
    EXPECT_EQ(told, Language::Russian);
    EXPECT_EQ(heard, 0.2f);

    // Who starts over means the cloud's progress too.
    Hub()->ResetAllData(true, true);
    // Here 0 XP replaces 70, which an ordinary save would refuse. The reset has to say that it
    // means the cloud as well.
    EXPECT_EQ(Hub()->GetCloudData("")->totalLevelXP, 0);
}

TEST_F(CloudDataTest, WithoutASignInNothingIsUploaded) {
    // The same call uploads in the other tests. What differs is that isLoggedIn was never set.
    Hub()->SaveAllData(true);
    EXPECT_TRUE(cloud->slots.empty());
}
