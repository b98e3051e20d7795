#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}

namespace BuildSystem {

using namespace engine;

class ObjectPlacer;
class ObjectSelector;

/// Buttons over a builder's scene that try out how things are placed, and a line in the log for all that happens.
class ExternalCalls : public Component {
    COMPONENT(ExternalCalls, Component);

  public:
    Ref<ObjectPlacer> op;
    Ref<ObjectSelector> os;
    Ref<Object> buttons;                 ///< hidden and shown by a key
    Ref<Text> opText, osText, placeText, rotationText;
    std::string hideKey = "key:H";

    void ToggleOP();
    void ToggleOS();
    void ToggleEnableOP();
    void ToggleEnableOS();
    void SwapPlaceMode();
    void SwapRotationMode();

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void ShowTexts();
    bool opStatus = true, osStatus = true, placeForward = false, snapRotation = true;
};

}  // namespace BuildSystem
