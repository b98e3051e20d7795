// The fade with which a story goes from one picture to the next.
#pragma once

#include "engine/Tween.h"
#include "engine/World.h"

using namespace engine;

/// Calls in the dark, unless the owner is gone by then. The player can't do what `holds` says until they see again.
void StoryFade(Thing* owner, std::function<void()> inTheDark, unsigned holds = 0, Easing fadeOut = Easing::InCubic);
