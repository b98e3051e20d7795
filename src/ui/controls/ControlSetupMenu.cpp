#include "ui/controls/ControlSetupMenu.h"

#include "engine/ui/Slider.h"
#include "ui/GameUIScreensManager.h"
#include "ui/controls/ControlButtonEditEntry.h"
#include "ui/widgets/UITabButton.h"

DESCRIBE(ControlSetupMenu) {
    FIELDS(_listControlButtonEntry, _sliderParentGO, _sizeSlider, _sliderMinMaxValue, tabButtons, personControlsPanel,
           motorControlsPanel, _listDefaultControlButtonEntry);
    OPERATIONS(OpenMenu, CloseMenu, CloseUI, OnClickSwitchTab, OnSliderValueChanged, ResetControlSetup_BtnClicked);
}

void ControlSetupMenu::LoadControl(const std::vector<ControlButtonSaveData>& data) {
    if (std::exchange(hasLoaded, true)) return;
    _currListControlButtonEntry = data;
    onControlButtonEntryChanged(_currListControlButtonEntry);
    SetPresetControlSetup(_currListControlButtonEntry);
}

const std::vector<ControlButtonSaveData>& ControlSetupMenu::SaveControl() const {
    return _currListControlButtonEntry.empty() ? _listDefaultControlButtonEntry : _currListControlButtonEntry;
}

void ControlSetupMenu::OpenMenu() {
    if (_currListControlButtonEntry.empty()) _currListControlButtonEntry = _listDefaultControlButtonEntry;
    TabSelected = -1;
    OnClickSwitchTab(0);
    SetCurrentSelectedControlButton(nullptr);
    object()->SetActive(true);
}

void ControlSetupMenu::CloseMenu() {
    _currListControlButtonEntry.clear();
    for (const Ref<ControlButtonEditEntry>& button : _listControlButtonEntry) {
        _currListControlButtonEntry.push_back(button->GetControlButtonEntryData());
    }
    onControlButtonEntryChanged(_currListControlButtonEntry);
    object()->SetActive(false);
}

void ControlSetupMenu::CloseUI() {
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}

void ControlSetupMenu::OnClickSwitchTab(int index) {
    for (const Ref<UITabButton>& tab : tabButtons) tab->TabUnSelected();
    if (std::exchange(TabSelected, index) != index) {
        personControlsPanel->SetActive(index == 0);
        motorControlsPanel->SetActive(index == 1);
    }
    if (index >= 0 && index < int(tabButtons.size())) tabButtons[size_t(index)]->TabSelected();
}

void ControlSetupMenu::SetCurrentSelectedControlButton(const Ref<ControlButtonEditEntry>& button) {
    if (_currSelectedControlButton) _currSelectedControlButton->ChangeObject(false);
    _currSelectedControlButton = button;
    _sizeSlider->SetRange(_sliderMinMaxValue.x, _sliderMinMaxValue.y);
    if (button) {
        _sizeSlider->SetValue(button->object()->LocalScale().x);
        button->ChangeObject(true);
    }
    _sliderParentGO->SetActive(bool(button));
}

void ControlSetupMenu::OnSliderValueChanged(float val) {
    if (_currSelectedControlButton) _currSelectedControlButton->object()->SetLocalScale(Vec3(val));
}

void ControlSetupMenu::ResetControlSetup_BtnClicked() {
    SetPresetControlSetup(_listDefaultControlButtonEntry);
    SetCurrentSelectedControlButton(nullptr);
}

void ControlSetupMenu::SetPresetControlSetup(const std::vector<ControlButtonSaveData>& preset) {
    for (const ControlButtonSaveData& data : preset) {
        for (const Ref<ControlButtonEditEntry>& button : _listControlButtonEntry) {
            if (button->ControlID != data.ControlID) continue;
            button->LoadButtonData(data);
            break;
        }
    }
}
