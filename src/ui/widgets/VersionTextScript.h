#pragma once

#include "engine/ui/Text.h"

using namespace engine;

/// Shows the game's version: "v1.2.10".
class VersionTextScript : public Component {
    COMPONENT(VersionTextScript, Component);

  public:
    Ref<Text> text;  ///< the one on its object when unset

  protected:
    void OnStarted() override;
};
