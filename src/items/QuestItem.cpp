/*
 * Describes the quest item type, which lists no fields of its own.
 */
#include "items/QuestItem.h"

DESCRIBE(QuestItem) {}
