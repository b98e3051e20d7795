// A short motion: how parts of an object turn, move and change over time, and the moments in it that matter.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/Asset.h"

namespace engine {

struct ClipSamples;

/// The keys of one part, each [time, x, y, z] with the time in seconds. What has no keys keeps its rest pose.
struct PartCurves {
    RECORD(PartCurves);
    std::vector<Vec4> rotation;  ///< Euler angles in degrees
    std::vector<Vec4> position;  ///< offset from the part's rest position in metres
    std::vector<Vec4> scale;     ///< factor on the part's rest scale
};

/// A field of a component that changes over time; or "active", the active flag of the part itself.
struct FieldCurve {
    RECORD(FieldCurve);
    std::string part;   ///< path; empty for the animated object itself
    std::string field;  ///< "Light.intensity", "MorphParts.weights.2", "active"
    std::vector<std::vector<float>> keys;  ///< [time, value] or [time, x, y, z]; flags and whole numbers jump
};

/// A moment with a name. What it does is bound in the Animator that plays the clip, or listened to by code.
struct ClipEvent {
    RECORD(ClipEvent);
    float time = 0;  ///< seconds
    std::string name;
};

class AnimationClip : public DataAsset {
    DATA_ASSET(AnimationClip, DataAsset);

  public:
    float length = 1;  ///< seconds
    bool loop = false;
    /// By path below the animated object, or by name anywhere below it; "" is the object itself.
    std::map<std::string, PartCurves> parts;
    std::vector<FieldCurve> fields;
    std::vector<ClipEvent> events;

    AnimationClip();
    ~AnimationClip() override;

    /// The curves as evenly spaced poses, made at first use: playing costs a look-up and a blend.
    const ClipSamples& GetSamples() const;

  private:
    mutable std::unique_ptr<ClipSamples> samples_;
};

}  // namespace engine
