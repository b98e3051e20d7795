// Plays the clips of a controller on the object and the parts below it.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/Component.h"
#include "engine/animation/AnimatorController.h"

namespace engine {

class AnimatorMachine;
class AnimatorRig;

/// What a listener of a clip's event is told.
struct AnimationEvent {
    RECORD(AnimationEvent);
    std::string name;
    std::string clip;
    float weight = 1;  ///< share of the clip in what is shown
};

class Animator : public Component {
    COMPONENT(Animator, Component);

  public:
    Asset<AnimatorController> controller;
    float speed = 1;        ///< 0 holds the pose
    bool realTime = false;  ///< runs on while the game is paused
    /// Clips by name that this character plays in place of its controller's.
    std::map<std::string, Asset<AnimationClip>> clips;
    /// What the events of clips do here, by the event's name. Events of an interrupted clip never come. One that isn't
    /// here calls the operation of its own name on the animated object, or else on the nearest above that has it.
    std::map<std::string, Event<AnimationEvent>> events;

    // --- parameters, by name; one that the controller doesn't have is reported as a fault in the data
    /// Floats, whole numbers and flags alike.
    void Set(std::string_view parameter, float value);
    float Value(std::string_view parameter) const;
    bool IsOn(std::string_view parameter) const { return Value(parameter) != 0; }
    bool Has(std::string_view parameter) const;
    void Fire(const std::string& trigger);    ///< stays until a transition uses it
    void Unfire(const std::string& trigger);
    void TurnOn(const std::string& flag) { Set(flag, 1); }
    void TurnOff(const std::string& flag) { Set(flag, 0); }

    // --- states
    /// Goes to a state at once, whatever the transitions say: to its beginning, of the layer that has it.
    void Play(const std::string& state);
    /// The same with a blend, on a layer, from a share of its motion.
    void PlayBlended(const std::string& state, float blendSeconds, int layer = 0, float startAt = 0);
    std::string StateName(int layer = 0) const;  ///< where a blend leads to, once it began
    bool IsIn(std::string_view state, int layer = 0) const;
    /// How much of the state's motion has played: 0.5 is its middle, 2 the end of the second round.
    float StateTime(int layer = 0) const;
    bool IsBlending(int layer = 0) const;
    int PlayingClipCount(int layer = 0) const;
    void SetLayerWeight(int layer, float weight);

    // --- clips
    /// An empty asset brings the controller's own back. A state that plays it goes on from where it is.
    void ReplaceClip(const std::string& name, const Asset<AnimationClip>& clip);
    /// Seconds; 0 when no clip has the name.
    float ClipLength(const std::string& name) const;
    std::shared_ptr<AnimationClip> FindClip(const std::string& name) const;
    /// Another set of states; begins anew, keeps the values of parameters that both have.
    void SetController(const Asset<AnimatorController>& other);
    void SetSpeed(float value) { speed = value; }

    /// For one frame a clip lies over everything else: for cutscenes, which know the time themselves.
    void Show(std::shared_ptr<AnimationClip> clip, float seconds, float weight);

    /// Takes up the pose of this moment at once, without waiting for the frame: for pictures and tools.
    void ApplyNow();

    Animator();
    ~Animator() override;

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class AnimationSystem;
    AnimatorMachine& Machine() const;
    AnimatorRig& Rig();
    void Advance(float seconds);
    void Pose();
    void Complain(const std::string& what) const;

    struct Shown {
        std::shared_ptr<AnimationClip> clip;
        float seconds, weight;
    };
    std::vector<Shown> shown_;
    bool posedOnce_ = false;
    mutable std::unique_ptr<AnimatorMachine> machine_;  ///< states and parameters in motion
    std::unique_ptr<AnimatorRig> rig_;                  ///< the parts that clips move
};

}  // namespace engine
