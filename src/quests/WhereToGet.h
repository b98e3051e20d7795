// Where the player gets what a quest asks for: the trail leads there, and its task says so.
#pragma once

#include <string>

#include "engine/World.h"

namespace BuildSystem {
class BuildItem;
}
struct QuestNPC;
using namespace engine;

struct WhereToGet {
    enum class Way { Stall, Tablet, Water, Kitchen };

    Way way = Way::Kitchen;
    Ref<Object> place;  ///< to go to; none for what the courier brings
    std::string name;   ///< its text key, or that of the shop on the tablet

    static WhereToGet Of(const BuildSystem::BuildItem& item);
};

/// What the player doesn't carry of a quest's things; null once one of them is there.
const BuildSystem::BuildItem* MissingFor(const QuestNPC& quest);
