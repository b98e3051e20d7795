// Any panel that opens and closes with animations.
#pragma once

#include "engine/World.h"
#include "ui/IUIScreen.h"

class AnimationOpenClose;
using namespace engine;

class OpenClosePopUp : public Component, public IUIScreen {
    COMPONENT(OpenClosePopUp, Component);

  public:
    std::vector<Ref<AnimationOpenClose>> anims;  ///< the panel hides when the first has closed

    void OpenMenu() override;
    void CloseMenu() override;
    /// For panels opened through the screen manager: it closes them.
    virtual void CloseUI();
};
