// What finished quests give the player for good.
#pragma once

#include "engine/Describe.h"

// Describes a lasting bonus as a kind, a unit and an amount. Quests list them in
// statBuffOnComplete, and QuestManager totals them by kind, keeping points and percent apart, so a
// value means nothing without its valueType.
ENUM(QuestStatBuffTypeEnum, MaxHP = 0, InventorySlot = 1, RQArcadeUnlock1 = 2, RQArcadeUnlock2 = 3, RQArcadeUnlock3 = 4,
     RQConsoleUnlock1 = 5, RQConsoleUnlock2 = 6, RQConsoleUnlock3 = 7, RQMobileUnlock1 = 8, RQMobileUnlock2 = 9,
     RQMobileUnlock3 = 10, RQVRUnlock1 = 11, RQVRUnlock2 = 12, RQVRUnlock3 = 13, RQRotomUnlock1 = 14,
     RQRotomUnlock2 = 15, RQRotomUnlock3 = 16, RQCatUnlock1 = 17, RQCatUnlock2 = 18, RQCatUnlock3 = 19);
ENUM(QuestStatBuffValueType, Point = 0, Percentage = 1);

struct QuestStatBuff {
    RECORD(QuestStatBuff);
    QuestStatBuffTypeEnum type = QuestStatBuffTypeEnum::MaxHP;
    QuestStatBuffValueType valueType = QuestStatBuffValueType::Point;
    float value = 0;  ///< 10 for ten percent
};
