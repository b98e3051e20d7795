// Where the player lays out the buttons of the screen: each can be dragged and resized. The layout is saved with the
// game, and laid over the buttons of the HUD whenever it is loaded and when this screen closes.
//
// Its draggable buttons are likenesses of those of the HUD, made when they are first needed; where those stand then
// is the default layout.
#pragma once

#include "engine/World.h"
#include "ui/IUIScreen.h"

struct ControlButtonSaveData;

namespace engine {
class Slider;
}
class ControlButtonEditEntry;
class UITabButton;
using namespace engine;

class ControlSetupMenu : public Component, public IUIScreen {
    COMPONENT(ControlSetupMenu, Component);

  public:
    Ref<ControlButtonEditEntry> buttonTemplate;
    Ref<Object> _sliderParentGO;              ///< shown while a button is selected
    Ref<Slider> _sizeSlider;
    Vec2 _sliderMinMaxValue{0.5f, 1.5f};      ///< smallest and largest scale
    std::vector<Ref<UITabButton>> tabButtons; ///< on foot, on the motorcycle
    Ref<Object> personControlsPanel, motorControlsPanel;
    Event<std::vector<ControlButtonSaveData>> onControlButtonEntryChanged;

    // --- the save
    void LoadControl(const std::vector<ControlButtonSaveData>& data);  ///< counts once
    const std::vector<ControlButtonSaveData>& SaveControl();           ///< the default one while there is no other

    // --- the screen
    void OpenMenu() override;
    void CloseMenu() override;
    virtual void CloseUI();
    void OnClickSwitchTab(int index);
    void SetCurrentSelectedControlButton(const Ref<ControlButtonEditEntry>& button);  ///< or none
    void OnSliderValueChanged(float val);
    void ResetControlSetup_BtnClicked();  ///< counts when the screen closes
    void SetPresetControlSetup(const std::vector<ControlButtonSaveData>& preset);

  private:
    void MakeButtons();
    std::vector<Ref<ControlButtonEditEntry>> _listControlButtonEntry;
    std::vector<ControlButtonSaveData> _listDefaultControlButtonEntry;
    int TabSelected = -1;
    std::vector<ControlButtonSaveData> _currListControlButtonEntry;
    Ref<ControlButtonEditEntry> _currSelectedControlButton;
    bool hasLoaded = false;
};
