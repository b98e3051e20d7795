// What the game can be told when it is started.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace engine {

struct Options {
    int frames = -1;           ///< ends after so many; -1: plays on
    std::string screenshot;    ///< of the last frame
    std::string scene;         ///< in place of the first one
    int width = 0, height = 0;  ///< 0: the usual size
    std::optional<uint64_t> seed;
    bool fixedDelta = false;   ///< every frame takes 1/60 s of game time, however long it took
    bool mute = false;
    bool memory = false;       ///< writes over the picture how much is used
    bool window = true;
    bool fullscreen = false;
    std::string dataFolder;
    std::string script, steps; ///< a file of steps, and steps written out
    std::optional<std::string> cloudFolder;
    std::string cloudAccount;

    /// None when there is nothing to play: help was asked for (`exitCode` 0) or an option is wrong.
    static std::optional<Options> Read(int count, char** words, int& exitCode);
};

}  // namespace engine
