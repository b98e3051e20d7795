/*
 * Opens the game's shared windows through UIUtilityManager, taps their buttons by path and checks
 * the callbacks, the pause and what is visible. The fixture creates the managers first and then
 * lets a few frames pass. Nearly all tests go the same way: fill a data object with texts and
 * callbacks, show it, wait for the animation, tap, and read what the callbacks wrote into local
 * variables. Fades and the loader are called directly and only need frames to pass.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Ui.h"
#include "game/GameInputManager.h"
#include "persistence/OfflineDataManager.h"
#include "ui/OneTimePopUpManagers.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UIUtilityManager.h"

/// The real windows.
class WindowsTest : public TestWorld {
  protected:
    WindowsTest() {
        // The results are dropped: these calls only see to it that both managers exist before the
        // windows are asked for.
        OfflineDataManager::Instance();
        GameManager::Instance();
        windows = UIUtilityManager::Instance();
        Frame(3);
    }
    void Tap(const std::string& control) {
        // Tap reports whether the press arrived, so a covered or missing button fails here under
        // its own name. The frames after it let the window finish moving.
        EXPECT_TRUE(Ui::Tap(windows->object()->FindDeep(control))) << control;
        Frame(30);
    }
    bool Shows(const std::string& object) { return windows->object()->FindDeep(object)->IsActive(); }

    Ref<UIUtilityManager> windows;
};

TEST_F(WindowsTest, AllPagesAreReadBeforeItCloses) {
    PopUpWindowContent page;
    page.contentStringID = "general_ok";
    int closed = 0;
    windows->ShowPopUpWindow(PopUpWindowTypeEnum::Tutorial, {page, page, page}, [&] { ++closed; }, true, true);
    Frame(30);
    EXPECT_TRUE(Time::IsPaused());
    EXPECT_FALSE(Shows("Pages/Window/OK"));
    // Back from page 1 leads to page 3, and again to page 2. OK appears only then: it depends on
    // all three pages having been seen, not on standing at the last one.
    Tap("Turn/Back");
    EXPECT_TRUE(Shows("Page 3")) << "round the beginning";
    EXPECT_FALSE(Shows("Pages/Window/OK"));
    Tap("Turn/Back");
    EXPECT_TRUE(Shows("Pages/Window/OK"));
    Tap("Pages/Window/OK");
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Time::IsPaused());
    EXPECT_FALSE(Shows("Pages"));
}

TEST_F(WindowsTest, AWindowOverAScreenLeavesTheScreenInCharge) {
    // This hold lasts until the end of the test. The windows take and release their own, and the
    // last check finds the game paused by this one still.
    PlayerHold screen(windows.Get(), kTime | kPointer);
    PopUpWindow2BtnsData question;
    question.titleStringID = question.contentStringID = "general-alert";
    question.lockInputAndPauseGame = true;
    // The answer may ask the next question.
    question.OnYesBtnClicked = [this, next = question] { windows->ShowPopUpWindow2Btns(next); };
    windows->ShowPopUpWindow2Btns(question);
    Frame(30);
    Tap("Question/Window/Buttons/Yes");
    // Yes closed the question and its callback opened another. The closing must not take the new
    // one with it. The copy was made before the callback was set, so a second Yes would not ask
    // again.
    EXPECT_TRUE(Shows("Question"));
    Tap("Question/Window/Buttons/No");
    EXPECT_FALSE(Shows("Question"));
    EXPECT_TRUE(Time::IsPaused());
}

TEST_F(WindowsTest, TheAnswerIsWhatWasTyped) {
    std::string heard;
    PopUpWindowTextBoxData question;
    question.titleStringID = question.contentStringID = "general-alert";
    question.inputFillText = "Lan";
    question.OnOkBtnClicked = [&](std::string answer) { heard = answer; };
    windows->ShowPopUpWindowTextBox(question);
    Frame(30);
    windows->popUpTextBoxInput->BeginTyping();
    // Typing goes on behind the text filled in before: Lan and ora.
    windows->popUpTextBoxInput->Type("ora");
    Tap("Typed question/Window/Buttons/Yes");
    EXPECT_EQ(heard, "Lanora");
}

TEST_F(WindowsTest, OneFadeAtATime) {
    // The fades run although game time stands still.
    Time::SetPauseFactor(0);
    std::string order;
    FadeTransitionData first;
    first.onFadeInDone = [&] {
        order += "1";
        // It takes over while the screen is black: the first way back must not uncover it.
        FadeTransitionData second;
        second.onFadeInDone = [&] { order += "2"; };
        second.onFadeOutDone = [&] { order += "b"; };
        windows->FadeTransition(second);
        // The second fade begins at full black instead of starting again from clear.
        EXPECT_EQ(windows->_fadeTransitionCG->alpha, 1);
    };
    first.onFadeOutDone = [&] { order += "a"; };
    windows->FadeTransition(first);
    float least = 1;
    for (int i = 0; i < 180; ++i) {
        Frame();
        // Only the time after the first fade has turned black is of interest, and only the first
        // 60 frames: later the second fade may uncover the screen, so 1 is counted instead.
        if (order == "1" || order == "12") least = std::min(least, i < 60 ? windows->_fadeTransitionCG->alpha : 1);
    }
    // The a is missing: the way back of the first fade was replaced, so its end is never reported.
    EXPECT_EQ(order, "12b");
    EXPECT_EQ(least, 1) << "it never flashed";
    EXPECT_FALSE(windows->_fadeTransitionCG->object()->IsActive());
}

TEST_F(WindowsTest, WhatAFadeWasForIsDoneThoughAnotherOneCutItShort) {
    std::string order;
    for (const char* name : {"a", "b"}) {
        FadeTransitionData fade;
        // The order is shared by reference, but the name is copied, as the loop changes it before
        // the callback may run.
        fade.onFadeInDone = [&order, name] { order += name; };
        windows->FadeTransition(fade);
        Frame(3);
    }
    Frame(120);
    // Three frames are too few for the first to turn black. Its callback runs nevertheless, and
    // before that of the second.
    EXPECT_EQ(order, "ab");
}

TEST_F(WindowsTest, TheLoaderKnowsTwoClocks) {
    Time::SetPauseFactor(0);
    int done = 0;
    // Without the last argument the loader counts game time, which stands still here, so it
    // doesn't end by itself.
    windows->StartLoaderScreen(0.5f, "", [&] { ++done; });
    Frame(60);
    EXPECT_EQ(done, 0);
    windows->StartLoaderScreen(0.5f, "", [&] { done += 10; }, true);
    Frame(60);
    // The sum is 10 and not 11: other than with a fade, the callback of the replaced loader is
    // dropped.
    EXPECT_EQ(done, 10) << "a new one replaces the one before";
    EXPECT_FALSE(windows->IsLoaderShown());
}

TEST_F(WindowsTest, FeaturesAreExplainedOnce) {
    Ref<OneTimePopUpManagers> manager = OneTimePopUpManagers::Instance();
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    using Type = OneTimePopUpTypeEnum;
    int closed = 0, none = 0;
    auto ask = [&](Type type, bool again = false) {
        // Just one of the two callbacks is expected: the first when the window was closed, the
        // second when there was nothing to show.
        manager->TryShowPopUp(type, [&] { ++closed; }, [&] { ++none; }, again);
        Frame(30);
    };
    // In a cutscene nobody reads: it is kept for the next time.
    GameInputManager::Instance()->SetIsHUDDisabled(true);
    ask(Type::DigitalBank);
    EXPECT_EQ(none, 1);
    EXPECT_TRUE(hub->oneTimePopUpShown.empty());
    GameInputManager::Instance()->SetIsHUDDisabled(false);
    ask(Type::DigitalBank);
    Tap("Pages/Window/OK");
    EXPECT_EQ(closed, 1);
    ask(Type::DigitalBank);
    EXPECT_EQ(none, 2);
    ask(Type::DigitalBank, true);
    Tap("Pages/Window/OK");
    EXPECT_EQ(closed, 2);
    // Shown twice but noted once.
    EXPECT_EQ(hub->oneTimePopUpShown, (std::vector{int(Type::DigitalBank)}));

    // The others wait to be read.
    manager->ShowPopupFromTutorialCollection(Type::Fishing);
    EXPECT_FALSE(Shows("Pages")) << "never met";
    ask(Type::Fishing);
    ask(Type::Fishing);
    // Still the 2 and 2 from before: a popup that waits to be read calls neither callback when
    // asked for, and asking twice notes it only once.
    EXPECT_EQ(closed + none, 4);
    EXPECT_EQ(hub->oneTimePopUpNotRead, (std::vector{int(Type::Fishing)}));
    manager->ShowPopupFromTutorialCollection(Type::Fishing);
    EXPECT_TRUE(Shows("Pages"));
    EXPECT_TRUE(hub->oneTimePopUpNotRead.empty());
    EXPECT_EQ(hub->oneTimePopUpShown.size(), 2u);
}
