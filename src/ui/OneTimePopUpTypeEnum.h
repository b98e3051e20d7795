#pragma once

#include "engine/Enum.h"

/// What is explained to the player once. The names are also the titles' text keys.
ENUM(OneTimePopUpTypeEnum, Ch0Q2PopupGunting = 0, Ch0Q4PopupSapu = 1, Ch0Q6PopupTokophee = 2, Ch0Q7PopupSilambat = 3,
     Ch0Q8PopupRakitPC = 4, Ch0Q9PopupServeCust = 5, Fishing = 6, TokoBekas = 7, Makan = 8, TokoServis = 9,
     MatiLampu = 10, MatiInternet = 11, Ch0Q6ToQ7PopupSilambat = 12, Ch0Q12PopupCustBayar = 13, Ch0FinishPopup = 14,
     RQUnlock = 15, Peripheral = 16, Plant = 17, Smartphone = 18, Console = 19, Arcade = 20, Bengkel = 21,
     PCRusak = 22, DefuseBomb = 23, PlantTanam = 24, UpgradeExpandLanora = 25, DigitalBank = 26, Basketball = 27,
     Kitchen = 28, GameShop = 29, ArcadeDLC = 30);
