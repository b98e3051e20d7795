#include "venue_services/RatingAppsUI.h"

#include <algorithm>

#include "core/language/UITextLanguage.h"
#include "engine/ui/Image.h"
#include "ui/PopupTextManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue_services/RatingManager.h"

DESCRIBE(RatingCustomerCardUI) { FIELDS(unlockPanel, lockPanel, face, customerNameText, levelText, foodIcons); }
DESCRIBE(RatingAppsUI) { FIELDS(starPrefab, ratingCustomerCardUI, starContent, ratingCustomerCardContent); }

void RatingCustomerCardUI::Set(const CustomerIDAndPrefab& customer, int requiredLevel) {
    requiredRatingLevel = requiredLevel;
    customerNameText->SetStringID(customer.customerID);
    levelText->text = "<sprite=star> " + std::to_string(std::max(1, requiredLevel));
    face->sprite = Asset<Sprite>("templates/" + customer.prefab.Path());
    std::vector<CustomerFoodOrder> likes;
    if (Ref<CustomerScript> original = customer.prefab->original->Get<CustomerScript>()) likes = original->foodToOrder;
    for (size_t i = 0; i < foodIcons.size(); ++i) {
        foodIcons[i]->object()->SetActive(i < likes.size());
        if (i < likes.size()) foodIcons[i]->sprite = likes[i].buildItem->ItemSprite();
    }
}

void RatingCustomerCardUI::RefreshUI() {
    bool isKnown = RatingManager::Instance()->GetCurrRatingLevelDecimal() >= float(requiredRatingLevel);
    unlockPanel->SetActive(isKnown);
    lockPanel->SetActive(!isKnown);
}

void RatingAppsUI::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial() || !CustomerSpawnerScript::HasInstance()) return;
    OpenClosePopUp::OpenMenu();
    if (starContent->ChildCount() == 0) Initialize();
    SetStarRating();
    for (const auto& card : ratingCustomerCardContent->GetAllInChildren<RatingCustomerCardUI>(true)) card->RefreshUI();
}

void RatingAppsUI::Initialize() {
    for (int i = 0; i < RatingManager::Instance()->maxLevel; ++i) TheWorld().Copy(starPrefab, starContent);
    for (const RatingBasedCustomer& group : CustomerSpawnerScript::Instance()->customersToSpawn) {
        if (group.hideFromRatingApp) continue;
        for (const CustomerIDAndPrefab& customer : group.customerPrefabs) {
            TheWorld().Copy(ratingCustomerCardUI, ratingCustomerCardContent)->Get<RatingCustomerCardUI>()->Set(customer, group.requiredRatingLevel);
        }
    }
}

void RatingAppsUI::SetStarRating() {
    float level = RatingManager::Instance()->GetCurrRatingLevelDecimal();
    for (int i = 0; i < starContent->ChildCount(); ++i) {
        starContent->Child(i)->Find("Lit")->Get<Image>()->SetFillAmount(std::clamp(level - float(i), 0.f, 1.f));
    }
}
