#pragma once

#include "core/SceneInstance.h"
#include "interaction/building/BuildItem.h"

/// A hole behind the shops. Whoever gives enough odd things to the wardrobe seller gets a rope, and with it a way down.
class EasterEggLubang : public SceneInstance<EasterEggLubang> {
    COMPONENT(EasterEggLubang, SceneInstance);

  public:
    std::string easterEggID;
    float givePoint = 1;                       ///< of each thing given
    Asset<BuildSystem::BuildItem> ropeItem;
    Ref<Object> ropeSpawnPos;
    Ref<Object> npcGiveInteraction;            ///< gives things
    Ref<Object> holeGiveInteraction;           ///< gives the rope
    Ref<Object> teleportInteractions;          ///< goes down

    bool IsOpen() const { return _isHoleInteractEnable; }
    void GiveItem();
    void PutRope();
    void OnTeleport();                         ///< the player goes down

  protected:
    void OnStarted() override;

  private:
    void MaxValueReach();
    void EnableHoleInteract();
    Routine SaveWithoutRope();
    float _currentFeedPoint = 0;
    bool _isHoleInteractEnable = false;
};
