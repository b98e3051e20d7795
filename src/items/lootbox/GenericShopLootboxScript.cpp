/*
 * Fills the loot box shop from its store data, in a chain: OpenShop builds the tabs and chooses
 * the first, InitializeOptions builds that category's cards and chooses the first, and
 * InitializeOption shows the prices and hands the box to the LootboxController. Taps on tabs and
 * cards enter the same chain further down. _selectedTab and _selectedOption stop a repeated tap
 * from redoing the work, so they are reset whenever their tabs or cards are filled anew.
 */
#include "items/lootbox/GenericShopLootboxScript.h"

#include "core/GameManager.h"
#include "core/TextFormat.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "items/lootbox/LootboxController.h"
#include "items/lootbox/LootboxOptionUIPrefabScript.h"
#include "ui/OpenClosePopUp.h"

DESCRIBE(LootboxOptionUIPrefabScript) { FIELDS(chestImg, caseName, entertainment, pc); }
DESCRIBE(GenericShopLootboxScript) {
    FIELDS(storeData, window, lootboxController, categoryTemplate, categoryParent, optionTemplate, optionParent, priceText,
           priceText10, iconPrice, iconPrice10);
}

void GenericShopLootboxScript::OpenMenu() {
    AudioManager::Instance()->PlaySFX("Open Shop");
    window->OpenMenu();
}

void GenericShopLootboxScript::CloseMenu() { window->CloseMenu(); }

template <class Tab>
static void Select(PooledComponent<Tab>& all, const Ref<Tab>& chosen) {
    // Clears the mark on all tabs in use rather than just the former one, so no record of that one
    // is needed.
    for (const Ref<Tab>& one : all.ListUsedComponent()) one->TabUnSelected();
    chosen->TabSelected();
}

/// Of those added by code there is only ever this one.
static void OnClick(const Ref<UITabButton>& tab, Component* owner, std::function<void()> call) {
    // A tab taken from the pool again may still carry the call for what it showed before, and a
    // tap would then run both.
    tab->GetButton()->onClick.RemoveListeners();
    tab->GetButton()->onClick.Add(owner, std::move(call));
}

void GenericShopLootboxScript::OpenShop(const Asset<StoreData>& newData) {
    // Without new data, the store set earlier is opened again.
    if (newData) storeData = newData;
    auto store = std::dynamic_pointer_cast<LootboxStoreData>(storeData.Shared());
    // Covers store data of another kind as well, for which the cast gives null. The tabs are left
    // as they were.
    if (!store || store->category.empty()) return log::Warning("{} sells no loot boxes", storeData.Path());
    // The pool may hand out the same first tab again; if it still counted as selected,
    // InitializeOptions would return without filling in the new boxes.
    _selectedTab = nullptr;
    _tabs.InitializePooledComponent(int(store->category.size()), categoryTemplate, categoryParent,
                                    [&](int i, Ref<UITabButton> tab) {
                                        const LootboxCategory& category = store->category[size_t(i)];
                                        tab->text->SetStringID(category.categoryName);
                                        // The boxes are captured as a copy, so the call does not
                                        // depend on the store data staying in place.
                                        OnClick(tab, this, [this, tab, boxes = category.caseConfig] { InitializeOptions(boxes, tab); });
                                        tab->object()->SetActive(true);
                                    });
    InitializeOptions(store->category.front().caseConfig, _tabs[0]);
}

void GenericShopLootboxScript::InitializeOptions(const Boxes& boxes, const Ref<UITabButton>& tab) {
    // A tap on the open tab keeps the box chosen there instead of jumping back to the first.
    if (tab == _selectedTab) return;
    _selectedTab = tab;
    Select(_tabs, tab);
    // Needed for the same reason as the reset in OpenShop: a reused card now stands for another
    // box.
    _selectedOption = nullptr;
    _options.InitializePooledComponent(int(boxes.size()), optionTemplate, optionParent,
                                       [&](int i, Ref<LootboxOptionUIPrefabScript> card) {
                                           const Asset<CaseConfig>& box = boxes[size_t(i)];
                                           card->caseName->SetStringID(box->caseNameID);
                                           card->chestImg->SetSprite(box->caseSprite);
                                           card->pc->SetActive(box->isPC);
                                           card->entertainment->SetActive(!box->isPC);
                                           OnClick(card, this, [this, card, box] { InitializeOption(box, card); });
                                           card->object()->SetActive(true);
                                       });
    // An empty category has no first box to choose.
    if (!boxes.empty()) InitializeOption(boxes.front(), _options[0]);
}

void GenericShopLootboxScript::InitializeOption(const Asset<CaseConfig>& box, const Ref<LootboxOptionUIPrefabScript>& card) {
    if (card == _selectedOption) return;
    _selectedOption = card;
    Select(_options, card);
    priceText->text = TextFormat::CurrencyDigit(box->buyPrice);
    // The factor has to agree with the amount that LootboxController::BuySpinOnClick asks for when
    // it is not a single spin.
    priceText10->text = TextFormat::CurrencyDigit(box->buyPrice * 10);
    for (const Ref<Image>& icon : {iconPrice, iconPrice10}) {
        icon->SetSprite(GameManager::Instance()->GetSpriteCurrency(box->moneyType));
    }
    // ShowCase lays out a new reel, which is why a tap on the chosen card returns early above.
    lootboxController->ShowCase(box);
}
