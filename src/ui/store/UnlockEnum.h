#pragma once

#include "engine/Enum.h"

/// Features that the player can buy for good. The save lists them by name.
ENUM(UnlockEnum, LuckyCatMoney = 0, LuckyCatXP = 1, Bigfoot = 2, Yeti = 3, Majek = 4, Rabas = 5, Special1 = 6,
     Special2 = 7, Special3 = 8, Special4 = 9, UpgradePCVisual = 10, PayAllEmployee = 11, AcceptAllBilling = 12);
