// Colours of the words that texts mark: "Buy a {WARNA_ITEM}mouse{WARNA_ORIGINAL}."
#pragma once

#include "core/language/SubstituteText.h"

struct TextColors {
    engine::Color item, npc, normal, important, place, lp, crystal;

    static std::string Hex(engine::Color color);  ///< "#FF8800"
    static std::string Tag(engine::Color color);  ///< "<#FF8800>"
    std::vector<SubstituteText> Substitutions() const;
};
