/*
 * Plays the UI controls as a player would, by pointer, finger, wheel, keys and stick, and checks
 * what comes of it. Each test builds its scene from JSON and runs a frame before it presses
 * anything, so that the controls have their places. Keys, touches and typed text fed in through
 * Input get frames to take effect before the result is checked, while many Ui calls are checked
 * right after they return. Where a click matters, the button often toggles an object that starts
 * inactive: its active state shows whether the click came through, and a second click turns it
 * back.
 */
#include "TestWorld.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/Ui.h"

using ControlsTest = TestWorld;

// Ui::Tap tells whether the tap reached the object, not whether anything was clicked. A disabled
// button still takes the tap, so Tap returns true and the lamp stays as it was. Under a shade, or
// in a group with blocksPointer off, the tap doesn't reach the button and Tap returns false.
TEST_F(ControlsTest, WhatLiesOnTopTakesTheTap) {
    Build(R"([
      {"name": "C", "Canvas": {}, "children": [
        {"name": "Lamp", "active": false},
        {"name": "B", "Image": {}, "Button": {"onClick": [{"on": "Lamp", "do": "ToggleActive"}]},
         "children": [{"name": "Label", "Text": {"text": "Tap"}}]}]},
      {"name": "Top", "active": false, "Canvas": {"order": 5}, "children": [
        {"name": "Shade", "Rect": {"anchor": "Stretch"}, "Image": {}}]}])");
    Frame();
    // The lamp is inactive at this point, so Find has to reach inactive objects too.
    Ref<Object> button = Find("C/B"), lamp = Find("C/Lamp");
    EXPECT_TRUE(Ui::Tap(button));
    EXPECT_TRUE(lamp->IsActiveSelf());

    // block(true) puts the obstacle in place and block(false) takes it away again, so that the
    // cases don't add up. isReached is the result expected from Ui::Tap while the obstacle is
    // there.
    struct {
        const char* what;
        std::function<void(bool)> block;
        bool isReached;
    } cases[] = {
        {"a shade over it", [&](bool on) { Find("Top")->SetActive(on); }, false},
        {"disabled", [&](bool on) { button->Get<Button>()->interactable = !on; }, true},
        {"a group that is off", [&](bool on) { Find("C")->GetOrAdd<CanvasGroup>()->interactable = !on; }, true},
        {"a group without pointer", [&](bool on) { Find("C")->GetOrAdd<CanvasGroup>()->blocksPointer = !on; }, false},
        {"the component switched off", [&](bool on) { button->Get<Button>()->SetEnabled(!on); }, true},
    };
    for (const auto& one : cases) {
        one.block(true);
        EXPECT_EQ(Ui::Tap(button), one.isReached) << one.what;
        // The first tap lit the lamp. A click that slipped through here would toggle it off.
        EXPECT_TRUE(lamp->IsActiveSelf()) << one.what;
        one.block(false);
    }
    // With every obstacle taken back the button works again, and this second click turns the lamp
    // off. A case that left its obstacle behind would show up here.
    EXPECT_TRUE(Ui::Tap(button));
    EXPECT_FALSE(lamp->IsActiveSelf());
}

// A press becomes a click only if the finger is still on the button when it lifts. The same finger
// tries twice, first straying and then holding still, so the missing click can only come from the
// move.
TEST_F(ControlsTest, AFingerThatStraysDoesNotTap) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
        {"name": "Lamp", "active": false},
        {"name": "B", "Rect": {"anchor": "BottomLeft"}, "Image": {}, "Button": {"onClick": [{"on": "Lamp", "do": "ToggleActive"}]}}]}])");
    Frame();
    Input::TouchDown(1, {50, 50});
    Frame();
    EXPECT_TRUE(The<Button>("C/B")->IsPressed());
    // The id is read from the pointer itself, as it need not equal the finger number given to
    // TouchDown.
    EXPECT_TRUE(Ui::IsPointerOver(Input::Pointers().back().id));
    // The button sits in the bottom left corner, so (50, 50) is on it and (400, 400) is well
    // outside.
    Input::TouchMove(1, {400, 400});
    Frame();
    Input::TouchUp(1);
    Frame(2);
    EXPECT_FALSE(Find("C/Lamp")->IsActiveSelf());
    EXPECT_FALSE(The<Button>("C/B")->IsPressed());
    Input::TouchDown(1, {50, 50});
    Frame();
    Input::TouchUp(1);
    Frame(2);
    EXPECT_TRUE(Find("C/Lamp")->IsActiveSelf());
}

// The group keeps one toggle on: switching B on switches A off, and the ticks named in shownWhenOn
// follow.
TEST_F(ControlsTest, OneToggleOfAGroupIsOn) {
    Build(R"([{"name": "C", "Canvas": {}, "ToggleGroup": {}, "Row": {}, "children": [
        {"name": "A", "Image": {}, "Toggle": {"on": true, "group": "C", "shownWhenOn": ["Tick"]}, "children": [{"name": "Tick"}]},
        {"name": "B", "Image": {}, "Toggle": {"group": "C", "shownWhenOn": ["Tick"]}, "children": [{"name": "Tick"}]}]}])");
    Frame();
    EXPECT_TRUE(Find("C/A/Tick")->IsActiveSelf());
    EXPECT_FALSE(Find("C/B/Tick")->IsActiveSelf());
    EXPECT_TRUE(Ui::Tap(Find("C/B")));
    EXPECT_TRUE(The<ToggleGroup>("C")->Chosen() == The<Toggle>("C/B"));
    EXPECT_FALSE(Find("C/A/Tick")->IsActiveSelf());
    // Tapping the toggle that is already on must not switch it off, or the group would be left
    // with none.
    EXPECT_TRUE(Ui::Tap(Find("C/B")));
    EXPECT_TRUE(The<Toggle>("C/B")->on);
}

// Ten rows of 100 make a list 1000 high in a view of 300, so 700 is the furthest it can scroll.
// Scrolled() gives the share of that way, from 0 at the top to 1 at the end, while
// AnchoredPosition() gives the distance itself.
TEST_F(ControlsTest, ScrollsByFingerWheelAndKeys) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "S", "Rect": {"size": [300, 300]}, "Image": {}, "ClipArea": {}, "ScrollView": {"content": "List"}, "children": [
        {"name": "List", "Rect": {"anchor": "StretchTop", "size": [0, 0]}, "Column": {"fillAcross": true}, "FitToContent": {}}]}]}])");
    for (int i = 0; i < 10; ++i) {
        Ref<Object> row = Make(std::to_string(i), Find("C/S/List"));
        row->Add<Image>();
        row->Add<Button>();
    }
    Frame();
    Ref<ScrollView> view = The<ScrollView>("C/S");
    EXPECT_EQ(view->Scrolled(), Vec2(0));
    // Row 9 lies below the clipped area, so a tap on it must not get through.
    EXPECT_FALSE(Ui::Tap(Find("C/S/List/9"))) << "out of sight";

    // Ten moves of 20 pull the list up by 200 in all, and 200 / 700 is about 0.29. The tolerance
    // of 0.02 allows for 14 units of difference.
    Ui::PointerDown(0, {960, 500});
    for (int i = 1; i <= 10; ++i) {
        Ui::PointerMove(0, {960, 500 + i * 20});
        Frame();
    }
    EXPECT_NEAR(view->Scrolled().y, 200.f / 700, 0.02f);
    Ui::PointerUp(0, {960, 700});
    // The position is taken right after the release, so any further way comes from the glide and
    // not from the finger.
    float left = view->Scrolled().y;
    Run(0.3f);
    EXPECT_GT(view->Scrolled().y, left) << "glides on";
    // The wheel turn ends at exactly 1, so scrolling by wheel stops at the end and doesn't run
    // past it. Row 9 is then in sight and can be tapped.
    Ui::PointerScrolled({960, 540}, {0, -100});
    EXPECT_EQ(view->Scrolled().y, 1);
    EXPECT_TRUE(Ui::Tap(Find("C/S/List/9")));

    // Pulled past its end it comes back.
    Ui::PointerDown(0, {960, 500});
    // The list is already at its end, at 700, and a pull by 200 more takes it beyond. It stays
    // there while held and returns only after the release.
    Ui::PointerMove(0, {960, 700});
    EXPECT_GT(view->content->AnchoredPosition().y, 700);
    Ui::PointerUp(0, {960, 700});
    Run(1);
    EXPECT_NEAR(view->content->AnchoredPosition().y, 700, 1);

    // One thumb takes over from the other, and gives back.
    for (int finger : {1, 2}) {
        // Each finger goes down at 500 and pulls by 20 to 480, which takes the list from 700 to
        // 680 and then to 660.
        Ui::PointerDown(finger, {960, 500});
        Ui::PointerMove(finger, {960, 480});
    }
    Ui::PointerUp(1, {960, 480});
    // Finger 2 goes on from its own last place, 480, so the 80 down to 400 give 660 - 80 = 580.
    // Measuring from the lifted finger or from the first press would make the list jump.
    Ui::PointerMove(2, {960, 400});
    EXPECT_NEAR(view->content->AnchoredPosition().y, 580, 1);
    // Finger 1 comes back, pulls by 20 and lifts, which gives 560. Finger 2 then moves from 400 to
    // 380, which gives 540: what happened in between must not be counted twice.
    Ui::PointerDown(1, {960, 500});
    Ui::PointerMove(1, {960, 480});
    Ui::PointerUp(1, {960, 480});
    Ui::PointerMove(2, {960, 380});
    EXPECT_NEAR(view->content->AnchoredPosition().y, 540, 1);
    Ui::PointerUp(2, {960, 380});

    // By keys every row can be reached, and is brought into sight.
    Ui::Select(The<Button>("C/S/List/9"));
    // Nine steps up lead from row 9 to row 0, one row each. Rows that are clipped away have to
    // count as reachable, since most of them are out of sight at the start.
    for (int i = 0; i < 9; ++i) EXPECT_TRUE(Ui::Step({0, 1}));
    EXPECT_TRUE(The<Button>("C/S/List/0")->IsSelected());
    Frame();
    EXPECT_EQ(view->Scrolled().y, 0);
}

// With nothing selected, the first arrow key picks a starting point, here A. The next one passes
// over the inactive button and the one that can't be used and lands on B.
TEST_F(ControlsTest, KeysReachAndUseWhatCanBeTapped) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "Lamp", "active": false},
      {"name": "Row", "Rect": {"anchor": "Stretch"}, "Row": {"spacing": 20}, "children": [
        {"name": "A", "Image": {}, "Button": {}},
        {"name": "Hidden", "active": false, "Image": {}, "Button": {}},
        {"name": "Off", "Image": {}, "Button": {"interactable": false}},
        {"name": "B", "Image": {}, "Button": {"onClick": [{"on": "Lamp", "do": "ToggleActive"}]}}]}]}])");
    Frame();
    auto press = [&](Key key) {
        Input::PressKey(key);
        Frame(3);
    };
    press(Key::Right);
    EXPECT_TRUE(The<Button>("C/Row/A")->IsSelected());
    press(Key::Right);
    EXPECT_TRUE(The<Button>("C/Row/B")->IsSelected());
    press(Key::Enter);
    EXPECT_TRUE(Find("C/Lamp")->IsActiveSelf());
    // Hiding the selected button clears the selection at once, without a frame in between.
    Find("C/Row/B")->SetActive(false);
    EXPECT_FALSE(Ui::Selected());
    press(Key::Enter);
    // A canvas that doesn't take keys offers them nothing to select, so the arrow leaves the
    // selection empty.
    The<Canvas>("C")->takesKeys = false;
    press(Key::Left);
    EXPECT_FALSE(Ui::Selected());
}

/// Two buttons below each other, and a window over them that lies on top when it is open.
static const char* const kWindowOverMenu = R"([{"name": "C", "Canvas": {}, "children": [
    {"name": "Pressed", "active": false},
    {"name": "Upper", "Rect": {"position": [0, 200]}, "Image": {}, "Button": {}},
    {"name": "Lower", "Rect": {"position": [0, -200]}, "Image": {}, "Button": {}},
    {"name": "Window", "active": false, "Rect": {"anchor": "Stretch"}, "Image": {}, "children": [
      {"name": "OK", "Image": {}, "Button": {"onClick": [{"on": "Pressed", "do": "ToggleActive"}]}}]}]}])";

TEST_F(ControlsTest, AfterAWindowTheChoiceIsWhereItWas) {
    Build(kWindowOverMenu);
    Frame();
    // The first press only picks Upper as the start, and the second one moves on to Lower.
    for (int i = 0; i < 2; ++i) {
        Input::PressKey(Key::Down);
        Frame(3);
    }
    ASSERT_TRUE(The<Button>("C/Lower")->IsSelected());
    // The window stretches over both buttons, so the next key has to choose OK and not one of
    // those beneath it.
    Find("C/Window")->SetActive(true);
    Frame(2);
    Input::PressKey(Key::Down);
    Frame(3);
    ASSERT_TRUE(The<Button>("C/Window/OK")->IsSelected());
    Find("C/Window")->SetActive(false);
    Frame(2);
    EXPECT_TRUE(The<Button>("C/Lower")->IsSelected());
    // A selection that is cleared by call stays cleared, unlike one that is lost because its
    // window closed.
    Ui::Select(nullptr);
    Frame(2);
    EXPECT_FALSE(Ui::Selected()) << "on purpose";
}

// When the selected button goes away, another takes its place: one chosen before if there is any
// left, else one that can be found. A button marked byEscape is not picked in this way.
TEST_F(ControlsTest, WhoPlaysByKeysAlwaysHasAChoice) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
        {"name": "Pressed", "active": false},
        {"name": "First", "Rect": {"position": [0, 300]}, "Image": {}, "Button": {"onClick": [{"on": "Pressed", "do": "ToggleActive"}]}},
        {"name": "Switch", "Rect": {"position": [0, -100]}, "children": [
          {"name": "On", "Image": {}, "Button": {"onClick": [{"on": "On", "do": "SetActive", "with": false}, {"on": "Off", "do": "SetActive", "with": true}]}},
          {"name": "Off", "active": false, "Image": {}, "Button": {}}]},
        {"name": "Leave", "Rect": {"position": [600, 300]}, "Image": {}, "Button": {"byEscape": true}},
        {"name": "Window", "active": false, "Rect": {"anchor": "Stretch"}, "Image": {}, "Column": {}}]}])");
    Frame();
    auto press = [&](Key key, int frames = 20) {
        Input::PressKey(key);
        Frame(frames);
    };
    // Selected() may be empty while a replacement is looked for, so it is checked before its name
    // is read.
    auto isChosen = [&](const char* name) { return Ui::Selected() && Ui::Selected()->object()->name == name; };
    Ui::BeginAt(The<Button>("C/Switch/On"));
    // This click hides On, the very button that is selected, and shows Off in the same place.
    press(Key::Enter);
    EXPECT_TRUE(isChosen("Off")) << "the other half of the switch";

    // Selecting twenty lines in turn puts twenty newer choices on top of Off. Once the window is
    // closed none of them can be used, and the way back to Off must still be known.
    for (int i = 0; i < 20; ++i) {
        Ref<Object> line = Make("Line", Find("C/Window"));
        line->Add<Image>();
        line->Add<Button>();
    }
    Find("C/Window")->SetActive(true);
    Frame(2);
    for (Object* line : Find("C/Window")->Children()) line->Get<Button>()->Select();
    Find("C/Window")->SetActive(false);
    Frame(2);
    EXPECT_TRUE(isChosen("Off")) << "after a long list";

    // Both halves of the switch go, and the lines are in a closed window, so no earlier choice is
    // left. First has to be found although it was never selected.
    world().DestroyNow(Find("C/Switch"));
    EXPECT_TRUE(RunUntil([&] { return isChosen("First"); }, 0.5f)) << "nothing that was chosen before is left";
    // The choice has only just jumped to First, so this Enter is dropped. Twenty frames later the
    // same key counts.
    press(Key::Enter);
    EXPECT_FALSE(Find("C/Pressed")->IsActiveSelf()) << "a press that was meant for what went";
    press(Key::Enter);
    EXPECT_TRUE(Find("C/Pressed")->IsActiveSelf());
    // Only Leave remains now. Selecting it by itself would let the next Enter take the player out,
    // so the selection stays empty.
    world().DestroyNow(Find("C/First"));
    Frame(60);
    EXPECT_FALSE(Ui::Selected()) << "nobody is led out";
}

// Three rows of 100 in a view of 200 leave the third one out of sight at first. The walk must
// still go through it before it leaves the list for D, and must not skip a row because its button
// lies further to the side.
TEST_F(ControlsTest, ListsAreWalkedRowByRowToTheirEnd) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "Tab", "Rect": {"position": [-100, 160]}, "Image": {}, "Button": {}},
      {"name": "S", "Rect": {"size": [600, 200]}, "Image": {}, "ClipArea": {}, "ScrollView": {"content": "List"}, "children": [
        {"name": "List", "Rect": {"anchor": "StretchTop", "size": [0, 0]}, "Column": {}, "FitToContent": {}, "children": [
          {"name": "1", "Rect": {"size": [600, 100]}, "children": [{"name": "A", "Rect": {"anchor": "Left"}, "Image": {}, "Button": {}}]},
          {"name": "2", "Rect": {"size": [600, 100]}, "children": [{"name": "B", "Rect": {"anchor": "Center"}, "Image": {}, "Button": {}}]},
          {"name": "3", "Rect": {"size": [600, 100]}, "children": [{"name": "C", "Rect": {"anchor": "Left"}, "Image": {}, "Button": {}}]}]}]},
      {"name": "D", "Rect": {"position": [-100, -300]}, "Image": {}, "Button": {}}]}])");
    Frame();
    The<Button>("C/Tab")->Select();
    std::string way;
    for (int i = 0; i < 4; ++i) {
        Ui::Step({0, -1});
        // The frame lets the list scroll to the new choice before the next step is taken.
        Frame();
        way += Ui::Selected()->object()->name;
    }
    EXPECT_EQ(way, "ABCD");
}

// A push counts once the stick goes far enough from rest, and it has to be let go before another
// push in the same direction counts.
TEST_F(ControlsTest, TheStickMovesTheChoice) {
    Build(kWindowOverMenu);
    Frame();
    auto push = [&](Vec2 to, int frames = 3) {
        Input::MoveStick("pad:LeftStick", to);
        Frame(frames);
    };
    // While the cursor is locked the stick doesn't move the choice. A stick that is still held
    // when the lock ends has to return to rest first, or walking into a menu would move its
    // choice.
    Input::SetCursorLocked(true);
    push({0, -1}, 60);
    Input::SetCursorLocked(false);
    Frame(60);
    EXPECT_FALSE(Ui::Selected()) << "held since the player walked";
    push({0, 0});
    // This push is only about 0.36 long, too short to count.
    push({0.2f, -0.3f});
    EXPECT_FALSE(Ui::Selected()) << "hardly touched";
    push({0.3f, -0.9f});
    EXPECT_TRUE(The<Button>("C/Upper")->IsSelected());
    // Easing off from 0.9 to 0.5 is neither a release nor a new push.
    push({0, -0.5f});
    EXPECT_TRUE(The<Button>("C/Upper")->IsSelected()) << "not let go yet";
    push({0, 0});
    push({0, -1});
    EXPECT_TRUE(The<Button>("C/Lower")->IsSelected());
    push({0, 1}, 60);
    EXPECT_TRUE(The<Button>("C/Upper")->IsSelected());
}

// LetSettle makes the window ignore presses for a moment after it opens, whichever device they
// come from. Otherwise a player tapping away would hit a button that has just appeared under the
// finger.
TEST_F(ControlsTest, AWindowIsNotPressedBeforeItWasSeen) {
    Build(kWindowOverMenu);
    Ref<Object> window = Find("C/Window"), pressed = Find("C/Pressed");
    const Vec2 middle = Ui::ScreenSize() / 2.f;
    struct {
        const char* what;
        std::function<void()> press;
    } ways[] = {
        {"mouse", [&] { Input::Click(middle); }},
        {"finger", [&] { Input::TouchDown(1, middle), Input::TouchUp(1); }},
        {"Enter", [&] { Input::PressKey(Key::Enter); }},
        {"A", [&] { Input::PressControl("pad:South"); }},
    };
    for (const auto& way : ways) {
        window->SetActive(true);
        Ui::LetSettle(window);
        Frame();
        The<Button>("C/Window/OK")->Select();
        // A step of zero switches to playing by keys without moving the choice away from OK.
        Ui::Step(Vec2(0));
        // Ten presses four frames apart cover forty frames, and all of them must be refused.
        for (int i = 0; i < 10; ++i) {
            way.press();
            Frame(4);
        }
        EXPECT_FALSE(pressed->IsActiveSelf()) << way.what << " too soon, and again and again";
        // After twenty more frames without a press, a single one is accepted.
        Frame(20);
        The<Button>("C/Window/OK")->Select();
        Ui::Step(Vec2(0));
        way.press();
        Frame(4);
        EXPECT_TRUE(pressed->IsActiveSelf()) << way.what << " after a moment";
        // OK toggles, so the object has to be off and the window closed before the next device has
        // its turn.
        pressed->SetActive(false);
        window->SetActive(false);
        Frame();
    }
}

// onChanged reports the index of the option, counted from 0, and the label shows its text.
TEST_F(ControlsTest, DropdownOpensChoosesAndCloses) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"name": "Elsewhere", "Rect": {"anchor": "TopLeft"}, "Image": {}},
      {"template": "ui/dropdown", "name": "D", "Dropdown": {"options": ["one", "two", "three"]}}]}])");
    Frame();
    Ref<Dropdown> dropdown = The<Dropdown>("C/D");
    EXPECT_EQ(dropdown->label->text, "one");
    int told = -1;
    dropdown->onChanged.Add(dropdown.Get(), [&](int value) { told = value; });
    EXPECT_TRUE(Ui::Tap(Find("C/D")));
    Frame();
    ASSERT_TRUE(dropdown->IsOpen());
    Ref<Object> content = Find("C/D/List/Content");
    // Three options give four children. The options begin at child 1, so child 3 is option 2,
    // "three".
    ASSERT_EQ(content->ChildCount(), 4);
    EXPECT_TRUE(Ui::Tap(content->Child(3)));
    EXPECT_FALSE(dropdown->IsOpen());
    EXPECT_EQ(told, 2);
    EXPECT_EQ(dropdown->label->text, "three");

    // A tap elsewhere closes the open list.
    EXPECT_TRUE(Ui::Tap(Find("C/D")));
    EXPECT_TRUE(Ui::Tap(Find("C/Elsewhere")));
    EXPECT_FALSE(dropdown->IsOpen());

    // By keys: the list opens at the chosen entry, and Escape closes only the list.
    dropdown->Select();
    EXPECT_TRUE(Ui::Submit());
    Frame();
    // The list opened at "three", index 2, so one step up and a submit choose index 1.
    EXPECT_TRUE(Ui::Step({0, 1}));
    EXPECT_TRUE(Ui::Submit());
    EXPECT_EQ(told, 1);
    EXPECT_TRUE(dropdown->IsSelected());
    // The selection went back to the dropdown after the choice, so the next submit opens the list
    // again for Escape to close.
    EXPECT_TRUE(Ui::Submit());
    Input::PressKey(Key::Escape);
    Frame(2);
    EXPECT_FALSE(dropdown->IsOpen());
}

TEST_F(ControlsTest, TextFieldTakesWhatIsTyped) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"template": "ui/text-field", "name": "F", "TextField": {"mostLetters": 6}},
      {"template": "ui/text-field", "name": "N", "Rect": {"position": [0, 200]}, "TextField": {"kind": "WholeNumber"}}]}])");
    Frame();
    Ref<TextField> field = The<TextField>("C/F");
    std::string submitted;
    field->onSubmitted.Add(field.Get(), [&](std::string text) { submitted = text; });
    EXPECT_TRUE(Ui::Tap(Find("C/F")));
    EXPECT_TRUE(Input::IsTyping());
    // mostLetters counts letters and not bytes: six Cyrillic letters are kept, although they take
    // twelve bytes in UTF-8.
    Input::TypeText("Привет, мир");
    Frame(2);
    EXPECT_EQ(field->text, "Привет");
    Input::PressKey(Key::Backspace);
    Frame(3);
    // Home puts the caret in front, so "<" lands before the five letters that Backspace left.
    Input::PressKey(Key::Home);
    Frame(3);
    Input::TypeText("<");
    Frame(2);
    EXPECT_EQ(field->text, "<Приве");
    EXPECT_FALSE(Find("C/F/Area/Placeholder")->IsActiveSelf());
    Input::PressKey(Key::Enter);
    Frame(3);
    EXPECT_EQ(submitted, "<Приве");
    EXPECT_FALSE(Input::IsTyping());

    Ui::Step(Vec2(0));  // by keys
    Input::PressKey(Key::Enter);
    Frame(3);
    Input::PressKey(Key::Backspace);
    Frame(3);
    EXPECT_EQ(field->text, "<Прив") << "Enter on it begins to type";

    EXPECT_TRUE(Ui::Tap(Find("C/N")));
    // A whole number keeps its digits and a minus at the very front. The letters, the point and
    // the second minus are dropped, which leaves "-123".
    Input::TypeText("a-1.2b-3");
    Frame(2);
    EXPECT_EQ(The<TextField>("C/N")->text, "-123");
    // The press alone ends the typing, before any release or frame.
    Ui::PointerDown(0, {1, 1});
    EXPECT_FALSE(Input::IsTyping()) << "a press elsewhere ends it";
}

// The slider is 252 wide, so x = 126 is its middle and gives 5 of 10. A finger far past the right
// end holds it at 10.
TEST_F(ControlsTest, SliderFollowsFingerAndKeys) {
    Build(R"([{"name": "C", "Canvas": {}, "children": [
      {"template": "ui/slider", "name": "S", "Rect": {"anchor": "BottomLeft", "size": [252, 60]}, "Slider": {"most": 10, "wholeNumbers": true}}]}])");
    Frame();
    Ref<Slider> slider = The<Slider>("C/S");
    Ui::PointerDown(0, {126, 30});
    EXPECT_EQ(slider->value, 5);
    Ui::PointerMove(0, {5000, 30});
    EXPECT_EQ(slider->value, 10);
    Ui::PointerUp(0, {5000, 30});
    Frame();
    // The handle stops at 226, 26 short of the right edge, and so stays inside the slider.
    EXPECT_NEAR(slider->handle->WorldCenter().x, 226, 0.1f);
    slider->Select();
    // At 10 the step to the right changes nothing, and the step to the left then gives 9. If the
    // value went past its end unseen, the result would be 10.
    Ui::Step({1, 0});
    Ui::Step({-1, 0});
    EXPECT_EQ(slider->value, 9);
}
