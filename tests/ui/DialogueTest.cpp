/*
 * Drives a real dialogue box, copied from its template, through queueing, typing, answering and
 * closing while game time stands still. The fixture puts two texts into the language table and
 * names the player; the tests queue lines by their key, then let frames pass or tap controls. A
 * small component acts as the owner of the talk and writes down what the box tells it, so the
 * effect of taps and keys can be read from one string.
 */
#include "TestWorld.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "engine/input/Input.h"
#include "engine/ui/Ui.h"
#include "persistence/OfflineDataManager.h"
#include "ui/dialogue/DialogueOptionButtonScript.h"
#include "ui/dialogue/DialogueSceneInstance.h"

namespace {

class Talker : public Component, public DialogueRunner {
    COMPONENT(Talker, Component);

  public:
    bool IsDialogueSkippable() const override { return true; }
    // Both calls append to the same string, so their order shows too: the third answer followed by
    // a skip reads "answer 2on ".
    void SkipDialogue() override { heard += "on "; }
    void ChooseDialogueOption(int choice) override { heard += "answer " + std::to_string(choice); }
    std::string heard;
};
DESCRIBE(Talker) {}

}  // namespace

/// The real box.
class DialogueTest : public TestWorld {
  protected:
    DialogueTest() {
        OfflineDataManager::Instance();
        Frame();
        OfflineDataManager::Instance()->playerName = "Sari";
        Say("short", "Hi");
        Say("marked", "a {WARNA_ITEM}b<b>c</b>, {{playerName}}");
        box = world().Copy(Asset<Template>("screens/dialogue"))->Get<DialogueSceneInstance>();
        Time::SetPauseFactor(0);
        Frame();
    }
    void Say(const std::string& key, const std::string& text) {
        // The same text goes in for all three languages, so no expectation depends on the one in
        // use.
        LanguageLibraryManager::Instance()->LanguageLibrary[key] = {text, text, text};
    }
    static DialogueData Line(const std::string& key) {
        DialogueData line;
        line.dialogueStringID = key;
        return line;
    }
    void Tap(const std::string& control) { EXPECT_TRUE(Ui::Tap(box->object()->FindDeep(control))) << control; }
    Ref<Text> Shown() { return box->dialogueText->Label(); }

    Ref<DialogueSceneInstance> box;
};

TEST_F(DialogueTest, LinesAreTypedWhileTheGameIsPaused) {
    box->AddQueueDialogue(Line("marked"));
    EXPECT_EQ(Shown()->visibleLetters, 0);
    Frame(3);
    // 3 frames at 60 a second are 0.05 s, which makes 5 letters; the tolerance of 1 takes up
    // rounding.
    EXPECT_NEAR(Shown()->visibleLetters, 5, 1) << "a hundred letters a second, however many frames that are";
    EXPECT_EQ(Shown()->PlainText(), "a bc, Sari");
    EXPECT_TRUE(Shown()->text.starts_with("a <#D9701A>b"));
    EXPECT_TRUE(box->IsTyping());
    // The ten plain letters need 0.1 s and 20 frames give 0.33 s. A finished line has -1 here, not
    // its count of letters.
    Frame(20);
    EXPECT_FALSE(box->IsTyping());
    EXPECT_EQ(Shown()->visibleLetters, -1);
}

TEST_F(DialogueTest, EachLineEndsButTheLast) {
    std::string order;
    auto tell = [&](const char* what) { return [&order, what] { order += what; }; };
    box->AddQueueDialogue(Line("short"), tell("s1 "), tell("e1 "), tell("done "));
    box->AddQueueDialogue(Line("short"), tell("s2 "), tell("e2 "));
    box->NextDialogue();
    box->NextDialogue();
    // "done" was handed over with the first line but is told when the queue runs out. The last
    // line's own end, "e2", is left out.
    EXPECT_EQ(order, "s1 e1 s2 done ");
    EXPECT_TRUE(box->IsDialogueActive());
    Frame(20);
    EXPECT_FALSE(box->IsDialogueActive());

    box->AddQueueDialogue(Line("short"));
    box->NextDialogue();
    EXPECT_EQ(order, "s1 e1 s2 done ") << "each end is told once";
}

TEST_F(DialogueTest, AnswersComeWithTheWholeLine) {
    Ref<Talker> talker = Make<Talker>("Talker");
    box->currDialogueRunning = talker;
    box->AddQueueDialogue(Line("marked"));
    DialogueOption answer;
    answer.textStringID = "short";
    {
        log::Capture log;
        box->ShowDialogueOptions({answer, answer, answer, answer, answer});
        EXPECT_TRUE(log.Has("MORE THAN 4 DIALOGUE OPTIONS!"));
    }
    Ref<Object> answers = box->dialogueOptionButtonsParent;
    EXPECT_FALSE(answers->IsActive());
    Frame(2);
    // While the line is still being typed, Back completes it, and that brings up the answers.
    Tap("Back");
    EXPECT_TRUE(answers->IsActive());
    Frame(2);
    Tap("Back");
    EXPECT_EQ(talker->heard, "") << "it wants an answer";
    // Answers are named from 1 but reported from 0.
    Tap("Answer 3");
    EXPECT_EQ(talker->heard, "answer 2");
    EXPECT_FALSE(answers->IsActive());
    box->HideDialogueOptions();
    Tap("Back");
    EXPECT_EQ(talker->heard, "answer 2on ");
}

TEST_F(DialogueTest, EveryQuestionIsAnsweredByKeys) {
    Ref<Talker> talker = Make<Talker>("Talker");
    box->currDialogueRunning = talker;
    DialogueOption answer;
    answer.textStringID = "short";
    for (const char* key : {"Talk On", "Interact"}) {
        talker->heard.clear();
        box->AddQueueDialogue(Line("short"));
        box->ShowDialogueOptions({answer, answer});
        // The line must be typed out before the key is pressed, since the answers come with the
        // whole line.
        Frame(20);
        Input::Press(key);
        Frame(2);
        EXPECT_EQ(talker->heard, "answer 0") << key;
        box->HideDialogueOptions();
        box->NextDialogue();
        // Gives the box time to close, so the second key starts from a fresh talk.
        Frame(20);
    }
}

TEST_F(DialogueTest, WhoGaveNoNameIsAFriend) {
    for (const char* none : {"", " ", "default-name"}) {
        OfflineDataManager::Instance()->playerName = none;
        // The name is filled in when the line is queued, so it has to be set before this.
        box->AddQueueDialogue(Line("marked"));
        EXPECT_EQ(Shown()->PlainText(), "a bc, Friend");
        box->NextDialogue();
    }
}
