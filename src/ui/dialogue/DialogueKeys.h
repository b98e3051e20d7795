#pragma once

#include "engine/World.h"

using namespace engine;

/// Talks by keyboard and gamepad: Enter, Space, the lower button and what begins a talk go on; of answers the first is
/// chosen from the start, and up and down move. Stands beside the DialogueSceneInstance.
class DialogueKeys : public Component {
    COMPONENT(DialogueKeys, Component);

  protected:
    void OnUpdate() override;

  private:
    bool hadAnswers = false;
};
