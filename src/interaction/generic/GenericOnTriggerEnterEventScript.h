#pragma once

#include "engine/World.h"

namespace engine {
class Collider;
}
class TriggerEnterRelay;
using namespace engine;

/// A place that does something when somebody walks in: always, or at certain hours, or by chance. The relay on
/// its object says who counts.
class GenericOnTriggerEnterEventScript : public Component {
    COMPONENT(GenericOnTriggerEnterEventScript, Component);

  public:
    Event<> onEnter;
    bool isAvailableAllTheTime = true;
    float timeStartAvailable = 0;       ///< hours; the window may reach over midnight
    float timeStopAvailable = 0;
    bool _isRandom = false;
    float _randomChance = 50;           ///< percent
    Event<> onEnterRandomChance;        ///< after onEnter, when chance wants it
    Ref<TriggerEnterRelay> _onTrigger;  ///< set: its event is bound in data; unset: the one on its object
    Ref<Collider> _col;                 ///< on within the hours only; that of its object when unset

    void Execute(Ref<Collider> col);

  protected:
    void OnStarted() override;

  private:
    void FollowClock(int hour, int minute, float timeOfDay);
};
