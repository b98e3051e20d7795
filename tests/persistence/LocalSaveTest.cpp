/*
 * Saves a game, harms or removes its files, reopens it and checks which progress comes back and
 * what is left on the disk. The tests set fields of the hub and save them: the text lands in the
 * file ending in dat, and the one before it in bak. Reopening falls back from dat to bak, then to
 * a preference, and at last to a new game with 1500 money. Writing goes on apart from the caller,
 * so a test waits for it before it reads a file, and loading needs a frame after the hub is made.
 */
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "TestWorld.h"
#include "engine/Preferences.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "ui/PopupTextManager.h"

namespace fs = std::filesystem;

class LocalSaveTest : public TestWorld {
  protected:
    LocalSaveTest() { Load(); }

    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
    // The bare call brings the hub into being and the frame gives loading its turn. The flag is
    // checked here so that no test reads fields that aren't loaded yet.
    void Load() {
        Hub();
        Frame();
        EXPECT_TRUE(Hub()->hasFinishedLoadSaveFile);
    }
    void Reopen() {
        Restart();
        Load();
    }
    void Save() {
        Hub()->SaveAllData();
        LocalSaveFile::WaitUntilWritten();
    }
    fs::path File(const std::string& ending) { return fs::path(DataFolder()) / ("qz4_save." + ending); }
    void Put(const std::string& ending, const std::string& text) { std::ofstream(File(ending)) << text; }
    std::string Get(const std::string& ending) {
        std::ostringstream text;
        // A file that is missing or empty adds nothing to the stream, so both read as an empty
        // string.
        text << std::ifstream(File(ending)).rdbuf();
        return text.str();
    }
};

TEST_F(LocalSaveTest, ProgressComesBack) {
    EXPECT_EQ(Hub()->money, 1500);
    EXPECT_EQ(Hub()->maxBagSlot, 12);
    Hub()->playerName = "Ayu \"Ы\"";
    // 0.1 has no exact binary form, and the check below wants the very same float back, so the
    // text must carry enough digits.
    Hub()->money = 0.1f;
    Hub()->languageUsed = Language::Russian;
    Hub()->SetBGMVol(0.3f);
    Hub()->playerMarkerPos = Vec3(1, -2, 3);
    Hub()->SaveListItemGround("Town", {{{{"chair"}, Vec3(1, 2, 3), Vec3(0, 90, 0)}, "red"}});
    Save();
    Reopen();
    EXPECT_EQ(Hub()->playerName, "Ayu \"Ы\"");
    EXPECT_EQ(Hub()->money, 0.1f);
    EXPECT_EQ(Hub()->LanguageUsed(), Language::Russian);
    EXPECT_EQ(Hub()->BGMVol(), 0.3f);
    EXPECT_EQ(Vec3(Hub()->playerMarkerPos), Vec3(1, -2, 3));
    const auto& placed = Hub()->GetListItemGroundThisScene("Town");
    ASSERT_EQ(placed.size(), 1u);
    EXPECT_EQ(placed[0].ItemID, "chair");
    EXPECT_EQ(placed[0].ItemPropeties, "red");
    EXPECT_EQ(placed[0].LocalEulerAngle.y, 90);
}

TEST_F(LocalSaveTest, TheTextKeepsItsFormat) {
    Hub()->SaveChest({{"chest-1", {{{{"apple"}, 4}, "ripe"}}}});
    std::string text = ToText<PlayerData_Storage>(*Hub());
    EXPECT_TRUE(text.starts_with(R"({"lastSavedVersion":"0","isLoggedIn":false,"loggedInUserId":"","name":"default-name",)"));
    EXPECT_TRUE(text.ends_with(R"("cooldownsList":[],"demolishObjectList":[],"isTutorialFinished":false})"));
    // Whole floats keep their ".0", while an integer such as the ItemSlot 4 is written without it.
    EXPECT_NE(text.find(R"("playerMarkerPos":{"x":0.0,"y":0.0,"z":0.0})"), text.npos);
    EXPECT_NE(text.find(R"("ListChestItem":[{"ItemID":"apple","ItemSlot":4,"ItemProperties":"ripe"}])"), text.npos);
    EXPECT_NE(text.find(R"("totalLevelXP":0.0,"currHealth":100.0,"currMaxHealth":100.0,"isLanoraOpen":true,)"), text.npos);
}

TEST_F(LocalSaveTest, AKeyThatIsMissingReadsAsZeroButSomeSettingsStay) {
    EXPECT_TRUE(Hub()->LoadOfflineJsonData(R"({"money": 7, "somethingNew": [1]})"));
    EXPECT_EQ(Hub()->money, 7);
    // A new game has 12 slots here, yet a text without the key gives 0: the default isn't kept.
    // The three settings below do keep theirs.
    EXPECT_EQ(Hub()->maxBagSlot, 0);
    EXPECT_EQ(Hub()->bgmVol, 0.75f);
    EXPECT_EQ(Hub()->resolution, -1);
    EXPECT_TRUE(Hub()->fullScreen);
}

TEST_F(LocalSaveTest, ADamagedSaveGivesWayToTheBackupAndNeverReplacesIt) {
    Hub()->money = 10;
    Save();
    Hub()->money = 20;
    Save();
    // The second save wrote 20 to dat and moved the first one's 10 to bak.
    EXPECT_NE(Get("bak").find("\"money\":10.0"), std::string::npos);

    Put("dat", Get("dat").substr(0, 300));
    {
        log::Capture log;
        Reopen();
        EXPECT_TRUE(log.Has("put aside"));
    }
    EXPECT_EQ(Hub()->money, 10);
    Hub()->money = 30;
    Save();
    // Had the cut text been moved on like a good one, bak would hold it now instead of 10.
    EXPECT_NE(Get("dat").find("\"money\":30.0"), std::string::npos);
    EXPECT_NE(Get("bak").find("\"money\":10.0"), std::string::npos);
}

TEST_F(LocalSaveTest, WhateverTheFileHoldsTheGameStartsWithTheBackup) {
    // Each text fails in its own way: 1e999 is beyond a double, 50,000 brackets could exhaust the
    // stack of a reader that calls itself, and "7" is valid JSON but no object. The quote inside
    // the remark matters: a scan that took it for the start of a string would pass over the
    // brackets behind it.
    const std::pair<const char*, std::string> cases[] = {
        {"too large a number", R"({"money": 1e999})"},
        {"nested without end", std::string(50'000, '[')},
        {"nested behind a remark", "/*\"*/" + std::string(50'000, '[') + std::string(50'000, ']')},
        {"empty", ""},
        {"no record", "7"},
    };
    for (const auto& [name, text] : cases) {
        SCOPED_TRACE(name);
        Put("bak", R"({"money": 12})");
        Put("dat", text);
        log::Capture log;
        Reopen();
        EXPECT_EQ(Hub()->money, 12);
        EXPECT_EQ(Get("dat.bad"), text);
    }
}

TEST_F(LocalSaveTest, WhenPartOfASaveIsLostTheOneBeforeIsKept) {
    for (const char* damage : {"questDataList", "\"moneyCoin\":"}) {
        SCOPED_TRACE(damage);
        ++Hub()->money;
        Save();
        // Two saves without a change between them put the same progress in dat and in bak.
        Save();
        std::string good = Get("bak"), text = Get("dat");
        EXPECT_FALSE(fs::exists(File("bak.kept")));
        size_t at = text.find(damage);
        // The text stays valid JSON, so it isn't damaged as a whole. Either the list's key is
        // misspelt, or moneyCoin becomes the string "x" and its number moves to the key "y".
        text.replace(at, strlen(damage), damage[0] == '"' ? "\"moneyCoin\":\"x\",\"y\":" : "qu3stDataList");
        Put("dat", text);
        {
            log::Capture log;
            Reopen();
            EXPECT_TRUE(log.Has("kept beside it"));
        }
        // Two saves are enough to push the good text out of bak, so only the copy kept beside it
        // can still match.
        Save();
        Save();
        Reopen();
        EXPECT_EQ(Get("bak.kept"), good);
        fs::remove(File("bak.kept"));
    }
}

TEST_F(LocalSaveTest, WithNothingReadableTheOldPreferenceOrANewGameIsUsed) {
    Put("dat", "[]");
    Put("bak", "{\"money\": ");
    Preferences::SetString("QZ4Mobile", R"({"money": 5})");
    log::Capture log;
    Reopen();
    EXPECT_EQ(Hub()->money, 5);
    Put("dat", "{");
    Preferences::Delete("QZ4Mobile");
    Reopen();
    EXPECT_EQ(Hub()->money, 1500);
}

TEST_F(LocalSaveTest, OnlyTheNewestTextIsWritten) {
    for (int i = 0; i < 50; ++i) LocalSaveFile::Write(std::to_string(i));
    std::string text;
    // Asked before the wait: a reader gets the newest text handed over, whether or not it has
    // reached the disk.
    EXPECT_TRUE(LocalSaveFile::TryRead(text));
    EXPECT_EQ(text, "49");
    LocalSaveFile::WaitUntilWritten();
    EXPECT_EQ(Get("dat"), "49");
    EXPECT_FALSE(fs::exists(File("tmp")));
}

TEST_F(LocalSaveTest, AGameKilledWhileSavingLeavesAWholeSave) {
    const std::string filling(200'000, 'x');
    auto text = [&](int number) { return fmt::format("{{\"money\": {}, \"playerName\": \"{}\"}}", number, filling); };
    // A whole save lies there from the start, so a kill before the first write is finished still
    // leaves something to check.
    Put("dat", text(0));
    for (int round = 1; round <= 15; ++round) {
        // The child writes without end and never returns into the test framework. The parent kills
        // it after 0.7 ms in round 1 and up to 10.5 ms in round 15, to hit different moments of a
        // write.
        pid_t game = fork();
        if (game == 0) {
            for (int i = 0;; ++i) {
                LocalSaveFile::Write(text(i));
                LocalSaveFile::WaitUntilWritten();
            }
        }
        usleep(useconds_t(round) * 700);
        kill(game, SIGKILL);
        waitpid(game, nullptr, 0);
        std::string left = Get("dat");
        // The long filling stands last, so a text cut anywhere in it would end in x and not in the
        // closing quote and brace.
        EXPECT_TRUE(left.starts_with("{\"money\"") && left.ends_with("\"}")) << "after " << left.size() << " letters";
    }
}

TEST_F(LocalSaveTest, WhileTheFileCanBeWrittenThereIsNoSecondCopyOfIt) {
    Hub()->SaveAllData();
    Frame();
    EXPECT_FALSE(Preferences::Has("QZ4Mobile")) << "on a disk that is nearly full it takes the file's room";
    LocalSaveFile::WaitUntilWritten();
}

TEST_F(LocalSaveTest, AFailedWriteIsTriedAgainByTheNextAutosave) {
    // A directory with the name of the temporary file keeps the writer from opening it, so each
    // save fails until it is removed.
    fs::create_directory(File("tmp"));
    Hub()->money = 42;
    {
        log::Capture log;
        Save();
        EXPECT_TRUE(log.Has("gagal menulis"));
    }
    EXPECT_FALSE(Hub()->IsSaveRequired());
    Frame(30);
    EXPECT_TRUE(PopupTextManager::HasInstance()) << "the player is told";
    // Where the file can't be written, another place may still do. It is the newer one, and counts.
    {
        log::Capture log;
        Hub()->money = 41;
        Save();
        Put("dat", "{\"money\": 3}");
        // The dat put there by hand would otherwise be the newest. An hour older, it loses with
        // its 3 to the 41 that went to the preferences.
        fs::last_write_time(File("dat"), fs::file_time_type::clock::now() - std::chrono::hours(1));
        Reopen();
        EXPECT_EQ(Hub()->money, 41);
    }
    Hub()->money = 42;
    {
        log::Capture log;
        Save();
    }
    fs::remove(File("tmp"));
    // Nothing was changed since the failed save, so the autosave has to know by itself that 42 is
    // still unwritten.
    Hub()->AutoSave();
    LocalSaveFile::WaitUntilWritten();
    EXPECT_NE(Get("dat").find("\"money\":42.0"), std::string::npos);
    // Now that the file is safe, the next save drops the copy in the preferences.
    Save();
    EXPECT_FALSE(Preferences::Has("QZ4Mobile"));
}

TEST_F(LocalSaveTest, AfterLoggingOutANewGameBegins) {
    Hub()->money = 1;
    Save();
    // The second save brings the 1 into bak as well, so logging out must deal with both files or
    // the old money would return.
    Save();
    Hub()->LogOut();
    Reopen();
    EXPECT_EQ(Hub()->money, 1500);
}

TEST_F(LocalSaveTest, ResetKeepsTheAccountAndTellsTheVolumes) {
    Hub()->isLoggedIn = true;
    Hub()->loggedInUserId = "ayu";
    Hub()->easterEggList = {"duck"};
    float heard = 0;
    int languages = 0;
    Hub()->onBGMValueChanged.Add(Hub().Get(), [&](float volume) { heard = volume; });
    Hub()->onLanguagedChanged.Add(Hub().Get(), [&](Language) { ++languages; });
    Hub()->ResetAllData(true, false);
    EXPECT_EQ(heard, 0.75f);
    EXPECT_EQ(languages, 0);
    EXPECT_TRUE(Hub()->easterEggList.empty());
    EXPECT_EQ(Hub()->loggedInUserId, "ayu");
}

TEST_F(LocalSaveTest, ValuesByIdMoveToTheEndWhenReplaced) {
    // An empty id is not stored: after four calls there are two entries, b with 2 and then a with
    // 3.
    Hub()->SaveGenericFloatWithId("", 9);
    Hub()->SaveGenericFloatWithId("a", 1);
    Hub()->SaveGenericFloatWithId("b", 2);
    Hub()->SaveGenericFloatWithId("a", 3);
    ASSERT_EQ(Hub()->genericFloatWithIdList.size(), 2u);
    EXPECT_EQ(Hub()->genericFloatWithIdList[1].floatId, "a");
    EXPECT_EQ(Hub()->LoadGenericFloatWithId("a"), 3);
    EXPECT_EQ(Hub()->LoadGenericFloatWithId(""), 0);

    Hub()->SaveChest({{"one", {}}, {"two", {}}});
    Hub()->SaveChest({{"one", {{{{"apple"}, 0}, ""}}}});
    ASSERT_EQ(Hub()->chestDataList.size(), 2u);
    EXPECT_EQ(Hub()->chestDataList[1].ListChestItem.size(), 1u);

    Hub()->SaveGenericThrowableSystem("well", {1, 0});
    std::vector<int>* thrown = Hub()->LoadGenericThrowableSystem("well");
    (*thrown)[1] = 5;
    // The value passed in is the one the hub handed out. If saving removed the old entry before
    // copying it, the 5 could be lost.
    Hub()->SaveGenericThrowableSystem("well", *thrown);
    EXPECT_EQ((*Hub()->LoadGenericThrowableSystem("well"))[1], 5);
    EXPECT_EQ(Hub()->LoadGenericThrowableSystem("pond"), nullptr);
}
