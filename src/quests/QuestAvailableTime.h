// When something can be had.
#pragma once

#include "engine/Enum.h"

ENUM(QuestAvailableTime, AllTheTime = 0, DaytimeOnly = 1, NighttimeOnly = 2);

/// By the clock of the town; without one only AllTheTime is.
bool IsNow(QuestAvailableTime time);
