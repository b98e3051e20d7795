// Rows, columns and grids place the rectangles below them, in their order in the tree. Inactive ones take no
// room. A layout sets the anchors, the position and, where told, the size of what it places.
#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Rect.h"

namespace engine {

class Layout : public Component {
    COMPONENT(Layout, Component);

  public:
    Edges padding;
    Align align = Align::TopLeft;    ///< where they sit when there is room left

    /// The room that all below take along an axis (0 width, 1 height), with the padding.
    virtual float PreferredLength(int axis) const = 0;

  protected:
    friend class UiLayout;
    virtual void Arrange(int axis) = 0;
    struct Item {
        Rect* rect;
        float grow;
    };
    std::vector<Item> Items() const;  ///< for the moment only
    /// Places one along an axis, from the left or from the top.
    static void Put(Rect& item, int axis, float fromStart, float length);
    float PaddingBefore(int axis) const { return axis ? padding.top : padding.left; }
    float PaddingBoth(int axis) const { return axis ? padding.top + padding.bottom : padding.left + padding.right; }
    float Share(int axis) const;      ///< of the room left that lies before the items
};

/// Side by side from left to right, or one below the other. Each keeps its size along the line, but for the
/// room left over, which goes to items whose LayoutItem has a `grow`.
class Line : public Layout {
    COMPONENT(Line, Layout);

  public:
    float spacing = 0;
    bool fillAcross = false;         ///< items get the line's whole height (of a row) or width (of a column)
    bool reversed = false;

    float PreferredLength(int axis) const override;

  protected:
    void Arrange(int axis) override;
    virtual int Along() const = 0;   ///< the axis of the line
};

class Row : public Line {
    COMPONENT(Row, Line);

  protected:
    int Along() const override { return 0; }
};

class Column : public Line {
    COMPONENT(Column, Line);

  protected:
    int Along() const override { return 1; }
};

/// Cells of one size, line by line.
class Grid : public Layout {
    COMPONENT(Grid, Layout);

  public:
    Vec2 cell{100, 100};
    Vec2 spacing{0};
    int columns = 0;                 ///< as many as fit when 0
    bool stretchCells = false;       ///< widens the cells until they fill the width

    float PreferredLength(int axis) const override;

  protected:
    void Arrange(int axis) override;

  private:
    int Columns(int items) const;
    Vec2 CellSize(int columnCount) const;
};

/// Gives its rectangle the size of its content: a layout, a text, or a picture's own size.
class FitToContent : public Component {
    COMPONENT(FitToContent, Component);

  public:
    bool width = false;
    bool height = true;
    Edges padding;                   ///< around a text or picture
    Vec2 least{0};
    Vec2 most{0};                    ///< 0: no limit
};

/// What a layout should know about one of its items.
class LayoutItem : public Component {
    COMPONENT(LayoutItem, Component);

  public:
    bool ignored = false;            ///< not placed: a background, a badge
    Vec2 preferred{-1, -1};          ///< width and height wanted; below 0: its own size
    float grow = 0;                  ///< its part of the room left over along the line
};

}  // namespace engine
