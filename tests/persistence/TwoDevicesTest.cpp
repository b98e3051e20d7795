// One player, two devices and the folder that both share: whose progress counts in the end, what is kept of the other,
// and what the player is told.
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <set>

#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/language/PopUpWindowPageScript.h"
#include "core/language/UITextLanguage.h"
#include "engine/Preferences.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Ui.h"
#include "game/MainMenuManager.h"
#include "persistence/CloudLoginSystem.h"
#include "persistence/Lineage.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"

namespace {

namespace fs = std::filesystem;

/// A device whose clock and version are the test's.
struct TestDevice : Application {
    // Seconds since 1970, fixed for one opening of the game: time stands still until the next
    // Open.
    int64_t now;
    std::string version;
    TestDevice(int64_t now, std::string version) : now(now), version(std::move(version)) {}
    std::string Version() const override { return version; }
    int64_t Now() const override { return now; }
    int SystemMemory() const override { return 8000; }
    bool IsInternetReachable() const override { return false; }
    void OpenUrl(const std::string&) override {}
    int64_t MemoryCounter(const std::string&) const override { return 0; }
};

enum What { Plays, PlaysOlderVersion, LeavesOpen, LooksIn, StartsOver, PutsBack, FindsDamage };

/// What the device finds in place of the folder that both share.
enum Folder { Shared, Away, Empty, Copy, Half, Hangs, Another };  // that one is shared from then on

/// The game is opened, something is done, and it is closed by its window.
struct Visit {
    char device;
    // Go turns this into actions. Only Plays, LeavesOpen and StartsOver enter a game scene, while
    // LooksIn just opens the menu and closes it.
    What what;
    float xp = 0;        ///< gained by playing
    int clock = 0;       ///< hours that the device's clock is wrong
    // Holds for this visit alone, since Close puts the real folder back. Half and Another are
    // different: what they did to the shared folder stays.
    Folder folder = Shared;
    std::string account = "ayu";
};

struct Case {
    std::string name;
    std::vector<Visit> visits;
    // Games are numbered from 1 in the order they are played, and each leaves its number as the
    // player's money. That is how a save is recognised later.
    int counts;        ///< which of the games played is the player's in the end, on both devices
    std::string told;          ///< the devices that said that progress differed, in turn
    // 1500 stands for a save in which nobody has played yet, as that is a new game's money.
    std::set<int> kept = {};   ///< the games that lie beside the saves in the end
};
// The test framework finds this by the type of its argument and prints the name instead of the
// bytes of the case.
void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

}  // namespace

class TwoDevicesTest : public TestWorld, public testing::WithParamInterface<Case> {
  protected:
    // Brings both devices to the same progress before any case begins. A makes the 1000 XP and
    // logs in first; B is opened fresh, and finding 1000 there after its login shows that it came
    // through the shared folder.
    TwoDevicesTest() {
        for (char device : {'A', 'B'}) {
            Open({device, LooksIn});
            if (device == 'A') {
                Hub()->isTutorialFinished = true;
                Hub()->totalLevelXP = 1000;
            }
            CloudSave::Choose(TheFolder(), "ayu");
            CloudLoginSystem::Instance()->OnClickLogin();
            Run(2);
            EXPECT_TRUE(Hub()->isLoggedIn);
            EXPECT_TRUE(CloudLoginSystem::Instance()->loggedInIndicator->IsActive());
            EXPECT_EQ(Hub()->totalLevelXP, 1000);
            Close();
        }
    }
    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
    std::string TheFolder() const { return DataFolder() + "/shared"; }

    void Open(const Visit& visit) {
        Restart();
        device_ = DataFolder() + "/" + visit.device;
        fs::create_directories(device_);
        SetDataFolder(device_);
        // Each opening is an hour after the last. The constructor used hours 1 and 2, so a first
        // visit that opens the game has hour 3; with a clock of -30 it gets 1'800'000'000 - 27 *
        // 3600 = 1'799'902'800.
        hour_ += 1;
        now_ = 1'800'000'000 + (hour_ + visit.clock) * 3600;
        Application::Use(std::make_unique<TestDevice>(now_, version_));
        // The folder must be in its state before the menu is loaded, because the menu's start is
        // what looks at the cloud.
        Find(visit.folder);
        // Empty until the device has logged in once, so the constructor's openings skip this.
        // Later it also decides whose account the visit uses.
        if (!Preferences::GetString("CloudFolder").empty()) CloudSave::Choose(TheFolder(), visit.account);
        ASSERT_TRUE(world().LoadScene("MainMenu"));
        Run(2.2f);
        // Getting here at all shows that the game isn't stuck on a file that never answers.
        if (visit.folder == Hangs) EXPECT_EQ(CloudLoginSystem::Instance()->isInCloud, false);
        CloudLoginSystem::Instance()->TellWhichProgressCounts();  // as the button of a window before it does
        Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
        if (!windows->popUpWindow->object()->IsActive()) return;
        told_ += visit.device;
        std::string text = windows->popUpWindowPages[0]->texts[0]->Label()->text;
        // The clock begins in January 2027, hence the year, and "day, " ends the name of every
        // weekday. The player thus sees a level and a date to compare.
        EXPECT_TRUE(text.find("Level ") != text.npos && text.find("day, ") != text.npos && text.find("/2027, ") != text.npos)
            << text;
    }
    void StampWithDevicesClock(const std::string& file) {
        // The system would stamp the file with the real time, which has nothing to do with the
        // device's clock that the case sets.
        fs::last_write_time(file, std::chrono::file_clock::from_sys(std::chrono::sys_seconds(std::chrono::seconds(now_))));
    }
    void Close() {
        // The order matters: quitting may still save, the wait finishes that write, and only then
        // can the file be stamped and the folder exchanged.
        Application::Get().onQuit.Raise();
        LocalSaveFile::WaitUntilWritten();
        if (fs::exists(device_ + "/qz4_save.dat")) StampWithDevicesClock(device_ + "/qz4_save.dat");
        if (fs::exists(real_)) {
            // Opening a pipe for writing without blocking works only while somebody has it open
            // for reading. Closing it again gives that reader the end of the file.
            if (int end = open(hanging_.c_str(), O_WRONLY | O_NONBLOCK); end >= 0) close(end);  // whoever waits there goes on
            fs::remove_all(TheFolder());
            fs::rename(real_, TheFolder());
        }
    }
    void Find(Folder found) {
        real_ = TheFolder() + " away";
        const std::string file = TheFolder() + "/ayu/" + OfflineDataManager::cloudDataKey + ".json";
        if (found == Half) fs::resize_file(file, fs::file_size(file) / 2);
        if (found == Shared || found == Half) return;
        fs::rename(TheFolder(), real_);
        if (found == Empty || found == Another) fs::create_directory(TheFolder());
        // With the real folder gone, Close has nothing to put back and the new, empty one becomes
        // the shared one.
        if (found == Another) fs::remove_all(real_);
        if (found == Copy) fs::copy(real_, TheFolder(), fs::copy_options::recursive);
        if (found != Hangs) return;
        fs::create_directories(TheFolder() + "/ayu");
        hanging_ = file;
        // Opening a pipe for reading blocks until a writer comes, which imitates a folder that
        // doesn't answer.
        EXPECT_EQ(mkfifo(file.c_str(), 0600), 0);  // nobody writes to it
    }
    /// Somebody goes on from the cloud's progress and puts it back. Answers what is there now.
    PlayerData_Storage_Raw PlayInCloud(float xp, std::function<void(PlayerData_Storage&)> count) {
        const std::string file = TheFolder() + "/ayu/" + OfflineDataManager::cloudDataKey + ".json";
        PlayerData_Storage_Raw data;
        std::ifstream in(file);
        EXPECT_TRUE(FromText(data, std::string(std::istreambuf_iterator<char>(in), {})));
        data.money = float(++games_);
        data.totalLevelXP += xp;
        // The hour is the game's number, so a later game has a later stamp: game 2 gets 02:00:00
        // AM.
        data.timeStamp = fmt::format("16/01/2027 {:02}:00:00 AM +0000", games_);
        // Runs last, so that the caller sees the new number and can still change what is written.
        count(data);
        std::ofstream(file) << ToText(data);
        return data;
    }
    /// It counts its uploads, not what was played.
    float PlayOlderVersion(const Visit& visit) {
        PlayerData_Storage_Raw data = PlayInCloud(visit.xp, [&](PlayerData_Storage& data) {
            std::erase_if(data.genericFloatWithIdList, [](const auto& one) { return one.floatId == "Uploads"; });
            data.genericFloatWithIdList.push_back({"Uploads", float(games_)});
        });
        const std::string folder = DataFolder() + "/" + visit.device;
        // The device holds the same text as the cloud, and the preference below gets the same
        // stamp, so the two agree when the visit ends.
        std::ofstream(folder + "/qz4_save.dat") << ToText<PlayerData_Storage>(data);
        Restart();
        SetDataFolder(folder);
        Preferences::SetString("CloudTimeStamp", data.timeStamp);
        return data.money;
    }
    /// Answers how much money the player has then: it is another sum after each game.
    float Go(const Visit& visit) {
        const std::string save = DataFolder() + "/" + visit.device + "/qz4_save.dat";
        // Too short to be read, so the next opening has to use the backup.
        if (visit.what == FindsDamage) fs::resize_file(save, 100);
        if (visit.what == PlaysOlderVersion) return PlayOlderVersion(visit);
        if (visit.what == PutsBack) {
            // What a player could do by hand: the kept save takes the place of the current one and
            // gets the time of the last opening.
            fs::rename(save + ".kept", save);
            StampWithDevicesClock(save);
        }
        Open(visit);
        if (visit.what == StartsOver) {
            Ref<MainMenuManager> menu = MainMenuManager::Instance();
            menu->OpenResetAccountPopUp();
            menu->resetAccConfirmationInput->SetText(menu->resetAccWrongKeyword);
            menu->ResetSaveFile();
            Run(3);
            Hub()->isTutorialFinished = true;
        }
        if (visit.what == Plays || visit.what == LeavesOpen || visit.what == StartsOver) {
            EXPECT_TRUE(world().LoadScene(WriteScene("game", R"([{"name": "Game", "GameManager": {}}])")));
            EXPECT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
            // Money is set through the manager, which holds it while a game scene is open. For the
            // same reason the sum is read from there below if a manager exists.
            GameManager::Instance()->SetMoneyLp(float(++games_));
            Hub()->totalLevelXP += visit.xp;
        }
        if (visit.what == LeavesOpen) {
            // Turning away and coming back are the moments between which another device goes on
            // from the cloud's progress, while this game stays open.
            Application::Get().TurnAway(true);
            PlayInCloud(0, [](PlayerData_Storage& data) { lineage::GoOn(data, "elsewhere"); });
            Application::Get().TurnAway(false);
        }
        // Read before closing, while the objects of this visit are still there.
        float money = GameManager::HasInstance() ? GameManager::Instance()->moneyLp() : Hub()->money;
        Close();
        return money;
    }
    std::set<int> Kept() {
        std::set<int> found;
        for (const char* device : {"/A", "/B"}) {
            for (const auto& file : fs::directory_iterator(DataFolder() + device)) {
                // Matches each file with .kept in its name, on either device. The same game kept
                // twice counts once, as the result is a set.
                if (file.path().filename().string().find(".kept") == std::string::npos) continue;
                PlayerData_Storage kept;
                std::ifstream in(file.path());
                EXPECT_TRUE(FromText(kept, std::string(std::istreambuf_iterator<char>(in), {})));
                found.insert(int(kept.money));
            }
        }
        return found;
    }

    std::string version_ = "1.2.0", device_, told_, real_, hanging_;
    int hour_ = 0, games_ = 0;
    int64_t now_ = 0;
};

TEST_P(TwoDevicesTest, NothingThatWasPlayedIsLostWithoutAWord) {
    const Case& c = GetParam();
    log::Capture log;  // of the folder that is away
    for (const Visit& visit : c.visits) Go(visit);
    // A is looked at twice, because B's turn in between could have changed what A finds. These
    // three visits can also add to told_: in "this one further" the B of "AB" comes from here.
    for (char device : {'A', 'B', 'A'}) EXPECT_EQ(Go({device, LooksIn}), float(c.counts)) << "on " << device;
    EXPECT_EQ(told_, c.told);
    EXPECT_EQ(Kept(), c.kept);
}

// A case gives its name, the visits, the game that counts, who was told and what was kept. In
// "both went on, the other further", A gains 5 XP alone as game 1 and B gains 9 as game 2; when A
// looks in, 2 counts, A is told and 1 is kept. With equal XP the later game counts, and a game
// started over counts even against more XP. Nobody is told where each game went on from the one
// before.
INSTANTIATE_TEST_SUITE_P(
    , TwoDevicesTest,
    testing::Values(
        Case{"in turns", {{'A', Plays, 5}, {'B', Plays, 5}, {'A', Plays, 5}}, 3, ""},
        Case{"in turns, all XP reached", {{'A', Plays}, {'B', Plays}, {'A', Plays}}, 3, ""},
        Case{"an older version in between", {{'A', Plays, 5}, {'B', PlaysOlderVersion, 5}, {'A', LooksIn}}, 2, ""},
        Case{"both had an older version", {{'A', PlaysOlderVersion, 5}, {'B', PlaysOlderVersion, 5}, {'B', Plays, 5}}, 3, "A", {1}},
        Case{"left open while the other played", {{'A', LeavesOpen}}, 2, ""},
        Case{"another person in between", {{'B', Plays, 5, 0, Shared, "budi"}, {'A', Plays, 5}, {'A', LooksIn, 0, 0, Shared, "budi"}}, 2, "", {1, 2}},
        Case{"the clock goes back", {{'A', Plays}, {'A', Plays, 0, -30}, {'A', LooksIn, 0, -30}}, 2, ""},
        Case{"the clock was ahead", {{'A', Plays, 0, 30}, {'A', Plays}, {'A', LooksIn}}, 2, ""},
        Case{"the other's clock is behind", {{'A', Plays}, {'B', Plays, 0, -30}}, 2, ""},
        Case{"the other's clock is ahead", {{'B', Plays, 0, 30}, {'A', Plays}}, 2, ""},
        Case{"the folder was away", {{'A', Plays, 0, 0, Away}, {'A', LooksIn}}, 1, ""},
        Case{"the folder was away, the clock goes back", {{'A', Plays, 0, 0, Away}, {'A', Plays, 0, -30}}, 2, ""},
        Case{"both went on, the other further", {{'A', Plays, 5, 0, Away}, {'B', Plays, 9}, {'A', LooksIn}}, 2, "A", {1}},
        Case{"both went on, this one further", {{'A', Plays, 9, 0, Away}, {'B', Plays, 5}, {'A', LooksIn}}, 1, "AB", {2}},
        Case{"both went on, the other later", {{'A', Plays, 0, 0, Away}, {'B', Plays}, {'A', LooksIn}}, 2, "A", {1}},
        Case{"started over", {{'A', Plays, 5}, {'A', StartsOver}, {'B', LooksIn}}, 2, "B", {1500}},
        Case{"started over while the other played", {{'B', Plays, 9, 0, Away}, {'A', StartsOver}, {'B', LooksIn}}, 2, "B", {1}},
        Case{"started over without the folder", {{'A', StartsOver, 0, 0, Away}, {'B', Plays, 9}, {'A', LooksIn}}, 1, "AB", {2}},
        Case{"started over, the clock goes back", {{'A', StartsOver, 0, -30}, {'A', Plays, 0, -40}}, 2, "B", {1500}},
        Case{"the folder was empty for a while", {{'A', Plays, 0, 0, Empty}, {'B', Plays, 5}, {'A', LooksIn}}, 2, "A", {1}},
        Case{"the folder was empty, all XP reached", {{'A', Plays, 0, 0, Empty}, {'B', Plays}, {'A', LooksIn}}, 2, "A", {1}},
        Case{"the folders became equal too late", {{'A', Plays, 0, 0, Copy}, {'B', Plays, 5}, {'A', LooksIn}}, 2, "A", {1}},
        Case{"another folder", {{'A', Plays, 5}, {'B', Plays, 9, 0, Another}, {'A', LooksIn}}, 2, "A", {1}},
        Case{"the cloud's text was half there", {{'A', Plays}, {'B', LooksIn, 0, 0, Half}, {'A', LooksIn}}, 1, ""},
        Case{"the folder hung", {{'A', Plays, 0, 0, Hangs}, {'A', LooksIn}}, 1, ""},
        Case{"what was kept is put back", {{'A', Plays, 0, 0, Away}, {'B', Plays, 9}, {'A', LooksIn}, {'A', PutsBack}}, 1, "AAB", {2}},
        Case{"the save was damaged", {{'B', Plays}, {'A', Plays, 0, 0, Away}, {'A', LooksIn, 0, 0, Away}, {'A', FindsDamage}}, 2, "AB", {1}},
        Case{"a trifle later", {{'A', Plays, 0, 0, Away}, {'B', Plays, 9}, {'A', LooksIn}, {'A', Plays, 0, 0, Away}, {'B', Plays, 9}, {'A', LooksIn}}, 4, "AA", {1, 3}}));
