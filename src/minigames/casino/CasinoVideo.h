#pragma once

#include <functional>

/// The short video that a round costs. Nothing is called back when it isn't watched to its end.
void WatchCasinoVideo(std::function<void()> watched);
