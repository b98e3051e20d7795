#pragma once

#include "engine/World.h"
#include "ui/IUIScreen.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class MotorcycleControllerScript;
using namespace engine;

/// The fuel gauge of whoever rides.
class MotorHUDScript : public Component, public IMotorHUD {
    COMPONENT(MotorHUDScript, Component);

  public:
    Ref<Object> fuelBarPanel;
    Ref<Image> fuelBar;
    Ref<Text> fuelText;

    void Initialize() override;  ///< of the motorcycle that is in the world now
    void SetFuelBarPanel(bool active) { fuelBarPanel->SetActive(active); }

  protected:
    void OnUpdate() override;

  private:
    Ref<MotorcycleControllerScript> currMotor;
};
