// Drawn curves in files: a list of keys [time, value], level at each key, or [time, value, slope before, slope after].
// For the .cpp of whoever describes a field of type Curve.
#pragma once

#include "engine/Tween.h"
#include "engine/Value.h"

namespace engine {

template <>
struct Codec<Curve> {
    static bool Read(Curve& v, const Reader& in) {
        std::vector<std::vector<float>> keys;
        if (!Codec<decltype(keys)>::Read(keys, in)) return false;
        Curve curve;
        for (const std::vector<float>& key : keys) {
            if (key.size() != 2 && key.size() != 4) return in.Complain("a key is [time, value] or [time, value, slope, slope]");
            if (!curve.keys.empty() && key[0] <= curve.keys.back().time) return in.Complain("keys stand in the order of time");
            curve.keys.push_back({key[0], key[1], key.size() == 4 ? key[2] : 0, key.size() == 4 ? key[3] : 0});
        }
        v = curve;
        return true;
    }
    static void Write(const Curve& v, Writer& out) {
        std::vector<std::vector<float>> keys;
        for (const Curve::Key& key : v.keys) keys.push_back({key.time, key.value, key.in, key.out});
        Codec<decltype(keys)>::Write(keys, out);
    }
};

}  // namespace engine
