/*
 * Collects things that enter the trigger until maxIngredient lie in the pot, then brews them into
 * one product. CombineIngredient decides the result at once, hides the finished product in the
 * world, destroys the ingredients and starts the timer. OnUpdate runs the timer down and calls
 * CombineComplete, which shows the product and hands it over as spawnedItem, and from then on
 * OnUpdate moves it to its landing place. ShowSlots redraws the canvas from insertedObject and has
 * to follow a change of that list.
 */
#include "venue_services/crafting/ItemCraftingSystem.h"

#include <algorithm>

#include "core/sound/AudioManager.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/ParticleEmitter.h"
#include "interaction/PlacedObjectStorage.h"
#include "interaction/building/BuildItem.h"
#include "ui/PopupTextManager.h"
#include "ui/widgets/UIWitchCraftingCanvas.h"

DESCRIBE(ItemRecepie) { FIELDS(product, ingredient); }
DESCRIBE(ItemCraftingSystem) {
    FIELDS(recepies, failedProduct, itemSpawnPos, itemLandPos, craftingCanvas, itemSpawnParticle, combiningparticle,
           maxIngredient, brewHeight, combinatingDuration, itemLaunchDuration, onCraftingStart, onCraftingFinish);
    OPERATIONS(CombineIngredient);
}

void ItemCraftingSystem::OnStarted() { ShowSlots(); }

void ItemCraftingSystem::ShowSlots() {
    craftingCanvas->ResetCanvas();
    for (const Ref<PickablesScript>& thing : insertedObject) craftingCanvas->SetItemSlotContent(thing->itemToPlace);
    insertedObject.empty() ? craftingCanvas->HideCanvas() : craftingCanvas->ShowCanvas();
}

void ItemCraftingSystem::OnTriggerEnter(Ref<Collider> other) {
    Ref<PickablesScript> thing = other->Get<PickablesScript>();
    if (!thing || !thing->itemToPlace || thing->isNotDestroyable || other->object()->Layer() != layer::kPickable) return;
    // Nothing goes in while it brews or when it is full, and a thing whose trigger fires twice is
    // listed once.
    if (IsCombinating() || IsReadyToCombine() || std::ranges::count(insertedObject, thing)) return;
    insertedObject.push_back(thing);
    // Has to come after the push, because Catch works out the corner from the new size of the
    // list.
    Catch(Ref<Object>(thing->object()));
    ShowSlots();
}

/// A thing thrown at the pot would fly on over it, or roll out again. Each has a corner of its own.
void ItemCraftingSystem::Catch(const Ref<Object>& thing) {
    constexpr float kFall = 0.3f;    // seconds
    constexpr float kAside = 0.22f;  // metres from the middle, both ways
    Ref<RigidBody> body = thing->Get<RigidBody>();
    // A body that is kinematic already is left where it is, as something else may be moving it.
    if (!body || body->IsKinematic()) return;
    body->SetKinematic(true);
    // With four places the first thing turns by 90 degrees, the second by 180, the third by 270
    // and the fourth by 360.
    float turn = 360.f * float(insertedObject.size()) / float(maxIngredient);
    Tween::Move(thing, object()->Position() + FromEuler({0, turn, 0}) * Vec3(kAside, brewHeight, kAside), kFall).Ease(Easing::InQuad);
    Tween::Rotate(thing, {0, turn, 0}, kFall);
}

void ItemCraftingSystem::OnTriggerExit(Ref<Collider> other) {
    if (std::erase(insertedObject, other->Get<PickablesScript>())) ShowSlots();
}

bool ItemCraftingSystem::IsReadyToCombine() {
    // References to things destroyed elsewhere are dropped before counting, so they don't hold a
    // place in the pot.
    std::erase_if(insertedObject, [](const auto& thing) { return !thing; });
    return int(insertedObject.size()) == maxIngredient;
}

// Checks only that each thing is among the recipe's ingredients, not that each ingredient is
// there: A, A, A, B fits a recipe of A and B. An empty pot would fit any recipe, so call it with a
// full one.
Asset<BuildSystem::BuildItem> ItemCraftingSystem::FindProduct() const {
    for (const ItemRecepie& recipe : recepies) {
        bool fits = std::ranges::all_of(insertedObject, [&](const Ref<PickablesScript>& thing) {
            return std::ranges::any_of(recipe.ingredient, [&](const auto& one) { return one->ItemID() == thing->itemToPlace->ItemID(); });
        });
        if (fits) return recipe.product;
    }
    return {};
}

void ItemCraftingSystem::CombineIngredient() {
    if (IsCombinating()) return;
    if (!IsReadyToCombine()) return PopupTextManager::Instance()->Refuse("ingredient-not-complete");
    Asset<BuildSystem::BuildItem> made = FindProduct();
    // Kept for CombineComplete, which can't tell from the product whether it is the failed one.
    hasSucceeded = bool(made);
    // There as soon as the four are gone. A game that goes on from a save finds it where it would have landed.
    product = TheWorld().Copy((made ? made : failedProduct)->Template(), itemLandPos->Position(), Quat(1, 0, 0, 0),
                              PlacedObjectStorage::HasInstance() ? PlacedObjectStorage::Instance()->objectParent : nullptr);
    product->SetActive(false);
    // The list is emptied before the first thing goes, so whatever their destruction sets off
    // finds no ingredients in it.
    for (const Ref<PickablesScript>& thing : std::exchange(insertedObject, {})) thing->object()->Destroy();
    ShowSlots();
    // Must be above 0: OnUpdate reaches CombineComplete only from a running timer.
    timer = combinatingDuration;
    if (combiningparticle) combiningparticle->Play();
    AudioManager::Instance()->PlaySFXAtPoint("Pot", object()->Position());
    onCraftingStart();
}

void ItemCraftingSystem::OnUpdate() {
    if (timer > 0) {
        timer -= Time::Delta();
        if (timer <= 0) CombineComplete();
    }
    if (!spawnedItem) return;
    constexpr float kHeight = 3;
    // Capped so that t ends at exactly 1 and the product comes to rest on itemLandPos.
    itemLaunchTimer = std::min(itemLaunchTimer + Time::Delta(), itemLaunchDuration);
    float t = itemLaunchTimer / itemLaunchDuration;
    // A straight line with a parabola on top: 0 at both ends, 2.25 at a quarter of the way, 3 in
    // the middle.
    spawnedItem->SetPosition(glm::mix(itemSpawnPos->Position(), itemLandPos->Position(), t) + Vec3(0, 4 * kHeight * t * (1 - t), 0));
    if (t >= 1) spawnedItem = nullptr;
}

void ItemCraftingSystem::CombineComplete() {
    if (combiningparticle) combiningparticle->Stop();
    if (itemSpawnParticle) itemSpawnParticle->Play();
    spawnedItem = std::exchange(product, nullptr);
    spawnedItem->SetPosition(itemSpawnPos->Position());
    spawnedItem->SetActive(true);
    itemLaunchTimer = 0;
    if (hasSucceeded) {
        PopupTextManager::Instance()->topPopup->AddNotify("item-combination-success");
        AudioManager::Instance()->PlaySFXAtPoint("Item Spawn SFX", itemSpawnPos->Position());
    } else {
        PopupTextManager::Instance()->Refuse("item-combination-fail");
    }
    onCraftingFinish();
}
