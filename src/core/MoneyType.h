#pragma once

#include "engine/Enum.h"

/// The four currencies. Lp is the main money.
ENUM(MoneyType, Lp = 0, Crystal = 1, Ticket = 2, Coin = 3);
