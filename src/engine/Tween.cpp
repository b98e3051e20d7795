/*
 * Changes values over time by keeping a list of running tweens in the current world's state. The
 * starting functions wrap their work in closures, one that runs once when the tween begins and one
 * that gets an eased share at each step, and Start stores them under a new id. The handle returned
 * holds just that id, so the chained setters look the tween up again through Find. RunTweens
 * advances the list; cancelling or ending merely marks an entry, until the closing sweep removes
 * it.
 */
#include "engine/Tween.h"

#include <algorithm>
#include <cmath>

#include "engine/Looks.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/WorldState.h"

namespace engine {

namespace {

// Four parabolas of equal steepness, each reaching 1 where the next takes over. The first gets
// there at 1 / 2.75, as 7.5625 is 2.75 squared; the second sinks to 0.75 at 1.5 / 2.75.
float OutBounce(float t) {
    if (t < 1 / 2.75f) return 7.5625f * t * t;
    if (t < 2 / 2.75f) return t -= 1.5f / 2.75f, 7.5625f * t * t + 0.75f;
    if (t < 2.5f / 2.75f) return t -= 2.25f / 2.75f, 7.5625f * t * t + 0.9375f;
    return t -= 2.625f / 2.75f, 7.5625f * t * t + 0.984375f;
}

/// The ease-in form of each family.
float In(int family, float t) {
    switch (family) {
        case 0: return t * t;
        case 1: return t * t * t;
        case 2: return t * t * t * t;
        case 3: return t * t * t * t * t;
        case 4: return 1 - std::cos(t * kPi / 2);
        case 5: return t <= 0 ? 0 : std::pow(2.f, 10 * (t - 1));
        case 6: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
        case 7: return 1 - OutBounce(1 - t);
        case 8: return t * t * (2.70158f * t - 1.70158f);
        default:
            if (t <= 0 || t >= 1) return t;
            return -std::pow(2.f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f);
    }
}

}  // namespace

float Ease(Easing easing, float t) {
    switch (easing) {
        case Easing::Linear: return t;
        case Easing::Spring: {
            t = std::clamp(t, 0.f, 1.f);
            float s = std::sin(t * kPi * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f) + t;
            return s * (1 + 1.2f * (1 - t));
        }
        case Easing::Shake: return (1 - t) * std::sin(t * 10 * kPi);   // swings about the start and ends there
        // Starts and ends at 0, so a move eased this way comes back to where it began. The end is
        // pinned since the fading wave isn't quite 0 there.
        case Easing::Punch: return t >= 1 ? 0 : std::pow(2.f, -10 * t) * std::sin(t * 2 * kPi / 0.3f);
        default: break;
    }
    // Relies on the order of the enum: Linear is 0 and the families follow in threes. OutCubic is
    // 5, so index 4, family 1, remainder 1, and t = 0.5 gives 1 - 0.125 = 0.875.
    int index = int(easing) - int(Easing::InQuad);
    // Families from bounce on are declared in the same order of in, out and in-out.
    int family = index / 3;
    switch (index % 3) {
        case 0: return In(family, t);
        case 1: return 1 - In(family, 1 - t);
        default: return t < 0.5f ? In(family, 2 * t) / 2 : 1 - In(family, 2 - 2 * t) / 2;
    }
}

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    if (time <= keys.front().time) return keys.front().value;
    if (time >= keys.back().time) return keys.back().value;
    // Needs keys sorted by time. The search can't run past the end, since the last key is known to
    // lie after the time asked for.
    size_t next = 1;
    while (keys[next].time < time) ++next;
    const Key &a = keys[next - 1], &b = keys[next];
    float length = b.time - a.time;
    if (length <= 0) return b.value;
    float t = (time - a.time) / length, t2 = t * t, t3 = t2 * t;
    // Slopes are per unit of time while t runs 0..1, so they are scaled by the length. From value
    // 0 at time 0 to value 10 at time 2 with flat tangents, time 1 gives 5.
    return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * length * a.out + (3 * t2 - 2 * t3) * b.value +
           (t3 - t2) * length * b.in;
}

Curve Curve::Linear(float t0, float v0, float t1, float v1) {
    float slope = t1 > t0 ? (v1 - v0) / (t1 - t0) : 0;
    return {{{t0, v0, slope, slope}, {t1, v1, slope, slope}}};
}

Tween Tween::Start(Ref<Object> object, bool tied, float duration, std::function<void()> begin,
                   std::function<void(float)> step) {
    World::State& state = *World::Current().state_;
    auto tween = std::make_unique<RunningTween>();
    tween->id = ++state.lastTween;
    tween->object = object;
    tween->tied = tied;
    tween->duration = duration;
    tween->begin = std::move(begin);
    tween->step = std::move(step);
    tween->bornInFrame = state.frame;
    // The map holds bare pointers. They stay good while the list grows, because the list owns each
    // tween through a unique_ptr and moves just that.
    state.tweenById[tween->id] = tween.get();
    state.tweens.push_back(std::move(tween));
    return Tween(state.lastTween);
}

/// Shares one start value between the beginning of a tween and its steps.
template <class V>
Tween Tween::FromPresent(Ref<Object> object, float duration, V to, std::function<V(Object&)> get,
                         std::function<void(Object&, V)> set) {
    // Both closures hold the same shared value: begin fills it once the delay is over, and step
    // reads it. An eased share outside 0..1 carries the result past its ends.
    auto from = std::make_shared<V>();
    return Start(
        object, true, duration, [object, from, get] { *from = get(*object); },
        [object, from, to, set](float share) { set(*object, *from + (to - *from) * share); });
}

Tween Tween::Move(Ref<Object> object, Vec3 to, float duration) {
    return FromPresent<Vec3>(
        object, duration, to, [](Object& o) { return o.Position(); }, [](Object& o, Vec3 v) { o.SetPosition(v); });
}
Tween Tween::MoveLocal(Ref<Object> object, Vec3 to, float duration) {
    return FromPresent<Vec3>(
        object, duration, to, [](Object& o) { return o.LocalPosition(); },
        [](Object& o, Vec3 v) { o.SetLocalPosition(v); });
}
Tween Tween::MoveAnchored(Ref<Object> object, Vec2 to, float duration) {
    return FromPresent<Vec2>(
        object, duration, to, [](Object& o) { return o.Get<HasAnchoredPosition>()->GetAnchoredPosition(); },
        [](Object& o, Vec2 v) { o.Get<HasAnchoredPosition>()->SetAnchoredPosition(v); });
}
Tween Tween::Scale(Ref<Object> object, Vec3 to, float duration) {
    return FromPresent<Vec3>(
        object, duration, to, [](Object& o) { return o.LocalScale(); }, [](Object& o, Vec3 v) { o.SetLocalScale(v); });
}

// Tween::Start is private, so the members hand its address to this free function. slerp takes the
// shorter arc: from 0 to 350 degrees it turns back by 10.
static Tween Turn(Ref<Object> object, Quat to, float duration, bool world,
                  Tween (*start)(Ref<Object>, bool, float, std::function<void()>, std::function<void(float)>)) {
    auto from = std::make_shared<Quat>();
    return start(
        object, true, duration, [=] { *from = world ? object->Rotation() : object->LocalRotation(); },
        [=](float share) {
            Quat now = glm::slerp(*from, to, share);
            world ? object->SetRotation(now) : object->SetLocalRotation(now);
        });
}
Tween Tween::Rotate(Ref<Object> object, Vec3 to, float duration) {
    return Turn(object, FromEuler(to), duration, true, &Tween::Start);
}
Tween Tween::RotateLocal(Ref<Object> object, Vec3 to, float duration) {
    return Turn(object, FromEuler(to), duration, false, &Tween::Start);
}

Tween Tween::Alpha(Ref<Object> object, float to, float duration) {
    return FromPresent<float>(
        object, duration, to,
        [](Object& o) {
            if (auto group = o.Get<HasGroupAlpha>()) return group->GetAlpha();
            return o.Get<HasColor>()->GetColor().a;
        },
        [](Object& o, float alpha) {
            if (auto group = o.Get<HasGroupAlpha>()) return group->SetAlpha(alpha);
            Ref<HasColor> look = o.Get<HasColor>();
            Color color = look->GetColor();
            color.a = alpha;
            look->SetColor(color);
        });
}

static Vec4 AsVector(Color c) { return {c.r, c.g, c.b, c.a}; }
static Color AsColor(Vec4 v) { return {v.r, v.g, v.b, v.a}; }

// A null tiedTo clears the tied flag; otherwise RunTweens would cancel the tween at once. There is
// no begin closure, as the start value is given here.
Tween Tween::Value(Ref<Object> tiedTo, float from, float to, float duration, std::function<void(float)> set) {
    return Start(tiedTo, bool(tiedTo), duration, {},
                 [=, set = std::move(set)](float share) { set(from + (to - from) * share); });
}
Tween Tween::Value(Ref<Object> tiedTo, Vec3 from, Vec3 to, float duration, std::function<void(Vec3)> set) {
    return Start(tiedTo, bool(tiedTo), duration, {},
                 [=, set = std::move(set)](float share) { set(from + (to - from) * share); });
}
Tween Tween::Value(Ref<Object> tiedTo, Color from, Color to, float duration, std::function<void(Color)> set) {
    Vec4 a = AsVector(from), b = AsVector(to);
    return Start(tiedTo, bool(tiedTo), duration, {},
                 [=, set = std::move(set)](float share) { set(AsColor(a + (b - a) * share)); });
}
Tween Tween::Later(float seconds, std::function<void()> call) {
    Tween tween = Start({}, false, seconds, {}, {});
    tween.Then(std::move(call));
    return tween;
}
Tween Tween::Later(Ref<Object> tiedTo, float seconds, std::function<void()> call) {
    // The tied flag is set even for a null object, and then RunTweens cancels the tween before the
    // call is made.
    Tween tween = Start(tiedTo, true, seconds, {}, {});
    tween.Then(std::move(call));
    return tween;
}

// Answers null once a tween has ended or been cancelled, even before the sweep removes it, so late
// calls on an old handle do nothing.
RunningTween* Tween::Find(int id) {
    if (!World::Exists()) return nullptr;
    auto& byId = World::Current().state_->tweenById;
    auto found = byId.find(id);
    return found == byId.end() || found->second->cancelled ? nullptr : found->second;
}

Tween& Tween::Ease(Easing easing) {
    if (RunningTween* tween = Find(id_)) tween->easing = easing;
    return *this;
}
Tween& Tween::Ease(const Curve& curve) {
    if (RunningTween* tween = Find(id_)) tween->curve = std::make_unique<Curve>(curve);
    return *this;
}
Tween& Tween::Delay(float seconds) {
    if (RunningTween* tween = Find(id_)) tween->delay = seconds;
    return *this;
}
Tween& Tween::RealTime(bool realTime) {
    if (RunningTween* tween = Find(id_)) tween->realTime = realTime;
    return *this;
}
Tween& Tween::PingPong(int times) {
    if (RunningTween* tween = Find(id_)) tween->loops = times;
    return *this;
}
Tween& Tween::Then(std::function<void()> call) {
    RunningTween* tween = Find(id_);
    if (tween && call) tween->then.push_back(std::move(call));
    return *this;
}

static void Complete(RunningTween& tween) {
    for (size_t i = 0; i < tween.then.size(); ++i) {
        auto call = tween.then[i];
        World::Guard(nullptr, "a delayed call", call);
    }
}

void Tween::Cancel(int id, bool runCompletion) {
    RunningTween* tween = Find(id);
    if (!tween) return;
    // Marked first, so that a completion which cancels the same id finds nothing and the calls
    // don't run twice. The entry itself stays, which lets callbacks cancel while RunTweens walks
    // the list.
    tween->cancelled = true;
    if (runCompletion) Complete(*tween);
}

void Tween::CancelAll(const Ref<Object>& object, bool runCompletion) {
    if (!object) return;
    // Ids are gathered first because a completion may start tweens and so grow the list during the
    // loop. Cancel then skips those that an earlier completion has already cancelled.
    std::vector<int> ids;
    for (const auto& tween : World::Current().state_->tweens) {
        if (tween->tied && !tween->cancelled && tween->object == object) ids.push_back(tween->id);
    }
    for (int id : ids) Cancel(id, runCompletion);
}

bool Tween::IsRunning(int id) { return Find(id) != nullptr; }

bool Tween::IsRunning(const Ref<Object>& object) {
    if (!object) return false;
    const auto& tweens = World::Current().state_->tweens;
    return std::any_of(tweens.begin(), tweens.end(), [&](const auto& tween) {
        return tween->tied && !tween->cancelled && tween->object == object;
    });
}

void World::State::RunTweens() {
    // Tweens started by the callbacks land behind this count and wait for a later run.
    size_t count = tweens.size();
    for (size_t i = 0; i < count; ++i) {
        RunningTween& tween = *tweens[i];  // stays in place: the list only grows here
        if (tween.tied && !tween.object) tween.cancelled = true;
        if (tween.cancelled || tween.bornInFrame == frame) continue;
        float seconds = tween.realTime ? realDelta : delta;
        // Time left over from the delay goes to the tween: a delay of 0.1 and a frame of 0.13
        // leave 0.03 for its first step.
        if (tween.delay > 0) {
            tween.delay -= seconds;
            if (tween.delay > 0) continue;
            seconds = -tween.delay;
            tween.delay = 0;
        } else if (seconds <= 0 && tween.begun) {
            continue;
        }
        // While game time stands still a game-time tween doesn't even begin, so a Later of 0
        // seconds waits too.
        if (!tween.realTime && pause * slow == 0) continue;
        bool good = true;
        // The flag stays false if the call doesn't reach its end. The tween is then cancelled, and
        // its completions don't run.
        auto guarded = [&](const std::function<void()>& call) {
            good = false;
            World::Guard(nullptr, "a tween", [&] {
                call();
                good = true;
            });
            if (!good) tween.cancelled = true;
        };
        if (!tween.begun) {
            tween.begun = true;
            if (tween.begin) guarded(tween.begin);
            if (!good) continue;
        }
        tween.elapsed += seconds;
        bool turnDone = tween.elapsed >= tween.duration;
        int turnsDone = 0;
        if (turnDone && tween.loops != 1) {
            turnsDone = tween.duration > 0 ? int(std::min(tween.elapsed / tween.duration, 1e6f)) : 1;
            // The last way is left for the check of done to end. With PingPong(2), duration 1 and
            // elapsed 1.3, one turn is taken: 0.3 remains, backwards, for a share of 0.7.
            if (tween.loops > 0) turnsDone = std::min(turnsDone, tween.loops - 1);
        }
        // The whole turns are taken off first, so that a loop keeps its rhythm at any frame rate.
        for (int turn = 0; turn < turnsDone; ++turn) {
            tween.elapsed -= tween.duration;
            if (tween.loops > 0) --tween.loops;
            tween.backwards = !tween.backwards;
        }
        bool done = tween.loops == 1 && tween.elapsed >= tween.duration;
        if (tween.step) {
            // An ended tween gets exactly 1, so that it stops at its end and not beyond; this also
            // avoids dividing by a duration of 0.
            float share = done || tween.duration <= 0 ? 1 : tween.elapsed / tween.duration;
            if (tween.backwards) share = 1 - share;
            float eased = tween.curve ? tween.curve->At(share) : Ease(tween.easing, share);
            guarded([&] { tween.step(eased); });
        }
        // The step may have cancelled its own tween or failed, and then the completions must not
        // follow here.
        if (done && !tween.cancelled) {
            tween.cancelled = true;
            Complete(tween);
        }
    }
    // Tweens are removed here and not earlier. The id goes too, or the map would keep a dangling
    // pointer.
    std::erase_if(tweens, [&](const auto& tween) {
        if (tween->cancelled) tweenById.erase(tween->id);
        return tween->cancelled;
    });
}

}  // namespace engine
