/*
 * Handles the looks of two buildings with one template: which skins are owned, which one is
 * equipped, and which model stands in the scene. Each manager supplies its own skins, its own
 * owned list and its own saved field. The owned list lives in OfflineDataManager and is changed
 * there directly, while the equipped id is kept here and handed over by SaveTo. The id changes
 * before the model is loaded, so that a model that comes late can be checked against it.
 */
#include "venue_services/skins/BuildingSkin.h"

#include <algorithm>

#include "persistence/OfflineDataManager.h"
#include "ui/UIUtilityManager.h"
#include "venue_services/skins/LanoraSkinManager.h"
#include "venue_services/skins/RumahSkinManager.h"

DESCRIBE(BuildingSkinData) { FIELDS(prefab); }
DESCRIBE(LanoraSkinData) {}
DESCRIBE(RumahSkinData) {}
DESCRIBE(LanoraSkinManager) { FIELDS(lanoraSkinDatas); }
DESCRIBE(RumahSkinManager) { FIELDS(rumahSkinDatas); }

// Turns either list into pointers to the common base and leaves out empty slots, so the template's
// loops needn't check for null.
template <class Data>
static std::vector<BuildingSkinData*> Existing(const std::vector<Asset<Data>>& skins) {
    std::vector<BuildingSkinData*> all;
    for (const Asset<Data>& skin : skins) {
        if (skin) all.push_back(skin.Get());
    }
    return all;
}

std::vector<BuildingSkinData*> LanoraSkinManager::Skins() const { return Existing(lanoraSkinDatas); }
std::vector<BuildingSkinData*> RumahSkinManager::Skins() const { return Existing(rumahSkinDatas); }
// Gives the hub's own list, not a copy, so what Unlock adds is in the data to be saved at once.
std::vector<std::string>& LanoraSkinManager::Unlocked() const { return OfflineDataManager::Instance()->unlockedLanoraSkinList; }
std::vector<std::string>& RumahSkinManager::Unlocked() const { return OfflineDataManager::Instance()->unlockedRumahSkinList; }

template <class T>
void BuildingSkinManager<T>::Load(const std::string& equippedID) {
    if (!defaultSkinData) {  // a scene without the building keeps it
        currEquippedSkinID = equippedID;
        return;
    }
    // The default skin and those with a price of 0 or less are owned without buying. This runs at
    // each load, and Unlock skips the ones already there.
    Unlock(defaultSkinData->ItemID());
    for (const BuildingSkinData* skin : Skins()) {
        if (skin->ItemPrice().BuyPrice() <= 0) Unlock(skin->ItemID());
    }
    const std::string& id = equippedID.empty() ? defaultSkinData->ItemID() : equippedID;
    const BuildingSkinData* skin = GetSkinData(id);
    // An unknown skin leaves the equipped id as it was. The default may be missing from the list
    // here, because no model is loaded for it.
    if (!skin && id != defaultSkinData->ItemID()) return;
    currEquippedSkinID = id;
    if (id != defaultSkinData->ItemID()) Show(*skin, {});
}

template <class T>
void BuildingSkinManager<T>::EquipSkin(const std::string& id) {
    constexpr float kLongestWait = 10;  // seconds
    const BuildingSkinData* skin = GetSkinData(id);
    if (!skin || !IsSkinUnlocked(id)) return;
    currEquippedSkinID = id;
    UIUtilityManager::Instance()->StartLoaderScreen(kLongestWait);
    Show(*skin, [] { UIUtilityManager::Instance()->DoneLoaderScreen(); });
}

/// The old look stays until the new one is there, so that nobody sees the building bare. Of several skins that were
/// asked for meanwhile, the last one is shown.
template <class T>
void BuildingSkinManager<T>::Show(const BuildingSkinData& skin, std::function<void()> shown) {
    Assets::LoadLater<Template>(skin.prefab.Path(), this, [this, id = skin.ItemID(), shown](std::shared_ptr<Template> look) {
        if (look && id == currEquippedSkinID) {
            // The first change removes the scene's own model for good, later ones the copy made
            // before. That is why EquipSkin loads even the default skin from its prefab.
            TheWorld().Destroy(currSkinObject ? currSkinObject : defaultSkinInScene);
            currSkinObject = TheWorld().Copy(Asset<Template>(look), skinPrefabPos->Position(), skinPrefabPos->Rotation(), this->object());
        }
        // Called also when the model failed to load or another skin was chosen meanwhile;
        // otherwise the loader screen would be left waiting for it.
        if (shown) shown();
    });
}

// Neither checks that the skin exists nor saves, which suits Load. UnlockSkin does both around it.
template <class T>
void BuildingSkinManager<T>::Unlock(const std::string& id) {
    if (!IsSkinUnlocked(id)) Unlocked().push_back(id);
}

template <class T>
void BuildingSkinManager<T>::UnlockSkin(const std::string& id) {
    if (!GetSkinData(id) || IsSkinUnlocked(id)) return;
    Unlock(id);
    OfflineDataManager::Instance()->SaveAllData();
}

template <class T>
bool BuildingSkinManager<T>::IsSkinUnlocked(const std::string& id) const {
    return std::ranges::find(Unlocked(), id) != Unlocked().end();
}

template <class T>
BuildingSkinData* BuildingSkinManager<T>::GetSkinData(const std::string& id) const {
    for (BuildingSkinData* skin : Skins()) {
        if (skin->ItemID() == id) return skin;
    }
    return nullptr;
}

template <class T>
Asset<Sprite> BuildingSkinManager<T>::GetSkinSprite(const std::string& id) const {
    const BuildingSkinData* skin = GetSkinData(id);
    return skin ? skin->ItemSprite() : Asset<Sprite>();
}

// The template's bodies are in this source file, so both versions must be made here for other
// files to link against them.
template class BuildingSkinManager<LanoraSkinManager>;
template class BuildingSkinManager<RumahSkinManager>;

void LanoraSkinManager::LoadFrom(OfflineDataManager& hub) { Load(hub.equippedLanoraSkin); }

void LanoraSkinManager::SaveTo(OfflineDataManager& hub) { hub.equippedLanoraSkin = Save(); }

void RumahSkinManager::LoadFrom(OfflineDataManager& hub) { Load(hub.equippedRumahSkin); }

void RumahSkinManager::SaveTo(OfflineDataManager& hub) { hub.equippedRumahSkin = Save(); }
