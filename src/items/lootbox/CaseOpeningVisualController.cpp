/*
 * Builds a strip of cards and slides it so that a given reward stops under the middle of the
 * window. PopulateTheCaseWithNewItems measures the cards, lays out the strip and records in
 * _cardOfItem where each reward went; PlayCaseOpening needs those values, so it must come second.
 * It can be called repeatedly over the same cards, as each run begins again from the start
 * position.
 */
#include "items/lootbox/CaseOpeningVisualController.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "items/lootbox/CaseConfig.h"
#include "items/lootbox/CaseItemBase.h"

DESCRIBE(CaseOpeningVisualController) {
    FIELDS(outerStrip, innerStrip, cardTemplate, maxLandingPadding, OnAnimationStart, OnAnimationComplete);
}

void CaseOpeningVisualController::PopulateTheCaseWithNewItems(const CaseConfig& box) {
    // A run still under way would go on moving the strip towards a place worked out for the old
    // cards.
    Stop();
    for (const Ref<Object>& card : _allItemsInStrip) card->Destroy();
    _allItemsInStrip.clear();

    const std::vector<RewardData>& items = box.ItemList();
    const std::vector<RewardData>& fillers = box.fillerItems;
    _cardWidth = Rect::Of(*cardTemplate->object()).Width();
    _cardStep = _cardWidth + innerStrip->spacing;
    // So many fill the window to one side of its middle, with a reserve for the last card's far edge.
    _startCard = int(std::floor(outerStrip->Width() * 0.5f / _cardStep)) + 2;
    // The rewards begin this far in, so a run passes at least as many cards as there are fillers
    // before it reaches one.
    int before = int(fillers.size()) + _startCard;
    float width = _cardStep * float(before + int(items.size()) + _startCard);
    Strip().SetWidth(width);
    // The strip is placed by its middle, so this shifts it until the centre of card _startCard
    // lies at 0. Half the width reaches the left edge, half a card its first centre, and the steps
    // lead on from there.
    _stripStartingPosition = width * 0.5f - _cardWidth * 0.5f - _cardStep * float(_startCard);
    Strip().SetAnchoredPosition({_stripStartingPosition, Strip().AnchoredPosition().y});

    auto addCard = [&](const RewardData& reward) {
        Ref<Object> card = TheWorld().Copy(Ref<Object>(cardTemplate->object()), Ref<Object>(innerStrip->object()));
        card->SetActive(true);
        card->Get<CaseItemBase>()->Setup(reward);
        _allItemsInStrip.push_back(card);
    };
    auto addFillers = [&](int amount) {
        for (int i = 0; i < amount; ++i) addCard(fillers.at(size_t(Random::Range(0, int(fillers.size())))));
    };
    std::vector<int> order(items.size());
    std::iota(order.begin(), order.end(), 0);
    std::shuffle(order.begin(), order.end(), Random::OfWorld());
    _cardOfItem.assign(items.size(), 0);

    addFillers(before);
    for (int item : order) {
        _cardOfItem[size_t(item)] = int(_allItemsInStrip.size());
        addCard(items[size_t(item)]);
    }
    // These fill the window to the right when the last reward is the one drawn.
    addFillers(_startCard);
}

void CaseOpeningVisualController::PlayCaseOpening(int selectedItemIndex, float duration) {
    Stop();
    OnAnimationStart();
    Strip().SetAnchoredPosition({_stripStartingPosition, 0});
    // Moves left by one step for each card between the start and the drawn one: with a step of
    // 220, start card 4 and card 20, that is 16 * 220 = 3520.
    float centre = _stripStartingPosition - _cardStep * float(_cardOfItem.at(size_t(selectedItemIndex)) - _startCard);
    // The stop varies within the card: at a width of 200 and a padding of 10, up to 90 to either
    // side of its centre.
    float reach = _cardWidth * 0.5f - maxLandingPadding;
    _run = Tween::MoveAnchored(innerStrip->object(), {Random::Range(centre - reach, centre + reach), 0}, duration)
               .Ease(Easing::OutQuad)
               .RealTime()
               .Then([self = Ref<CaseOpeningVisualController>(this)] { self->OnAnimationComplete(); })
               .Id();
}

// Forgetting the id along with the cancel keeps a later call from cancelling the same run again.
void CaseOpeningVisualController::Stop() { Tween::Cancel(std::exchange(_run, -1)); }
