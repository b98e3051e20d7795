#include "venue_services/PlayerHandChangeSystem.h"

#include "core/GameManager.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Outfit.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "player/controller/Player.h"
#include "player/controller/PlayerMovement.h"

DESCRIBE(SkinColor) {
    FIELDS(colorID, color);
}
DESCRIBE(PlayerHandSkin) {
    FIELDS(CloverBracelet, FightingBracelet);
    OPERATIONS(isUsingCloverBracelete, isUsingFightingBracelet);
}
DESCRIBE(PlayerHandChangeSystem) {
    FIELDS(defaultHandSkin, handModelDisplay, handModelRoot, maleHandPrefabs, femaleHandPrefabs, skinMaterial);
    OPERATIONS(LoadCurrentHandSkin, SetSkinColor);
}

void PlayerHandSkin::OnStarted() {
    if (!GameManager::HasInstance()) {
        isUsingCloverBracelete(false);
        isUsingFightingBracelet(false);
        return;
    }
    GameManager::WaitUntilInitialize(this, [this] {
        isUsingCloverBracelete(true);
        isUsingFightingBracelet(true);
    });
}

void PlayerHandSkin::Show(const Ref<Object>& bracelet, bool on) {
    if (bracelet) bracelet->SetActive(on);
}

void PlayerHandSkin::ChangeSkinColor(std::string color) {
    if (color.empty() && PlayerScript::HasInstance()) {
        if (Ref<PlayerHandChangeSystem> hands = PlayerScript::Instance()->playerHandChangeSystem) {
            color = hands->FindSkinColor(OfflineDataManager::Instance()->skinColorIdx);
        }
    }
    Ref<Outfit> outfit = Get<Outfit>();
    if (!color.empty() && outfit) outfit->SetColor("skin", color);
}

void PlayerHandChangeSystem::LoadCurrentHandSkin() {
    Ref<OfflineDataManager> hub = OfflineDataManager::Instance();
    SetHandModel(hub->gender, hub->handTypeIdx, hub->skinColorIdx);
}

Asset<Template> PlayerHandChangeSystem::GetHandModel(int gender, int type) const {
    const std::vector<Asset<Template>>& models = gender == 0 ? maleHandPrefabs : femaleHandPrefabs;
    return type >= 0 && size_t(type) < models.size() ? models[size_t(type)] : Asset<Template>();
}

void PlayerHandChangeSystem::SetHandModel(int gender, int type, int skinColor) {
    std::string path = GetHandModel(gender, type).Path();
    if (path.empty()) return SetSkinColor(skinColor);  // the hand in view stays
    Assets::LoadLater<Template>(path, this, [this, skinColor](std::shared_ptr<Template> model) {
        if (!model) return;
        UseHand(TheWorld().Copy(Asset<Template>(model), handModelRoot));
        SetSkinColor(skinColor);
    });
}

void PlayerHandChangeSystem::UseHand(const Ref<Object>& hand) {
    Ref<PlayerScript> player = PlayerScript::Instance();
    TheWorld().Destroy(defaultHandSkin ? defaultHandSkin : player->mainPlayerHand);
    player->mainPlayerHand = hand;
    player->mainPlayerHandAnimator = hand->GetInChildren<Animator>(true);
    if (player->playerMovementScript) player->playerMovementScript->controller->handAnimator = player->mainPlayerHandAnimator;
}

std::string PlayerHandChangeSystem::FindSkinColor(int skinID) const {
    for (const SkinColor& skin : skinMaterial) {
        if (skin.colorID == skinID) return skin.color;
    }
    return {};
}

void PlayerHandChangeSystem::SetSkinColor(int skinID) {
    Ref<PlayerScript> player = PlayerScript::Instance();
    Ref<PlayerHandSkin> hand = player->mainPlayerHand ? player->mainPlayerHand->GetInChildren<PlayerHandSkin>(true) : nullptr;
    if (hand) hand->ChangeSkinColor(FindSkinColor(skinID));
}
