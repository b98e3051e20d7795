/*
 * Replaces the hand in view with a model chosen by gender and kind, then colours it. The model is
 * loaded later, so the old hand stays until the new one has arrived; the subclass tells which hand
 * is current and takes over the new copy.
 */
#include "venue_services/PlayerHandModels.h"

#include "persistence/OfflineDataManager.h"
#include "venue_services/PlayerHandSkin.h"

DESCRIBE(SkinColor) { FIELDS(colorID, color); }
DESCRIBE(PlayerHandModels) {
    FIELDS(defaultHandSkin, handModelRoot, maleHandPrefabs, femaleHandPrefabs, skinMaterial);
    OPERATIONS(LoadCurrentHandSkin, SetSkinColor);
}

std::string FindSkinColor(const std::vector<SkinColor>& skins, int colorID) {
    for (const SkinColor& skin : skins) {
        if (skin.colorID == colorID) return skin.color;
    }
    return {};
}

void PlayerHandModels::LoadCurrentHandSkin() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    SetHandModel(hub->gender, hub->handTypeIdx, hub->skinColorIdx);
}

Asset<Template> PlayerHandModels::GetHandModel(int gender, int type) const {
    // Gender 0 picks the male list, any other value the female one.
    const std::vector<Asset<Template>>& models = gender == 0 ? maleHandPrefabs : femaleHandPrefabs;
    return type >= 0 && size_t(type) < models.size() ? models[size_t(type)] : Asset<Template>();
}

void PlayerHandModels::SetHandModel(int gender, int type, int skinColor) {
    std::string path = GetHandModel(gender, type).Path();
    if (path.empty()) return SetSkinColor(skinColor);  // the hand in view stays
    Assets::LoadLater<Template>(path, this, [this, skinColor](std::shared_ptr<Template> model) {
        // When loading fails, the old hand keeps its place and its colour.
        if (!model) return;
        if (defaultHandSkin) {
            TheWorld().Destroy(defaultHandSkin);
        } else if (Ref<Object> before = CurrentHand()) {
            TheWorld().Destroy(before);
        }
        // The order matters: UseHand replaces what CurrentHand returns, so the old hand must be
        // destroyed before it, and SetSkinColor needs the new one in place.
        UseHand(TheWorld().Copy(Asset<Template>(model), handModelRoot));
        SetSkinColor(skinColor);
    });
}

void PlayerHandModels::SetSkinColor(int skinID) {
    Ref<Object> shown = CurrentHand();
    Ref<PlayerHandSkin> hand = shown ? shown->GetInChildren<PlayerHandSkin>(true) : nullptr;
    if (hand) hand->ChangeSkinColor(FindSkinColor(skinMaterial, skinID));
}
