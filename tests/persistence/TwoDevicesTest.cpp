// One player, two devices and the folder that both share: whose progress counts in the end, what is kept of the other,
// and what the player is told.
#include <filesystem>
#include <fstream>

#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/language/PopUpWindowPageScript.h"
#include "core/language/UITextLanguage.h"
#include "engine/Preferences.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Ui.h"
#include "game/MainMenuManager.h"
#include "persistence/CloudLoginSystem.h"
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

enum What { Plays, LooksIn, StartsOver };

/// The game is opened, something is done, and it is closed by its window.
struct Visit {
    char device;
    What what;
    float xp = 0;        ///< gained by playing
    int clock = 0;       ///< hours that the device's clock is wrong
    bool isAway = false; ///< the shared folder can't be reached
};

struct Case {
    std::string name;
    std::vector<Visit> visits;
    int counts;        ///< which of the games played is the player's in the end, on both devices
    std::string told;  ///< the devices that said that progress differed, in turn
    int kept = 0;      ///< the game that lies beside the save of the first that said so
};
void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

}  // namespace

class TwoDevicesTest : public TestWorld, public testing::WithParamInterface<Case> {
  protected:
    TwoDevicesTest() {
        for (char device : {'A', 'B'}) {
            Open({device, LooksIn});
            if (device == 'A') {
                Hub()->isTutorialFinished = true;
                Hub()->totalLevelXP = 1000;
            }
            CloudSave::Choose(Shared(), "ayu");
            CloudLoginSystem::Instance()->OnClickLogin();
            Run(2);
            EXPECT_TRUE(Hub()->isLoggedIn);
            EXPECT_TRUE(CloudLoginSystem::Instance()->loggedInIndicator->IsActive());
            EXPECT_EQ(Hub()->totalLevelXP, 1000);
            Close();
        }
    }
    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
    std::string Shared() const { return DataFolder() + "/shared"; }

    void Open(const Visit& visit) {
        Restart();
        device_ = DataFolder() + "/" + visit.device;
        fs::create_directories(device_);
        SetDataFolder(device_);
        hour_ += 1;
        now_ = 1'800'000'000 + (hour_ + visit.clock) * 3600;
        Application::Use(std::make_unique<TestDevice>(now_, version_));
        if (visit.isAway) fs::rename(Shared(), Shared() + " away");
        ASSERT_TRUE(world().LoadScene("MainMenu"));
        Run(2.2f);
        Ref<UIUtilityManager> windows = UIUtilityManager::Instance();
        if (!windows->popUpWindow->object()->IsActive()) return;
        told_ += visit.device;
        std::string text = windows->popUpWindowPages[0]->texts[0]->Label()->text;
        EXPECT_TRUE(text.find("Level ") != text.npos && text.find("day, ") != text.npos && text.find("/2027, ") != text.npos)
            << text;
    }
    void Close() {
        Application::Get().onQuit.Raise();
        LocalSaveFile::WaitUntilWritten();
        // The disk's clock is the device's.
        auto time = std::chrono::file_clock::from_sys(std::chrono::sys_seconds(std::chrono::seconds(now_)));
        if (fs::exists(device_ + "/qz4_save.dat")) fs::last_write_time(device_ + "/qz4_save.dat", time);
        if (fs::exists(Shared() + " away")) fs::rename(Shared() + " away", Shared());
    }
    /// Answers how much money the player has then: it is another sum after each game.
    float Go(const Visit& visit) {
        Open(visit);
        if (visit.what == StartsOver) {
            Ref<MainMenuManager> menu = MainMenuManager::Instance();
            menu->OpenResetAccountPopUp();
            menu->resetAccConfirmationInput->SetText(menu->resetAccWrongKeyword);
            menu->ResetSaveFile();
            Run(3);
            Hub()->isTutorialFinished = true;
        }
        if (visit.what != LooksIn) {
            EXPECT_TRUE(world().LoadScene(WriteScene("game", R"([{"name": "Game", "GameManager": {}}])")));
            EXPECT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
            GameManager::Instance()->SetMoneyLp(float(++games_));
            Hub()->totalLevelXP += visit.xp;
        }
        float money = GameManager::HasInstance() ? GameManager::Instance()->moneyLp() : Hub()->money;
        Close();
        return money;
    }
    float Kept() {
        PlayerData_Storage kept;
        std::ifstream in(device_ + "/qz4_save.dat.kept");
        std::string text(std::istreambuf_iterator<char>(in), {});
        return text.empty() || !FromText(kept, text) ? 0 : kept.money;
    }

    std::string version_ = "1.2.0", device_, told_;
    int hour_ = 0, games_ = 0;
    int64_t now_ = 0;
};

TEST_P(TwoDevicesTest, NothingThatWasPlayedIsLostWithoutAWord) {
    const Case& c = GetParam();
    log::Capture log;  // of the folder that is away
    for (const Visit& visit : c.visits) {
        Go(visit);
        if (!told_.empty() && told_[0] == visit.device && Kept() > 0) EXPECT_EQ(Kept(), c.kept);
    }
    for (char device : {'A', 'B', 'A'}) EXPECT_EQ(Go({device, LooksIn}), float(c.counts)) << "on " << device;
    EXPECT_EQ(told_, c.told);
}

static constexpr bool kAway = true;
INSTANTIATE_TEST_SUITE_P(
    , TwoDevicesTest,
    testing::Values(
        Case{"in turns", {{'A', Plays, 5}, {'B', Plays, 5}, {'A', Plays, 5}}, 3, ""},
        Case{"in turns, all XP reached", {{'A', Plays}, {'B', Plays}, {'A', Plays}}, 3, ""},
        Case{"the clock goes back", {{'A', Plays}, {'A', Plays, 0, -30}, {'A', LooksIn, 0, -30}}, 2, ""},
        Case{"the clock was ahead", {{'A', Plays, 0, 30}, {'A', Plays}, {'A', LooksIn}}, 2, ""},
        Case{"the other's clock is behind", {{'A', Plays}, {'B', Plays, 0, -30}}, 2, ""},
        Case{"the other's clock is ahead", {{'B', Plays, 0, 30}, {'A', Plays}}, 2, ""},
        Case{"the folder was away", {{'A', Plays, 0, 0, kAway}, {'A', LooksIn}}, 1, ""},
        Case{"the folder was away, the clock goes back", {{'A', Plays, 0, 0, kAway}, {'A', Plays, 0, -30}}, 2, ""},
        Case{"both went on, the other further", {{'A', Plays, 5, 0, kAway}, {'B', Plays, 9}, {'A', LooksIn}}, 2, "A", 1},
        Case{"both went on, this one further", {{'A', Plays, 9, 0, kAway}, {'B', Plays, 5}, {'A', LooksIn}}, 1, "A", 2},
        Case{"both went on, the other later", {{'A', Plays, 0, 0, kAway}, {'B', Plays}, {'A', LooksIn}}, 2, "A", 1},
        Case{"started over", {{'A', Plays, 5}, {'A', StartsOver}, {'B', LooksIn}}, 2, "B", 1500},
        Case{"started over while the other played", {{'B', Plays, 9, 0, kAway}, {'A', StartsOver}, {'B', LooksIn}}, 2, "B", 1},
        Case{"started over without the folder", {{'A', StartsOver, 0, 0, kAway}, {'B', Plays, 9}, {'A', LooksIn}}, 1, "AB", 2},
        Case{"started over, the clock goes back", {{'A', StartsOver, 0, -30}, {'A', Plays, 0, -40}}, 2, "B", 1500}));
