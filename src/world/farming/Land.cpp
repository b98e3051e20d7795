/*
 * Shows one plot from its record in PlantSystem and changes that record when the player plants,
 * waters, fertilises or harvests. The record is looked up by landID each time, and having none
 * means the plot is empty. Growth is counted in PlantSystem, while drying happens here in
 * OnUpdate. Show turns the record into what is seen, and the actions that change the stage call it
 * at once.
 */
#include "world/farming/Land.h"

#include "core/GameManager.h"
#include "core/LevelXPManager.h"
#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/render/ModelRenderer.h"
#include "engine/ui/Image.h"
#include "interaction/tools/Wateringcan.h"
#include "items/InventoryManager.h"
#include "persistence/OfflineDataManager.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "ui/PopupTextManager.h"
#include "world/achievements/AchievementManager.h"
#include "world/farming/PlantSystem.h"

DESCRIBE(Land) {
    FIELDS(landID, plant, seedlingModel, plantInteract, fertilizeInteract, harvestInteract, info, ripesInfo, indicatorBar,
           growIndicator, humidityIndicator, soil, dryTint, wetTint);
    OPERATIONS(PlantSeed, FertilizePlant, AddHumidity, HarvestPlant, SetActivePlantInfo);
}

LandData* Land::Data() const { return PlantSystem::Instance()->GetLandData(landID); }

void Land::OnStarted() {
    GameManager::WaitUntilInitialize(this, [this] { Show(); });
}

void Land::Show() {
    enum Stage { Unplanted, Seed, Plant, Ripe };
    const LandData* data = Data();
    // A plant counts as a seedling while more than half its time is left: of 120 s, it is Seed
    // above 60, Plant from 60 down, and Ripe at 0.
    const Stage stage = !data ? Unplanted : data->IsRipe() ? Ripe : data->IsYoung() ? Seed : Plant;
    if (data && stage != Ripe) {
        // With 30 of 120 s left the bar stands at 0.75.
        growIndicator->fillAmount = 1 - data->currentDuration / data->GrowDuration();
        humidityIndicator->fillAmount = data->currentHumidity / 100;
    }
    // The soil has its full wet tint at a humidity of 60 already; 30 gives the middle between the
    // two.
    soil->tint = Lerp(Color(dryTint), Color(wetTint), data ? data->currentHumidity / 60 : 0);
    info->SetActive(stage == Ripe || (data && isLookedAt));
    // Bars, tint and info above follow every call, but models and interactions need setting only
    // when the stage changes. The initial -1 equals no stage, so the first call gets through.
    if (std::exchange(shown, int(stage)) == int(stage)) return;
    plant->object()->SetActive(stage != Unplanted);
    if (data) plant->model = stage == Seed ? seedlingModel : stage == Plant ? data->plantKind->plantModel : data->plantKind->ripeModel;
    plantInteract->SetActive(stage == Unplanted);
    fertilizeInteract->SetActive(stage == Seed || stage == Plant);
    harvestInteract->SetActive(stage == Ripe);
    ripesInfo->SetActive(stage == Ripe);
    indicatorBar->SetActive(stage != Ripe);
}

void Land::OnUpdate() {
    // Before the first Show nothing is asked of PlantSystem, which may not be ready yet.
    LandData* data = shown < 0 ? nullptr : Data();
    // A ripe plant no longer dries. Show still runs here, so that growth finished by PlantSystem
    // becomes visible.
    if (!data || data->IsRipe()) return shown > 0 ? Show() : void();
    data->currentHumidity = std::max(0.f, data->currentHumidity - kDrying * Time::Delta());
    Show();
}

void Land::SetActivePlantInfo(bool on) {
    isLookedAt = on;
    Show();
}

void Land::PlantSeed(Asset<BuildSystem::BuildItem> seed) {
    auto seeds = std::dynamic_pointer_cast<SeedItem>(seed.Shared());
    // The kind may be a random pick, so it is drawn once and kept in the record; drawing again
    // could give another plant.
    const PlantKind* kind = seeds ? seeds->GetHarvestItem() : nullptr;
    if (!kind) return;
    AudioManager::Instance()->PlaySFXAtPoint("Place", object()->Position());
    // Starts half wet, so it grows at once without watering. The seed is stored too, because kind
    // points into its list.
    PlantSystem::Instance()->AddLandData({landID, kind->gorwDuration, 50, Asset<SeedItem>(seeds), kind});
    OfflineDataManager::Instance()->MarkSaveIsRequired();
    Show();
}

void Land::FertilizePlant(Asset<BuildSystem::BuildItem> fertilizer) {
    LandData* data = Data();
    for (const FertilizerData& known : PlantSystem::Instance()->fertilizer) {
        if (!data || !known.item || known.item->ItemID() != fertilizer->ItemID()) continue;
        AudioManager::Instance()->PlaySFXAtPoint("Place", object()->Position());
        // The time may fall below zero, which counts as ripe: 50 s left less 60 gives -10.
        data->currentDuration -= known.fertilizerValue;
        return Show();
    }
}

void Land::AddHumidity() {
    LandData* data = Data();
    Ref<Object> held = PlayerScript::Instance()->pickupScript->GetCurrHeldItem();
    Ref<Wateringcan> can = held ? held->Get<Wateringcan>() : nullptr;
    if (!data || !can) return;
    // Capped at 100: from 90, a can worth 30 adds just 10.
    const float from = data->currentHumidity, to = std::min(100.f, from + can->wateringValue);
    // Two tweens at once would both write the humidity, so the newer pour replaces the older and
    // starts from what that had reached.
    Tween::Cancel(watering);
    watering = Tween::Value(object(), from, to, 0.5f, [this](float wet) {
                   // Looked up again at each step, since the plot may be harvested within the half
                   // second and a kept pointer would then dangle.
                   if (LandData* now = Data()) now->currentHumidity = wet;
               }).Id();
}

void Land::HarvestPlant() {
    LandData* data = Data();
    if (!data || !data->IsRipe() || !data->plantKind->droppedItem) return;
    constexpr auto kBag = InventoryManager::InventoryTypeEnum::GlobalBag;
    Ref<InventoryManager> bags = InventoryManager::Instance();
    // Asked before anything is removed, so with a full bag the plant stays ripe on its plot.
    if (bags->CheckInventoryIsFull(kBag)) {
        PopupTextManager::Instance()->Refuse("popup-inventory-full");
        return;
    }
    // Copied out first, because data points to nothing once the record is removed.
    const Asset<BuildSystem::BuildItem> harvest = data->plantKind->droppedItem;
    PlantSystem::Instance()->RemoveLandData(landID);
    Show();
    AudioManager::Instance()->PlaySFXAtPoint("Pickup", object()->Position());
    bags->AddItem(harvest, kBag, ItemSourceChangeEnum::System, 1);
    PopupTextManager::Instance()->itemObtainPopup->AddNotify(harvest->ItemSprite());
    LevelXPManager::Instance()->AddXP(LevelXPManager::XP_PLANT);
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::Plant, 1);
    // Saved last, so that the emptied plot and the item in the bag go into the same save.
    OfflineDataManager::Instance()->SaveAllData();
}
