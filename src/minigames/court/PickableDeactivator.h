#pragma once

#include "engine/World.h"

class PickablesScript;
using namespace engine;

/// Clears its volume of loose things for as long as they would be in the way.
class PickableDeactivator : public Component {
    COMPONENT(PickableDeactivator, Component);

  public:
    bool deactivateOnTriggerEnter = true;

    void ActivateAllObjectsAndResetList();

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;

  private:
    std::vector<Ref<PickablesScript>> objList;  ///< what it has found
};
