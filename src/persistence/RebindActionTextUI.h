#pragma once

#include "engine/World.h"

class UITextLanguage;
using namespace engine;

/// Asks for a new key for an action, by the action's name as the player reads it.
class RebindActionTextUI : public Component {
    COMPONENT(RebindActionTextUI, Component);

  public:
    Ref<UITextLanguage> actionTextUI;  ///< the action's name
    Ref<UITextLanguage> popupTextUI;   ///< the question

    void Set();
};
