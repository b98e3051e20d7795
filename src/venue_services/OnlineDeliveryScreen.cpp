/*
 * Builds one row for each entry of the manager's list when the menu opens, and sorts the rows
 * under two parents by readiness. From then on a row looks up its entry by id on update, redraws
 * itself, and tells the screen when the entry turns ready. Claims go from row to manager, and the
 * row is removed only after the manager agrees.
 */
#include "venue_services/OnlineDeliveryScreen.h"

#include <algorithm>

#include <fmt/core.h>

#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "interaction/building/BuildItem.h"
#include "venue_services/OnlineDeliveryManager.h"
#include "ui/ads/SorvendaAdsManager.h"

DESCRIBE(OnlineDeliveryUIGrid) {
    FIELDS(itemIcon, itemName, onDeliveryPanel, readyPickupPanel, deliverySlider, deliveryTimer);
    OPERATIONS(OnClickTake);
}
DESCRIBE(OnlineDeliveryScreen) {
    FIELDS(deliveryGrid, onDeliveryGridParent, readyPickupGridParent, adsBtn, takeAllBtn);
    OPERATIONS(OnClickTakeAll, OnClickAdsBtn);
}

// --- one thing

void OnlineDeliveryUIGrid::Init(const Ref<OnlineDeliveryScreen>& owner, const ItemOnDeliveryContainer& entry) {
    screen = owner;
    id = entry.id;
    isReady = entry.isReady;
    itemIcon->sprite = entry.item->ItemSprite();
    itemName->SetStringID(entry.item->ItemNameID());
    Show(entry);
}

// Rows keep an id because the manager's vector can move its entries. The pointer returned here
// holds only until that list changes, so use it at once; it is null when the entry is gone.
const ItemOnDeliveryContainer* OnlineDeliveryUIGrid::Entry() const {
    const auto& list = OnlineDeliveryManager::Instance()->DeliveryList();
    auto found = std::ranges::find(list, id, &ItemOnDeliveryContainer::id);
    return found == list.end() ? nullptr : &*found;
}

void OnlineDeliveryUIGrid::OnUpdate() {
    const ItemOnDeliveryContainer* entry = Entry();
    if (!entry) return;
    Show(*entry);
    // The exchange sets this row's flag before the call, as RefreshGridParents sorts by that flag.
    // It also limits the call to the one update in which the entry turns ready.
    if (entry->isReady && !std::exchange(isReady, true)) screen->RefreshGridParents();
}

void OnlineDeliveryUIGrid::Show(const ItemOnDeliveryContainer& entry) {
    onDeliveryPanel->SetActive(!entry.isReady);
    readyPickupPanel->SetActive(entry.isReady);
    if (entry.isReady) return;
    float left = entry.deliveryDuration - entry.timer;
    // With 600 seconds ordered and 475 passed, 125 are left: the text reads 02:05 and the bar is
    // about 0.21 full.
    deliveryTimer->text = fmt::format("{:02}:{:02}", int(left) / 60, int(left) % 60);
    deliverySlider->SetFillAmount(left / entry.deliveryDuration);
}

bool OnlineDeliveryUIGrid::TryClaim() {
    if (!OnlineDeliveryManager::Instance()->ClaimItem(id)) return false;
    // This destroys the row itself, so nothing may touch its members afterwards.
    screen->RemoveGrid(Ref<OnlineDeliveryUIGrid>(this));
    return true;
}

// --- all of them

void OnlineDeliveryScreen::OpenMenu() {
    OpenClosePopUp::OpenMenu();
    // Rows of an earlier opening go first, or their entries would be listed twice.
    for (const Ref<OnlineDeliveryUIGrid>& grid : activeDeliveryGrid) grid->object()->Destroy();
    activeDeliveryGrid.clear();
    for (const ItemOnDeliveryContainer& entry : OnlineDeliveryManager::Instance()->DeliveryList()) {
        Ref<Object> parent = entry.isReady ? readyPickupGridParent : onDeliveryGridParent;
        Ref<OnlineDeliveryUIGrid> grid = TheWorld().Copy(deliveryGrid, parent)->Get<OnlineDeliveryUIGrid>();
        grid->Init(Ref<OnlineDeliveryScreen>(this), entry);
        activeDeliveryGrid.push_back(grid);
    }
    SetButtons();
}

void OnlineDeliveryScreen::SetButtons() {
    auto isReady = [](const Ref<OnlineDeliveryUIGrid>& grid) { return grid->IsReady(); };
    // With no rows all_of is true and any_of false, so an empty list hides both buttons. One ready
    // row among two shows both.
    adsBtn->SetActive(!std::ranges::all_of(activeDeliveryGrid, isReady));
    takeAllBtn->SetActive(std::ranges::any_of(activeDeliveryGrid, isReady));
}

void OnlineDeliveryScreen::RefreshGridParents() {
    for (const Ref<OnlineDeliveryUIGrid>& grid : activeDeliveryGrid) {
        grid->object()->SetParent(grid->IsReady() ? readyPickupGridParent : onDeliveryGridParent, false);
    }
    SetButtons();
}

void OnlineDeliveryScreen::RemoveGrid(const Ref<OnlineDeliveryUIGrid>& grid) {
    std::erase(activeDeliveryGrid, grid);
    grid->object()->Destroy();
    SetButtons();
}

void OnlineDeliveryScreen::OnClickTakeAll() {
    // A copy, because a successful claim erases its row from activeDeliveryGrid during the loop.
    auto shown = activeDeliveryGrid;
    for (const Ref<OnlineDeliveryUIGrid>& grid : shown) {
        // Rows still on their way are passed over; the first refused claim ends the round.
        if (grid->IsReady() && !grid->TryClaim()) return;
    }
}

void OnlineDeliveryScreen::OnClickAdsBtn() {
    constexpr float kSecondsNearer = 300;
    SorvendaAdsManager::Instance()->ShowRewarded([] {
        // The manager belongs to a scene and may be gone by the time the ad ends, so it is looked
        // up only then.
        if (OnlineDeliveryManager::HasInstance()) OnlineDeliveryManager::Instance()->ReduceAllDuration(kSecondsNearer);
    });
}
