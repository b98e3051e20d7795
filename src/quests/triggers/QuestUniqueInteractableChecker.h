#pragma once

#include "engine/World.h"

using namespace engine;

/// Something that the player can use once in a game. Its objects are gone from then on.
class QuestUniqueInteractableChecker : public Component {
    COMPONENT(QuestUniqueInteractableChecker, Component);

  public:
    std::string interactableID;  ///< in the save
    std::vector<Ref<Object>> objectsToActivate;

    /// To be called by what uses it up.
    void InteractAndDisableGameobjects();

  protected:
    void OnEnabled() override;

  private:
    void Show(bool isShown);
};
