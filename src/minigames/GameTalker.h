#pragma once

#include "engine/World.h"

class QuestDialogScript;
using namespace engine;

/// Says one of the talks on its object, the one that an event names.
class GameTalker : public Component {
    COMPONENT(GameTalker, Component);

  public:
    void Say(std::string cutsceneID);
};
