// Small helpers that the parts of the first-person controller share.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/Random.h"
#include "engine/World.h"

namespace engine {
class Animator;
class AudioSource;
class RigidBody;
}  // namespace engine
using namespace engine;

namespace Gaitwork::Utils {

struct GameUtils {
    /// Full turns are taken off, the sign stays; then it is held between min and max. Degrees.
    static float ClampAngle(float angle, float min, float max);
    static bool IsLayer(const Ref<Object>& obj, int layer) { return obj->Layer() == layer; }
    /// One of the list, an empty value when there is none.
    template <class T>
    static T Random(const std::vector<T>& list) {
        return list.empty() ? T() : list[size_t(engine::Random::Range(0, int(list.size())))];
    }
    static float Random(Vec2 range) { return engine::Random::Range(range.x, range.y); }

    // Both end without a call when the owner is destroyed or its object deactivated, and do nothing without one.
    /// After so many game seconds; at once when there are none to wait.
    static RoutineHandle WaitAndCall(const Ref<Component>& owner, float time, std::function<void()> callback);
    /// Fades a source's volume within `time` seconds, and calls back one frame later.
    static RoutineHandle SmoothVolume(const Ref<Component>& owner, const Ref<AudioSource>& source, float volume,
                                      float time, std::function<void()> callback = {});

    static bool HasParameter(const Ref<Animator>& animator, std::string_view name);

    static bool IsZero(float value);
    static bool IsZero(Vec3 value);
    static Vec3 GetVelocityAtPoint(const Ref<RigidBody>& body, Vec3 worldPoint);
    /// From 0 to 1, gently at both ends.
    static float EaseInOut(float time, float duration);
    static Vec3 GetClosestPointOnLine(Vec3 point, Vec3 lineStart, Vec3 lineEnd);
    /// The line goes on both ways.
    static Vec3 GetClosestPointOnRay(Vec3 point, Vec3 origin, Vec3 direction);

    /// Eases towards a target without overshooting; `velocity` is kept by the caller between calls.
    static float SmoothDamp(float from, float to, float& velocity, float smoothTime, float delta);
    /// The same after something that went evenly from `before` to `to` meanwhile: uneven frames don't show.
    static Vec3 Follow(Vec3 from, Vec3 before, Vec3 to, Vec3& velocity, float smoothTime, float delta);
};

/// Removes its object after a while.
class DestroyAfter : public Component {
    COMPONENT(DestroyAfter, Component);

  public:
    float lifeTime = 0;  ///< game seconds

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    double destroyTime = 1e300;
};

}  // namespace Gaitwork::Utils
