// What nearly every file includes, parsed once for all of them by the build. Nothing needs to include it.
#pragma once

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/World.h"
