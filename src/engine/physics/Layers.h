// The layers of objects: their names, and which touch which. All of it is in assets/physics/layers.json.
#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "engine/Value.h"

namespace engine {

/// What the game refers to by number.
namespace layer {
inline constexpr int kDefault = 0;   ///< and the ground
inline constexpr int kWater = 4;
inline constexpr int kHeld = 6;      ///< in the player's hand
inline constexpr int kPlayer = 10;
inline constexpr int kPickable = 12; ///< "Pickables"
inline constexpr int kGhost = 14;    ///< where a thing would be placed
inline constexpr int kSold = 22;
}  // namespace layer

class Layers {
  public:
    /// The layer of that name; complains and answers the default layer when there is none.
    static int Number(std::string_view name);
    /// Empty for a layer without a name.
    static const std::string& Name(int number);
    static bool Touch(int a, int b);
};

/// A choice of layers. In files a list of names or numbers, or "all": ["Default", "Pickables", 14].
class LayerMask {
  public:
    constexpr LayerMask() = default;  ///< none
    constexpr LayerMask(std::initializer_list<int> layers) {
        for (int layer : layers) bits_ |= 1u << layer;
    }
    static constexpr LayerMask All() { return FromBits(~0u); }
    static constexpr LayerMask FromBits(uint32_t bits) {
        LayerMask mask;
        mask.bits_ = bits;
        return mask;
    }
    static LayerMask Named(std::initializer_list<std::string_view> names);

    constexpr bool Has(int layer) const { return bits_ >> layer & 1; }
    constexpr uint32_t Bits() const { return bits_; }
    constexpr LayerMask Without(LayerMask other) const { return FromBits(bits_ & ~other.bits_); }
    constexpr LayerMask With(LayerMask other) const { return FromBits(bits_ | other.bits_); }
    constexpr bool operator==(const LayerMask&) const = default;

  private:
    uint32_t bits_ = 0;
};

template <>
struct Codec<LayerMask> {
    static bool Read(LayerMask& v, const Reader& in);
    static void Write(const LayerMask& v, Writer& out);
};

}  // namespace engine
