/*
 * Checks how a text reads its marks, how it measures and shrinks itself, and how letters and caret
 * positions correspond. The tests share one text in a box of 400 by 200 units and change its
 * fields directly. They run no frame in between, so the measuring methods must work from the
 * current fields and not from the last drawing.
 */
#include "engine/ui/Text.h"

#include "TestWorld.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

class TextTest : public TestWorld {
  protected:
    TextTest() {
        Build(R"([{"name": "C", "Canvas": {}, "children": [{"name": "T", "Rect": {"size": [400, 200]}, "Text": {}}]}])");
        text = The<Text>("C/T").Get();
    }
    // Borrowed: the object in the world owns the component, and no test here destroys it.
    Text* text;
};

TEST_F(TextTest, MarksAreNoLetters) {
    // Known marks vanish from the plain text, even in the middle of a word. Whatever isn't a
    // complete, understood mark stays as written: a lone "<", an unknown name, a colour that can't
    // be read, a mark without its end.
    struct {
        const char *written, *shown;
    } cases[] = {
        {"a <b>bold</b> word", "a bold word"},
        {"<#FF0000>red</color> <color=\"#00ff00\">green</color> <color=ui-teal>named</color>", "red green named"},
        {"<size=150%>large</size><size=12>small</size>", "largesmall"},
        {"1 < 2, a<b>c</b>", "1 < 2, ac"},
        {"<unknown> <color=nonsense>x", "<unknown> <color=nonsense>x"},
        {"two<br>lines", "two\nlines"},
        {"Выгодно < 5", "Выгодно < 5"},
        {"unfinished <b", "unfinished <b"},
    };
    for (const auto& one : cases) {
        text->text = one.written;
        EXPECT_EQ(text->PlainText(), one.shown);
    }
    text->text = "<sprite=coin>5";
    // A sprite counts as one letter, so the sprite and "5" make two.
    EXPECT_EQ(text->LetterCount(), 2);
    text->marks = false;
    text->text = "<b>Bob</b>";
    EXPECT_EQ(text->PlainText(), "<b>Bob</b>");
}

TEST_F(TextTest, BreaksAndShrinksToItsRoom) {
    text->text = "several words that take more than one line";
    text->size = 40;
    Vec2 unbroken = text->PreferredSize();
    EXPECT_GT(unbroken.x, 400);
    Vec2 broken = text->PreferredSize(400);
    EXPECT_LE(broken.x, 400);
    // Broken to 400 units the text needs at least two lines; the factor leaves 5 percent of slack
    // for line spacing.
    EXPECT_GE(broken.y, 2 * unbroken.y * 0.95f);
    EXPECT_EQ(text->FittedSize(), 40);

    text->text += ", and then some more, until even four lines would no longer do for all of it";
    text->smallestSize = 10;
    // The size must land strictly between the limits: the text shrinks as far as it needs to, not
    // straight down to the smallest size.
    EXPECT_LT(text->FittedSize(), 40);
    EXPECT_GT(text->FittedSize(), 10);
    // A single long word shrinks instead of being broken.
    text->text = "Veryveryverylongword";
    text->size = 80;
    EXPECT_LT(text->FittedSize(), 60);
    // Cyrillic letters have a width of their own.
    text->text = "Деньги";
    EXPECT_GT(text->PreferredSize().x, 100);
}

TEST_F(TextTest, CaretGoesWhereTheLettersAre) {
    text->text = "abc";
    text->align = Align::Left;
    float first = text->CaretPosition(0).x;
    // Caret positions count from the middle of the box, so the left edge of 400 units is at -200.
    EXPECT_NEAR(first, -200, 0.5f);
    EXPECT_GT(text->CaretPosition(2).x, text->CaretPosition(1).x);
    // Three letters have four caret places, the last one after "c". LetterAt must lead back from
    // each to the same index.
    for (int i = 0; i <= 3; ++i) EXPECT_EQ(text->LetterAt(text->CaretPosition(i)), i);
}
