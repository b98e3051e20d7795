/*
 * Plays a timeline by computing the scene from the time alone. Begin merges sounds and signals
 * into one sorted list and moves to time 0; each update and Skip then go through MoveTo, which
 * sets activity, camera and clips for that moment and fires the cues that have come due. Because
 * only the cues depend on what was passed on the way, a jump to the end leaves the same scene as
 * playing through. Signal handlers may call back into the player, so MoveTo checks after each cue
 * that its run still goes on.
 */
#include "engine/animation/TimelinePlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/World.h"
#include "engine/animation/Animator.h"
#include "engine/animation/CameraBrain.h"

namespace engine {

DESCRIBE(ActivityTrack) { FIELDS(on, spans); }
DESCRIBE(TimelineClip) { FIELDS(at, clip, length, blend, speed); }
DESCRIBE(ClipTrack) { FIELDS(on, clips); }
DESCRIBE(CameraCut) { FIELDS(at, camera, blend); }
DESCRIBE(SoundCue) { FIELDS(at, sound); }
DESCRIBE(TimelineSignal) { FIELDS(at, signal, always); }
DESCRIBE(Timeline) { FIELDS(length, activity, clips, cameras, sounds, signals); }
DESCRIBE(TimelinePlayer) {
    FIELDS(timeline, playOnStart, realTime, bindings, signals, onFinished);
    OPERATIONS(Play, Pause, Skip);
}

// Sounds and signals share one type so that a single index can walk both in order of time.
struct TimelinePlayer::Cue {
    float at;
    bool isSound;
    std::string name;
    bool always;
};

// A binding wins over a path, even when the object it holds is gone; there is no second search
// then. An empty name without a binding means the player's own object.
Ref<Object> TimelinePlayer::FindActor(const std::string& name) const {
    if (auto bound = bindings.find(name); bound != bindings.end()) return bound->second;
    return name.empty() ? Ref<Object>(object()) : object()->Find(name);
}

Event<std::string>& TimelinePlayer::OnSound() {
    static PerWorld<Event<std::string>> sounds;
    return *sounds;
}

void TimelinePlayer::OnStarted() {
    // A player that was begun earlier is left as it is, so one already paused or finished does not
    // start up here.
    if (playOnStart && !begun_) Play();
}

void TimelinePlayer::Play() {
    if (!timeline) return log::Error("{}: a timeline player without a timeline", object()->PathName());
    playing_ = true;
    // After a pause neither condition holds, and the next update goes on from the old time. After
    // the end it starts over.
    if (!begun_ || finished_) Begin();
}

void TimelinePlayer::Pause() { playing_ = false; }

void TimelinePlayer::Begin() {
    // Tells a MoveTo that is still firing cues that its list has been replaced.
    ++run_;
    begun_ = true;
    finished_ = false;
    now_ = 0;
    cut_ = nullptr;
    cues_.clear();
    nextCue_ = 0;
    for (const SoundCue& sound : timeline->sounds) cues_.push_back(std::make_shared<Cue>(Cue{sound.at, true, sound.sound, false}));
    for (const TimelineSignal& signal : timeline->signals) {
        cues_.push_back(std::make_shared<Cue>(Cue{signal.at, false, signal.signal, signal.always}));
        if (!signals.contains(signal.signal)) {
            log::Error("{}: nothing is bound to the timeline's signal \"{}\"", object()->PathName(), signal.signal);
        }
    }
    // Stable, so cues of the same moment keep the order in which they were added: sounds first,
    // then signals as listed.
    std::stable_sort(cues_.begin(), cues_.end(), [](auto& a, auto& b) { return a->at < b->at; });
    // Marks the last signal in time, not the last in the asset's list, so that Skip can't leave it
    // out. Sounds behind it don't count.
    for (size_t i = cues_.size(); i-- > 0;) {
        if (cues_[i]->isSound) continue;
        cues_[i]->always = true;
        break;
    }
    MoveTo(0, false);
}

void TimelinePlayer::Skip() {
    // Play fires the cues at time 0 as usual, and a handler there may already finish the timeline,
    // hence the second check.
    if (!begun_) Play();
    if (begun_ && !finished_) MoveTo(timeline->length, true);
}

void TimelinePlayer::OnUpdate() {
    if (!playing_ || finished_) return;
    MoveTo(now_ + (realTime ? Time::RealDelta() : Time::Delta()), false);
}

void TimelinePlayer::MoveTo(float time, bool skipping) {
    const std::shared_ptr<Timeline> played = timeline.Shared();  // a signal may change the field
    bool ends = time >= played->length;
    now_ = std::min(time, played->length);
    for (const ActivityTrack& track : played->activity) {
        Ref<Object> actor = FindActor(track.on);
        if (!actor) {
            log::Error("{}: the timeline has nobody called \"{}\"", object()->PathName(), track.on);
            continue;
        }
        bool active = false;
        // The start counts and the end does not: a span from 2 to 5 is on at 2 and off at 5. In a
        // timeline of 10 seconds a span from 8 to 10 is still on at 10, through the last
        // condition.
        for (Vec2 span : track.spans) active |= now_ >= span.x && (now_ < span.y || (ends && span.y >= played->length));
        if (actor->IsActiveSelf() != active) actor->SetActive(active);
    }
    const CameraCut* cut = nullptr;
    for (const CameraCut& one : played->cameras) {
        // The latest cut that has been reached; of two at the same time the later in the list.
        if (one.at <= now_ && (!cut || one.at >= cut->at)) cut = &one;
    }
    // Each cut takes effect once, so a camera switched by other code in between is not forced back
    // every frame.
    if (cut && cut != cut_) {
        cut_ = cut;
        Ref<Object> before = camera_;
        camera_ = cut->camera.empty() ? nullptr : FindActor(cut->camera);
        if (!camera_ && !cut->camera.empty()) log::Error("{}: the timeline has no camera \"{}\"", object()->PathName(), cut->camera);
        if (camera_ != before) {
            // The brains must know the blend time before the cameras change. The new camera goes
            // on before the old one goes off, so a switch between two leaves no gap.
            for (const Ref<CameraBrain>& brain : World::Current().FindAll<CameraBrain>()) brain->BlendNextIn(cut->blend);
            if (camera_) camera_->SetActive(true);
            if (before) before->SetActive(false);
        }
    }
    ShowClips();

    // Whoever hears a signal may skip, start over or destroy the player.
    int run = run_;
    // At the end everything left is due, also cues timed beyond it.
    while (IsAlive() && run == run_ && nextCue_ < cues_.size() && (ends || cues_[nextCue_]->at <= now_)) {
        // The copy keeps the cue alive if a handler starts over and clears the list. The index
        // moves on first, so a handler that calls Skip continues behind this cue instead of firing
        // it again.
        std::shared_ptr<Cue> cue = cues_[nextCue_++];
        if (skipping && !cue->always) continue;
        if (cue->isSound) {
            OnSound().Raise(cue->name);
        } else if (auto signal = signals.find(cue->name); signal != signals.end()) {
            signal->second.Raise();
        }
    }
    // If a handler skipped to the end, the inner call has already reported it, and onFinished is
    // not raised twice.
    if (!ends || finished_ || !IsAlive() || run != run_) return;
    // Set before the event, so that a handler can call Play and begin a new run.
    finished_ = true;
    playing_ = false;
    onFinished();
}

void TimelinePlayer::ShowClips() const {
    for (const ClipTrack& track : timeline->clips) {
        Ref<Object> actor = FindActor(track.on);
        if (!actor) {
            log::Error("{}: the timeline has nobody called \"{}\"", object()->PathName(), track.on);
            continue;
        }
        Ref<Animator> animator = actor->GetOrAdd<Animator>();
        for (size_t i = 0; i < track.clips.size(); ++i) {
            const TimelineClip& one = track.clips[i];
            // For the last clip this lies beyond the timeline's end, so without a length of its
            // own it never begins to fade.
            float next = i + 1 < track.clips.size() ? track.clips[i + 1].at : timeline->length + 1;
            float end = one.length > 0 ? std::min(one.at + one.length, next) : next;
            // It stays below the one after it until that has blended in, and fades out where nothing follows.
            bool followed = i + 1 < track.clips.size() && end >= next;
            // With A at 0 and B at 3 blending for 0.5, A keeps full weight until 3.5 while B rises
            // over it. A last clip from 4 to 6 with a blend of 0.5 fades out by itself and has
            // weight 0.5 at 6.25.
            float fade = followed ? track.clips[i + 1].blend : one.blend;
            if (now_ < one.at || now_ >= end + fade || !one.clip) continue;
            float weight = one.blend > 0 ? std::min(1.f, (now_ - one.at) / one.blend) : 1;
            if (!followed && now_ > end && fade > 0) weight *= 1 - (now_ - end) / fade;
            float seconds = (now_ - one.at) * one.speed;
            if (one.clip->loop) seconds = std::fmod(seconds, one.clip->length);
            animator->Show(one.clip.Shared(), seconds, weight);
        }
    }
}

}  // namespace engine
