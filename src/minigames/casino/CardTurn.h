#pragma once

#include "engine/World.h"

using namespace engine;

/// A card seen from above turns over: it gets narrow, changes sides, and gets wide again. Seconds for each half.
void TurnCard(const Ref<Object>& card, float half, std::function<void()> changeSides, std::function<void()> done = {});
