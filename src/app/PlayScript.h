// A player made of lines: plays the game step by step, to look at it, or to try something again and again.
//
//     wait 1
//     tap Menu/Play
//     until Hud active
//     hold Movement 0 1
//     wait 2
//     screenshot shots/street.png
//
// Steps stand one to a line, or are parted by semicolons; a line beginning with # is skipped. Names with
// spaces are put in double quotes. `Help()` lists all steps. A step that can't be done ends the script.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Math.h"
#include "engine/Ref.h"

namespace engine {

class Camera;
class Canvas;
class Object;
namespace survey {
class Plan;
}

class PlayScript {
  public:
    /// Says what is wrong with each bad line, and answers false.
    bool Add(const std::string& text, const std::string& name);

    // Around each frame of the world.
    void BeforeFrame();
    void AfterFrame();

    bool IsEmpty() const { return steps_.empty(); }
    bool HasEnded() const { return next_ >= steps_.size() && !IsWaiting(); }
    bool HasFailed() const { return failed_; }
    /// For somebody who types on after a step went wrong.
    void Forgive() { failed_ = false; }
    static std::string Help();

  private:
    using Words = std::vector<std::string>;
    struct Kind;
    struct Step {
        const Kind* kind;
        Words words;        ///< without the step's own name
        std::string place;  ///< for complaints
        Words condition;    ///< passed over when this doesn't hold
    };
    static const std::vector<Kind>& Kinds();
    bool IsWaiting() const { return framesToWait_ > 0 || waitUntil_ > 0 || facing_ || finger_ || !screenshot_.empty(); }
    /// All answer an empty text, or what went wrong.
    std::string Do(const Step& step);
    std::string Look(const Words& words);
    std::string Face(const Words& words);
    void Turn();
    void StopTurning();
    void FindWay();
    void MoveFinger();
    std::string Put(const Words& words);
    std::string Call(const Words& words, bool set);
    std::string Check(const Words& words) const;
    std::string PrintTree(const Words& words) const;
    void WatchPace();
    void Fail(const Step& step, const std::string& why);

    std::vector<Step> steps_;
    size_t next_ = 0;
    bool failed_ = false;
    float slow_ = 0;           ///< milliseconds; frames that take longer are printed, 0: none
    double frameBegan_ = 0, workBegan_ = 0;  ///< milliseconds by the clock, and of work by the game's own thread
    int framesToWait_ = 0;
    double waitUntil_ = 0;     ///< real seconds of the world; 0: not waiting
    double giveUpAt_ = 0;      ///< of an `until` or a way
    double patience_ = 30;     ///< real seconds that an `until` waits
    std::optional<Vec3> facing_;  ///< where the game's own view is being turned to
    bool walking_ = false;        ///< there, too
    std::vector<Vec3> corners_;   ///< of the way there, the next one last
    Vec3 reached_{0};             ///< on the way,
    double reachedAt_ = 0;        ///< and when
    int steady_ = 0;           ///< frames for which it has looked there
    struct Finger {
        Vec2 from, to;
        double began, until;  ///< real seconds of the world
    };
    std::optional<Finger> finger_;  ///< on the screen, for `drag`
    std::string screenshot_;   ///< to be taken after this frame
    std::shared_ptr<survey::Plan> plan_;  ///< the screenshot is one of these
    std::vector<std::string> actionsForOneFrame_;
    Ref<Object> eye_;          ///< the camera of `at`
    std::vector<Ref<Canvas>> hidden_;  ///< by `screens off`
    Ref<Camera> games_;        ///< the one that it stands in for
};

}  // namespace engine
