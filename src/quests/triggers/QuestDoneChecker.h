#pragma once

#include "engine/World.h"

using namespace engine;

/// Shows objects when all its quests are done and their rewards taken, else hides them. Looks once, or when told to.
class QuestDoneChecker : public Component {
    COMPONENT(QuestDoneChecker, Component);

  public:
    bool checkOnStart = false;
    std::vector<std::string> questToCheckIsCompleted;
    std::vector<Ref<Object>> gameobjectsToActivate;

    void CheckQuestsCompleted();

  protected:
    void OnStarted() override;
};
