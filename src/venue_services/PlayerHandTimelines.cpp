/*
 * Prepares hands for cutscenes. One class takes the saved hand through the loading of
 * PlayerHandModels, then swaps the clips of its animator; the other only colours a model that is
 * already placed. Both begin when their component starts.
 */
#include "venue_services/PlayerHandTimelines.h"

#include "engine/animation/Animator.h"
#include "persistence/OfflineDataManager.h"
#include "venue_services/PlayerHandSkin.h"

DESCRIBE(PlayerHandPrefabForTimeline) {
    FIELDS(overrideAnimIdle, overrideAnim1, overrideAnim2, overrideAnim3);
    OPERATIONS(PlayAnim, DespawnModel);
}
DESCRIBE(PlayerHandMotorPrefabTimeline) {
    FIELDS(skinModel, skinMaterial);
    OPERATIONS(SetSkinColor);
}

void PlayerHandPrefabForTimeline::UseHand(const Ref<Object>& hand) {
    constexpr int kSeenByCutscenes = 0;
    currSpawnedHand = hand;
    hand->SetLayer(kSeenByCutscenes);
    for (Object* part : hand->Children()) part->SetLayer(kSeenByCutscenes);
    _handAnimator = hand->GetInChildren<Animator>(true);
    OverrideHandAnimation(_handAnimator);
}

void PlayerHandPrefabForTimeline::DespawnModel() {
    if (currSpawnedHand) TheWorld().Destroy(currSpawnedHand);
}

void PlayerHandPrefabForTimeline::OverrideHandAnimation(const Ref<Animator>& animator) const {
    if (!animator) return;
    // The names are the keys by which ReplaceClip finds the clips, so they must match those in the
    // hand's animator exactly.
    const std::pair<const char*, const Asset<AnimationClip>&> clips[]{{"Game_engine|Tangan_Idle", overrideAnimIdle},
                                                                       {"Hand Timeline Anim 1", overrideAnim1},
                                                                       {"Hand Timeline Anim 2", overrideAnim2},
                                                                       {"Hand Timeline Anim 3", overrideAnim3}};
    for (const auto& [name, clip] : clips) {
        if (clip) animator->ReplaceClip(name, clip);
    }
}

void PlayerHandPrefabForTimeline::PlayAnim(int anim) {
    // A call with 2 fires "playAnim2". Numbers outside 1 to 3 are ignored, and so are calls made
    // before the hand has loaded, when there is no animator yet.
    if (_handAnimator && anim >= 1 && anim <= 3) _handAnimator->Fire("playAnim" + std::to_string(anim));
}

void PlayerHandMotorPrefabTimeline::OnStarted() { SetSkinColor(OfflineDataManager::Instance()->skinColorIdx); }

// An id missing from this list gives an empty colour, which ChangeSkinColor takes as a request for
// the saved one.
void PlayerHandMotorPrefabTimeline::SetSkinColor(int skinID) { skinModel->ChangeSkinColor(FindSkinColor(skinMaterial, skinID)); }
