// Objects sort into 32 layers: what touches what, what a ray meets, what a camera sees. Numbers have names
// in assets/layers.json.
#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "engine/Value.h"

namespace engine {

struct Layers {
    /// The number of a named layer, none when the table has no such name.
    static std::optional<int> Find(std::string_view name);
    static std::string Name(int layer);  ///< its number when it has none
};

/// A set of layers. In files a list of names or numbers: ["Default", "Pickables", 14], or "All", or
/// {"not": [...]} for all others.
struct LayerMask {
    uint32_t bits = 0;
    LayerMask() = default;
    constexpr explicit LayerMask(uint32_t bits) : bits(bits) {}
    LayerMask(std::initializer_list<int> layers) {
        for (int layer : layers) bits |= 1u << layer;
    }
    static constexpr LayerMask All() { return LayerMask(~0u); }
    bool Has(int layer) const { return bits >> layer & 1; }
    LayerMask With(int layer) const { return LayerMask(bits | 1u << layer); }
    LayerMask Without(int layer) const { return LayerMask(bits & ~(1u << layer)); }
    bool operator==(const LayerMask&) const = default;
};

template <>
struct Codec<LayerMask> {
    static bool Read(LayerMask& v, const Reader& in);
    static void Write(const LayerMask& v, Writer& out);
};

}  // namespace engine
