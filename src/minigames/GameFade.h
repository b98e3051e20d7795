// A fade to black between the street and a game.
#pragma once

#include "engine/World.h"

using namespace engine;

struct GameFade {
    /// Each step runs once, unless the owner is gone by then: also when a talk's or a door's fade takes over in the
    /// middle, since the second one gives the player back what the first one took. Seconds for each way; the screen
    /// stays black for one more.
    static void Play(Thing* owner, float seconds, std::function<void()> inTheDark, std::function<void()> whenClear = {});
};
