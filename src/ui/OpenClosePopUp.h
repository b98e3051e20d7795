// Any panel that opens and closes with animations.
//
// A screen of the game is a template with one of these, and a line among the children of the screens manager. Whatever
// opens it calls Open, and its close button CloseUI:
//     {"on": "Sewing machine", "do": "OpenClosePopUp.Open"}
// What opens over a screen and isn't one itself, a question say, calls OpenMenu and CloseMenu.
#pragma once

#include "engine/World.h"
#include "engine/audio/Sounds.h"
#include "ui/IUIScreen.h"

class AnimationOpenClose;
using namespace engine;

class OpenClosePopUp : public Component, public IUIScreen {
    COMPONENT(OpenClosePopUp, Component);

  public:
    std::vector<Ref<AnimationOpenClose>> anims;  ///< the panel hides when the first has closed

    // --- as a screen of the game
    bool pausesGame = false;
    bool opensOverOthers = false;    ///< else it doesn't open while a screen is open
    bool refusedInTutorial = false;  ///< the player is told why
    SoundName openSound;

    /// Unless it is refused.
    virtual void Open();
    /// Closes the screen that is in use, which is this one.
    virtual void CloseUI();

    // --- the panel alone
    void OpenMenu() override;
    void CloseMenu() override;
    /// As the player left it, but up to date.
    virtual void Reopen() { OpenMenu(); }
};
