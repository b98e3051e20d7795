#pragma once

#include "engine/Enum.h"

/// The member names are the column names of the text table and are never translated.
ENUM(Language, English = 0, Indonesia = 1, Russian = 2);
