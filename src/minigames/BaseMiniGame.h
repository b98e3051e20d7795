// What all small games on the screen share: opening, a countdown, a score, an outcome for whoever started them,
// and the player's controls, which they take and give back.
//
//     bool Juggling::Call() {
//         if (!BaseMiniGame::Call()) return false;  // refused
//         ResetState(true);                         // the player's hands are ours
//         StartGame();
//         return true;
//     }
//
// A game is opened through MiniGameManager. It ends in one of two ways: ExitMiniGame reports the outcome, BackToGame
// just puts it away.
#pragma once

#include "engine/World.h"
#include "engine/render/Palette.h"
#include "minigames/Visit.h"
#include "player/ScreenKeysHold.h"
#include "world/achievements/AchievementData.h"

namespace engine {
class Slider;
class Text;
}  // namespace engine
class ScoreCounterMiniGame;
using namespace engine;

ENUM(MiniGameType, Tap = 0, Wrench = 1, Gym = 2, MatchCard = 3, BlackJack = 4, Casiyes = 5, CutTheBomb = 6,
     Mathertainment = 7);

class BaseMiniGame : public Component {
    COMPONENT(BaseMiniGame, Component);

  public:
    CLASS_ENUM(MiniGameState, NONE = 0, START = 1, GAME = 2, END = 3);
    CLASS_ENUM(MiniGameResult, NONE = 0, PERFECT = 1, SUCCESS = 2, FAILED = 3, CANCELLED = 4);

    MiniGameType miniGameType = MiniGameType::Tap;
    AchievementGroup group = AchievementGroup::NONE;  ///< counts a game that was won
    Ref<ScoreCounterMiniGame> scoreCounter;           ///< may be absent
    std::vector<Ref<Object>> uiObject;                ///< shown from the first

    // --- the countdown; without a text there is none
    Ref<Text> timerTxt;
    Ref<Slider> timerSlider;
    std::string formatTime = "00.00";
    Paint timerColor{0, 0, 0, 1};
    Paint timerUpColor{1, 0, 0, 1};  ///< in the last 5 seconds

    // --- running state
    MiniGameState miniGameState = MiniGameState::NONE;
    MiniGameResult miniGameResult = MiniGameResult::NONE;
    bool isActive = false;
    float timer = 0;          ///< seconds left
    bool timeEnd = false;     ///< the countdown has ended this round
    bool forceClose = false;  ///< the casino closed it: no further round begins
    bool firstStart = false;  ///< this round's start button was pressed

    virtual void Init();
    /// Opens it. False, and nothing else happens, while the tutorial runs.
    virtual bool Call();
    /// Takes the player's controls, or gives them back.
    virtual void ResetState(bool isPlayerOnMiniGame);
    virtual void CheckScore() {}
    virtual void SetValueScore(float) {}  ///< points for one good move
    virtual void SetMaxScore(int) {}      ///< points to reach
    virtual void SetSpeed(float) {}
    virtual void StartState();            ///< play begins in a moment
    virtual void EndState();
    virtual void StartGame() {}
    virtual void EndGame() {}             ///< also called by the countdown
    virtual void ExitMiniGame();          ///< tells the one who started it
    virtual void BackToGame() {}

    /// What becomes of the outcome; an empty one leaves the one before.
    void SetEvent(std::function<void()> perfect, std::function<void()> success, std::function<void()> failed,
                  std::function<void()> cancelled);
    void InitTime(float seconds);
    static std::string FloatToTime(float toConvert, const std::string& format);
    void TimeDeplete();  ///< one frame of the countdown
    void IncreaseScore(float value);
    void AddAchievement();
    static void TellLost();

    std::function<void()> OnPerfect, OnSuccess, OnFailed, OnCancelled;

  protected:
    BaseMiniGame() = default;
    void OnCreated() override;
    void OnUpdate() override;

    virtual void Play() {}  ///< each frame while it is active
    /// The player can't go on, dead for instance.
    virtual void Abandon();
    /// Hides it. Whatever was to happen later no longer does.
    void Close();
    void EndVisit();  ///< the same, for a game that hides itself
    void Later(float seconds, std::function<void()> step) { visit_.Later(seconds, std::move(step)); }
    void BehindFade(float seconds, std::function<void()> inTheDark, std::function<void()> whenClear = {}) {
        visit_.BehindFade(seconds, std::move(inTheDark), std::move(whenClear));
    }
    bool WantsToLeave() const;  ///< the key for it was pressed, and nothing lies over the game

  private:
    void UpdateTimer();

    PlayerHold hold_;
    std::optional<ScreenKeysHold> keys_;  ///< as long as the player is in the game
    bool isReady_ = false;
    Visit visit_{this};  ///< from each opening to its closing
};
