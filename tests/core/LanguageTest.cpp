/*
 * Checks the way from a text key to the words on the screen. LanguageLibraryManager maps a key to
 * one text per language, the hub holds the language in use, and labels, signs and level texts
 * change when SetLanguageUsed announces a new one. The small table of the fixture serves the tests
 * of this behaviour; two others go through the real table from ReadTable to find gaps and
 * differing placeholders.
 */
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "TestWorld.h"
#include "core/TextFormat.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/SceneObjectLanguageActivator.h"
#include "core/language/UITextLanguage.h"
#include "persistence/OfflineDataManager.h"

class LanguageTest : public TestWorld {
  protected:
    LanguageTest() {
        // The texts of a row stand in the order English, Indonesian, Russian.
        LanguageLibraryManager::Instance()->LanguageLibrary = {
            {"greeting", {"Hello P!", "Halo P!", "Привет, P!"}},
            {"general_ok", {"OK", "Oke", "ОК"}},
            {"visit", {"Come to {venue}", "Ke {venue}", "{venue}"}},
        };
    }
    Ref<OfflineDataManager> Hub() { return OfflineDataManager::Instance(); }
};

TEST_F(LanguageTest, ALabelFollowsTheLanguage) {
    auto label = Make<UITextLanguage>("Label");
    // The replacements are applied one after the other on the result so far: "Hello P!" becomes
    // "Hello x!" and then "Hello Ayu!". The last two arguments are put around the finished text.
    label->SetStringIDText("greeting", std::vector<SubstituteText>{{"P", "x"}, {"x", "Ayu"}}, "<", ">");
    EXPECT_EQ(label->Label()->text, "<Hello Ayu!>");
    Hub()->SetLanguageUsed(Language::Russian);
    EXPECT_EQ(label->Label()->text, "<Привет, Ayu!>");
    // An empty key leaves the label as it is, while an unknown key is shown in the text, so that
    // it's noticed on the screen.
    label->SetStringID("");
    EXPECT_EQ(label->Label()->text, "<Привет, Ayu!>");
    label->SetStringID("nobody");
    EXPECT_EQ(label->Label()->text, "KEY <nobody> NOT FOUND!");
    // A plain text cuts the tie to the key, so the change of language afterwards must not touch
    // it.
    label->SetText("12");
    Hub()->SetLanguageUsed(Language::English);
    EXPECT_EQ(label->Label()->text, "12");

    // One that was hidden meanwhile catches up.
    label->SetStringIDText("general_ok", std::vector<SubstituteText>{});
    label->object()->SetActive(false);
    Hub()->SetLanguageUsed(Language::Indonesia);
    label->object()->SetActive(true);
    EXPECT_EQ(label->Label()->text, "Oke");
}

TEST_F(LanguageTest, LookingUp) {
    EXPECT_EQ(LanguageLibraryManager::GetText(""), "KEY NULL!");
    EXPECT_EQ(LanguageLibraryManager::GetText("general_ok", Language::Russian), "ОК");
    // The placeholder {venue} is filled from the hub at each lookup, without the caller passing
    // anything.
    Hub()->lanoraName = "Warnet Ayu";
    EXPECT_EQ(LanguageLibraryManager::GetText("visit"), "Come to Warnet Ayu");
    // Written straight into the field, as a damaged save might bring it. A language outside the
    // table falls back to English.
    Hub()->languageUsed = Language(9);
    EXPECT_EQ(LanguageLibraryManager::GetText("general_ok"), "OK");
}

TEST_F(LanguageTest, PicturesWithoutTheLanguageFallBackToEnglish) {
    Hub();
    Build(R"([{"name": "English sign"}, {"name": "Papan"}, {"name": "Signs", "SceneObjectLanguageActivator": {
        "languageSceneObjectList": [{"language": "English", "objectsToActivate": ["English sign"]},
                                    {"language": "Indonesia", "objectsToActivate": ["Papan"]}]}}])");
    Frame(2);
    EXPECT_FALSE(Find("Papan")->IsActive());
    Hub()->SetLanguageUsed(Language::Indonesia);
    EXPECT_TRUE(Find("Papan")->IsActive());
    // There is no entry for Russian, so the English sign returns and the Indonesian one must go.
    Hub()->SetLanguageUsed(Language::Russian);
    EXPECT_TRUE(Find("English sign")->IsActive());
    EXPECT_FALSE(Find("Papan")->IsActive());
}

TEST_F(LanguageTest, TheFilesHaveEachTextOnceAndInEveryLanguage) {
    // Has to exist before the table is read: what the reading logs, such as a key found twice, is
    // turned into failures at the end.
    log::Capture log;
    for (const auto& [key, texts] : LanguageLibraryManager::ReadTable()) {
        for (const std::string& text : texts) EXPECT_FALSE(text.empty()) << key;
    }
    for (const std::string& line : log.lines) ADD_FAILURE() << line;
}

/// What code fills in is there in each language. The venue may go by its name or by what it is.
TEST_F(LanguageTest, TranslationsLeaveTheSameWordsToFillIn) {
    auto words = [](const std::string& text) {
        // Finds three forms of placeholder: {name}, %name% in small letters, and [Name] with
        // letters and digits.
        static const std::regex kWord(R"(\{[^}]*\}|%[a-z]+%|\[[A-Za-z0-9]+\])");
        std::set<std::string> found;
        // A set is filled, so a translation may change the order of the placeholders or repeat
        // one, but may not lose or invent any.
        for (std::sregex_iterator at(text.begin(), text.end(), kWord), end; at != end; ++at)
            found.insert(at->str());
        found.erase("{venue}");
        return found;
    };
    for (const auto& [key, texts] : LanguageLibraryManager::ReadTable()) {
        for (const std::string& text : texts) EXPECT_EQ(words(text), words(texts[0])) << key << ": " << text;
    }
}

TEST_F(LanguageTest, LevelsFollowTheLanguage) {
    // Loads the real table over the small one of the fixture, which has no text for levels.
    LanguageLibraryManager::Instance()->Initialize();
    Build(R"([{"name": "Screen", "Canvas": {}, "children": [{"name": "Level", "Text": {}}]}])");
    // Called once; the label has to follow the later change of language by itself.
    TextFormat::ShowLevel(The<Text>("Level"), 3);
    EXPECT_EQ(The<Text>("Level")->text, "Lv. 3");
    Hub()->SetLanguageUsed(Language::Russian);
    EXPECT_EQ(The<Text>("Level")->text, "Ур. 3");
}
