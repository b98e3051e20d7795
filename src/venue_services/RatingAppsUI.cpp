/*
 * Shows the rating as stars and a card for each customer that is not hidden from the list. Stars
 * and cards are made at the first opening and refreshed at later ones. While the menu updates, a
 * known customer whose card is in view gets a live model on a stand with its own camera, and loses
 * it when the card leaves the view. To spread the cost, at most one stand is made in a frame and
 * the cameras take turns.
 */
#include "venue_services/RatingAppsUI.h"

#include <algorithm>

#include "core/detail/CreateRenderTextureUtility.h"
#include "core/language/UITextLanguage.h"
#include "engine/animation/Animator.h"
#include "engine/render/Camera.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "ui/PopupTextManager.h"
#include "venue/customers/CustomerScript.h"
#include "venue/customers/CustomerSpawnerScript.h"
#include "venue_services/RatingManager.h"

static constexpr float kHeadHeight = 1.19f;  // metres, of a grown-up's neck

DESCRIBE(RatingCustomerCardUI) {
    FIELDS(unlockPanel, lockPanel, face, modelCustomerRenderer, customerNameText, levelText, foodIcons);
}
DESCRIBE(RatingAppsUI) {
    FIELDS(starPrefab, ratingCustomerCardUI, createRenderTextureUtility, distanceBetweenRenderTextureObj, starContent,
           ratingCustomerCardContent, cardList);
}

// --- a card

void RatingCustomerCardUI::Set(const CustomerIDAndPrefab& customer, int requiredLevel) {
    requiredRatingLevel = requiredLevel;
    customerNameText->SetStringID(customer.customerID);
    // A customer with no required level, 0, is shown with level 1.
    levelText->text = "<sprite=star> " + std::to_string(std::max(1, requiredLevel));
    customerPath = customer.prefab.Path();
    // The same path names the portrait here and the live model in ShowModel.
    face->sprite = Asset<Sprite>("templates/" + customerPath);
    std::vector<CustomerFoodOrder> likes;
    // The likes are read from the template's original, so no customer has to be created for it.
    // Icons without a like are hidden, and likes beyond the number of icons are not shown.
    if (Ref<CustomerScript> original = customer.prefab->original->Get<CustomerScript>()) likes = original->foodToOrder;
    for (size_t i = 0; i < foodIcons.size(); ++i) {
        foodIcons[i]->object()->SetActive(i < likes.size());
        if (i < likes.size()) foodIcons[i]->sprite = likes[i].buildItem->ItemSprite();
    }
}

bool RatingCustomerCardUI::IsKnown() const {
    // The fraction counts: at 2.99 a customer who needs level 3 is still locked, at 3.0 no longer.
    return RatingManager::Instance()->GetCurrRatingLevelDecimal() >= float(requiredRatingLevel);
}

void RatingCustomerCardUI::RefreshUI() {
    unlockPanel->SetActive(IsKnown());
    lockPanel->SetActive(!IsKnown());
}

void RatingCustomerCardUI::ShowModel(const Asset<Template>& standTemplate, Vec3 place) {
    // The stand exists at once, so IsAlive is true while the model is still loading and no second
    // stand is asked for. Only hasArrived tells that there is somebody to draw.
    stand = TheWorld().Copy(standTemplate, place, Quat(1, 0, 0, 0))->Get<CreateRenderTextureUtility>();
    stand->CreateModel(customerPath, [self = Ref(this)](Ref<Object> model) {
        if (self) self->ModelArrived(model);
    });
}

void RatingCustomerCardUI::ModelArrived(const Ref<Object>& model) {
    // Children are as large on their cards as grown-ups.
    if (Ref<Object> head = model->FindDeep("Head")) {
        // Measured from the model's own origin. A child's head at 0.80 is raised by 0.39, which
        // brings it to the 1.19 of a grown-up.
        float height = head->Position().y - model->Position().y;
        stand->modelTransform->SetLocalPosition({0, kHeadHeight - height, 0});
    }
    if (Ref<Animator> body = model->GetInChildren<Animator>()) body->Fire("Wave");
    hasArrived = true;
}

void RatingCustomerCardUI::Demodel() {
    // Emptying stand makes repeated calls harmless, which matters as OnUpdate calls this in each
    // frame for cards that are not wanted.
    if (stand) TheWorld().Destroy(std::exchange(stand, nullptr)->object());
    if (!std::exchange(hasArrived, false)) return;
    modelCustomerRenderer->SetTexture(nullptr);
    ShowLive(false);
}

void RatingCustomerCardUI::ShowLive(bool isLive) {
    modelCustomerRenderer->SetEnabled(isLive);
    face->SetEnabled(!isLive);
}

void RatingCustomerCardUI::SetDrawn(bool isDrawn) {
    if (!stand || !hasArrived) return;
    stand->camera->SetEnabled(isDrawn);
    // An enabled renderer means that the texture is already bound, so later calls only switch the
    // camera. The first picture is taken even when it is not this card's turn.
    if (modelCustomerRenderer->IsEnabled()) return;
    stand->CreateRenderTexture(modelCustomerRenderer);
    stand->camera->Render();  // else the card would be empty until it is its turn
    ShowLive(true);
}

// --- all of them

void RatingAppsUI::OpenMenu() {
    if (PopupTextManager::RefusesInTutorial()) return;
    // Must come before Initialize, which reads the customers from the spawner.
    if (!CustomerSpawnerScript::IsInScene()) return PopupTextManager::Instance()->Refuse("cant-interact-here");
    OpenClosePopUp::OpenMenu();
    // An empty starContent marks the first opening.
    if (starContent->ChildCount() == 0) Initialize();
    SetStarRating();
    for (const Ref<RatingCustomerCardUI>& card : cards) card->RefreshUI();
}

/// Those in view come one by one, and take turns at being drawn.
void RatingAppsUI::OnUpdate() {
    constexpr int kTurns = 3;
    const Vec3 kOutOfSight{0, -320, 0};
    ++frame;
    bool hasCome = false;
    for (int i = 0; i < int(cards.size()); ++i) {
        RatingCustomerCardUI& card = *cards[size_t(i)];
        bool isWanted = card.IsKnown() && IsInView(card);
        if (!isWanted) {
            card.Demodel();
        } else if (!card.IsAlive() && !std::exchange(hasCome, true)) {
            // The exchange lets one card pass in a frame; the others try again in the next. Places
            // are spaced by card index: at the default distance of -2, card 3 stands at x = -6,
            // apart from its neighbours.
            card.ShowModel(createRenderTextureUtility, kOutOfSight + Vec3(distanceBetweenRenderTextureObj * float(i), 0, 0));
        }
        // A camera is on in one frame of three. In frame 10 it is the turn of cards 2, 5 and 8.
        card.SetDrawn((frame + i) % kTurns == 0);
    }
}

bool RatingAppsUI::IsInView(const RatingCustomerCardUI& card) const {
    auto window = Rect::Of(*cardList->view->object()).WorldCorners(), own = Rect::Of(*card.object()).WorldCorners();
    // Only the vertical overlap counts. In a window from 0 to 600, a card from -50 to 100 is in
    // view, while one from -150 to 0 merely touches the edge and is not.
    return own[1].y > window[0].y && own[0].y < window[1].y;
}

void RatingAppsUI::OnDisabled() {
    OpenClosePopUp::OnDisabled();
    // The stands are in the world and not under the cards, so hiding the menu would leave them
    // there. A card itself may already be gone at this point.
    for (const Ref<RatingCustomerCardUI>& card : cards) {
        if (card) card->Demodel();
    }
}

void RatingAppsUI::Initialize() {
    for (int i = 0; i < RatingManager::Instance()->maxLevel; ++i) TheWorld().Copy(starPrefab, starContent);
    for (const RatingBasedCustomer& group : CustomerSpawnerScript::Instance()->customersToSpawn) {
        if (group.hideFromRatingApp) continue;
        for (const CustomerIDAndPrefab& customer : group.customerPrefabs) {
            cards.push_back(TheWorld().Copy(ratingCustomerCardUI, ratingCustomerCardContent)->Get<RatingCustomerCardUI>());
            cards.back()->Set(customer, group.requiredRatingLevel);
        }
    }
}

void RatingAppsUI::SetStarRating() {
    float level = RatingManager::Instance()->GetCurrRatingLevelDecimal();
    for (int i = 0; i < starContent->ChildCount(); ++i) {
        // At level 2.4 the first two stars are full, the third is filled to 0.4 and the rest are
        // empty.
        starContent->Child(i)->Find("Lit")->Get<Image>()->SetFillAmount(std::clamp(level - float(i), 0.f, 1.f));
    }
}
