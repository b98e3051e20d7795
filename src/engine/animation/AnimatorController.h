// Which clip plays when: parameters, states and the ways between them, in layers.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/Asset.h"
#include "engine/animation/AnimationClip.h"

namespace engine {

struct AnimatorPlan;

/// When a transition may be taken. In files: "isTalking", "!isTalking", "State == 1", "MoveState > 0.5",
/// or the name of a trigger, which the transition uses up.
struct AnimatorCondition {
    enum class Test { On, Off, Greater, Less, Equal, NotEqual };
    std::string parameter;
    Test test = Test::On;
    float value = 0;
};

template <>
struct Codec<AnimatorCondition> {
    static bool Read(AnimatorCondition& v, const Reader& in);
    static void Write(const AnimatorCondition& v, Writer& out);
};

/// One clip, or a blend of motions along a parameter: between two neighbours both play in step.
struct Motion {
    RECORD(Motion);
    float at = 0;                ///< the parameter's value at which this motion plays alone
    std::string clip;            ///< a name out of the controller's clips
    std::string by;              ///< the parameter that blends `motions`
    std::vector<Motion> motions; ///< in rising order of `at`
};

struct AnimatorTransition {
    RECORD(AnimatorTransition);
    std::string to;
    std::vector<AnimatorCondition> when;  ///< all must hold
    float exit = -1;        ///< not before this share of the state's motion has played; below 0: at any time
    float blend = 0.15f;    ///< seconds
    bool again = false;     ///< may lead from a state to itself: starts it over
};

/// A state without a motion leaves its layer empty: the layers below show.
struct AnimatorState {
    RECORD(AnimatorState);
    std::string name;
    Motion motion;
    float speed = 1;
    std::string speedBy;  ///< a parameter that multiplies the speed
    std::vector<AnimatorTransition> transitions;  ///< the first that may be taken is
};

struct AnimatorLayer {
    RECORD(AnimatorLayer);
    std::string name;
    float weight = 1;
    std::vector<std::string> mask;  ///< parts it moves, with everything below them; empty: all
    std::vector<AnimatorState> states;  ///< it begins in the first
    std::vector<AnimatorTransition> any;  ///< from every state, looked at before the state's own
};

class AnimatorController : public DataAsset {
    DATA_ASSET(AnimatorController, DataAsset);

  public:
    /// Another controller that this one equals but for the clips given here.
    Asset<AnimatorController> base;
    /// The clips by the names under which states, code and replacements know them.
    std::map<std::string, Asset<AnimationClip>> clips;
    // Parameters and their first values.
    std::map<std::string, float> floats;
    std::map<std::string, int> ints;
    std::map<std::string, bool> bools;
    std::vector<std::string> triggers;
    std::vector<AnimatorLayer> layers;

    AnimatorController();
    ~AnimatorController() override;
    /// The controller that has the states: this one, or the last `base`.
    const AnimatorController& Root() const;
    /// Null when no clip has the name.
    std::shared_ptr<AnimationClip> FindClip(const std::string& name) const;
    /// Names every clip, state and parameter that is used but not there.
    const std::vector<std::string>& Faults() const;

    /// The root's states with names looked up, made at first use.
    const AnimatorPlan& GetPlan() const;

  private:
    mutable std::unique_ptr<AnimatorPlan> plan_;
};

}  // namespace engine
