// What a customer orders while it plays.
#include "core/sound/AudioManager.h"
#include "engine/Random.h"
#include "interaction/generic/OnTriggerGiveItem.h"
#include "player/PickupPlaceScript.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "ui/PopupTextManager.h"
#include "ui/TopPopupNotifier.h"
#include "venue/LanoraManager.h"
#include "venue/customers/CustomerCanvasScript.h"
#include "venue/customers/CustomerScript.h"
#include "venue_services/FoodMachinesManager.h"
#include "venue_services/LanoraUpgradeManager.h"
#include "world/achievements/AchievementManager.h"

DESCRIBE(CustomerFoodOrder) { FIELDS(amountOrderedRandom, buildItem); }
DESCRIBE(SavedCustomerFoodOrder) { FIELDS(foodBuildItemID, amountOrdered, amountGiven); }
DESCRIBE(SavedCustomerFoodOrderContainer) { FIELDS(foodOrderList); }

// Decides whether this customer will order and draws the amounts; the bubble itself comes later,
// from OnPCUpdate. A failed roll leaves hasInitFoodOrder unset, so another call rolls again.
void CustomerScript::CheckAndInitFoodOrder() {
    if (hasInitFoodOrder || !giveItemInteraction || !LanoraUpgradeManager::HasInstance() ||
        !LanoraUpgradeManager::Instance()->IsRoomUnlocked(LanoraRoomIDEnum::Lt1Dapur)) {
        return;
    }
    // A quest that waits for a food order skips the roll, but not for customers whose chance is 0.
    const bool isAwaited = chanceToOrderFood > 0 && QuestManager::IsAwaited("food-order");
    // The roll is 0 to 99, so a chance of 30 passes on 0 to 29, which is 30 in 100; 0 never passes
    // and 100 always does.
    if (!isAwaited && chanceToOrderFood <= float(Random::Range(0, 100))) return;
    BeginOrder();
    for (CustomerFoodOrder& line : foodToOrder) {
        line.amountGiven = 0;
        // The upper end of Range is excluded, hence the 1: a range of 0 to 2 calls Range(0, 3) and
        // gives 0, 1 or 2.
        line.amountOrdered = Random::Range(int(line.amountOrderedRandom.x), int(line.amountOrderedRandom.y) + 1);
        OrderLine(line);
    }
    // For an awaited order only: if every line drew 0 or a locked food, the lines are tried again
    // with an amount of 1 until one is accepted.
    for (CustomerFoodOrder& line : foodToOrder) {
        if (!isAwaited || !giveItemInteraction->requiredItems.empty()) break;
        line.amountOrdered = 1;
        OrderLine(line);
    }
    canvas->InitFoodOrderCanvas(foodToOrder);
}

void CustomerScript::BeginOrder() {
    hasInitFoodOrder = true;
    giveItemInteraction->requiredItems.clear();
}

// Expects BeginOrder to have emptied requiredItems, as it appends. A line for a locked food isn't
// ordered: it counts as done and its row stays hidden.
void CustomerScript::OrderLine(CustomerFoodOrder& line) {
    line.isOrdering = line.amountOrdered > 0 && FoodMachinesManager::HasInstance() &&
                      FoodMachinesManager::Instance()->IsFoodUnlocked(line.buildItem);
    if (line.isOrdering) giveItemInteraction->requiredItems.push_back(line.buildItem);
}

void CustomerScript::OnPCUpdate() {
    if (!hasBillingAccepted || !hasInitFoodOrder || hasOrderedFood) return;
    timer += Time::Delta();
    if (timer < foodOrderDelay) return;
    // Set before the check, so this runs once per customer, even when there turns out to be
    // nothing to order.
    hasOrderedFood = true;
    if (CheckFoodOrderComplete()) return;
    // Must come before ShowOrder, since it hides the food bubble along with the other panels.
    canvas->HideAllPanel(0);
    ShowOrder(true);
    LanoraManager::Instance()->CustomerStartOrderingFood(this);
}

void CustomerScript::ShowOrder(bool shown) {
    // An order without items is never shown. The active state set here is also what IsOrderingFood
    // reads, so hiding the order ends the ordering.
    shown = shown && giveItemInteraction && !giveItemInteraction->requiredItems.empty();
    if (giveItemInteraction) giveItemInteraction->object()->SetActive(shown);
    if (canvas->foodQueuePanel) canvas->foodQueuePanel->SetActive(shown);
}

bool CustomerScript::CheckFoodOrderComplete() const {
    return std::all_of(foodToOrder.begin(), foodToOrder.end(),
                       [](const CustomerFoodOrder& line) { return !line.isOrdering || line.IsServed(); });
}

void CustomerScript::EndOrder() {
    ShowOrder(false);
    LanoraManager::Instance()->CustomerDoneOrderingFood(this);
    OnDoneOrderingFood();
}

bool CustomerScript::IsOrderingFood() const {
    return State() == CustomerState::OnPC && hasOrderedFood && giveItemInteraction &&
           giveItemInteraction->object()->IsActive();
}

void CustomerScript::FoodGiven(Asset<BuildSystem::BuildItem> givenFood) {
    if (!givenFood) return;
    auto line = std::find_if(foodToOrder.begin(), foodToOrder.end(),
                             [&](const CustomerFoodOrder& one) { return one.FoodID() == givenFood->itemID; });
    if (line == foodToOrder.end()) return;
    // Also met by a food of which none was ordered, as 0 of 0 counts as served. The player keeps
    // the item.
    if (line->IsServed()) return PopupTextManager::Instance()->topPopup->AddNotify("customer-order-maxed");
    ++line->amountGiven;
    PlayerScript::Instance()->pickupScript->DestroyCurrHeldItem();
    FoodArrived();
    AudioManager::Instance()->PlaySFX("Place");
    AchievementManager::Instance()->AddAchievementProgress(AchievementGroup::FoodDrink, 1);
}

void CustomerScript::StaffServeFood(const std::vector<FoodStaffHeldFood>& staffHeldFood) {
    for (const FoodStaffHeldFood& held : staffHeldFood) {
        // Staff serve a food whole or not at all: holding 1 of 2 needed leaves the line as it was.
        if (!held.buildItem || held.amountHeld < held.amountNeeded) continue;
        for (CustomerFoodOrder& line : foodToOrder) {
            if (line.isOrdering && line.FoodID() == held.buildItem->itemID) line.amountGiven = line.amountOrdered;
        }
    }
    FoodArrived();
}

// The common end of both ways to serve. The last item closes the order before the manager hears
// that it was served.
void CustomerScript::FoodArrived() {
    canvas->RefreshFoodOrderCanvas(foodToOrder);
    if (!CheckFoodOrderComplete()) return;
    EndOrder();
    LanoraManager::Instance()->OnOrderServed(this);
}

std::string CustomerScript::GetJSONFoodOrdered() const {
    if (!hasInitFoodOrder || !giveItemInteraction || giveItemInteraction->requiredItems.empty()) return "";
    SavedCustomerFoodOrderContainer saved;
    // Lines that aren't ordered are saved too, because loading matches them by position.
    for (const CustomerFoodOrder& line : foodToOrder) {
        saved.foodOrderList.push_back({line.FoodID(), line.amountOrdered, line.amountGiven});
    }
    return ToText(saved);
}

void CustomerScript::SetFoodOrderWhenSpawnedOnSeat(const std::string& json) {
    SavedCustomerFoodOrderContainer saved;
    if (json.empty() || hasInitFoodOrder || !giveItemInteraction || !FromText(saved, json, "food order")) return;
    BeginOrder();
    for (size_t i = 0; i < std::min(saved.foodOrderList.size(), foodToOrder.size()); ++i) {
        CustomerFoodOrder& line = foodToOrder[i];
        const SavedCustomerFoodOrder& was = saved.foodOrderList[i];
        // A saved line counts only if the same food still stands at its position; otherwise it is
        // skipped.
        if (was.foodBuildItemID != line.FoodID()) continue;
        line.amountOrdered = was.amountOrdered;
        OrderLine(line);
        // After OrderLine, because a food that is no longer unlocked drops out and what was given
        // of it is forgotten.
        line.amountGiven = line.isOrdering ? was.amountGiven : 0;
    }
    if (giveItemInteraction->requiredItems.empty()) return;
    canvas->InitFoodOrderCanvas(foodToOrder);
    // The first call sets the icons and full amounts, this one takes off what was given: 2 ordered
    // and 1 given shows 1.
    canvas->RefreshFoodOrderCanvas(foodToOrder);
    // With a delay of 10 seconds the timer starts at 8, so the bubble comes after 2 more.
    timer = 0.8f * foodOrderDelay;  // it won't wait all over again
}
