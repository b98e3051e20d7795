/*
 * Decides whether a cast may begin and which table its fish come from. The trigger leads through
 * InitializeSpot and a short delay to StartFishing, which checks the data and the bag; InitFishing
 * then chooses the table and hands the spot to FishingSystem. That system asks GetFishes at the
 * bite and calls ResetSpot at the end, which opens the spot again.
 */
#include "minigames/fishing/FishingSpot.h"

#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/render/ParticleEmitter.h"
#include "events/CooldownManager.h"
#include "items/InventoryManager.h"
#include "minigames/fishing/FishingBar.h"
#include "minigames/fishing/FishingSystem.h"
#include "ui/PopupTextManager.h"

DESCRIBE(FishChances) {
    FIELDS(useGoldenRod, usePremiumBait);
}
DESCRIBE(FishingSpot) {
    FIELDS(fishChances, specialDrop, fishBiteFX, fishJumpFX, playerFishingPos, interactArea, barDifficulty);
}
DESCRIBE(OnTriggerFishing) {
    FIELDS(spot);
}

static constexpr const char* kCooldown = "fishing";

void OnTriggerFishing::Execute() {
    TriggerEventBaseClass::Execute();
    spot->InitializeSpot();
}

void FishingSpot::InitializeSpot() {
    Tween::Later(Ref<Object>(object()), 0.1f, [this] { StartFishing(); });
}

void FishingSpot::StartFishing() {
    // One cast at a time for all spots: currentSpot stays set until the last one has been wound
    // up.
    if (FishingSystem::Instance()->currentSpot || !IsSound()) return;
    if (InventoryManager::Instance()->CheckInventoryIsFull(InventoryManager::InventoryTypeEnum::GlobalBag)) {
        return PopupTextManager::Instance()->Refuse("popup-inventory-full");
    }
    InitFishing();
}

void FishingSpot::InitFishing() {
    Ref<FishingSystem> fishing = FishingSystem::Instance();
    // The table is fixed here, before the bite, so isSpecialDrop can still tell at the catch where
    // the fish came from. currentSpot must be set before FishingSystem::StartFishing, whose steps
    // read it.
    _activeFishChance = GetItemDropCollection(fishing->usingGoldenRod, fishing->usingPremiumBait);
    fishing->currentSpot = this;
    fishing->StartFishing();
    interactArea->SetEnabled(false);
}

void FishingSpot::ResetSpot() {
    _activeFishChance = nullptr;
    interactArea->SetEnabled(true);
}

bool FishingSpot::IsSound() const {
    std::vector<const ItemDropChances*> tables = PrizeTables();
    // PrizeTables leaves out the special drop, so it is added for the check.
    tables.push_back(&specialDrop);
    for (const ItemDropChances* table : tables) {
        for (const ItemDropChances::Chances& group : table->itemChances) {
            if (!group.item.empty()) continue;
            log::Error("{}: a group of fish has no fish", object()->PathName());
            return false;
        }
    }
    if (FishingSystem::Instance()->fishingBar->HasDifficulty(barDifficulty)) return true;
    log::Error("{}: the bar has no difficulty for it", object()->PathName());
    return false;
}

const ItemDropChances* FishingSpot::GetItemDropCollection(bool GoldenRod, bool PremiumFood) const {
    // The special drop goes first, whatever the rod and bait. The roll runs from 1 to 100, so
    // chances of 0 never hit and 100 always does.
    if (CooldownManager::Instance()->IsCooldownDone(kCooldown) && Random::Range(1.f, 100.f) <= float(specialDrop.chances)) {
        return &specialDrop;
    }
    for (const FishChances& table : fishChances) {
        if (table.useGoldenRod == GoldenRod && table.usePremiumBait == PremiumFood) return &table;
    }
    return nullptr;
}

Asset<BuildSystem::BuildItem> FishingSpot::GetFishes() const {
    return _activeFishChance ? _activeFishChance->GetRandomItem() : Asset<BuildSystem::BuildItem>();
}

void FishingSpot::SpecialRewardClaimed() {
    Ref<CooldownManager> cooldowns = CooldownManager::Instance();
    // A cooldown already running is left alone, not started afresh.
    if (cooldowns->IsCooldownDone(kCooldown)) cooldowns->StartCooldown(kCooldown);
}

std::vector<const ItemDropChances*> FishingSpot::PrizeTables() const {
    std::vector<const ItemDropChances*> tables;
    // The pointers lead into fishChances and hold only while that vector isn't changed.
    for (const FishChances& table : fishChances) tables.push_back(&table);
    return tables;
}
