#pragma once

#include "engine/World.h"
#include "interaction/IItemProperties.h"

namespace engine {
class Text;
}
using namespace engine;

/// A wooden sign that says what the player writes on it.
class PlankScript : public Component, public IItemProperties {
    COMPONENT(PlankScript, Component);

  public:
    Ref<Text> displayText;

    std::string GetItemProperties() const override { return currText; }
    void SetItemProperties(const std::string& itemProperties) override;
    void SetDisplayText();
    void Interact();

  private:
    std::string currText;
};
