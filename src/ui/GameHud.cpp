// What lies over the world while the player walks.
#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "interaction/PickablesScript.h"
#include "interaction/building/BuildItem.h"
#include "persistence/SaveRecords.h"
#include "ui/GameUIScreensManager.h"
#include "ui/controls/ControlButtonEntry.h"

/// Not every scene has every part of the HUD.
static void Show(const Ref<Object>& part, bool shown) {
    if (part) part->SetActive(shown);
}

void GameUIScreensManager::SetHotbar(bool active) {
    Show(hotbar, active);
}

bool GameUIScreensManager::IsHotbarActive() const {
    return hotbar && hotbar->IsActive();
}

void GameUIScreensManager::SetStatDisplayHUD(bool active) {
    Show(statDisplayHUD, active);
}

// Riding and walking exclude each other: one flag hides one list and shows the other. A part put
// in both lists ends up as onMotorHUD wants it, because that loop runs last.
void GameUIScreensManager::ShowMotorHud(bool riding) {
    for (const Ref<Object>& part : onFootHUD) Show(part, !riding);
    for (const Ref<Object>& part : onMotorHUD) Show(part, riding);
    // Initialize runs on the way in only, after the riding parts were switched on.
    if (riding && motorcycleHudPanel) motorcycleHudPanel->Initialize();
}

// The quest is set before the display is switched on, so it doesn't come up with the quest it
// showed last. IMarkedQuestHUD has to be cast to Component to get at its object.
void GameUIScreensManager::SetMarkedQuestHUD(const std::string& questID) {
    if (!markedQuestHUD) return;
    markedQuestHUD->SetQuestDisplay(questID);
    markedQuestHUD.As<Component>()->object()->SetActive(true);
}

void GameUIScreensManager::ClearMarkedQuestHUD() {
    if (markedQuestHUD) markedQuestHUD.As<Component>()->object()->SetActive(false);
}

// All panels go off first, so changing tools leaves none of the old ones behind. A type with no
// entry in toolHUDPanels just clears them; several entries of one type all show.
void GameUIScreensManager::ActivateToolHUD(ToolsManager::ToolTypeEnum type) {
    DeactivateAllToolHUDs();
    for (const ToolHUDContainer& tool : toolHUDPanels) {
        if (tool.toolType == type) Show(tool.hudPanel, true);
    }
}

void GameUIScreensManager::DeactivateAllToolHUDs() {
    for (const ToolHUDContainer& tool : toolHUDPanels) Show(tool.hudPanel, false);
}

// An empty hand and a pickable without itemToPlace both blank the text, else the name of the last
// item would stay.
void GameUIScreensManager::SetHotbarItemNameText(const Ref<PickablesScript>& pickable) {
    if (!hotbarItemNameText) return;
    if (pickable && pickable->itemToPlace) {
        hotbarItemNameText->SetStringID(pickable->itemToPlace->ItemNameID());
    } else {
        hotbarItemNameText->SetText("");
    }
}

// Buttons are matched by ControlID. The search doesn't stop at the first match, so two buttons
// with the same ID both take the layout, and data that fits no button is passed over.
void GameUIScreensManager::OnControlSetupMenuChangesCallback(const std::vector<ControlButtonSaveData>& listData) {
    for (const ControlButtonSaveData& data : listData) {
        for (const Ref<ControlButtonEntry>& button : listControlButtonEntry) {
            if (button && button->ControlID == data.ControlID) button->LoadButtonData(data);
        }
    }
}

// --- hints and touch buttons

void GameUIScreensManager::SetHoldingObject(bool holds) {
    // The two are opposites: holding something shows the hint and takes the punch button away.
    Show(holdingObjectHintPC, holds);
    Show(punchUIMobile, !holds);
}

void GameUIScreensManager::SetPlaceUIMobile(bool active) {
    Show(placeUIMobile, active);
}

void GameUIScreensManager::SetThrowUIMobile(bool active) {
    Show(throwUIMobile, active);
}

void GameUIScreensManager::SetRotationUIMobile(bool active) {
    Show(rotationUIMobile, active);
}

void GameUIScreensManager::SetPickupBtnMobile(bool active) {
    Show(pickupButtonMobile, active);
}

void GameUIScreensManager::SetPlacePCHint(bool active) {
    Show(pcHintPlace, active);
    Show(pcHintRotate90, active);
}

void GameUIScreensManager::SetThrowPCHint(bool active) {
    Show(pcHintThrow, active);
}

// The sprite is touched only when the button is shown; a hidden button keeps its last one until it
// is shown again.
static void ShowWithIcon(const Ref<Object>& button, const Ref<Image>& image, bool active, const Asset<Sprite>& icon) {
    Show(button, active);
    if (active && image) image->SetSprite(icon);
}

void GameUIScreensManager::SetMainInteractablePickableBtn(bool active, const Asset<Sprite>& icon) {
    ShowWithIcon(mainInteractablePickableBtn, mainInteractablePickableBtnIcon, active,
                 icon ? icon : mainInteractablePickableDefaultSprite);
}

void GameUIScreensManager::SetSecondaryInteractablePickableBtn(bool active, const Asset<Sprite>& icon) {
    ShowWithIcon(secondaryInteractablePickableBtn, secondaryInteractablePickableBtnIcon, active,
                 icon ? icon : secondaryInteractablePickableDefaultSprite);
}

void GameUIScreensManager::SetMouse1HintStringID(const std::string& stringID) {
    if (!pcHintMouse1Text) return;
    // An empty ID hides the parent of the text, and with it whatever else lies under that parent.
    pcHintMouse1Text->object()->Parent()->SetActive(!stringID.empty());
    pcHintMouse1Text->SetStringID(stringID);
}

void GameUIScreensManager::SetMouse2PCHint(bool active) {
    Show(pcHintMouse2, active);
}

void GameUIScreensManager::SetMouse2HintStringID(const std::string& stringID) {
    // Without the text this returns early and leaves pcHintMouse2 as it was. SetMouse2PCHint can
    // still switch it directly.
    if (!pcHintMouse2Text) return;
    SetMouse2PCHint(!stringID.empty());
    pcHintMouse2Text->SetStringID(stringID);
}
