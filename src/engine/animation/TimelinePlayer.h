// Plays a cutscene on objects of the scene.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/Component.h"
#include "engine/animation/Timeline.h"

namespace engine {

class TimelinePlayer : public Component {
    COMPONENT(TimelinePlayer, Component);

  public:
    Asset<Timeline> timeline;
    bool playOnStart = true;
    bool realTime = false;
    std::map<std::string, Ref<Object>> bindings;  ///< who the tracks are about
    std::map<std::string, Event<>> signals;       ///< what the signals do
    Event<> onFinished;

    void Play();   ///< from the start, or on after a pause
    void Pause();
    /// To the end at once: everything is as if it had been played, but only signals that must fire do.
    /// The last signal always fires, and exactly once for each time that the timeline is played.
    void Skip();
    bool IsPlaying() const { return playing_; }
    float Now() const { return now_; }  ///< seconds since its start
    /// The sounds of all timelines, when they are due: whoever plays sounds by name listens.
    static Event<std::string>& OnSound();

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void Begin();
    void MoveTo(float time, bool skipping);
    void ShowClips() const;
    Ref<Object> FindActor(const std::string& name) const;

    struct Cue;  ///< a sound or a signal, in the order they come
    std::vector<std::shared_ptr<Cue>> cues_;
    size_t nextCue_ = 0;
    int run_ = 0;  ///< how often it was begun
    bool playing_ = false;
    bool begun_ = false;
    bool finished_ = false;
    float now_ = 0;
    const CameraCut* cut_ = nullptr;
    Ref<Object> camera_;
};

}  // namespace engine
