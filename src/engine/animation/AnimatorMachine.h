// The states of an animator in motion: which clips show, how far they are, and which of their events are due.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/AnimatorPlan.h"

namespace engine {

struct AnimationEvent;

class AnimatorMachine {
  public:
    /// A clip's share in the pose of its layer.
    struct Playing {
        std::shared_ptr<AnimationClip> clip;
        float seconds;
        float weight;
    };
    struct DueEvent {
        int layer, serial;
        std::string name, clip;
        float weight;
    };

    /// `controller` may be null. Values of parameters come over from `before` where both have them.
    AnimatorMachine(std::shared_ptr<AnimatorController> controller, const AnimatorMachine* before);

    const AnimatorPlan& Plan() const { return *plan_; }
    /// The clip that plays under the name at this index of the plan; null brings the controller's own back.
    void SetClip(int index, std::shared_ptr<AnimationClip> clip);
    /// Every state over from the first, no trigger left.
    void Restart();

    float values(int parameter) const { return values_[size_t(parameter)]; }
    void SetValue(int parameter, float value) { values_[size_t(parameter)] = value; }

    void Advance(float seconds, std::vector<DueEvent>& due);
    /// Still plays undisturbed, so that its events count.
    bool IsUndisturbed(int layer, int serial) const;
    void GoTo(int layer, int state, float blendSeconds, float startAt);

    float weight(int layer) const { return layers_[size_t(layer)].weight; }
    void SetWeight(int layer, float weight) { layers_[size_t(layer)].weight = weight; }
    int LayerCount() const { return int(layers_.size()); }
    int StateOf(int layer) const { return layers_[size_t(layer)].shows.back().state; }
    float TimeOf(int layer) const { return float(layers_[size_t(layer)].shows.back().progress); }
    bool IsBlending(int layer) const { return layers_[size_t(layer)].shows.size() > 1; }
    void CollectClips(int layer, std::vector<Playing>& playing) const;

  private:
    /// A state that shows, wholly or in part. The last one is where the layer is; those before fade away.
    struct Show {
        int serial;
        int state;
        double progress;    ///< rounds of the state's motion played
        float share;        ///< of it over those before it
        float blendSeconds;
        bool eventsCount;   ///< false once it was interrupted
        bool fresh;         ///< an event at its very beginning is still due
    };
    struct Layer {
        float weight;
        std::vector<Show> shows;
        int over = 0;       ///< the serial of one that just ended by itself: its last events still count
    };
    struct Part {
        int clip;
        float weight;
    };
    void FindParts(const AnimatorPlan::Motion& motion, float weight, std::vector<Part>& parts) const;
    float LengthOf(const std::vector<Part>& parts) const;
    bool Holds(const AnimatorPlan::Transition& transition, const Show& from) const;
    void TryTransitions(int layer);
    void CollectEvents(int layer, const Show& show, double before, const std::vector<Part>& parts,
                       std::vector<DueEvent>& due) const;

    std::shared_ptr<AnimatorController> controller_;
    std::unique_ptr<AnimatorPlan> ownPlan_;  ///< an empty one, when there is no controller
    const AnimatorPlan* plan_;
    std::vector<std::shared_ptr<AnimationClip>> clips_;
    std::vector<float> values_;
    std::vector<Layer> layers_;
    inline static int lastSerial_ = 0;  ///< shared, so that no serial comes back after a change of controller
    mutable std::vector<Part> parts_;  ///< kept to spare allocations
};

}  // namespace engine
