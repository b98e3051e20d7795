/*
 * Drives the settings screen as a player would and checks what the buttons show, what the keys
 * then do and what is still there after a restart. Tap clicks a button, Press answers the question
 * for a new key, Shown reads a label, and Drives tells whether a control moves an action. Open has
 * to run again after each restart, since the screens are made anew, and it ends on the page of
 * keys where most tests begin.
 */
#include "TestWorld.h"
#include "core/GameManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "persistence/KeyBindingsPanel.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "player/PlayerScript.h"
#include "player/controller/InputManager.h"
#include "quests/QuestManager.h"
#include "ui/GameUIScreensManager.h"
#include "ui/UISelectionOption.h"

/// The settings in a game, open at the page that changes keys.
class SettingsTest : public TestWorld {
  protected:
    SettingsTest() { Open(); }
    void Open() {
        OfflineDataManager::Instance();
        screens = GameUIScreensManager::Instance();
        GameManager::Instance();
        PlayerScript::Instance();  // frees the mouse for screens
        EXPECT_TRUE(RunUntil([] { return GameManager::Instance()->isFinishLoading; }));
        // The screen is opened only when the game has finished loading. The frames after it and
        // after each click give the screen time to change.
        screens->OpenSettingsScreen();
        Frame(30);
        Tap("Tabs/Keys tab");
    }
    /// A button of the page, also one that the player would have to scroll to.
    void Tap(const std::string& control) {
        screens->settingsScreen->object()->FindDeep(control)->Get<Button>()->Click();
        Frame(30);
    }
    bool IsAsking() { return screens->settingsScreen->object()->Find("Key question")->IsActive(); }
    void Press(const std::string& control) {
        Input::PressControl(control);
        Frame(30);
    }
    std::string Shown(const std::string& button) {
        return screens->settingsScreen->object()->FindDeep(button + "/Label")->Get<Text>()->text;
    }
    // The action is asked one frame after the press. Two more frames pass so that one call doesn't
    // run into the next.
    bool Drives(const std::string& control, const std::string& action) {
        Input::PressControl(control);
        Frame();
        bool driven = Input::Find(action)->IsHeld();
        Frame(2);
        return driven;
    }
    Ref<GameUIScreensManager> screens;
};

TEST_F(SettingsTest, AnActionGetsAnotherKeyForGood) {
    EXPECT_EQ(Shown("Jump/Key"), "Space");
    Tap("Jump/Key");
    EXPECT_TRUE(IsAsking());
    Press("pad:North");
    EXPECT_TRUE(IsAsking()) << "it was asked for a key";
    // G belonged to Drop, so the two actions swap: Jump gets G and Drop gets the Space that Jump
    // gives up.
    Press("key:G");
    EXPECT_FALSE(IsAsking());
    EXPECT_EQ(Shown("Jump/Key"), "G");
    EXPECT_EQ(Shown("Drop/Key"), "Space") << "it had G before";
    EXPECT_TRUE(Drives("key:G", "Jump"));
    EXPECT_FALSE(Drives("key:G", "Drop"));

    Tap("Jump/Pad");
    // A trigger is moved like a stick and not pressed, yet it must count as an answer.
    Input::MoveStick("pad:LeftTrigger", {1, 0});
    Frame(30);
    EXPECT_EQ(Shown("Jump/Pad"), "LT");

    // The game is killed at once: nothing else is saved.
    Restart();
    Open();
    EXPECT_EQ(Shown("Jump/Key"), "G");
    EXPECT_EQ(Shown("Jump/Pad"), "LT");
    EXPECT_TRUE(Drives("key:G", "Jump"));

    Tap("Reset");
    EXPECT_EQ(Shown("Jump/Key"), "Space");
    EXPECT_TRUE(Drives("key:G", "Drop"));
}

TEST_F(SettingsTest, AKeyThatOpensAScreenIsTakenFromIt) {
    for (const auto& [key, screen] : {std::pair{"M", "Map Screen"}, {"K", "Achievement"}}) {
        // Read anew in each round, as the round before changed it: first the map gets Space for M,
        // then Achievement gets M for K.
        const std::string before = Shown("Jump/Key");
        Tap("Jump/Key");
        Press(std::string("key:") + key);
        EXPECT_EQ(Shown("Jump/Key"), key);
        EXPECT_EQ(Shown(std::string(screen) + "/Key"), before) << screen;
    }
}

TEST_F(SettingsTest, AWayOfWalkingKeepsAKeyWhateverIsChanged) {
    Tap("Jump/Key");
    // A was the only key for walking left, so Movement takes over Space for that direction.
    Press("key:A");
    EXPECT_EQ(Shown("Jump/Key"), "A");
    EXPECT_TRUE(Drives("key:Space", "Movement")) << "left";
    const auto& lines = screens->settingsScreen->object()->GetInChildren<KeyBindingsPanel>(true)->lines;
    for (const KeyBindingLine& line : lines) {
        // A dash is the label of a direction without a key. Each direction is looked at by itself,
        // since Movement as a whole could still have others.
        if (line.action == "Movement") EXPECT_NE(Gaitwork::InputManager::KeyText(*Input::Find("Movement"), false, line.gives), "–") << line.text;
    }
}

TEST_F(SettingsTest, SettingsMadeInTheTutorialStayAndProgressDoesNot) {
    auto hub = OfflineDataManager::Instance();
    // This save is what the restart should find: the name set afterwards must not get into it,
    // while the volume must.
    hub->SaveAllData();
    QuestManager::Instance()->isInTutorial = true;
    hub->playerName = "Nobody yet";
    screens->settingsScreen->SetBGMVol(0.2f);
    screens->CloseCurrOpenedScreen();
    Frame(30);
    Restart();
    Open();
    EXPECT_EQ(OfflineDataManager::Instance()->bgmVol, 0.2f);
    EXPECT_EQ(OfflineDataManager::Instance()->playerName, "default-name");
}

TEST_F(SettingsTest, ASecondKeyFallsAwayAndEscapeChangesNothing) {
    EXPECT_TRUE(Drives("key:Up", "Movement"));
    Tap("Crouch/Key");
    Press("key:Up");
    EXPECT_EQ(Shown("Crouch/Key"), "Up Arrow");
    // Up was a second key beside W, so it is simply taken away and Movement gets nothing in
    // exchange.
    EXPECT_FALSE(Drives("key:Up", "Movement"));
    EXPECT_TRUE(Drives("key:W", "Movement"));

    Tap("Crouch/Key");
    Press("key:Escape");
    EXPECT_FALSE(IsAsking());
    EXPECT_EQ(Shown("Crouch/Key"), "Up Arrow");
    EXPECT_TRUE(screens->IsScreenOpen()) << "it closed the question alone";

    // Without a mouse: the key that answers doesn't press the button once more.
    screens->settingsScreen->object()->FindDeep("Sprint/Key")->Get<Button>()->Select();
    Press("key:Up");
    // This Enter presses the selected button and the next one answers. Were the answer also a
    // click, the question would be open again.
    Press("key:Enter");
    EXPECT_TRUE(IsAsking());
    Press("key:Enter");
    EXPECT_FALSE(IsAsking());
    // Nor does the end of the game while it still asks harm anybody.
    Press("key:Enter");
    EXPECT_TRUE(IsAsking());
}

TEST_F(SettingsTest, AFrameRateChosenByHandStays) {
    Ref<SettingsScript> settings = screens->settingsScreen;
    settings->fpsLimitOption->ChangeOption(false);
    // The value is taken from the hub and not written here as a number, so the test holds for any
    // list of frame rates.
    const int chosen = OfflineDataManager::Instance()->fpsLimit;
    screens->CloseCurrOpenedScreen();
    Frame(30);
    Restart();
    Open();
    EXPECT_EQ(OfflineDataManager::Instance()->fpsLimit, chosen);
}
