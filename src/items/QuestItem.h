#pragma once

#include "interaction/building/BuildItem.h"

/// An item that belongs in the quest bag.
class QuestItem : public BuildSystem::BuildItem {
    DATA_ASSET(QuestItem, BuildSystem::BuildItem);
};
