/*
 * Places the children row by row, by their index alone, one axis at a time.
 */
#include "minigames/casino/CardGridLayout.h"

DESCRIBE(CardGridLayout) {
    FIELDS(rows, columns, cellSize, spacing, preferredPadding);
}
DESCRIBE(CasiyesGridLayout) {}
DESCRIBE(MatchingCardGridLayout) {}

float CardGridLayout::PreferredLength(int axis) const {
    const float count = float(axis ? rows : columns);
    return PaddingBoth(axis) + cellSize[axis] * count + spacing[axis] * (count - 2);
}

void CardGridLayout::Arrange(int axis) {
    // Must come before the loop, where 0 columns would mean a division by zero.
    if (rows == 0 || columns == 0) rows = 4, columns = 5;
    int index = 0;
    for (Object* card : object()->Children()) {
        // With 5 columns, card 7 sits in column 2 (7 % 5) of row 1 (7 / 5), all counted from 0.
        const float place = float(axis ? index / columns : index % columns);
        Put(Rect::Of(*card), axis, PaddingBefore(axis) + cellSize[axis] * place + spacing[axis] * (place - 1), cellSize[axis]);
        ++index;
    }
}
