// Skins change the whole look of a building: its colours, and what hangs on its walls and ceiling. The building
// keeps its own walls to bump into; a skin is only what is seen.
#pragma once

#include "core/SceneInstance.h"
#include "items/ItemData.h"

class BuildingSkinData : public ItemData {
    DATA_ASSET(BuildingSkinData, ItemData);

  public:
    Asset<Template> prefab;  ///< the look, made around the building's origin

  protected:
    BuildingSkinData() = default;
};

/// What the managers of the venue's and of the house's skins share.
template <class T>
class BuildingSkinManager : public SceneInstance<T> {
    COMPONENT(BuildingSkinManager, SceneInstance<T>);

  public:
    Ref<Object> defaultSkinInScene;  ///< shown until another one is put on
    Asset<BuildingSkinData> defaultSkinData;
    Ref<Object> skinPrefabPos;       ///< where the others are placed

    /// The start-up push. A skin that doesn't exist any more leaves the default look, and none equipped.
    void Load(const std::string& equippedID);
    const std::string& Save() const { return currEquippedSkinID; }

    void EquipSkin(const std::string& id);   ///< one that is owned
    void UnlockSkin(const std::string& id);  ///< saves at once
    bool IsSkinUnlocked(const std::string& id) const;
    bool IsSkinEquipped(const std::string& id) const { return id == currEquippedSkinID; }
    BuildingSkinData* GetSkinData(const std::string& id) const;  ///< null for one that doesn't exist
    Asset<Sprite> GetSkinSprite(const std::string& id) const;

  protected:
    BuildingSkinManager() = default;
    virtual std::vector<BuildingSkinData*> Skins() const = 0;
    virtual std::vector<std::string>& Unlocked() const = 0;  ///< in the save

  private:
    void Unlock(const std::string& id);
    void Show(const BuildingSkinData& skin, std::function<void()> shown);

    std::string currEquippedSkinID;
    Ref<Object> currSkinObject;  ///< what is seen now, once it isn't the default of the scene
};

DESCRIBE_TEMPLATE(template <class T>, BuildingSkinManager<T>, "BuildingSkinManager") {
    FIELDS(defaultSkinInScene, defaultSkinData, skinPrefabPos);
}
