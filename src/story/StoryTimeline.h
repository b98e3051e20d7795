// A cutscene without the player: a template with a TimelinePlayer on its topmost object. The picture turns black, the
// player and whatever must not be seen go, the copy plays with its own cameras and actors, and all is as before.
//
//     {"name": "Timeline Q8", "StoryTimeline": {"timeline": "stories/timelines/masked-man", "onFinished": [...]}}
//     {"on": "Timeline Q8", "do": "StoryTimeline.Play"}
//
// Its places are those of this component's object. Without a template the picture turns black once, and it is finished.
#pragma once

#include "characters/PersonHold.h"
#include "core/MusicHold.h"
#include "core/objects/ObjectsToActivateDeactivate.h"
#include "player/PlayerHold.h"

using namespace engine;

class StoryTimeline : public Component {
    COMPONENT(StoryTimeline, Component);

  public:
    Asset<Template> timeline;
    std::string music;               ///< its own, until the end
    bool pausesMusic = false;        ///< silence, until the end
    bool musicGoesOn = false;        ///< after the end, until something else asks for music
    ObjectsToActivateDeactivate objectsDuring;
    std::vector<Ref<Object>> without;  ///< people who aren't to be seen in it; those whom its actors play are away anyway
    /// Two corners of a room that it needs: the player's things and guests in it aren't seen meanwhile.
    Vec3 clearsFrom{0}, clearsTo{0};
    Ref<Object> playerStandsThen;    ///< where they were, when not set
    Event<> onFinished;              ///< the picture is still black

    void Play();
    bool IsPlaying() const { return playing_ || waiting_.IsRunning(); }

  protected:
    void OnDestroyed() override;

  private:
    Routine PlayWhenLoaded();
    void Begin(float delay);  ///< seconds until it moves
    void TimelineFinished();
    void End();
    void SetCutscene(bool on);
    void ClearRoom();
    void FillRoom();
    Ref<Object> playing_;
    std::vector<PersonHold> away_;
    std::vector<Ref<Component>> unseen_;  ///< looks that are switched off
    RoutineHandle waiting_;
    PlayerHold picture_;
    MusicHold sound_;
};
