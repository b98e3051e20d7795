// Smaller pictures for phones with little memory.
#pragma once

#include <string>

struct AtlasPerPerangkat {
    static constexpr int kLittleMemory = 3584;  ///< megabytes

    /// True for a known memory of up to kLittleMemory.
    static bool PakaiAtlasRingan();
    /// The path of a picture collection of that name: "Sprite Atlas/<tag> Low" on a small phone when there is
    /// one, else "Sprite Atlas/<tag>"; empty after an error when there is neither.
    static std::string PathFor(const std::string& tag);
};
