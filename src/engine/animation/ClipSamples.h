// A clip's curves as evenly spaced poses.
#pragma once

#include <string>
#include <vector>

#include "engine/Math.h"

namespace engine {

struct ClipSamples {
    struct Part {
        std::string path;
        std::vector<Quat> rotation;  ///< empty when the clip has no such curve
        std::vector<Vec3> position, scale;
    };
    struct Field {
        std::string part, field;
        std::vector<Vec4> smooth, jumping;
    };
    float length = 1;   ///< seconds
    int intervals = 1;  ///< between the samples, which are one more
    std::vector<Part> parts;
    std::vector<Field> fields;

    /// A moment between two samples.
    struct Place {
        size_t index;
        float share;  ///< of the way to the next one
    };
    Place At(float seconds) const {
        float at = seconds / length * float(intervals);
        at = at < 0 ? 0 : at > float(intervals) ? float(intervals) : at;
        size_t index = size_t(at);
        if (index >= size_t(intervals)) index = size_t(intervals) - 1;
        return {index, at - float(index)};
    }
    template <class T>
    static T Blend(const std::vector<T>& samples, Place place) {
        return samples[place.index] * (1 - place.share) + samples[place.index + 1] * place.share;
    }
};

}  // namespace engine
