/*
 * Works out where an item can be had, by trying the sources in a fixed order: stalls, water, shops
 * on the tablet, and the kitchen when none of them fits. MissingFor picks the item to ask about,
 * and Of then gives the way, the place and the name for it.
 */
#include "quests/WhereToGet.h"

#include "core/language/UITextLanguage.h"
#include "interaction/building/BuildItem.h"
#include "items/InventoryManager.h"
#include "items/shop/OnlineShopScreen.h"
#include "items/trade/OnTriggerBuyBuildItem.h"
#include "quests/QuestMarkableListScript.h"
#include "quests/QuestNPC.h"
#include "world/map/MarkablePlaceListScript.h"

static bool Sells(const OnlineShopScreen& shop, const BuildSystem::BuildItem& item) {
    return std::ranges::any_of(shop.tabs, [&](const OnlineShopTab& tab) {
        // Compares ids, not pointers, and passes over entries without an item.
        return std::ranges::any_of(tab.items, [&](const OnlineShopItem& one) { return one.item && one.item->ItemID() == item.ItemID(); });
    });
}

/// A stall comes first: what it sells can be had at once.
WhereToGet WhereToGet::Of(const BuildSystem::BuildItem& item) {
    Ref<MarkablePlaceListScript> places = MarkablePlaceListScript::Instance();
    for (const Ref<OnTriggerBuyBuildItem>& stall : TheWorld().FindAll<OnTriggerBuyBuildItem>()) {
        if (!stall->Item() || stall->Item()->ItemID() != item.ItemID()) continue;
        return {Way::Stall, Ref<Object>(stall->object()), places->NameNear(stall->object()->Position())};
    }
    // An empty reference means that no such place was found for the item, and the search goes on.
    if (Ref<Object> water = places->GetMarkablePos(item.obtainPlaceMarkableEnum)) return {Way::Water, water, "place-fishing"};
    for (const Ref<OnlineShopScreen>& shop : TheWorld().FindAll<OnlineShopScreen>(true)) {
        if (!Sells(*shop, item)) continue;
        Ref<Object> title = shop->object()->Find("Title");
        // A shop without a title object still counts, with an empty name.
        return {Way::Tablet, {}, title ? title->Get<UITextLanguage>()->StringID() : ""};
    }
    // The place is null when the scene has no active townVenue target.
    return {Way::Kitchen, QuestMarkableListScript::Instance()->GetMarkablePos(QuestMarkableIDEnum::townVenue), ""};
}

const BuildSystem::BuildItem* MissingFor(const QuestNPC& quest) {
    using enum InventoryManager::InventoryTypeEnum;
    if (quest.objIconBuildItems.empty()) return nullptr;
    Ref<InventoryManager> bags = InventoryManager::Instance();
    // One of the items is enough, in the hand or in the global bag.
    bool hasOne = std::ranges::any_of(quest.objIconBuildItems, [&](const auto& item) {
        return item && (bags->HasItem(item->ItemID(), Hand) || bags->HasItem(item->ItemID(), GlobalBag));
    });
    // Of several items the first stands for all, and it may itself be null.
    return hasOne ? nullptr : quest.objIconBuildItems.front().Get();
}
