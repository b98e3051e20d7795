#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "interaction/tools/ToolsManager.h"

/// A tool that the player owns, to be taken in the hand by a tap: on the tool wheel and beside the bag.
class ToolsWheelUIGrid : public Component {
    COMPONENT(ToolsWheelUIGrid, Component);

  public:
    Ref<Rect> rectTransform;
    Ref<engine::Button> btn;
    Ref<Image> toolIconImg;
    Ref<Object> selectedIndicator;

    /// `idx`: its slot in the hand.
    void RefreshUI(const Asset<Sprite>& toolIcon, int idx, ToolsManager::ToolTypeEnum toolType);
    void SetSelectedIndicator(bool active);

  private:
    void TakeInHand();
    static void LeaveTutorialStep();

    int slot = 0;
    ToolsManager::ToolTypeEnum type = ToolsManager::ToolTypeEnum::Brush;
};
