// Whatever the player reads can be read on a phone, in each language: no text is larger than its place, and none had
// to shrink too far to fit.
#include <regex>

#include "TestWorld.h"
#include "app/TextSurvey.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "persistence/OfflineDataManager.h"
#include "quests/QuestManager.h"
#include "quests/QuestNPC.h"
#include "quests/log/MarkedQuestHUD.h"
#include "quests/log/QuestTask.h"
#include "ui/GameUIScreensManager.h"
#include "ui/UIUtilityManager.h"
#include "ui/dialogue/DialogueSceneInstance.h"
#include "world/achievements/UIAchievementScript.h"

// Puts every label below an object through all three languages and measures each text against its
// place.
class TextFitTest : public TestWorld {
  protected:
    void Check(const Ref<Object>& root) {
        // The places need their final sizes before anything is measured, also where the object has
        // not been drawn yet.
        Ui::RebuildLayout(root);
        // With true, inactive children are included, so windows that are closed are measured as
        // well.
        for (const Ref<UITextLanguage>& label : root->GetAllInChildren<UITextLanguage>(true)) {
            for (Language language : {Language::English, Language::Indonesia, Language::Russian}) {
                label->ChangeLanguage(language);
                Text& text = *label->Label();
                // A label without an ID has no text from the table to test, and one without a
                // rectangle has no place to fit into.
                if (label->StringID().empty() || !text.Get<Rect>()) continue;
                EXPECT_TRUE(survey::Fits(text))
                    << label->object()->PathName() << ": " << text.text << " in "
                    << text.Get<Rect>()->Size().x << " x " << text.Get<Rect>()->Size().y;
                // Fitting is not enough by itself: a text can shrink until it fits and then be too
                // small to read.
                EXPECT_GE(text.FittedSize(), survey::kSmallestLetters)
                    << label->object()->PathName() << ": " << text.text;
            }
        }
    }
};

TEST_F(TextFitTest, InTheGame) {
    OfflineDataManager::Instance();
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Frame(5);
    screens->OpenTablet(true);  // the operator's screen takes the size of what it is shown on
    screens->object()->GetInChildren<UIAchievementScript>(true)->OpenMenu();  // makes its cards
    Frame(30);
    Check(screens->object());
    Check(UIUtilityManager::Instance()->object());
}

TEST_F(TextFitTest, InTheSmallGames) {
    Build(R"([{"template": "minigames/minigames"}, {"template": "places/court", "name": "Court"}])");
    Frame(2);
    // The court is built along with the small games, but its own labels are not measured.
    Check(Find("Small games"));
}

TEST_F(TextFitTest, InTheMenu) {
    ASSERT_TRUE(world().LoadScene("MainMenu"));
    Frame(5);
    // A scene can have several canvases, so each is checked from its own object.
    for (const Ref<Canvas>& canvas : world().FindAll<Canvas>()) Check(canvas->object());
}

/// Of all quests, as the player has them before their eyes while they play.
TEST_F(TextFitTest, EachTaskIsReadInFull) {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    Ref<QuestManager> quests = QuestManager::Instance();
    Frame(5);
    Ref<MarkedQuestHUD> hud = screens->object()->GetInChildren<MarkedQuestHUD>(true);
    // The display may be hidden at the start of a game, and it has to be active to be laid out.
    hud->object()->SetActive(true);
    for (Language language : {Language::English, Language::Indonesia, Language::Russian}) {
        // Switches the language of the whole game and not of a single label, because the task is
        // put together from several texts.
        hub->SetLanguageUsed(language);
        for (const Asset<QuestNPCHolder>& chain : QuestNPCHolder::FindAll()) {
            for (const QuestNPC& quest : chain->questNPCs) {
                hud->SetQuestDisplay(quest.QuestID);
                // Writes the task of this very quest into the description, after the line above
                // has set up the display for its ID.
                ShowQuestTask(*hud->questDescription, quest, quests->QuestHUDTexts(quest));
                Ui::RebuildLayout(hud->object());
                for (const Ref<UITextLanguage>& label : {hud->questName, hud->questDescription}) {
                    // An empty answer means that nothing is wrong with the label; otherwise it
                    // says what is, and that ends up in the message.
                    EXPECT_EQ(survey::FaultOf(*label->Label()), "")
                        << quest.QuestID << ": " << label->Label()->text;
                }
            }
        }
    }
}

/// Every line and every answer of all stories.
TEST_F(TextFitTest, AllTalksAreReadInFull) {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    Frame(2);
    Ref<DialogueSceneInstance> box =
        world().Copy(Asset<Template>("screens/dialogue"))->Get<DialogueSceneInstance>();
    // The answers are hidden until a line is complete. Here no talk is running, so the parts are
    // switched on by hand to get their sizes.
    for (const char* hidden : {"Talk", "Answers", "Answer 1"})
        box->object()->FindDeep(hidden)->SetActive(true);
    Frame(2);
    // Searches the raw text of the stories and not the parsed data. The first group is the field,
    // the second the ID: "textStringID": "short" gives textStringID and short. An empty ID does
    // not match.
    const std::regex kSaid(R"x("(dialogueStringID|textStringID)": "([^"]+)")x"),
        kColor(R"(\{WARNA_[A-Z]+\})");
    Ref<UITextLanguage> answer = box->object()->FindDeep("Answer 1")->GetInChildren<UITextLanguage>(true);
    int said = 0;
    for (const std::string& path : Assets::List("templates/stories", ".json")) {
        // Has to stay a named variable, since the matches below point into it.
        const std::string story = Assets::ReadFile(path + ".json");
        for (std::sregex_iterator at(story.begin(), story.end(), kSaid), end; at != end; ++at, ++said) {
            // An answer is measured on an answer button and any other line in the box for speech,
            // as the two differ in size.
            Text& label = *((*at)[1] == "textStringID" ? answer : box->dialogueText)->Label();
            for (Language language : {Language::English, Language::Indonesia, Language::Russian}) {
                // Set directly on the label, which passes by the typing, so the whole line is
                // there at once. Color marks such as {WARNA_ITEM} are cut out, because they would
                // be measured as letters.
                label.text =
                    std::regex_replace(LanguageLibraryManager::GetText((*at)[2], language), kColor, "");
                Ui::RebuildLayout(box->object());
                EXPECT_EQ(survey::FaultOf(label), "") << (*at)[2] << ": " << label.text;
            }
        }
    }
    // If the folder or the pattern no longer matched, the loop would run over nothing and pass
    // without this count.
    EXPECT_GT(said, 700) << "the stories were not found";
}

/// What comes as a notice or as a page of instructions has one place for many texts.
TEST_F(TextFitTest, NoticesAndInstructionsAreReadInFull) {
    OfflineDataManager::Instance();
    Ref<Object> canvas = world().Copy(Asset<Template>("ui/canvas"));
    Ref<Object> windows = UIUtilityManager::Instance()->object();
    Frame(2);
    // Each place is paired with the beginning of the keys whose texts can appear there.
    const std::pair<Ref<Object>, std::string> places[] = {
        {world().Copy(Asset<Template>("notices/left"), canvas)->FindDeep("Banner/Label"), "notice-"},
        {world().Copy(Asset<Template>("notices/top"), canvas)->FindDeep("Label"), "popup-"},
        {windows->FindDeep("Page 1/Both/Text"), "tutorial-"},
        {world().Copy(Asset<Template>("player/dead-screen"))->FindDeep("Advice"), "dead-advice"},
    };
    for (const auto& [place, prefix] : places) {
        // An object shows only if everything above it is active, so this goes up to the root.
        for (Ref<Object> above = place; above; above = above->Parent()) above->SetActive(true);
        Ui::RebuildLayout(place->Parent());
        Ref<Text> label = place->Get<Text>();
        // The table is read as a whole, so a new text with one of these prefixes is tested without
        // being listed here.
        for (const auto& [key, texts] : LanguageLibraryManager::ReadTable()) {
            if (!key.starts_with(prefix)) continue;
            // One key holds a text for each language, and all of them go through the same label.
            for (const std::string& text : texts) {
                label->text = text;
                EXPECT_TRUE(survey::Fits(*label)) << key << ": " << text;
                EXPECT_GE(label->FittedSize(), survey::kSmallestLetters) << key << ": " << text;
            }
        }
    }
}
