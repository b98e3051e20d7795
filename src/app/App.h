// The program around the world: opens a display, loads the first scene, and turns the frames.
#pragma once

#include "app/Options.h"

namespace engine {

/// Plays until the player or the options end it. The exit code: 0, or 1 when a run that was to play by itself
/// logged an error or couldn't do its steps.
int Play(const Options& options);

}  // namespace engine
