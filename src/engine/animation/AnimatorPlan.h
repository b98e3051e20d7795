// A controller with every name looked up: what runs.
#pragma once

#include <string>
#include <vector>

#include "engine/animation/AnimatorController.h"

namespace engine {

struct AnimatorPlan {
    enum class Kind { Float, Int, Flag, Trigger };
    struct Parameter {
        std::string name;
        Kind kind;
        float first;
    };
    // A tree: a leaf has a clip, a blend has motions and the parameter that mixes them. Both
    // indices stay -1 when there is nothing to point at.
    struct Motion {
        float at = 0;
        int clip = -1;  ///< in `clips`
        int by = -1;    ///< in `parameters`
        std::vector<Motion> motions;
        bool IsEmpty() const { return clip < 0 && motions.empty(); }
    };
    struct Condition {
        int parameter;
        AnimatorCondition::Test test;
        float value;
        // Copied from the parameter's kind, so that a test need not look it up.
        bool trigger;
    };
    struct Transition {
        // Index into the states of the same layer.
        int to;
        std::vector<Condition> when;
        // A negative exit means that the transition has no exit to wait for.
        float exit, blend;
        bool again;
    };
    struct State {
        std::string name;
        Motion motion;
        float speed;
        // In parameters, or -1 when the state names none or the name was not found.
        int speedBy;
        std::vector<Transition> transitions;
    };
    struct Layer {
        std::string name;
        float weight;
        std::vector<std::string> mask;
        std::vector<State> states;
        std::vector<Transition> any;
    };
    std::vector<Parameter> parameters;
    std::vector<std::string> clips;  ///< names of those that states use
    std::vector<Layer> layers;
    // Empty when planning found nothing to object to.
    std::vector<std::string> faults;

    explicit AnimatorPlan(const AnimatorController& controller);
    int FindParameter(std::string_view name) const;
};

}  // namespace engine
