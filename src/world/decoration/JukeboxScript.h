#pragma once

#include "core/MusicHold.h"
#include "engine/World.h"
#include "interaction/IItemProperties.h"

namespace engine {
class AudioSource;
}
using namespace engine;

/// Plays or is silent, and is still so after it was carried elsewhere.
class JukeboxScript : public Component, public IItemProperties {
    COMPONENT(JukeboxScript, Component);

  public:
    bool isOn = false;
    Ref<AudioSource> audio;  ///< that of its object when unset

    std::string GetItemProperties() const override { return isOn ? "ON" : "OFF"; }
    void SetItemProperties(const std::string& itemProperties) override { Switch(itemProperties == "ON"); }
    void SetAudioSource();
    void ToggleOnOff() { Switch(!isOn); }
    void TurnOff() { Switch(false); }

  private:
    void OnUpdate() override;
    void OnDisabled() override { rest_.Release(); }  ///< who carries it may hold something else
    void Switch(bool on);

    MusicHold rest_;  ///< of the place's own music
};
