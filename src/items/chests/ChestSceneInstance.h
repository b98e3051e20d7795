// The chests of a scene: what lies in them, and which one is open.
#pragma once

#include <map>

#include "core/SceneInstance.h"
#include "items/chests/Chest.h"
#include "persistence/ISaved.h"

struct ChestSaveData;

class ChestSceneInstance : public SceneInstance<ChestSceneInstance>, public ISaved {
    COMPONENT(ChestSceneInstance, SceneInstance);

  public:
    const std::vector<Ref<Chest>>& ListChest() const { return _listChest; }
    Ref<Chest> CurrChessSelected() const;  ///< the open one, absent when none is

    /// Finds the chests that are active now and names those without an id.
    void PopulateListChest();
    ItemSlots& GetListChestItem(const Chest& chest);

    void OpenChest(const Ref<Chest>& chest);
    /// The screens manager calls it when the chest's screen closes.
    void CloseChest();

    std::vector<ChestSaveData> SaveListChest() const;
    void LoadListChest(const std::vector<ChestSaveData>& listChestSave);

    SaveTurn Turn() const override { return SaveTurn::Chests; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnCreated() override;

  private:
    std::vector<Ref<Chest>> _listChest;
    Ref<Chest> selected;
    std::map<std::string, ItemSlots> _listChestItemRuntime;  ///< by chest id
};
