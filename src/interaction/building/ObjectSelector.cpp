/*
 * Builds a menu with one button for each item that can be placed, and drives the ObjectPlacer on
 * the same object with the item that is chosen. Items and buttons are parallel lists, so one index
 * serves both, and the chosen index is -1 until UseItem has succeeded once. Choosing an item only
 * shows its ghost; the real thing is copied from the template in Place.
 */
#include "interaction/building/ObjectSelector.h"

#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"
#include "interaction/building/BuildItem.h"
#include "interaction/building/ObjectPlacer.h"

namespace BuildSystem {

DESCRIBE(BuilderObjectUI) { FIELDS(itemName, itemImage, borderImg); }
DESCRIBE(ObjectSelector) {
    FIELDS(folder, objTemplate, menu, ButtonsParent, menuList, CollapseMenuButtonText, collapseAfterSelect, activeKey,
           CollapseMenuKey, placeKey, rotateKey, OnItemSelect, OnMenuToggle, OnMenuCollapse);
    OPERATIONS(Toggle, CollapseMenu, Enable, UseItem, Place);
}

void BuilderObjectUI::SetUp(const Asset<BuildItem>& item) {
    itemName->text = item->ItemID();
    itemImage->sprite = item->ItemSprite();
    Select(false);
}

void BuilderObjectUI::Select(bool isChosen) { borderImg->SetActive(isChosen); }

void ObjectSelector::OnStarted() {
    objPlacer = Get<ObjectPlacer>();
    for (const std::string& path : Assets::List(folder, ".json")) {
        Asset<BuildItem> item(path);
        if (!item || item->cantBePlaced || !item->Template()) continue;
        Ref<BuilderObjectUI> button = TheWorld().Copy(objTemplate, ButtonsParent)->Get<BuilderObjectUI>();
        button->object()->name = item->ItemID();
        button->SetUp(item);
        // The index is taken by value before the item is pushed, so it equals the place the item
        // is about to get: the first button holds 0.
        button->Get<Button>()->onClick.Add(this, [this, index = int(items.size())] {
            UseItem(index);
            if (collapseAfterSelect) CollapseMenu();
        });
        items.push_back(item);
        buttons.push_back(button);
    }
    // With no items this only logs a warning and leaves nothing chosen, which Place checks for.
    UseItem(0);
    Toggle(true);
}

void ObjectSelector::OnUpdate() {
    if (!isActive) return;
    if (Input::WasPressed(activeKey)) ToggleUI(!isOpen);
    if (isOpen && Input::WasPressed(CollapseMenuKey)) CollapseMenu();
    // A click on a menu button must not also place a thing in the world behind it. The menu keys
    // above work wherever the pointer is.
    if (Ui::IsPointerOver()) return;
    if (Input::WasPressed(placeKey)) Place();
    if (Input::WasPressed(rotateKey)) objPlacer->SnapRotate();
}

void ObjectSelector::Toggle(bool open) {
    ToggleUI(open);
    objPlacer->Toggle(open);
}

void ObjectSelector::ToggleUI(bool open) {
    // Set before SetIsCollapsed, which reads it for its event.
    isOpen = open;
    menu->SetActive(open);
    SetIsCollapsed(false);
    OnMenuToggle(open);
}

void ObjectSelector::CollapseMenu() { SetIsCollapsed(!isCollapsed); }

void ObjectSelector::SetIsCollapsed(bool collapsed) {
    isCollapsed = collapsed;
    menuList->SetActive(!collapsed);
    CollapseMenuButtonText->text = collapsed ? "<<" : ">>";
    // False only for a menu that is both open and unfolded; a closed one reports true although its
    // list is not folded.
    OnMenuCollapse(collapsed || !isOpen);
}

void ObjectSelector::Enable(bool on) {
    isActive = on;
    // The menu ends up closed either way; after switching on, the key or Toggle opens it.
    ToggleUI(false);
    objPlacer->Enable(on);
}

void ObjectSelector::UseItem(int index) {
    if (index < 0 || index >= int(items.size())) return log::Warning("No item for index: {}", index);
    if (chosen >= 0) buttons[size_t(chosen)]->Select(false);
    chosen = index;
    buttons[size_t(chosen)]->Select(true);
    objPlacer->SetObjectToPlace(items[size_t(chosen)], nullptr);
    objPlacer->Toggle(true);
    OnItemSelect(index);
}

void ObjectSelector::Place() {
    // Tested before the copy is made, so that no copy is left over in the world when the ghost has
    // no room or no surface.
    if (chosen < 0 || !objPlacer->isOnSurface() || objPlacer->isGhostColliding()) return;
    const Asset<BuildItem>& item = items[size_t(chosen)];
    objPlacer->SetObjectToPlace(item, TheWorld().Copy(item->Template()));
    objPlacer->PlaceGhostObject();
}

}  // namespace BuildSystem
