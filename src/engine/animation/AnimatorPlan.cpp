/*
 * Turns a controller, whose parts refer to each other by name, into a plan that refers to them by
 * index. The constructor fills in the parameters first, because planning a motion or transition
 * looks them up through FindParameter. Planner then goes through the layers and adds each clip to
 * the plan when a state first uses it. A name that leads nowhere does not stop the work: it leaves
 * a text in faults, and planning goes on without that link.
 */
#include "engine/animation/AnimatorPlan.h"

#include <algorithm>

namespace engine {

namespace {

/// Looks names up and notes those that lead nowhere.
class Planner {
  public:
    Planner(AnimatorPlan& plan, const AnimatorController& controller) : plan_(plan), controller_(controller) {}

    // Works down through nested blends by calling itself, with the same place for the whole tree,
    // so a fault deep inside still names its state.
    AnimatorPlan::Motion Plan(const Motion& from, const std::string& place) {
        AnimatorPlan::Motion to;
        to.at = from.at;
        if (!from.clip.empty()) {
            if (!controller_.clips.contains(from.clip)) Fault(place + " plays a clip \"" + from.clip + "\" that is not listed");
            auto found = std::find(plan_.clips.begin(), plan_.clips.end(), from.clip);
            // When the clip is new, found is the end, so the difference is the index that
            // push_back is about to fill: with two clips known, a third gets 2. It is taken before
            // push_back, which may invalidate found.
            to.clip = int(found - plan_.clips.begin());
            if (found == plan_.clips.end()) plan_.clips.push_back(from.clip);
        }
        if (!from.motions.empty()) {
            if (to.clip >= 0) Fault(place + " has both a clip and a blend");
            to.by = Parameter(from.by, place);
            for (const Motion& motion : from.motions) {
                // Equal places count as out of order too: 0, 0.5, 0.5 leaves a fault. The motion
                // is added all the same.
                if (!to.motions.empty() && motion.at <= to.motions.back().at) Fault(place + " has blended motions out of order");
                to.motions.push_back(Plan(motion, place));
            }
        }
        return to;
    }

    std::vector<AnimatorPlan::Transition> Plan(const std::vector<AnimatorTransition>& from, const AnimatorLayer& layer,
                                               const std::string& place) {
        std::vector<AnimatorPlan::Transition> to;
        for (const AnimatorTransition& transition : from) {
            AnimatorPlan::Transition one{-1, {}, transition.exit, transition.blend, transition.again};
            // The search does not stop at a match, so among states of the same name the last one
            // is taken.
            for (size_t i = 0; i < layer.states.size(); ++i) {
                if (layer.states[i].name == transition.to) one.to = int(i);
            }
            if (one.to < 0) Fault(place + " leads to a state \"" + transition.to + "\" that is not there");
            if (transition.when.empty() && transition.exit < 0) Fault(place + " leads on at once: it needs \"when\" or \"exit\"");
            for (const AnimatorCondition& condition : transition.when) {
                int parameter = Parameter(condition.parameter, place);
                // A condition that can't be looked up is left out here, which makes the count
                // below differ and drops the whole transition. Kept without it, the transition
                // would ask for less than its author wrote.
                if (parameter < 0) continue;
                bool trigger = plan_.parameters[size_t(parameter)].kind == AnimatorPlan::Kind::Trigger;
                one.when.push_back({parameter, condition.test, condition.value, trigger});
            }
            if (one.to >= 0 && one.when.size() == transition.when.size()) to.push_back(one);
        }
        return to;
    }

    int Parameter(const std::string& name, const std::string& place) {
        int found = plan_.FindParameter(name);
        if (found < 0) Fault(place + " asks for a parameter \"" + name + "\" that is not there");
        return found;
    }

  private:
    void Fault(const std::string& what) { plan_.faults.push_back(what); }
    AnimatorPlan& plan_;
    const AnimatorController& controller_;
};

}  // namespace

AnimatorPlan::AnimatorPlan(const AnimatorController& controller) {
    for (const auto& [name, first] : controller.floats) parameters.push_back({name, Kind::Float, first});
    for (const auto& [name, first] : controller.ints) parameters.push_back({name, Kind::Int, float(first)});
    for (const auto& [name, first] : controller.bools) parameters.push_back({name, Kind::Flag, first ? 1.f : 0.f});
    // Floats, ints, bools and triggers share one list and one type of first value: true becomes 1,
    // and a trigger starts at 0.
    for (const std::string& name : controller.triggers) parameters.push_back({name, Kind::Trigger, 0});
    Planner planner(*this, controller);
    for (const AnimatorLayer& from : controller.layers) {
        Layer layer{from.name, from.weight, from.mask, {}, {}};
        if (from.states.empty()) faults.push_back("layer \"" + from.name + "\" has no state");
        for (const AnimatorState& state : from.states) {
            std::string place = "state \"" + state.name + "\"";
            // Values in braces are worked out from left to right, so faults of the motion come
            // before those of the transitions.
            State to{state.name, planner.Plan(state.motion, place), state.speed, -1,
                     planner.Plan(state.transitions, from, place)};
            if (!state.speedBy.empty()) to.speedBy = planner.Parameter(state.speedBy, place);
            layer.states.push_back(std::move(to));
        }
        layer.any = planner.Plan(from.any, from, "a transition from any state");
        layers.push_back(std::move(layer));
    }
}

// Gives the first match in the order floats, ints, bools, triggers, or -1.
int AnimatorPlan::FindParameter(std::string_view name) const {
    for (size_t i = 0; i < parameters.size(); ++i) {
        if (parameters[i].name == name) return int(i);
    }
    return -1;
}

}  // namespace engine
