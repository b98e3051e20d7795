#pragma once

#include "core/SceneInstance.h"

/// The room below the hole. Who has left the town's streets for good can be met there.
class EasterEggDeveloperRoom : public SceneInstance<EasterEggDeveloperRoom> {
    COMPONENT(EasterEggDeveloperRoom, SceneInstance);

  public:
    std::string easterEggID = "easter-egg-developer-room";
    Ref<Object> npcBruntel, npcPengemis, npcAyam;
    Ref<Object> doorInteraction;

    void RefreshDevRoomVisual();
    void UnlockDoor() { doorInteraction->SetActive(true); }

  protected:
    void OnStarted() override;
};
