#pragma once

#include "engine/World.h"
#include "ui/OneTimePopUpTypeEnum.h"

using namespace engine;

/// Lets an event of a scene explain something to the player once.
class ShowOneTimePopupScript : public Component {
    COMPONENT(ShowOneTimePopupScript, Component);

  public:
    OneTimePopUpTypeEnum popupType = OneTimePopUpTypeEnum::Ch0Q2PopupGunting;
    Event<> OnPopupClosed;
    Event<> OnNoPopup;

    void TryShowPopup();
};
