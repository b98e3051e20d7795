/*
 * Exercises the services that a device lends the game: stored preferences, the cloud save, the
 * photo gallery, the rewarded video and the phone bridge. Files land in the data folder of a
 * TestWorld, where a test can spoil, overwrite or delete them and then ask the service again. The
 * gallery and the cloud must not answer inside the call, so the tests first check that nothing
 * came, then let the world run and read what was gathered. Listener gathers the cloud's events as
 * strings, in the order in which they arrive.
 */
#include <filesystem>
#include <fstream>

#include "TestWorld.h"
#include "engine/Preferences.h"
#include "engine/render/Picture.h"
#include "engine/ui/Button.h"
#include "platform/Application.h"
#include "platform/CloudSave.h"
#include "platform/Gallery.h"
#include "platform/PhoneBridge.h"
#include "platform/RewardedVideo.h"

namespace {

namespace fs = std::filesystem;

class ServicesTest : public TestWorld {};

TEST_F(ServicesTest, PreferencesOutliveTheWorldAndABrokenFile) {
    Preferences::SetInt("count", 3);
    Preferences::SetFloat("volume", 0.1f);
    Preferences::SetString("name", "Сари \"1\"");
    SetDataFolder(DataFolder());  // read anew, as the next run does
    EXPECT_EQ(Preferences::GetInt("count"), 3);
    EXPECT_EQ(Preferences::GetFloat("volume"), 0.1f);
    EXPECT_EQ(Preferences::GetString("name"), "Сари \"1\"");
    // A key that holds text counts as missing for a number: the caller's default comes back, not 0
    // and not a failed conversion.
    EXPECT_EQ(Preferences::GetInt("name", -1), -1);
    EXPECT_EQ(Preferences::GetInt("unknown", -1), -1);
    Preferences::Delete("count");
    EXPECT_FALSE(Preferences::Has("count"));

    // The text stops in the middle of a string, as after a write that was cut short, so it can't
    // be parsed. The temporary stream closes at the end of the statement, before the folder is
    // read again.
    std::ofstream(DataFolder() + "/preferences.json") << "{\"name\": \"Sa";
    SetDataFolder(DataFolder());
    log::Capture log;
    EXPECT_EQ(Preferences::GetString("name", "none"), "none");
    EXPECT_TRUE(log.Has("can't be read"));
    Preferences::SetInt("count", 4);
    // Saving a new value must not cost the unreadable file: it stays beside the new one under its
    // own name.
    EXPECT_TRUE(fs::exists(DataFolder() + "/preferences.json.broken"));
}

/// Writes down what the cloud reports.
class Listener : public Component {
    COMPONENT(Listener, Component);

  public:
    std::vector<std::string> heard;
    // Id and error are joined without a space, so a change to Sari without an error reads "user
    // Sari".
    void User(std::string id, std::string error) { heard.push_back("user " + id + error); }
    void Changed() { heard.push_back("changed"); }
    void Synchronised(bool good) { heard.push_back(good ? "good" : "bad"); }
    void Listen() {
        CloudSave::Get().onUserChanged.Add(this, &Listener::User);
        CloudSave::Get().onSavedDataChanged.Add(this, &Listener::Changed);
        CloudSave::Get().onSynchronised.Add(this, &Listener::Synchronised);
    }
    // Returns what was heard in the second after one call. Events that came earlier are dropped by
    // the clearing, which lets each comparison list just the news of its own step.
    std::vector<std::string> AfterSynchronising() {
        heard.clear();
        CloudSave::Get().Synchronise();
        EXPECT_TRUE(heard.empty()) << "reported inside the call";
        World::Current().Run(1);
        return heard;
    }
};
DESCRIBE(Listener) {}

TEST_F(ServicesTest, CloudKeepsATextForEachAccountOnceChosen) {
    using Lines = std::vector<std::string>;
    CloudSave& cloud = CloudSave::Get();
    Ref<Listener> listener = Make<Listener>("Listener");
    listener->Listen();
    // Until an account is chosen a text is dropped quietly: it reads back as nullopt, and
    // synchronising ends with "bad".
    EXPECT_FALSE(cloud.IsAvailable());
    cloud.SetText("progress", "lost");
    EXPECT_EQ(cloud.GetText("progress"), std::nullopt);
    EXPECT_EQ(listener->AfterSynchronising(), (Lines{"bad"}));

    std::string folder = DataFolder() + "/shared";
    CloudSave::Choose(folder, "Sari");
    EXPECT_TRUE(cloud.IsAvailable());
    EXPECT_EQ(listener->AfterSynchronising(), (Lines{"user Sari", "good"}));
    cloud.SetText("progress", "{\"xp\": 1}");
    EXPECT_EQ(cloud.GetText("progress"), "{\"xp\": 1}");
    EXPECT_EQ(listener->AfterSynchronising(), (Lines{"good"}));

    // Another device writes to the same account.
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        // Overwrites each file below the folder, so the test needn't know how accounts and keys
        // are laid out. It does rely on a file holding the bare text, which is read back unchanged
        // further down.
        if (file.is_regular_file()) std::ofstream(file.path()) << "{\"xp\": 2}";
    }
    // The order counts: whoever waits for the end of the synchronisation has already been told
    // that the data changed.
    EXPECT_EQ(listener->AfterSynchronising(), (Lines{"changed", "good"}));

    // Joined to the folder as it stands, this name would lead from shared/../Budi to a Budi beside
    // the folder. The event still reports the name unaltered.
    CloudSave::Choose(folder, "../Budi");
    EXPECT_EQ(cloud.GetText("progress"), "");
    cloud.SetText("progress", "Budi's");
    EXPECT_EQ(listener->AfterSynchronising(), (Lines{"user ../Budi", "good"}));
    EXPECT_FALSE(fs::exists(DataFolder() + "/Budi")) << "an account's name led out of the folder";
    CloudSave::Choose(folder, "Sari");
    EXPECT_EQ(cloud.GetText("progress"), "{\"xp\": 2}");

    // The shared folder went away: nothing is made in its place.
    fs::remove_all(folder);
    Lines heard = listener->AfterSynchronising();
    // The change back to Sari may be reported first, so only the last entry is compared.
    EXPECT_EQ(heard.back(), "bad");
    log::Capture log;
    cloud.SetText("progress", "{}");
    EXPECT_TRUE(log.Has("can't be written"));
    EXPECT_FALSE(fs::exists(folder));
}

TEST_F(ServicesTest, PhotosGoToThePicturesFolder) {
    // On a Linux desktop user-dirs.dirs in this folder tells where the user's pictures go.
    // Pointing it at the test's data keeps the photos out of the real one.
    setenv("XDG_CONFIG_HOME", DataFolder().c_str(), 1);
    std::string pictures = DataFolder() + "/Gambar";
    std::ofstream(DataFolder() + "/user-dirs.dirs") << "# of the desktop\nXDG_PICTURES_DIR=\"" << pictures << "\"\n";
    Picture photo(4, 2);
    // The last pixel of a 4 by 2 picture is marked, so a flip on the way to the disk or back would
    // move it and fail the comparison.
    photo.At(3, 1)[0] = 200;
    photo.At(3, 1)[3] = 255;
    std::vector<std::string> errors;
    // Both photos are saved at the same moment: if they got the same file name, the second would
    // replace the first and the count at the end would be 1.
    for (int i = 0; i < 2; ++i) Gallery::Get().Save(photo, [&](std::string error) { errors.push_back(error); });
    EXPECT_TRUE(errors.empty()) << "answered inside the call";
    Frame(2);
    Gallery::Get().Save(Picture(), [&](std::string error) { errors.push_back(error); });
    Frame(2);
    // Comes before the ASSERT, which leaves the test at once on failure; the variable would
    // otherwise live on in the process.
    unsetenv("XDG_CONFIG_HOME");
    ASSERT_EQ(errors.size(), 3u);
    EXPECT_EQ(errors[0] + errors[1], "");
    EXPECT_NE(errors[2], "");
    int files = 0;
    for (const auto& file : fs::directory_iterator(pictures + "/Lanora")) {
        ++files;
        std::ifstream in(file.path(), std::ios::binary);
        Picture back = Picture::Decode(std::string(std::istreambuf_iterator<char>(in), {}));
        EXPECT_EQ(back.pixels, photo.pixels);
    }
    EXPECT_EQ(files, 2);
}

TEST_F(ServicesTest, AVideoCountsOnlyWhenWatchedToTheEnd) {
    std::string answers;
    // Answers are appended rather than overwritten, so a second answer to the same video would
    // show.
    auto show = [&] { RewardedVideo::Get().Show([&](bool completed) { answers += completed ? "yes " : "no "; }); };
    ASSERT_TRUE(RewardedVideo::Get().IsAvailable());
    // The game's clock is stopped here, and the video must reach its end all the same.
    Time::SetPauseFactor(0);
    show();
    EXPECT_TRUE(RunUntil([&] { return !answers.empty(); }, 20));
    EXPECT_EQ(answers, "yes ");
    EXPECT_FALSE(world().Find("Rewarded video"));

    show();
    Run(1);
    EXPECT_EQ(answers, "yes ");
    The<Button>("Rewarded video/Skip")->Click();
    EXPECT_EQ(answers, "yes no ");
    // As long as the first video was given to end, to show that a skipped one doesn't answer again
    // later.
    Run(20);
    EXPECT_EQ(answers, "yes no ");
    Time::SetPauseFactor(1);
}

TEST_F(ServicesTest, AServiceCanBeReplacedForOneWorld) {
    struct Phone : PhoneBridge {
        std::optional<int> StaticInt(const std::string&, const std::string&) override { return 31; }
        std::string CallWithActivity(const std::string&, const std::string&) override { return ""; }
    };
    // The stock bridge gives an empty optional, which differs from an answer of 0.
    EXPECT_FALSE(PhoneBridge::Get().StaticInt("Version", "SDK_INT"));
    PhoneBridge::Use(std::make_unique<Phone>());
    EXPECT_EQ(PhoneBridge::Get().StaticInt("Version", "SDK_INT"), 31);
    // The replacement belongs to the world it was set in, so after a restart the stock bridge
    // answers again.
    Restart();
    EXPECT_FALSE(PhoneBridge::Get().StaticInt("Version", "SDK_INT"));
}

}  // namespace
