/*
 * Turns the colours into rich text tags and pairs each with its placeholder, ready for Substitute.
 * Alpha isn't written.
 */
#include "core/language/TextColors.h"

#include <fmt/core.h>

std::string TextColors::Hex(engine::Color color) {
    // Adding 0.5 rounds to the nearest whole number: a share of 0.5 gives 127.5, then 128, written
    // as 80.
    auto byte = [](float share) { return int(share * 255 + 0.5f); };
    return fmt::format("#{:02X}{:02X}{:02X}", byte(color.r), byte(color.g), byte(color.b));
}

std::string TextColors::Tag(engine::Color color) { return "<" + Hex(color) + ">"; }

std::vector<SubstituteText> TextColors::Substitutions() const {
    return {{"{WARNA_ITEM}", Tag(item)},   {"{WARNA_NPC}", Tag(npc)},     {"{WARNA_ORIGINAL}", Tag(normal)},
            {"{WARNA_IMPORTANT}", Tag(important)}, {"{WARNA_PLACE}", Tag(place)}, {"{WARNA_LP}", Tag(lp)},
            {"{WARNA_CRYSTAL}", Tag(crystal)}};
}
