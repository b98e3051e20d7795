#pragma once

#include <string>

/// What people call the player: by name, or with a friendly word when they never gave one.
std::string PlayersName();
