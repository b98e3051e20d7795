// The parts of a character that clips move, and how poses are laid over each other.
#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Component.h"
#include "engine/animation/AnimationClip.h"

namespace engine {

class AnimatorRig {
  public:
    /// Takes the pose that the object and all below it have now as their rest pose.
    explicit AnimatorRig(Object* root);

    void Begin();
    /// Adds a clip to the layer being built; a layer's weights add up to 1 at most.
    void Add(const std::shared_ptr<AnimationClip>& clip, float seconds, float weight);
    /// Lays what was added over the layers before. An empty mask stands for everything.
    void EndLayer(float weight, const std::vector<std::string>& mask);
    void Write();
    /// The masks it knows belong to a controller that is no longer in use.
    void ForgetMasks() { masks_.clear(); }

  private:
    struct Part {
        Ref<Object> object;
        int parent;  ///< -1 for the root
        Vec3 restPosition;
        Quat restRotation;
        Vec3 restScale;
        // What the layers so far make of it, as changes of the rest pose.
        Quat rotation{1, 0, 0, 0};
        Vec3 position{0}, scale{1};
        // What the layer being built adds up to.
        Quat addedRotation{0, 0, 0, 0};
        Vec3 addedPosition{0}, addedScale{0};
        float addedWeight = 0;
        // What any clip so far drove; the rest is left to whoever else does.
        bool turns = false, moves = false, scales = false;
    };
    /// A field that clips drive.
    struct Field {
        Ref<Thing> owner;
        std::string name;
        enum class Kind { Missing, Active, Flag, Int, Float, Vector2, Vector3, Vector4 } kind = Kind::Missing;
        void* address = nullptr;
        int index = -1;  ///< in a list of floats, which `address` is then
        // What the layers so far make of it, and what the layer being built adds up to.
        Vec4 value{0}, added{0};
        float addedWeight = 0, strongest = 0;
        bool driven = false;
        bool Jumps() const { return kind < Kind::Float; }
    };
    /// Which parts and fields a clip means.
    struct Bound {
        std::shared_ptr<AnimationClip> clip;  ///< stays, so that its address names nothing else
        std::vector<int> parts, fields;
    };

    void AddPart(Object* object, int parent);
    int FindPart(const std::string& path);
    int FindField(const FieldCurve& curve, const std::string& clip);
    const Bound& Bind(const std::shared_ptr<AnimationClip>& clip);
    const std::vector<bool>& MaskOf(const std::vector<std::string>& mask);

    Object* root_;
    std::vector<Part> parts_;
    std::vector<Field> fields_;
    std::unordered_map<const AnimationClip*, Bound> bound_;
    std::unordered_map<const void*, std::vector<bool>> masks_;
};

}  // namespace engine
