// The characters, places and triggers that a quest's marker can point at.
#pragma once

#include "engine/Enum.h"

// Names the things in a scene that a marker can be set on. A QuestMarkableScript carries one
// value, a QuestMarkableContainer pairs one with a scene, and QuestMarkableListScript finds the
// object by comparing the two. Both types start out with ch0Ivan, so a target or container whose
// id was left unset counts as that one.
ENUM(QuestMarkableIDEnum, ch0Ivan, ch0Mayor, ch0Silambat, consoleMurtes, arcadeSuez, mobileEpah, ch1Egas, ch1Polisi,
     ch1Ray, ch1Surat, ch1Gembok, ch1Alat, ch1Bomb, VrKuz, ch2Preman, ch2Polisi, ch2Ray, ch2Egas, ch2Yvu, ch2Emak,
     ch2Ivan, ch2Bom1, ch2Bom2, ch2Bom3, ch2Rana, ch2TriggerQ12, ch2TriggerQ15, staffLelak, staffAnaid, ch3Ray, ch3Ivan,
     ch3Egas, ch3Polisi, ch3Kosmetik, ch3Gembok, ch3TriggerQ14, ch3Garasi, ch3TriggerQ19, ch3Meon, ch3Rana,
     naposKuburan, naposPenjagaKuburan, naposPatungSarah, naposSumur, staffDerfla, staffNala, rotom,
     pedagangMisteriusRotom, pedagangMisteriusDerfla, napos2Dukun, napos2AnakSMA, napos2Hitap, napos2Napos, staffGrob,
     ch4Egas, ch4Ray, ch4Ivan, ch4Meon, ch4Polisi, ch4Kosmetik, ch4MeonDisguise, ch4IvanDisguise, naposPortal, ch5Egas,
     ch5Ivan, ch5Kosmetik, ch5Ray, ch5Surat, ch5Rana, ch5PintuWalikota, ch5Warga1, ch5Warga2, ch5Sukar, ch5TriggerQ18,
     frevFrev, frevAbraf, frevGangLeader, npcCat, abrafFrev, abrafAbraf, abrafGangLeader, npcArcadeDlc,
     townVenue, townMarket);
