// Text in a rectangle, in any script that the font has.
//
// Marks within the text: <b>bold</b>, <i>italic</i>, <color=#ff8800>...</color> or <#ff8800>, <size=40> or
// <size=150%>...</size>, <sprite=coin> for an icon as high as the letters, <br>. A "<" that begins no known
// mark is shown as it is.
#pragma once

#include <memory>
#include <string>

#include "engine/Asset.h"
#include "engine/ui/Font.h"
#include "engine/ui/Graphic.h"

namespace engine {

struct TextLayout;

/// What happens with text that is too large for its rectangle.
ENUM(Overflow, Show, Ellipsis, Clip);

class Text : public Graphic {
    COMPONENT(Text, Graphic);

  public:
    Text();
    ~Text() override;

    std::string text;               ///< UTF-8
    float size = 36;                ///< height of a line's letters, in units
    float smallestSize = 0;         ///< above 0: shrinks down to this to fit the rectangle
    Align align = Align::Center;
    bool bold = false;
    bool italic = false;
    bool wrap = true;               ///< breaks lines at the rectangle's width
    Overflow overflow = Overflow::Show;
    float lineSpacing = 1;          ///< share of the font's own
    bool marks = true;              ///< false: every "<" is shown, for what players typed
    int visibleLetters = -1;        ///< only the first so many are shown, at their final places; -1: all
    float outline = 0;              ///< width in units
    Paint outlineColor{0, 0, 0, 1};
    float shadow = 0;               ///< softness in units; a hard one with 0 and an offset
    Paint shadowColor{0, 0, 0, 0.5f};
    Vec2 shadowOffset{0};
    Asset<Font> font = "nunito";

    void SetText(std::string newText) { text = std::move(newText); }
    void SetSize(float newSize) { size = newSize; }
    /// The room it takes when broken at that width; 0: unbroken.
    Vec2 PreferredSize(float width = 0) const;
    /// Letters without marks: what `visibleLetters` counts.
    int LetterCount() const;
    /// The text without its marks.
    std::string PlainText() const;
    float FittedSize() const;       ///< after shrinking to fit
    /// Where the caret stands before a letter, as seen from the rectangle's pivot; and the letter nearest to a point.
    Vec2 CaretPosition(int letter) const;
    int LetterAt(Vec2 localPoint) const;

  protected:
    void Draw(Sheet& sheet) const override;
    void AddTo(Stamp& stamp) const override;

  private:
    const TextLayout& Layout() const;
    mutable std::unique_ptr<TextLayout> layout_;
};

}  // namespace engine
