// A place at the water: which fish bite there, and where one stands. FishingSystem does the fishing.
#pragma once

#include "engine/World.h"
#include "interaction/TriggerEventBaseClass.h"
#include "items/ItemData.h"
#include "minigames/IMinigamePrizes.h"

namespace engine {
class Collider;
class ParticleEmitter;
}  // namespace engine

struct FishChances : ItemDropChances {
    RECORD(FishChances, ItemDropChances);
    bool useGoldenRod = false, usePremiumBait = false;  ///< what it is for
};

class FishingSpot : public Component, public IMinigamePrizes {
    COMPONENT(FishingSpot, Component);

  public:
    std::vector<FishChances> fishChances;
    SpecialItemDropChances specialDrop;  ///< now and then, while the cooldown "fishing" is over
    Ref<ParticleEmitter> fishBiteFX, fishJumpFX;  ///< at the water; the line ends at the first
    Ref<Object> playerFishingPos;
    Ref<Collider> interactArea;          ///< off while somebody fishes here
    RarityEnum barDifficulty = RarityEnum::Common;

    void InitializeSpot();
    void StartFishing();
    void InitFishing();
    void ResetSpot();

    const ItemDropChances* GetItemDropCollection(bool GoldenRod, bool PremiumFood) const;  ///< null: nothing bites
    Asset<BuildSystem::BuildItem> GetFishes() const;  ///< empty: it took the bait and left
    bool isSpecialDrop() const { return _activeFishChance == &specialDrop; }
    void SpecialRewardClaimed();
    std::vector<const ItemDropChances*> PrizeTables() const override;

  private:
    /// Says what its data lacks.
    bool IsSound() const;
    const ItemDropChances* _activeFishChance = nullptr;  ///< of this cast
};

class OnTriggerFishing : public TriggerEventBaseClass {
    COMPONENT(OnTriggerFishing, TriggerEventBaseClass);

  public:
    Ref<FishingSpot> spot;
    void Execute() override;
};
