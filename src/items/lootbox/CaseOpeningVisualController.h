// The reel of a loot box: a strip of cards slides behind a window and stops with the drawn one under its middle.
// It runs on real time, also while the game is paused.
#pragma once

#include "engine/ui/Layouts.h"

class CaseConfig;
class CaseItemBase;
using namespace engine;

class CaseOpeningVisualController : public Component {
    COMPONENT(CaseOpeningVisualController, Component);

  public:
    // --- settings
    Ref<Rect> outerStrip;            ///< the window
    Ref<Row> innerStrip;             ///< the cards; anchored and turned about its middle
    Ref<CaseItemBase> cardTemplate;
    float maxLandingPadding = 1;     ///< the middle stays so far within the drawn card

    Event<> OnAnimationStart, OnAnimationComplete;

    /// New cards: passing ones, then the rewards in a new order, then passing ones again.
    void PopulateTheCaseWithNewItems(const CaseConfig& box);
    /// From the strip's start to a reward, by its index in the box's list.
    void PlayCaseOpening(int selectedItemIndex, float duration);
    void Stop();                     ///< no end is announced

  private:
    Rect& Strip() const { return Rect::Of(*innerStrip->object()); }

    std::vector<Ref<Object>> _allItemsInStrip;
    std::vector<int> _cardOfItem;    ///< where in the strip each reward of the box lies
    float _cardWidth = 0;
    float _cardStep = 0;             ///< from card to card
    int _startCard = 0;              ///< under the middle before a run
    float _stripStartingPosition = 0;
    int _run = -1;
};
