/*
 * Keeps a layout in three forms: the editable copies on the panels, the default list taken from
 * the HUD buttons, and the current list that is saved. MakeButtons fills the first two and runs
 * ahead of whatever needs them. Edits touch the copies alone; CloseMenu reads them back into the
 * current list and announces it through onControlButtonEntryChanged.
 */
#include "ui/controls/ControlSetupMenu.h"

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "persistence/SaveRecords.h"
#include "ui/GameUIScreensManager.h"
#include "ui/controls/ControlButtonEditEntry.h"
#include "ui/widgets/UITabButton.h"

DESCRIBE(ControlSetupMenu) {
    FIELDS(buttonTemplate, _sliderParentGO, _sizeSlider, _sliderMinMaxValue, tabButtons, personControlsPanel,
           motorControlsPanel);
    OPERATIONS(OpenMenu, CloseMenu, CloseUI, OnClickSwitchTab, OnSliderValueChanged, ResetControlSetup_BtnClicked);
}

void ControlSetupMenu::MakeButtons() {
    // Makes the copies once. A second run would double them and could take a changed layout for
    // the default.
    if (!_listControlButtonEntry.empty()) return;
    for (const Ref<ControlButtonEntry>& original : GameUIScreensManager::Instance()->listControlButtonEntry) {
        Ref<Object> panel = original->isForMotor ? motorControlsPanel : personControlsPanel;
        Ref<Object> copy = TheWorld().Copy(buttonTemplate->object(), panel);
        copy->name = original->ControlID;
        Rect &from = *original->RT(), &to = Rect::Of(*copy);
        // Anchors, pivot and size come first, because the anchored position loaded below has its
        // meaning relative to them.
        to.SetAnchors(from.AnchorMin(), from.AnchorMax());
        to.SetPivot(from.Pivot());
        to.SetSize(from.Size());
        auto icon = original->object()->Find("Icon");
        if (icon) copy->Find("Icon")->Get<Image>()->SetSprite(icon->Get<Image>()->sprite);
        Ref<ControlButtonEditEntry> button = copy->Get<ControlButtonEditEntry>();
        button->ControlID = original->ControlID;
        button->LoadButtonData(original->GetControlButtonEntryData());
        copy->SetActive(true);
        _listControlButtonEntry.push_back(button);
        _listDefaultControlButtonEntry.push_back(original->GetControlButtonEntryData());
    }
}

void ControlSetupMenu::LoadControl(const std::vector<ControlButtonSaveData>& data) {
    // Later calls are ignored, so they can't overwrite what the player has changed since.
    if (std::exchange(hasLoaded, true)) return;
    // Must come before the event below: its listeners may move the HUD buttons, whose untouched
    // places are the defaults.
    MakeButtons();
    _currListControlButtonEntry = data;
    onControlButtonEntryChanged(_currListControlButtonEntry);
    SetPresetControlSetup(_currListControlButtonEntry);
}

const std::vector<ControlButtonSaveData>& ControlSetupMenu::SaveControl() {
    MakeButtons();
    // An empty list means that nothing was loaded or edited yet.
    return _currListControlButtonEntry.empty() ? _listDefaultControlButtonEntry : _currListControlButtonEntry;
}

void ControlSetupMenu::OpenMenu() {
    MakeButtons();
    if (_currListControlButtonEntry.empty()) _currListControlButtonEntry = _listDefaultControlButtonEntry;
    // Makes the index differ from 0, so OnClickSwitchTab sets both panels even if tab 0 was open
    // last.
    TabSelected = -1;
    OnClickSwitchTab(0);
    SetCurrentSelectedControlButton(nullptr);
    object()->SetActive(true);
}

void ControlSetupMenu::CloseMenu() {
    // Rebuilt from the copies, so drags, resizes and a reset all take effect here.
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
    // Panels are switched only on a change of tab, while the tab buttons are redrawn on every
    // click.
    if (std::exchange(TabSelected, index) != index) {
        personControlsPanel->SetActive(index == 0);
        motorControlsPanel->SetActive(index == 1);
    }
    if (index >= 0 && index < int(tabButtons.size())) tabButtons[size_t(index)]->TabSelected();
}

void ControlSetupMenu::SetCurrentSelectedControlButton(const Ref<ControlButtonEditEntry>& button) {
    if (_currSelectedControlButton) _currSelectedControlButton->ChangeObject(false);
    // Set before the slider gets its value: should the slider report that back,
    // OnSliderValueChanged resizes the new button, not the old one.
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
    // Moves the copies only; the current list and the HUD follow in CloseMenu.
    SetPresetControlSetup(_listDefaultControlButtonEntry);
    SetCurrentSelectedControlButton(nullptr);
}

void ControlSetupMenu::SetPresetControlSetup(const std::vector<ControlButtonSaveData>& preset) {
    for (const ControlButtonSaveData& data : preset) {
        for (const Ref<ControlButtonEditEntry>& button : _listControlButtonEntry) {
            // Matched by id, not by position in the list. Saved ids without a button are passed
            // over, and buttons without an entry stay where they are.
            if (button->ControlID != data.ControlID) continue;
            button->LoadButtonData(data);
            break;
        }
    }
}
