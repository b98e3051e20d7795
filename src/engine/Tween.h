// Values that move over time, and calls that come later.
//
//     Tween::Move(object, {0, 2, 0}, 0.5f).Ease(Easing::OutBack).Then([this] { Land(); });
//     int id = Tween::Later(this, 3, [this] { Explode(); }).Id();
//     Tween::Cancel(id);
//
// A tween tied to an object ends with it. Deactivating the object doesn't stop it.
#pragma once

#include <functional>
#include <vector>

#include "engine/Enum.h"
#include "engine/Math.h"
#include "engine/Ref.h"

namespace engine {

class Object;
class Component;

ENUM(Easing, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
     InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo, OutExpo, InOutExpo, InCirc, OutCirc,
     InOutCirc, InBounce, OutBounce, InOutBounce, InBack, OutBack, InOutBack, InElastic, OutElastic,
     InOutElastic, Spring, Shake, Punch);

/// Where a tween is after a share (0..1) of its time; may leave 0..1 on the way.
float Ease(Easing easing, float share);

class Curve;

class Tween {
  public:
    // Each starts at the value that the object has when the tween begins (after its delay).
    static Tween Move(Ref<Object> object, Vec3 to, float duration);
    static Tween MoveLocal(Ref<Object> object, Vec3 to, float duration);
    static Tween MoveAnchored(Ref<Object> object, Vec2 to, float duration);  ///< a rectangle of the screen
    static Tween Rotate(Ref<Object> object, Vec3 toDegrees, float duration);  ///< world, the shortest way
    static Tween RotateLocal(Ref<Object> object, Vec3 toDegrees, float duration);
    static Tween Scale(Ref<Object> object, Vec3 to, float duration);
    /// The alpha of the object's group, else of its image or text.
    static Tween Alpha(Ref<Object> object, float to, float duration);
    // Values of the caller's own; `tiedTo` may be null for a free-standing one.
    static Tween Value(Ref<Object> tiedTo, float from, float to, float duration, std::function<void(float)> set);
    static Tween Value(Ref<Object> tiedTo, Vec3 from, Vec3 to, float duration, std::function<void(Vec3)> set);
    static Tween Value(Ref<Object> tiedTo, Color from, Color to, float duration, std::function<void(Color)> set);
    /// A delayed call, free-standing or tied to an object.
    static Tween Later(float seconds, std::function<void()> call);
    static Tween Later(Ref<Object> tiedTo, float seconds, std::function<void()> call);

    Tween& Ease(Easing easing);
    Tween& Ease(const Curve& curve);
    Tween& Delay(float seconds);
    Tween& RealTime(bool realTime = true);  ///< runs on while the game is paused
    Tween& PingPong(int times = -1);        ///< each way counts as one; -1: for ever
    Tween& Then(std::function<void()> call);  ///< after the end; added to those given before
    /// From 1 up, never used twice. -1 stands for none.
    int Id() const { return id_; }

    /// Unknown and ended ids are ignored.
    static void Cancel(int id, bool runCompletion = false);
    static void CancelAll(const Ref<Object>& object, bool runCompletion = false);
    static bool IsRunning(int id);
    static bool IsRunning(const Ref<Object>& object);

  private:
    explicit Tween(int id) : id_(id) {}
    static Tween Start(Ref<Object> object, bool tied, float duration, std::function<void()> begin,
                       std::function<void(float)> step);
    template <class V>
    static Tween FromPresent(Ref<Object> object, float duration, V to, std::function<V(Object&)> get,
                             std::function<void(Object&, V)> set);
    static struct RunningTween* Find(int id);
    int id_;
};

/// A drawn curve: keys with tangents, held flat outside them.
class Curve {
  public:
    struct Key {
        float time = 0, value = 0;
        float in = 0, out = 0;  ///< slopes before and after the key
        bool operator==(const Key&) const = default;
    };
    std::vector<Key> keys;
    float At(float time) const;
    /// A straight line between two points.
    static Curve Linear(float t0, float v0, float t1, float v1);
};

}  // namespace engine
