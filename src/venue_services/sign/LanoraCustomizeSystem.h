// The sign over the venue's door, and the name that stands on it.
#pragma once

#include "core/SceneInstance.h"
#include "items/ItemData.h"
#include "persistence/ISaved.h"

namespace engine {
class Camera;
class Text;
}  // namespace engine

class LanoraSignItemData : public ItemData {
    DATA_ASSET(LanoraSignItemData, ItemData);

  public:
    Asset<Template> prefab;
};

class LanoraCustomizeSystem : public SceneInstance<LanoraCustomizeSystem>, public ISaved {
    COMPONENT(LanoraCustomizeSystem, SceneInstance);

  public:
    ItemPrice customizePrice;  ///< of another name or colour
    std::vector<Asset<LanoraSignItemData>> lanoraSignList;  ///< as the screen shows them
    Asset<LanoraSignItemData> defaultSignData;              ///< everybody owns it
    Ref<Object> defaultSignModelInScene;
    Ref<Object> signPrefabPos;
    Ref<Text> lanoraNameText;
    Ref<Camera> previewRTCamera;  ///< looks at the front of the venue, for the screen

    Event<std::string> onSignUnlock;  ///< its id

    /// The start-up push: first the owned ones.
    void LoadListOwnedStudioSign(const std::vector<std::string>& saveData);
    void LoadEquipedSign(const std::string& equippedSign);
    const std::vector<std::string>& SaveListOwnedSign() const { return unlockedSign; }
    const std::string& SaveEquipedSign() const { return currEquippedSignID; }

    const LanoraSignItemData* GetSignData(const std::string& signID) const;  ///< null for one that doesn't exist
    std::vector<const LanoraSignItemData*> GetAllUnlockedSign() const;
    bool IsSignUnlocked(const std::string& signID) const;
    bool isSignEquiped(const std::string& signID) const { return signID == currEquippedSignID; }
    bool UnlockSign(const LanoraSignItemData* sign);  ///< false when it is owned already; saves
    bool UnlockSign(const std::string& signID) { return UnlockSign(GetSignData(signID)); }
    void EquipSign(const std::string& signID);        ///< one that is owned

    void TrySign(const std::string& signID);  ///< shows it, owned or not, until:
    void ReturnToDefaultSign();               ///< the equipped one again
    void ApplyLanoraNameText(const std::string& name, const std::string& color);  ///< colour: "#RRGGBB"
    void SetActiveRealtimeCamera(bool active);

    SaveTurn Turn() const override { return SaveTurn::VenueSign; }
    void LoadFrom(OfflineDataManager& hub) override;
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnStarted() override;

  private:
    void Show(const std::string& signID);

    std::vector<std::string> unlockedSign;  ///< in the order in which they were obtained
    std::string currEquippedSignID;
    std::string shownSignID;
    Ref<Object> currSignPrefab;  ///< none while the scene's own is shown
};
