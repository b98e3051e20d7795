/*
 * Sells paintings through a dialogue and shows the possible ones on a board. Interact picks the
 * dialogue by the player's money; PaintFanArt takes the price, places a hidden painting and starts
 * the animation, and OnAnimationComplete reveals it. From payment until pickup, interactTrigger is
 * off and _spawnedPainting refers to the painting; OnPaintingTake undoes both. The board works
 * apart from this and has PaintingPictureManager load the pictures while it is looked at.
 */
#include "world/decoration/NPCFanArt.h"

#include <fmt/core.h>

#include "characters/NPCAnimatorControllerScript.h"
#include "core/GameManager.h"
#include "core/sound/AudioManager.h"
#include "engine/audio/AudioSource.h"
#include "engine/Random.h"
#include "engine/render/ParticleEmitter.h"
#include "interaction/building/BuildItem.h"
#include "interaction/PickablesScript.h"
#include "interaction/PlacedObjectStorage.h"
#include "quests/dialogue/QuestDialogScript.h"
#include "quests/triggers/OnTriggerEnterEventQuest.h"
#include "ui/widgets/UIMinigameRewardCanvas.h"
#include "world/decoration/PaintingScript.h"

DESCRIBE(NPCFanArt) {
    FIELDS(paintingPrice, interactTrigger, dialogScript, interactDialogID, noHaveMoneyDialogID, anim, paintingParticle, fixingAudio,
           paintingSpawnPos, dropChances);
    OPERATIONS(Interact, PaintFanArt, OnAnimationComplete);
}
DESCRIBE(OnTriggerFanArtItemList) {
    FIELDS(rewardDisplay);
    OPERATIONS(DisplayUI, HideUI);
}

void NPCFanArt::Interact() {
    if (GameManager::Instance()->GetCurrency(MoneyType::Lp) < paintingPrice) {
        return dialogScript->StartStartingCutscene(noHaveMoneyDialogID);
    }
    dialogScript->StartStartingCutscene(interactDialogID, {.substitutions = {{"{price}", fmt::format("{}", paintingPrice)}}});
}

/// One that was paid in an earlier game still waits for its owner.
void NPCFanArt::OnStarted() {
    PlacedObjectStorage::WaitUntilInitialize(this, [this] {
        constexpr float kNear = 0.8f;  // metres
        for (const Ref<PickablesScript>& thing : PlacedObjectStorage::Instance()->objectParent->GetAllInChildren<PickablesScript>()) {
            bool isHere = Distance(thing->object()->Position(), paintingSpawnPos->Position()) < kNear;
            // The first painting close enough ends the search. It is treated like a newly made
            // one, so interactTrigger stays off until it is taken.
            if (isHere && thing->object()->GetInChildren<PaintingScript>(true)) return WaitUntilTaken(thing);
        }
    });
}

void NPCFanArt::PaintFanArt() {
    // The price is taken here, not in Interact, which merely compares; if it can't be taken,
    // nothing is made.
    if (!GameManager::Instance()->ReduceCurrency(MoneyType::Lp, paintingPrice, true)) return;
    AudioManager::Instance()->PlaySFX("Buy");
    MakePainting();
    isPainting = true;
    ShowPainting(true);
}

void NPCFanArt::ShowPainting(bool on) {
    anim->SetInteracting(on, false, 1);
    if (paintingParticle) on ? paintingParticle->Play() : paintingParticle->Stop();
    if (fixingAudio) on ? fixingAudio->Play() : fixingAudio->Stop();
}

void NPCFanArt::OnAnimationComplete() {
    // The flag is cleared as it is read, so a second call for the same painting, or one with none
    // in progress, does nothing.
    if (!std::exchange(isPainting, false)) return;
    ShowPainting(false);
    if (!_spawnedPainting) return;
    _spawnedPainting->object()->SetActive(true);
    bool isLegendary = _spawnedPainting->object()->GetInChildren<PaintingScript>(true)->paintingType == PaintingTypeEnum::Legendary;
    AudioManager::Instance()->PlaySFX(isLegendary ? "Lootbox Rare" : "Lootbox Common");
}

void NPCFanArt::MakePainting() {
    // Placed under objectParent, where OnStarted looks for a painting that is still waiting.
    Ref<Object> made = TheWorld().Copy(dropChances.GetRandomItem()->Template(), paintingSpawnPos->Position(),
                                       paintingSpawnPos->Rotation(), PlacedObjectStorage::Instance()->objectParent);
    Ref<PaintingScript> painting = made->GetInChildren<PaintingScript>(true);
    Ref<PaintingPictureManager> pictures = PaintingPictureManager::Instance();
    // The number must be drawn for the collection that matches the painting's own type, because
    // SetItemProperties looks it up there.
    bool isLegendary = painting->paintingType == PaintingTypeEnum::Legendary;
    const auto& collection = isLegendary ? pictures->legendaryPaintings : pictures->basicPaintings;
    painting->SetItemProperties(std::to_string(Random::Range(0, int(collection.size()))));
    made->SetActive(false);
    WaitUntilTaken(made->Get<PickablesScript>());
}

void NPCFanArt::WaitUntilTaken(const Ref<PickablesScript>& painting) {
    // Keeps the trigger from leading to a second order while a painting occupies the spot.
    interactTrigger->object()->SetActive(false);
    _spawnedPainting = painting;
    painting->onItemPickedUp.Add(this, &NPCFanArt::OnPaintingTake);
}

void NPCFanArt::OnPaintingTake() {
    // Must come before the reference is cleared, as it goes through it. Without it, a later pickup
    // of the same painting would call this again.
    _spawnedPainting->onItemPickedUp.Remove(this, &NPCFanArt::OnPaintingTake);
    _spawnedPainting = nullptr;
    interactTrigger->object()->SetActive(true);
}

void OnTriggerFanArtItemList::DisplayUI() {
    PaintingPictureManager::Instance()->GetAllSprite([self = Ref<OnTriggerFanArtItemList>(this)](auto pictures) {
        // The pictures may arrive after the board is gone or no longer looked at.
        if (!self || !self->isHovered) return;
        self->rewardDisplay->AnimOpen({pictures.begin(), pictures.end()}, true);
    });
}

void OnTriggerFanArtItemList::HideUI() {
    rewardDisplay->AnimClose();
    // Also stops a collection that is still loading, so its callback won't open the display
    // afterwards.
    PaintingPictureManager::Instance()->ReleaseAllAddressable();
}
