#pragma once

#include "core/objects/ObjectsToActivateDeactivate.h"
#include "venue_services/LanoraUpgradeManager.h"

/// Shows things that belong to a room of the venue once it is unlocked, also in scenes without the venue.
class LanoraUpgradeGameobjectActivator : public Component {
    COMPONENT(LanoraUpgradeGameobjectActivator, Component);

  public:
    LanoraRoomIDEnum roomID = LanoraRoomIDEnum::Default;
    ObjectsToActivateDeactivate objects;

  protected:
    void OnCreated() override { objects.DeactivateAllObjects(); }
    void OnStarted() override;

  private:
    void SetUp();
    void RoomUnlocked(LanoraRoomIDEnum room);
};
