/*
 * Keeps a stack of shows per layer, the newest last, and moves them through the states of the
 * plan. Advance takes a transition if one holds, moves progress and blends, gathers the events
 * passed, drops what is covered and tries the transitions once more; CollectClips turns the stack
 * into weighted clips. Progress counts rounds of a motion, not seconds, so that clips of different
 * lengths stay in step. A stack is never empty, which StateOf and TimeOf rely on. parts_ is
 * scratch space that Advance and CollectClips both overwrite.
 */
#include "engine/animation/AnimatorMachine.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/// Where a clip is after so many rounds: 0..1.
float ShareOf(const AnimationClip& clip, double progress) {
    // A progress of 2.25 gives 0.25 in a loop, and otherwise 1, the end.
    return float(clip.loop ? progress - std::floor(progress) : std::clamp(progress, 0., 1.));
}
}  // namespace

AnimatorMachine::AnimatorMachine(std::shared_ptr<AnimatorController> controller, const AnimatorMachine* before)
    : controller_(std::move(controller)) {
    // An empty plan keeps plan_ from ever being null, and has no clip names to look up in the
    // missing controller.
    if (!controller_) ownPlan_ = std::make_unique<AnimatorPlan>(AnimatorController());
    plan_ = controller_ ? &controller_->GetPlan() : ownPlan_.get();
    for (const auto& parameter : plan_->parameters) {
        // Matched by name, since a parameter may have another index in the other plan. Triggers
        // come over too, but Restart clears them.
        int old = before ? before->plan_->FindParameter(parameter.name) : -1;
        values_.push_back(old >= 0 ? before->values_[size_t(old)] : parameter.first);
    }
    for (const std::string& name : plan_->clips) clips_.push_back(controller_->FindClip(name));
    for (const auto& layer : plan_->layers) layers_.push_back({layer.weight, {}});
    Restart();
}

void AnimatorMachine::SetClip(int index, std::shared_ptr<AnimationClip> clip) {
    clips_[size_t(index)] = clip ? std::move(clip) : controller_->FindClip(plan_->clips[size_t(index)]);
}

void AnimatorMachine::Restart() {
    // A layer without states gets a show as well, for a state 0 that it doesn't have; check for
    // states before using that index.
    for (Layer& layer : layers_) layer.shows.assign(1, {++lastSerial_, 0, 0, 1, 0, true, true});
    for (size_t i = 0; i < values_.size(); ++i) {
        if (plan_->parameters[i].kind == AnimatorPlan::Kind::Trigger) values_[i] = 0;
    }
}

void AnimatorMachine::FindParts(const AnimatorPlan::Motion& motion, float weight, std::vector<Part>& parts) const {
    if (motion.clip >= 0) {
        if (clips_[size_t(motion.clip)]) parts.push_back({motion.clip, weight});
        return;
    }
    const auto& motions = motion.motions;
    if (motions.empty()) return;
    float at = motion.by >= 0 ? values_[size_t(motion.by)] : 0;
    // Ends as the index of the first motion beyond the value. With motions at 0, 1 and 3 and a
    // value of 1.5, above is 2 and share is 0.5 / 2 = 0.25, so the weights are 0.75 and 0.25. The
    // upper motion lies beyond the value and the lower doesn't, so the divisor is never 0. Outside
    // the range the first or the last plays alone.
    size_t above = 0;
    while (above < motions.size() && motions[above].at <= at) ++above;
    if (above == 0 || above == motions.size()) return FindParts(motions[above ? above - 1 : 0], weight, parts);
    float share = (at - motions[above - 1].at) / (motions[above].at - motions[above - 1].at);
    FindParts(motions[above - 1], weight * (1 - share), parts);
    if (share > 0) FindParts(motions[above], weight * share, parts);
}

float AnimatorMachine::LengthOf(const std::vector<Part>& parts) const {
    float length = 0, weight = 0;
    for (const Part& part : parts) {
        length += part.weight * clips_[size_t(part.clip)]->length;
        weight += part.weight;
    }
    // The mean by weight: 0.75 of 1 second and 0.25 of 2 seconds make 1.25. The lower bound
    // protects the division in Advance. Without clips a round lasts 1 second, so an exit of 2 then
    // means two seconds at speed 1.
    return weight > 0 ? std::max(length / weight, 0.001f) : 1;
}

bool AnimatorMachine::Holds(const AnimatorPlan::Transition& transition, const Show& from) const {
    if (transition.to == from.state && !transition.again) return false;
    // Progress isn't wrapped in a loop, so an exit once passed stays open, and an exit of 2 waits
    // for two rounds.
    if (transition.exit >= 0 && from.progress < transition.exit) return false;
    for (const AnimatorPlan::Condition& condition : transition.when) {
        float value = values_[size_t(condition.parameter)];
        bool holds = false;
        switch (condition.test) {
            case AnimatorCondition::Test::On: holds = value != 0; break;
            case AnimatorCondition::Test::Off: holds = value == 0; break;
            case AnimatorCondition::Test::Greater: holds = value > condition.value; break;
            case AnimatorCondition::Test::Less: holds = value < condition.value; break;
            case AnimatorCondition::Test::Equal: holds = value == condition.value; break;
            case AnimatorCondition::Test::NotEqual: holds = value != condition.value; break;
        }
        if (!holds) return false;
    }
    return true;
}

void AnimatorMachine::TryTransitions(int layer) {
    const AnimatorPlan::Layer& plan = plan_->layers[size_t(layer)];
    // A copy, because GoTo changes the list it comes from.
    const Show from = layers_[size_t(layer)].shows.back();
    for (const auto* transitions : {&plan.any, &plan.states[size_t(from.state)].transitions}) {
        for (const AnimatorPlan::Transition& transition : *transitions) {
            if (!Holds(transition, from)) continue;
            for (const auto& condition : transition.when) {
                // Gone for the layers after this one too: one firing serves one transition.
                if (condition.trigger) values_[size_t(condition.parameter)] = 0;
            }
            GoTo(layer, transition.to, transition.blend, 0);
            // Left because it was over, not because something else came: what remains of it still counts.
            auto& [weight, shows, over] = layers_[size_t(layer)];
            if (transition.exit < 0 || !transition.when.empty() || !from.eventsCount) return;
            // Has to follow GoTo, which resets it. After a blend of 0 the old show is gone, and
            // this serial alone lets the events gathered in the same step still count.
            over = from.serial;
            if (shows.size() > 1) shows[shows.size() - 2].eventsCount = true;
            return;
        }
    }
}

void AnimatorMachine::GoTo(int layer, int state, float blendSeconds, float startAt) {
    auto& shows = layers_[size_t(layer)].shows;
    for (Show& show : shows) show.eventsCount = false;
    layers_[size_t(layer)].over = 0;
    if (blendSeconds <= 0) shows.clear();
    // Whoever changes its mind again and again leaves a trail; the oldest hardly shows.
    if (shows.size() > 3) shows.erase(shows.begin());
    shows.push_back({++lastSerial_, state, startAt, blendSeconds > 0 ? 0.f : 1.f, blendSeconds, true, true});
}

bool AnimatorMachine::IsUndisturbed(int layer, int serial) const {
    if (layer >= LayerCount()) return false;
    if (layers_[size_t(layer)].over == serial) return true;
    for (const Show& show : layers_[size_t(layer)].shows) {
        if (show.serial == serial) return show.eventsCount;
    }
    return false;
}

void AnimatorMachine::Advance(float seconds, std::vector<DueEvent>& due) {
    for (int i = 0; i < LayerCount(); ++i) {
        if (plan_->layers[size_t(i)].states.empty()) continue;
        TryTransitions(i);
        auto& shows = layers_[size_t(i)].shows;
        for (Show& show : shows) {
            const AnimatorPlan::State& state = plan_->layers[size_t(i)].states[size_t(show.state)];
            parts_.clear();
            FindParts(state.motion, 1, parts_);
            float speed = state.speed * (state.speedBy >= 0 ? values_[size_t(state.speedBy)] : 1);
            double before = show.progress;
            show.progress = std::max(0., before + seconds * speed / LengthOf(parts_));
            if (show.blendSeconds > 0) show.share = std::min(1.f, show.share + seconds / show.blendSeconds);
            if (show.eventsCount && layers_[size_t(i)].weight > 0) CollectEvents(i, show, before, parts_, due);
            // Comes after CollectEvents, which reads it. While nothing moves, as at speed 0, an
            // event at the very start stays due.
            show.fresh = show.fresh && show.progress == before;
        }
        // What is wholly covered is over.
        for (size_t s = shows.size(); s-- > 1;) {
            if (shows[s].share >= 1) {
                shows.erase(shows.begin(), shows.begin() + long(s));
                break;
            }
        }
        // An exit reached in this step leads on at once; the new state starts moving with the next
        // call.
        TryTransitions(i);
    }
}

void AnimatorMachine::CollectEvents(int layer, const Show& show, double before, const std::vector<Part>& parts,
                                    std::vector<DueEvent>& due) const {
    // Of clips that play in step, the strongest speaks for all.
    const Part* main = nullptr;
    for (const Part& part : parts) {
        if (!main || part.weight > main->weight) main = &part;
    }
    if (!main || show.progress == before) return;
    const AnimationClip& clip = *clips_[size_t(main->clip)];
    double rounds = clip.loop ? std::floor(before) : 0;
    // After a long pause a short loop doesn't make up for every round.
    double last = clip.loop ? std::min(std::floor(show.progress), rounds + 3) : 0;
    for (; rounds <= last; ++rounds) {
        for (const ClipEvent& event : clip.events) {
            // The step runs from just after its start up to and including its end, so no event on
            // the border comes twice. From 1.9 to 2.3, an event at 0.5 seconds of a 2 second loop
            // falls at 1.25 and 2.25, and the second is due.
            double at = rounds + std::clamp(event.time / clip.length, 0.f, 1.f);
            if ((at > before || (at == before && show.fresh)) && at <= show.progress) {
                due.push_back({layer, show.serial, event.name, plan_->clips[size_t(main->clip)], main->weight * show.share});
            }
        }
    }
}

void AnimatorMachine::CollectClips(int layer, std::vector<Playing>& playing) const {
    const Layer& from = layers_[size_t(layer)];
    float rest = 1;
    // From the newest down, each show leaves the rest to those before it. At a share of 0.25 the
    // newest gets about 0.156 and a single older one 0.844. The oldest takes all that is left, so
    // the weights add up to 1 unless a motion or clip is missing.
    for (size_t i = from.shows.size(); i-- > 0 && rest > 0;) {
        const Show& show = from.shows[i];
        // A blend starts and ends softly.
        float share = i == 0 ? 1 : show.share * show.share * (3 - 2 * show.share);
        if (plan_->layers[size_t(layer)].states.empty()) return;
        parts_.clear();
        FindParts(plan_->layers[size_t(layer)].states[size_t(show.state)].motion, share * rest, parts_);
        for (const Part& part : parts_) {
            const auto& clip = clips_[size_t(part.clip)];
            playing.push_back({clip, ShareOf(*clip, show.progress) * clip->length, part.weight});
        }
        rest *= 1 - share;
    }
}

}  // namespace engine
