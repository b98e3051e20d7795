// The whole way of a player: start the game, choose a language, play, change things, leave, come back.
#include <fstream>

#include "TestWorld.h"
#include "core/GameManager.h"
#include "core/language/PopUpWindowPageScript.h"
#include "core/language/UITextLanguage.h"
#include "core/scenes/SceneLoadManager.h"
#include "engine/audio/Mixer.h"
#include "engine/render/Quality.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Ui.h"
#include "game/GameInputManager.h"
#include "game/MainMenuManager.h"
#include "game/VersionChecker.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "player/PlayerScript.h"
#include "story/StoryReferenceManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UISelectionOption.h"
#include "ui/UIUtilityManager.h"

// Fixture that plays through the real menu scene: buttons are found by their path in the object
// tree, and results are read from the managers' singletons and the data hub. Run lets game time
// pass, Frame counts single frames.
class GameFlowTest : public TestWorld {
  protected:
    // Quality::Current() is shared by the whole process, so the values are put back to their
    // defaults here. Otherwise the settings chosen in one test would still hold in the next.
    ~GameFlowTest() override { Quality::Current() = {}; }
    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
    // A failed ASSERT leaves just this helper, not the test that called it, so later failures in a
    // test may only follow from a menu that didn't load.
    void OpenMenu() {
        ASSERT_TRUE(world().LoadScene("MainMenu"));
        Run(2);
        // HasInstance is asked and not Instance, because a request for the instance could itself
        // make the manager whose absence is checked.
        EXPECT_FALSE(GameManager::HasInstance()) << "it would be saved over the player's money";
    }
    // The pause after the tap lets windows open and close, so that the next path in a row of taps
    // can already be tapped.
    void Tap(const std::string& path) {
        EXPECT_TRUE(Ui::Tap(Find(path))) << path << " can't be tapped";
        Run(1);
    }
    // Waits in two steps: until the game manager has loaded the saved state, then until the
    // loading screen is over. HasInstance comes first in the condition so that the waiting itself
    // doesn't create a GameManager. The 20 is the limit for each step, not a fixed delay.
    void Play() {
        Tap("Menu/Canvas/Safe/Buttons/Play");
        EXPECT_TRUE(RunUntil([&] { return GameManager::HasInstance() && GameManager::Instance()->isFinishLoading; }, 20));
        EXPECT_TRUE(RunUntil([&] { return !SceneLoadManager::Instance()->IsInLoading(); }, 20));
    }
    std::string Label(const std::string& path) { return The<Text>(path)->text; }
    // Reads the first text of the first page whether or not the window is open; a test that cares
    // about that must check the window itself.
    std::string Message() { return UIUtilityManager::Instance()->popUpWindowPages[0]->texts[0]->Label()->text; }
};

TEST_F(GameFlowTest, EverythingIsAsItWasLeft) {
    OpenMenu();
    Ref<Dropdown> languages = MainMenuManager::Instance()->languageDropdown;
    ASSERT_TRUE(languages->object()->IsActive()) << "the first start asks for a language";
    languages->SetValue(int(Language::Indonesia));
    // A new game has two questions, language and wardrobe, and both are confirmed before Play.
    // After the restart below Play is tapped straight away.
    Tap("Menu/Windows/Language question/Window/Buttons/Yes");
    Tap("Menu/Windows/Wardrobe/Window/Content/Confirm");
    EXPECT_EQ(Hub()->LanguageUsed(), Language::Indonesia);
    Play();
    Ref<GameManager> game = GameManager::Instance();
    // 1500 is the money of a new game; the reset test expects the same sum again.
    EXPECT_EQ(game->moneyLp(), 1500);
    ASSERT_TRUE(PlayerScript::HasInstance());
    Ref<Object> home = game->spawnPointPlayerRumah;
    EXPECT_TRUE(RunUntil([&] { return Distance(PlayerScript::Instance()->object()->Position(), home->Position()) < 2; }, 5));
    EXPECT_TRUE(PlayerScript::Instance()->CanMove());
    StoryReferenceManager::Instance()->SkipTo("ball-1");  // nothing is saved before the first chapter's end
    // The sum is set anew after the skip, so the total after the restart doesn't depend on what
    // the story did to the money: 1500 + 250 = 1750.
    game->SetMoneyLp(1500);
    game->AddCurrency(MoneyType::Lp, 250, false);
    // Nothing in this test asks for a save. Going back to the menu has to be enough for the 250 to
    // be there after the restart.
    SceneLoadManager::Instance()->GoToMainMenu();
    EXPECT_TRUE(RunUntil([&] { return MainMenuManager::HasInstance() && !SceneLoadManager::Instance()->IsInLoading(); }, 20));

    Restart();
    OpenMenu();
    EXPECT_FALSE(MainMenuManager::Instance()->languageDropdown->object()->IsActive());
    EXPECT_EQ(Hub()->LanguageUsed(), Language::Indonesia);
    Play();
    EXPECT_EQ(GameManager::Instance()->moneyLp(), 1750);
}

TEST_F(GameFlowTest, ANewcomerSeesTheOpeningSceneAndNothingOfTheTownBefore) {
    OpenMenu();
    Tap("Menu/Windows/Language question/Window/Buttons/Yes");
    Tap("Menu/Windows/Wardrobe/Window/Content/Confirm");
    EXPECT_GT(Mixer::Volume("BGMVol"), -12) << "half of the slider is hardly heard";
    Play();
    Frame(2);  // the loading picture has only begun to fade
    // Checked at the earliest moment on purpose: after a longer wait the test would pass even if
    // the town and its HUD had been visible for a while before the cutscene began.
    EXPECT_TRUE(GameInputManager::Instance()->isInTimelineCutscene);
    EXPECT_FALSE(Find("HUD")->IsActive());
}

TEST_F(GameFlowTest, ProgressIsResetOnlyByTheExactWord) {
    OpenMenu();
    Tap("Menu/Windows/Language question/Window/Buttons/Yes");
    Tap("Menu/Windows/Wardrobe/Window/Content/Confirm");
    // Any sum other than the starting 1500 would do; it shows whether the reset took place.
    Hub()->money = 9;
    Ref<MainMenuManager> menu = MainMenuManager::Instance();
    menu->OpenResetAccountPopUp();
    // In spite of its name the field holds the word that is accepted. It must not be empty, since
    // its first letter is changed below.
    std::string word = menu->resetAccWrongKeyword;
    ASSERT_FALSE(word.empty());
    std::string other = word;
    // Flipping bit 32 swaps the case of an ASCII letter, for example 'R' (82) becomes 'r' (114).
    // The word then differs in case alone and must still be refused.
    other[0] = char(other[0] ^ 32);
    menu->resetAccConfirmationInput->SetText(other);
    menu->ResetSaveFile();
    Run(3);
    EXPECT_TRUE(menu->resetAccWrongKeywordNotice->IsActive());
    EXPECT_EQ(Hub()->money, 9);
    menu->resetAccConfirmationInput->SetText(word);
    menu->ResetSaveFile();
    Run(3);
    // The reset brings back the starting money and the language question, just as on a first
    // start.
    EXPECT_EQ(Hub()->money, 1500);
    EXPECT_TRUE(menu->languageDropdown->object()->IsActive());
}

TEST_F(GameFlowTest, ASaveFromANewerVersionStaysAsItIsUntilTheGameIsUpdated) {
    // The version has to be above the running one, and "ofTheFuture" is a field this game doesn't
    // know: loading and saving again would drop it, which the comparison of the text would show.
    // The save is one line because getline reads it back below.
    const std::string save = R"({"lastSavedVersion": "999.1", "money": 7, "isTutorialFinished": true, "ofTheFuture": 1})";
    std::ofstream(DataFolder() + "/qz4_save.dat") << save;
    // Several starts in a row, because one start that wrote anything would change what the next
    // one finds. The message and the text of the file must be the same each time.
    for (int start = 1; start <= 3; ++start) {
        SCOPED_TRACE(start);
        OpenMenu();
        EXPECT_NE(Message().find("newer version"), std::string::npos);
        EXPECT_TRUE(Ui::Tap(UIUtilityManager::Instance()->popUpWindowOkButton->object()));
        EXPECT_TRUE(Application::Get().IsQuitting());
        // The test process goes on after the quit request, so the quit event is raised by hand.
        // Whatever listens to it must leave the file alone too.
        Application::Get().onQuit.Raise();
        Restart();
        std::string left;
        std::getline(std::ifstream(DataFolder() + "/qz4_save.dat"), left);
        EXPECT_EQ(left, save);
    }
}

TEST_F(GameFlowTest, WhoseSaveCantBeReadIsToldOnceAndBeginsWithAllQuestions) {
    OpenMenu();
    // Taken while the data is still good, to compare with the value after the damaged save was
    // replaced by defaults.
    const int usual = MainMenuManager::Instance()->settingsMenu->graphicQualityDefault;
    Tap("Menu/Windows/Language question/Window/Buttons/Yes");
    Tap("Menu/Windows/Wardrobe/Window/Content/Confirm");
    Restart();
    // Both the save and its backup are cut off in the middle of the JSON, so neither can stand in
    // for the other.
    for (const char* file : {"/qz4_save.dat", "/qz4_save.bak"}) std::ofstream(DataFolder() + file) << "{\"money\": ";
    log::Capture log;
    Ref<Object> message;
    // The first start finds the broken files and tells about them after the language is confirmed.
    // The second must stay silent, yet it asks for the language again, since the wardrobe was
    // never confirmed.
    for (bool first : {true, false}) {
        SCOPED_TRACE(first);
        OpenMenu();
        message = UIUtilityManager::Instance()->popUpWindow->object();
        EXPECT_FALSE(message->IsActive()) << "before a language was chosen";
        Tap("Menu/Windows/Language question/Window/Buttons/Yes");
        EXPECT_EQ(message->IsActive(), first);
        if (first) {
            std::string told = Message();
            // The message has to name the file under which the unreadable save is kept, so that
            // the player can find it.
            EXPECT_NE(told.find(DataFolder() + "/qz4_save.dat.bad"), told.npos) << told;
            EXPECT_EQ(Hub()->graphicQuality, usual);
        }
        Restart();
    }
}

TEST_F(GameFlowTest, SettingsTakeEffectAndARowChangedByHandLeavesThePreset) {
    OpenMenu();
    Tap("Menu/Windows/Language question/Window/Buttons/Yes");
    Tap("Menu/Windows/Wardrobe/Window/Content/Confirm");
    Ref<SettingsScript> settings = MainMenuManager::Instance()->settingsMenu;
    settings->OpenMenu();
    Run(1);
    // Position 0 is the lowest preset. One choice sets the values of the renderer and also the
    // rows stored in the hub, such as the view distance.
    settings->graphicQualityOption->SetCustomValue(0);
    Quality& quality = Quality::Current();
    EXPECT_EQ(quality.renderScale, 0.5f);
    EXPECT_EQ(quality.frameLimit, 30);
    EXPECT_EQ(quality.shadows, ShadowQuality::Off);
    EXPECT_FALSE(quality.lamps);
    EXPECT_EQ(Hub()->viewDistance, 0);
    settings->graphicQualityOption->SetCustomValue(2);
    EXPECT_EQ(quality.renderScale, 1);
    EXPECT_EQ(quality.frameLimit, 0);
    EXPECT_TRUE(quality.lamps);
    EXPECT_EQ(Hub()->shadow, 3);

    // One step back takes the shadows from 3 to 2. The preset row then moves to 3, the position
    // for settings changed by hand, while the other values of preset 2 stay: render scale 1 and
    // view distance 2.
    settings->shadowOption->ChangeOption(false);
    EXPECT_EQ(Hub()->graphicQuality, 3);
    EXPECT_EQ(settings->graphicQualityOption->Selected(), 3);
    EXPECT_EQ(Hub()->shadow, 2);
    EXPECT_EQ(quality.renderScale, 1);
    EXPECT_EQ(Hub()->viewDistance, 2);

    // One step back from the preset's 0 gives 120.
    settings->fpsLimitOption->ChangeOption(false);
    EXPECT_EQ(quality.frameLimit, 120);

    // One step forward from the language of a new game is Indonesian. The language doesn't belong
    // to the presets, so the quality row stays at 3.
    settings->languageOption->ChangeOption(true);
    EXPECT_EQ(Hub()->graphicQuality, 3);
    EXPECT_EQ(Hub()->LanguageUsed(), Language::Indonesia);
    settings->SetBGMVol(0.2f);
    settings->CloseMenu();
    Restart();
    OpenMenu();
    EXPECT_EQ(Hub()->shadow, 2);
    EXPECT_EQ(Hub()->graphicQuality, 3);
    EXPECT_EQ(quality.frameLimit, 120);
    // Compared exactly: the float has to come back from the file as the same value that was set.
    EXPECT_EQ(Hub()->bgmVol, 0.2f);
}

TEST(VersionTest, PartsAreComparedAsNumbers) {
    // Compared as text, "1.2.9" would be above "1.2.10"; as numbers 9 is below 10. A part that is
    // left out counts as 0, so "1.2" equals "1.2.0", and "1.10000" is above "1.2" because 10000 is
    // more than 2.
    const std::tuple<const char*, const char*, int> cases[] = {
        {"1.2.9", "1.2.10", -1}, {"1.2", "1.1.5", 1}, {"1.2", "1.2.0", 0}, {"2", "10", -1}, {"1.10000", "1.2", 1}};
    for (auto [a, b, order] : cases) EXPECT_EQ(VersionChecker::Compare(a, b), order) << a << " " << b;
    // A letter, an empty text or an empty part between or after the dots makes the result false
    // instead of an order.
    for (const char* wrong : {"1.2b", "", "1..2", "1.2."}) EXPECT_FALSE(VersionChecker::Compare(wrong, "1")) << wrong;
}
