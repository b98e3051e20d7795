#pragma once

#include "engine/ui/Rect.h"
#include "engine/World.h"

struct ControlButtonSaveData;
using namespace engine;

/// A button on the screen that the player may place and size. All that show the same control share its id.
class ControlButtonEntry : public Component {
    COMPONENT(ControlButtonEntry, Component);

  public:
    std::string ControlID;
    bool isForMotor = false;  ///< one of those that show while the player rides

    void LoadButtonData(const ControlButtonSaveData& data);
    void LoadButtonData(Vec2 anchoredPos, float localScale);
    ControlButtonSaveData GetControlButtonEntryData();
    Ref<Rect> RT();
};
