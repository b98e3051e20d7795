/*
 * Keeps which signs the player owns and which one is equipped, and puts the matching model over
 * the door. Two ids drive it: the equipped one, which is saved, and the shown one, which a trial
 * changes alone. Loading fills the owned list first, because the equipped sign is checked against
 * it. Models come some time after they are asked for, so one that arrives late is dropped when
 * another sign has been asked for since. The name text is separate from all this and is painted
 * from the saved name and colour.
 */
#include "venue_services/sign/LanoraCustomizeSystem.h"

#include <algorithm>

#include "core/GameManager.h"
#include "engine/Log.h"
#include "engine/render/Camera.h"
#include "engine/ui/Text.h"
#include "persistence/OfflineDataManager.h"

DESCRIBE(LanoraSignItemData) { FIELDS(prefab); }
DESCRIBE(LanoraCustomizeSystem) {
    FIELDS(customizePrice, lanoraSignList, defaultSignData, defaultSignModelInScene, signPrefabPos, lanoraNameText,
           previewRTCamera);
    OPERATIONS(SetActiveRealtimeCamera);
}

void LanoraCustomizeSystem::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] {
        Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
        // ApplyLanoraNameText uses the text without asking for it, so a scene that has none is
        // sorted out here.
        if (lanoraNameText) ApplyLanoraNameText(hub->lanoraName, hub->lanoraNameColor);
    });
}

void LanoraCustomizeSystem::LoadListOwnedStudioSign(const std::vector<std::string>& saveData) {
    unlockedSign = saveData;
    // Added after the list is copied, and only when it is missing: a new save then owns the
    // default sign, and an old one doesn't hold it twice.
    if (defaultSignData && !IsSignUnlocked(defaultSignData->ItemID())) unlockedSign.push_back(defaultSignData->ItemID());
}

void LanoraCustomizeSystem::LoadEquipedSign(const std::string& equippedSign) {
    if (!defaultSignData) {  // a scene without the venue keeps it
        // Without this, SaveTo would hand back an empty id in place of the saved one.
        currEquippedSignID = equippedSign;
        return;
    }
    // A saved sign that isn't owned gives way to the default one.
    const std::string& id = IsSignUnlocked(equippedSign) ? equippedSign : defaultSignData->ItemID();
    // An id that is owned but not in lanoraSignList leaves the equipped sign as it was.
    if (!GetSignData(id)) return;
    currEquippedSignID = id;
    Show(id);
}

const LanoraSignItemData* LanoraCustomizeSystem::GetSignData(const std::string& signID) const {
    for (const Asset<LanoraSignItemData>& sign : lanoraSignList) {
        if (sign && sign->ItemID() == signID) return sign.Get();
    }
    return nullptr;
}

std::vector<const LanoraSignItemData*> LanoraCustomizeSystem::GetAllUnlockedSign() const {
    std::vector<const LanoraSignItemData*> owned;
    for (const Asset<LanoraSignItemData>& sign : lanoraSignList) {
        if (sign && IsSignUnlocked(sign->ItemID())) owned.push_back(sign.Get());
    }
    return owned;
}

bool LanoraCustomizeSystem::IsSignUnlocked(const std::string& signID) const {
    return std::ranges::find(unlockedSign, signID) != unlockedSign.end();
}

bool LanoraCustomizeSystem::UnlockSign(const LanoraSignItemData* sign) {
    if (!sign) {
        log::Error("Sign is Null!");
        return false;
    }
    if (IsSignUnlocked(sign->ItemID())) return false;
    unlockedSign.push_back(sign->ItemID());
    // The list has the id before the event goes out, so a listener that asks IsSignUnlocked gets
    // true.
    onSignUnlock(sign->ItemID());
    OfflineDataManager::Instance()->SaveAllData();
    return true;
}

void LanoraCustomizeSystem::EquipSign(const std::string& signID) {
    if (!GetSignData(signID) || !IsSignUnlocked(signID) || isSignEquiped(signID)) return;
    currEquippedSignID = signID;
    // Returns at once when the player was just trying this sign, as it is then the shown one
    // already.
    Show(signID);
}

void LanoraCustomizeSystem::TrySign(const std::string& signID) {
    // The equipped id stays untouched, so a trial is never saved and can be undone.
    if (GetSignData(signID)) Show(signID);
}

// Goes back to the equipped sign, which needn't be the default one.
void LanoraCustomizeSystem::ReturnToDefaultSign() { Show(currEquippedSignID); }

/// The old sign stays until the new one is there. The scene's own is only hidden, and used again.
void LanoraCustomizeSystem::Show(const std::string& signID) {
    if (signID == shownSignID) return;
    // Set before the model is there, so that the callback can tell whether it is still wanted. Try
    // A and then B while A is loading: the id is B, and A's model is dropped when it comes.
    shownSignID = signID;
    if (signID == defaultSignData->ItemID() && defaultSignModelInScene) {
        if (currSignPrefab) TheWorld().Destroy(currSignPrefab);
        return defaultSignModelInScene->SetActive(true);
    }
    const LanoraSignItemData* sign = GetSignData(signID);
    if (!sign) return;
    Assets::LoadLater<Template>(sign->prefab.Path(), this, [this, signID](std::shared_ptr<Template> model) {
        if (!model || signID != shownSignID) return;
        if (currSignPrefab) TheWorld().Destroy(currSignPrefab);
        if (defaultSignModelInScene) defaultSignModelInScene->SetActive(false);
        currSignPrefab = TheWorld().Copy(Asset<Template>(model), signPrefabPos->Position(), signPrefabPos->Rotation(), object());
    });
}

void LanoraCustomizeSystem::ApplyLanoraNameText(const std::string& name, const std::string& color) {
    if (name.empty()) return;
    lanoraNameText->text = name;
    // A colour that can't be read becomes opaque black.
    Color letters = Paint::Find(color).value_or(Color{0, 0, 0, 1});
    lanoraNameText->color = letters;
    // An edge that keeps the letters readable on every sign.
    constexpr float kBright = 0.5f;
    // Green counts most and blue least. Pure green gives 0.6 and gets the dark edge; pure red
    // gives 0.3 and black 0, and both get the light one.
    bool isBright = 0.3f * letters.r + 0.6f * letters.g + 0.1f * letters.b > kBright;
    lanoraNameText->outlineColor = isBright ? Color{0.14f, 0.1f, 0.23f, 1} : Color{1, 0.97f, 0.9f, 1};
}

void LanoraCustomizeSystem::SetActiveRealtimeCamera(bool active) {
    if (previewRTCamera) previewRTCamera->object()->SetActive(active);
}

void LanoraCustomizeSystem::LoadFrom(OfflineDataManager& hub) {
    LoadListOwnedStudioSign(hub.unlockedSignId);
    LoadEquipedSign(hub.equippedSignId);
}

void LanoraCustomizeSystem::SaveTo(OfflineDataManager& hub) {
    hub.equippedSignId = SaveEquipedSign();
    hub.unlockedSignId = SaveListOwnedSign();
}
