/*
 * Runs a shop with tabs, where goods are paid for at once and handed to the delivery manager. The
 * first OpenMenu builds the tab buttons and entries; later ones only reset them. An order goes
 * from an entry to AskToBuy, which checks the money and notes the article and amount, and on to
 * OnClickYes, which takes the note, charges the player and queues the deliveries. Entries and note
 * point into `tabs`, so that list must not change once the entries exist.
 */
#include "items/shop/OnlineShopScreen.h"

#include "core/GameManager.h"
#include "core/language/LanguageLibraryManager.h"
#include "core/language/UITextLanguage.h"
#include "core/sound/AudioManager.h"
#include "engine/ui/Image.h"
#include "interaction/building/BuildItem.h"
#include "items/shop/OnlineShopEntry.h"
#include "player/PlayerScript.h"
#include "quests/QuestManager.h"
#include "story/TutorialUIBlockerScript.h"
#include "ui/GameUIScreensManager.h"
#include "ui/PopupTextManager.h"
#include "ui/widgets/UITabButton.h"
#include "venue_services/OnlineDeliveryManager.h"

DESCRIBE(OnlineShopItem) {
    FIELDS(item, star, levelNeeded, storyID, requirementStringID, stockAmount);
}
DESCRIBE(OnlineShopTab) {
    FIELDS(nameStringID, items);
}
DESCRIBE(OnlineShopScreen) {
    FIELDS(tabs, deliveryTime, opensAtFirstTab, guidesTutorial, confirmationStringID, tabPrefab, entryPrefab, tabRow,
           entryParent, buyPopup, noMoneyPopup, popupItemNameText, popupCurrencyIcon, popupPriceText, onPaid);
    OPERATIONS(SwitchTab, OnAmountRaised, OnClickYes);
}

/// While a new player buys the first parts.
static void Highlight(TutorialUIBlockerIDEnum button) {
    GameUIScreensManager::Instance()->HighlightBetween("Story0-5", "Story0-6", button);
}

void OnlineShopScreen::OpenMenu() {
    // OnClickYes uses the delivery manager without checking for it, so the shop doesn't open where
    // there is none.
    if (!OnlineDeliveryManager::HasInstance()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    if (entries.empty()) MakeEntries();
    for (auto& tab : entries) {
        for (const Ref<OnlineShopEntry>& entry : tab) entry->ResetUI();
    }
    SwitchTab(opensAtFirstTab ? 0 : tabSelected);
}

void OnlineShopScreen::CloseMenu() {
    OpenClosePopUp::CloseMenu();
    Highlight(TutorialUIBlockerIDEnum::Q6ExitPcOpBtn);
}

void OnlineShopScreen::MakeEntries() {
    entries.resize(tabs.size());
    for (size_t i = 0; i < tabs.size(); ++i) {
        // Without a row there are no tab buttons: `tabButtons` stays empty, and SwitchTab only
        // shows and hides entries.
        if (tabRow) {
            Ref<UITabButton> tab = TheWorld().Copy(tabPrefab, tabRow)->Get<UITabButton>();
            tab->object()->name = tabs[i].nameStringID;
            tab->text->SetStringID(tabs[i].nameStringID);
            // The index is captured by value, because the click comes long after this loop has
            // ended.
            tab->GetButton()->onClick.Add(this, [this, i] { SwitchTab(int(i)); });
            tabButtons.push_back(tab);
        }
        // Must stay a reference into `tabs`: the entry keeps the address, and that of a loop copy
        // would soon be invalid.
        for (const OnlineShopItem& item : tabs[i].items) {
            Ref<OnlineShopEntry> entry = TheWorld().Copy(entryPrefab, entryParent)->Get<OnlineShopEntry>();
            entry->SetUI(Ref<OnlineShopScreen>(this), item);
            entries[i].push_back(entry);
        }
    }
}

void OnlineShopScreen::SwitchTab(int index) {
    tabSelected = index;
    for (size_t i = 0; i < tabButtons.size(); ++i) {
        int(i) == index ? tabButtons[i]->TabSelected() : tabButtons[i]->TabUnSelected();
    }
    for (size_t i = 0; i < entries.size(); ++i) {
        // The entries of all tabs share one parent, so a tab is shown by switching off those of
        // the others.
        for (const Ref<OnlineShopEntry>& entry : entries[i]) entry->object()->SetActive(int(i) == index);
    }
    if (guidesTutorial) Highlight(TutorialUIBlockerIDEnum::Q6TokopheePlusBtn);
}

void OnlineShopScreen::OnAmountRaised() {
    if (guidesTutorial) Highlight(TutorialUIBlockerIDEnum::Q6TokopheeBuyBtn);
}

// --- an order

int OnlineShopItem::LevelNeeded() const { return levelNeeded > 0 ? levelNeeded : item->ItemPrice().levelRequiredToBuy; }

// The reduction is in percent, and without a player there is none. Three pieces at 20 with a
// reduction of 10 cost 60 - 60 * 10 / 100 = 54.
float OnlineShopScreen::Total(const OnlineShopItem& item, int amount) {
    float reduction = PlayerScript::HasInstance() ? PlayerScript::Instance()->buyPricePickableReductionSkillBuff : 0;
    float full = item.item->ItemPrice().BuyPrice() * float(amount);
    return full - full * reduction / 100;
}

void OnlineShopScreen::AskToBuy(const OnlineShopItem& item, int amount) {
    Ref<GameManager> game = GameManager::Instance();
    MoneyType money = item.item->ItemPrice().moneyType;
    float total = Total(item, amount);
    // Only decides which pop-up opens. Nothing is taken until OnClickYes, and having exactly the
    // total is enough.
    if (game->GetCurrency(money) < total) {
        noMoneyPopup->OpenMenu();
    } else {
        ordered = &item;
        orderedAmount = amount;
        popupItemNameText->SetStringIDText(
            confirmationStringID, {{"{NAMA_ITEM}", LanguageLibraryManager::GetText(item.item->ItemNameID())},
                                   {"{ITEM_AMT}", std::to_string(amount)}});
        popupCurrencyIcon->sprite = game->GetSpriteCurrency(money);
        popupPriceText->text = game->GetFormattedCurrency(money, total, false);
        buyPopup->OpenMenu();
    }
    if (guidesTutorial) Highlight(TutorialUIBlockerIDEnum::Q6TokopheeOkBuyBtn);
}

// A time set for the shop comes first, even during the tutorial; then the tutorial's single
// second; then the stars. Two stars take 2 * 60 = 120 s, and any number outside 1 to 3 counts as
// four, which makes 240 s.
float OnlineShopScreen::DeliveryTime(const OnlineShopItem& item) const {
    if (deliveryTime > 0) return deliveryTime;
    constexpr float kInTutorial = 1, kByStars = 60;
    if (QuestManager::IsTutorialRunning()) return kInTutorial;
    return kByStars * float(item.star >= 1 && item.star <= 3 ? item.star : 4);
}

void OnlineShopScreen::OnClickYes() {
    // Taking the note away at once means that a second tap on yes finds null and charges nothing.
    const OnlineShopItem* item = std::exchange(ordered, nullptr);
    buyPopup->CloseMenu();
    if (!item) return;
    // The total is worked out again, so the discount of this moment counts. If the payment is
    // refused, nothing is ordered.
    if (!GameManager::Instance()->ReduceCurrency(item->item->ItemPrice().moneyType, Total(*item, orderedAmount), true)) return;
    // Each piece is a delivery of its own, all with the same time: an order of three makes three
    // calls.
    for (int i = 0; i < orderedAmount; ++i) {
        OnlineDeliveryManager::Instance()->AddItemOnDelivery(item->item, DeliveryTime(*item));
    }
    for (auto& tab : entries) {
        // Puts the chosen amounts back to 0, so another tap on buy doesn't ask for the same order
        // again.
        for (const Ref<OnlineShopEntry>& entry : tab) entry->ResetUI();
    }
    AudioManager::Instance()->PlaySFX("Buy");
    onPaid();
}
