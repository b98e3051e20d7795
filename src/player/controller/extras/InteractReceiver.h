// Tells objects that the player looks at them, or has just let go of "Interact" on them.
//
// The message is the name of an operation: every component of the object that has it runs it.
#pragma once

#include "engine/World.h"

using namespace engine;

namespace Gaitwork::Extras {

class InteractReceiver : public Component {
    COMPONENT(InteractReceiver, Component);

  public:
    std::string funcInteractName = "Interact";
    std::string funcHoverName = "Hover";
    bool self = true;                             ///< tells its own object, else the following
    std::vector<Ref<Object>> interactiveObjects;

    void InteractRequest();
    void HoverRequest();

  protected:
    void OnStarted() override;

  private:
    void Send(const std::string& operation) const;
    static constexpr float interactDelay = 0.1f;  ///< seconds between two requests
    double nextInteractTime = 0;
};

}  // namespace Gaitwork::Extras
