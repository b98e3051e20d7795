/*
 * Turns requests by name into indexed calls on an AnimatorMachine, which is made at first use from
 * the controller, and turns what the machine plays into a pose. Advance moves the machine in time
 * and then tells listeners of the events that came due; Pose gathers the weighted clips of the
 * layers, lays the clips given to Show over them and writes the result through the rig. The two
 * are separate, so time can go on without a pose. Replaced clips are kept both here and in the
 * machine, so that a new machine can be given them again.
 */
#include "engine/animation/Animator.h"

#include <algorithm>

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/animation/AnimationSystem.h"
#include "engine/animation/AnimatorMachine.h"
#include "engine/animation/AnimatorRig.h"

namespace engine {

DESCRIBE(AnimationEvent) { FIELDS(name, clip, weight); }
DESCRIBE(Animator) {
    FIELDS(controller, speed, realTime, clips, events);
    OPERATIONS(Fire, Unfire, TurnOn, TurnOff, Play, SetSpeed, SetController);
}

// Defined here because the header only declares AnimatorMachine and AnimatorRig, and unique_ptr
// needs the whole type to destroy one.
Animator::Animator() = default;
Animator::~Animator() = default;

void Animator::Complain(const std::string& what) const {
    log::Error("{}: animator {} {}", object()->PathName(), controller.Path(), what);
}

// Const callers come here too, so a mere question such as Has may build the machine.
AnimatorMachine& Animator::Machine() const {
    if (!machine_) {
        machine_ = std::make_unique<AnimatorMachine>(controller.Shared(), nullptr);
        for (const std::string& fault : machine_->Plan().faults) Complain(fault);
        // machine_ has to be set by now: ReplaceClip calls Machine() again and would otherwise
        // build without end.
        for (const auto& [name, clip] : clips) const_cast<Animator*>(this)->ReplaceClip(name, clip);
    }
    return *machine_;
}

AnimatorRig& Animator::Rig() {
    if (!rig_) rig_ = std::make_unique<AnimatorRig>(object());
    return *rig_;
}

void Animator::OnEnabled() {
    Rig();
    World::Current().Get<AnimationSystem>().animators_.push_back(this);
}

// Parameters keep their values, except for triggers, which Restart clears.
void Animator::OnDisabled() {
    std::erase(World::Current().Get<AnimationSystem>().animators_, Ref<Animator>(this));
    // Whatever it was doing is off; it begins anew when it is back.
    if (machine_) machine_->Restart();
    shown_.clear();
}

void Animator::Set(std::string_view parameter, float value) {
    int index = Machine().Plan().FindParameter(parameter);
    if (index < 0) return Complain(fmt::format("has no parameter \"{}\"", parameter));
    Machine().SetValue(index, value);
}

float Animator::Value(std::string_view parameter) const {
    int index = Machine().Plan().FindParameter(parameter);
    if (index < 0) return Complain(fmt::format("has no parameter \"{}\"", parameter)), 0.f;
    return Machine().values(index);
}

bool Animator::Has(std::string_view parameter) const { return Machine().Plan().FindParameter(parameter) >= 0; }
void Animator::Fire(const std::string& trigger) { Set(trigger, 1); }
void Animator::Unfire(const std::string& trigger) { Set(trigger, 0); }

namespace {
int FindState(const AnimatorPlan::Layer& layer, std::string_view state) {
    for (size_t i = 0; i < layer.states.size(); ++i) {
        if (layer.states[i].name == state) return int(i);
    }
    return -1;
}
}  // namespace

// The lowest layer with a state of this name wins. A blend of 0 drops whatever showed there.
void Animator::Play(const std::string& state) {
    const auto& layers = Machine().Plan().layers;
    for (size_t i = 0; i < layers.size(); ++i) {
        if (FindState(layers[i], state) >= 0) return PlayBlended(state, 0, int(i));
    }
    Complain("has no state \"" + state + "\"");
}

void Animator::PlayBlended(const std::string& state, float blendSeconds, int layer, float startAt) {
    const auto& layers = Machine().Plan().layers;
    int index = layer >= 0 && layer < int(layers.size()) ? FindState(layers[size_t(layer)], state) : -1;
    if (index < 0) return Complain(fmt::format("has no state \"{}\" on layer {}", state, layer));
    Machine().GoTo(layer, index, blendSeconds, startAt);
}

std::string Animator::StateName(int layer) const {
    const auto& layers = Machine().Plan().layers;
    // For a layer without states StateOf still gives 0, which would reach past the empty list.
    if (layer < 0 || layer >= int(layers.size()) || layers[size_t(layer)].states.empty()) return "";
    return layers[size_t(layer)].states[size_t(Machine().StateOf(layer))].name;
}

bool Animator::IsIn(std::string_view state, int layer) const { return StateName(layer) == state; }
float Animator::StateTime(int layer) const {
    return layer >= 0 && layer < Machine().LayerCount() ? Machine().TimeOf(layer) : 0;
}
bool Animator::IsBlending(int layer) const {
    return layer >= 0 && layer < Machine().LayerCount() && Machine().IsBlending(layer);
}

int Animator::PlayingClipCount(int layer) const {
    if (layer < 0 || layer >= Machine().LayerCount()) return 0;
    std::vector<AnimatorMachine::Playing> playing;
    Machine().CollectClips(layer, playing);
    return int(playing.size());
}

void Animator::SetLayerWeight(int layer, float weight) {
    if (layer < 0 || layer >= Machine().LayerCount()) return Complain(fmt::format("has no layer {}", layer));
    Machine().SetWeight(layer, std::clamp(weight, 0.f, 1.f));
}

void Animator::ReplaceClip(const std::string& name, const Asset<AnimationClip>& clip) {
    const std::vector<std::string>& names = Machine().Plan().clips;
    auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) {
        // Listed for its length, though no state plays it.
        if (!controller || !controller->FindClip(name)) return Complain("has no clip \"" + name + "\"");
    } else {
        Machine().SetClip(int(found - names.begin()), clip.Shared());
    }
    if (clip) {
        Asset<AnimationClip> kept = clip;  // it may be the very entry being replaced
        clips[name] = kept;
    } else {
        clips.erase(name);
    }
}

std::shared_ptr<AnimationClip> Animator::FindClip(const std::string& name) const {
    if (auto own = clips.find(name); own != clips.end() && own->second) return own->second.Shared();
    return controller ? controller->FindClip(name) : nullptr;
}

float Animator::ClipLength(const std::string& name) const {
    std::shared_ptr<AnimationClip> clip = FindClip(name);
    return clip ? clip->length : 0;
}

void Animator::SetController(const Asset<AnimatorController>& other) {
    if (controller == other) return;
    // Built from the old controller if need be, before the field changes, so that there are values
    // to take over.
    Machine();
    controller = other;
    std::unique_ptr<AnimatorMachine> before = std::move(machine_);
    machine_ = std::make_unique<AnimatorMachine>(controller.Shared(), before.get());
    for (const std::string& fault : machine_->Plan().faults) Complain(fault);
    // Replacements stay for the clips that the new one knows too.
    std::erase_if(clips, [&](const auto& entry) { return !controller || !controller->FindClip(entry.first); });
    // Walks over a copy, because ReplaceClip writes to clips. The new machine knows none of the
    // replacements until this is done.
    for (const auto& [name, clip] : std::map<std::string, Asset<AnimationClip>>(clips)) ReplaceClip(name, clip);
    if (rig_) rig_->ForgetMasks();
}

// Gathers clips until the next Pose, which lays them in the order of the calls and then forgets
// them. A null clip, or a weight of 0 or less, is ignored.
void Animator::Show(std::shared_ptr<AnimationClip> clip, float seconds, float weight) {
    if (clip && weight > 0) shown_.push_back({std::move(clip), seconds, std::min(weight, 1.f)});
}

// No time passes, but clips given to Show are used up: the next pose lacks them unless they are
// given again.
void Animator::ApplyNow() {
    Pose();
}

/// The nearest component from the animated object upwards that has an operation of the event's name.
static void CallOperationNamed(const std::string& name, const Object* from) {
    for (Ref<Object> at(const_cast<Object*>(from)); at; at = at->Parent()) {
        for (Component* component : at->Components()) {
            const OperationInfo* operation = component->GetType().FindOperation(name);
            // An operation that wants an argument, or one on a component that is gone, doesn't end
            // the search: the next component is tried, then the parent's.
            if (!operation || operation->argument || !component->IsAlive()) continue;
            return World::Guard(component, name.c_str(), [&] { operation->call(component, nullptr); });
        }
    }
}

// The machine finishes its step and fills a list that is ours before any listener runs, as a
// listener may call Play or SetController and change the machine underneath. The speed scales
// blends as well as motion: at 2, a blend of 0.15 seconds is over after 0.075.
void Animator::Advance(float seconds) {
    std::vector<AnimatorMachine::DueEvent> due;
    Machine().Advance(seconds * speed, due);
    for (const auto& event : due) {
        // What an earlier event did may have interrupted the clip of this one.
        if (!IsAlive() || !IsRunning() || !machine_->IsUndisturbed(event.layer, event.serial)) continue;
        auto listeners = events.find(event.name);
        if (listeners != events.end()) {
            listeners->second.Raise({event.name, event.clip, event.weight});
        } else {
            CallOperationNamed(event.name, object());
        }
    }
}

void Animator::Pose() {
    AnimatorMachine& machine = Machine();
    posedOnce_ = true;
    // Without states of its own, the object stays as the last clip left it.
    if (machine.LayerCount() == 0 && shown_.empty()) return;
    AnimatorRig& rig = Rig();
    rig.Begin();
    static thread_local std::vector<AnimatorMachine::Playing> playing;
    for (int i = 0; i < machine.LayerCount(); ++i) {
        // Such a layer still advances in time, so it comes in mid-motion when its weight rises
        // again.
        if (machine.weight(i) <= 0) continue;
        playing.clear();
        machine.CollectClips(i, playing);
        for (const auto& one : playing) rig.Add(one.clip, one.seconds, one.weight);
        rig.EndLayer(machine.weight(i), machine.Plan().layers[size_t(i)].mask);
    }
    // The buffer outlives this call and would keep the clips alive through its shared pointers.
    playing.clear();
    for (const Shown& shown : shown_) {
        // Full weight inside a layer of its own; how far it covers the rest is the weight given to
        // EndLayer.
        rig.Add(shown.clip, shown.seconds, 1);
        rig.EndLayer(shown.weight, {});
    }
    shown_.clear();
    rig.Write();
}

}  // namespace engine
