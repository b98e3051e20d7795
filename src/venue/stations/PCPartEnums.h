#pragma once

#include "engine/Enum.h"

ENUM(PCPartTypeEnum, PcChair = 0, PcMonitor = 1, PcTower = 2, PcKeyboard = 3, PcMouse = 4, PcTable = 5, PcDeskmat = 6,
     PcHeadset = 7, PcSpeaker = 8, ConsoleTable = 9, ConsoleChair = 10, ConsoleTv = 11, ConsoleConsole = 12,
     ConsoleController = 13, VrTable = 14, VrMat = 15, VrController = 16, VrHeadset = 17, ArcadeMachine = 18,
     SmartphoneTable = 19, SmartphoneSmartphone = 20, SmartphoneCharger = 21);

/// A station all of whose needed parts share a theme is visited by that theme's own customers.
ENUM(PCPartThemeEnum, Normal = 0, Alien = 1, Galaxy = 2, Indonesia = 3, Jurassic = 4, Horror = 5, Wonderland = 6,
     Japanese = 7, Atlantis = 8, Gold = 9, Witch = 10, Love = 11);
