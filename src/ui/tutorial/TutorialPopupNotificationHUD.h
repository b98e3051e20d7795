#pragma once

#include "engine/World.h"

/// A mark on the HUD while there are tutorials that the player hasn't read.
class TutorialPopupNotificationHUD : public engine::Component {
    COMPONENT(TutorialPopupNotificationHUD, engine::Component);

  public:
    engine::Ref<engine::Object> badge;

    void RefreshNotif();
};
