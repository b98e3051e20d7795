/*
 * Keeps the content of a scene's chests by id and tracks which chest is open. Creation and loading
 * both gather the chests first, because the ids given there are the keys of the content and of the
 * save records. OpenChest selects a chest and shows its screen, and CloseChest undoes the
 * selection.
 */
#include "items/chests/ChestSceneInstance.h"

#include <algorithm>

#include "items/inventory/InventoryUIScript.h"
#include "items/inventory/ItemSlotGrids.h"
#include "persistence/OfflineDataManager.h"
#include "ui/GameUIScreensManager.h"

DESCRIBE(ChestSceneInstance) {}

void ChestSceneInstance::OnCreated() {
    SceneInstance::OnCreated();
    PopulateListChest();
}

Ref<Chest> ChestSceneInstance::CurrChessSelected() const {
    return selected;
}

void ChestSceneInstance::PopulateListChest() {
    _listChest = TheWorld().FindAll<Chest>();
    for (size_t i = 0; i < _listChest.size(); ++i) {
        Chest& chest = *_listChest[i];
        // The third chest found in a scene named "Farm" becomes "Farm_2". Saved content is matched
        // by this id, so the order of FindAll decides which box gets it. A chest that has an id
        // keeps it when the list is gathered again.
        if (chest._chestID.empty()) chest._chestID = fmt::format("{}_{}", object()->GetScene()->name, i);
    }
}

ItemSlots& ChestSceneInstance::GetListChestItem(const Chest& chest) {
    // The list is made at the first request, with the slot count of the chest that asks. A second
    // chest with the same id gets the same list, whatever its own count.
    auto [at, isNew] = _listChestItemRuntime.try_emplace(chest.ChestID());
    if (isNew) at->second.Reset(chest.MaxSlotAmount());
    return at->second;
}

void ChestSceneInstance::OpenChest(const Ref<Chest>& chest) {
    bool isKnown = std::find(_listChest.begin(), _listChest.end(), chest) != _listChest.end();
    // Set before the screen is refreshed, since the chest's slot buttons find their items through
    // the selected chest. A chest that isn't in the list clears the selection.
    selected = isKnown ? chest : nullptr;
    if (!selected) return;
    Ref<GameUIScreensManager> screens = GameUIScreensManager::Instance();
    if (!screens->inventoryScreen) return;
    screens->inventoryScreen->UIChestItem()->RefreshItemSlotTemplate(-1);
    screens->OpenChestScreen();
}

void ChestSceneInstance::CloseChest() {
    Ref<InventoryUIScript> screen = GameUIScreensManager::Instance()->inventoryScreen;
    if (screen) screen->UIChestItem()->UnsubChestEvent();
    selected = nullptr;
}

std::vector<ChestSaveData> ChestSceneInstance::SaveListChest() const {
    std::vector<ChestSaveData> saved;
    for (const Ref<Chest>& chest : _listChest) {
        if (chest) saved.push_back(chest->SaveChestItems());
    }
    return saved;
}

void ChestSceneInstance::LoadListChest(const std::vector<ChestSaveData>& listChestSave) {
    PopulateListChest();
    for (const Ref<Chest>& chest : _listChest) {
        if (!chest || chest->ChestID().empty()) continue;
        auto record = std::find_if(listChestSave.begin(), listChestSave.end(),
                                   [&](const ChestSaveData& one) { return one.ChestID == chest->ChestID(); });
        if (record != listChestSave.end()) chest->LoadChestItems(*record);
    }
}

void ChestSceneInstance::LoadFrom(OfflineDataManager& hub) { LoadListChest(hub.chestDataList); }

void ChestSceneInstance::SaveTo(OfflineDataManager& hub) { hub.SaveChest(SaveListChest()); }
