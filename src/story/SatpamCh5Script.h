// The guard of the archive: round and round, with a rest at each point, until he sees the player. Then he has his say,
// and the story begins again where it says. Whenever he is switched on he begins at the first point.
#pragma once

#include "engine/World.h"

class NPCControllerScript;
using namespace engine;

class SatpamCh5Script : public Component {
    COMPONENT(SatpamCh5Script, Component);

  public:
    std::vector<Ref<Object>> wayPoint;  ///< he looks as they do while he stands there
    float idleDur = 2;                  ///< seconds that he stands

    void PlayerDetected();
    bool HasDetected() const { return hasDetected; }

  protected:
    void OnEnabled() override;
    void OnDisabled() override;

  private:
    void ArriveOnTarget();
    void GoOn();

    Ref<NPCControllerScript> controller;
    bool hasDetected = false;
    int currTargetIdx = 0;
    int idleLtId = -1;  ///< the tween of his rest
};
