// Phones with little memory.
#pragma once

struct AtlasPerPerangkat {
    static constexpr int kLittleMemory = 3584;  ///< megabytes

    /// True for a known memory of up to kLittleMemory.
    static bool PakaiAtlasRingan();
};
