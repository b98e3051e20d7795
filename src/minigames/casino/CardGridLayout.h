// Cards in fixed places: a hidden one leaves a gap.
#pragma once

#include "engine/ui/Layouts.h"

using namespace engine;

class CardGridLayout : public Layout {
    COMPONENT(CardGridLayout, Layout);

  public:
    int rows = 4, columns = 5;  ///< 0 for either: 4 and 5
    Vec2 cellSize{100}, spacing{10};
    int preferredPadding = 0;

    float PreferredLength(int axis) const override;

  protected:
    void Arrange(int axis) override;
};

class CasiyesGridLayout : public CardGridLayout {
    COMPONENT(CasiyesGridLayout, CardGridLayout);
};

class MatchingCardGridLayout : public CardGridLayout {
    COMPONENT(MatchingCardGridLayout, CardGridLayout);
};
