/*
 * Edits `text` from typed letters and keys and shows it through a label with a blinking caret.
 * Typing lasts from BeginTyping to EndTyping, which also switch Input's typing state; in between,
 * OnUpdate passes typed text to Type and lets the keys erase or move the caret. caret_ counts
 * decoded letters, not bytes, so edits go through FromUtf8 and back. A change of text or caret is
 * followed by Show, which fills the label and places the caret mark.
 */
#include "engine/ui/TextField.h"

#include <algorithm>
#include <cmath>

#include "engine/Time.h"
#include "engine/World.h"
#include "engine/input/Input.h"
#include "engine/ui/Image.h"
#include "engine/ui/Ui.h"
#include "engine/ui/Utf8.h"

namespace engine {

DESCRIBE(TextField) {
    FIELDS(text, mostLetters, kind, severalLines, label, placeholder, onChanged, onSubmitted);
    OPERATIONS(SetText, SetTextQuietly, BeginTyping, EndTyping);
}

void TextField::OnCreated() {
    caret_ = int(FromUtf8(text).size());
    Show();
}

void TextField::OnDisabled() {
    Control::OnDisabled();
    EndTyping();
}

void TextField::SetTextQuietly(std::string newText) {
    std::u32string letters = FromUtf8(newText);
    if (mostLetters > 0 && int(letters.size()) > mostLetters) letters.resize(size_t(mostLetters));
    text = ToUtf8(letters);
    caret_ = int(letters.size());
    Show();
}

void TextField::SetText(std::string newText) {
    std::string before = text;
    SetTextQuietly(std::move(newText));
    // Compared after the limit has cut it: with mostLetters 3 and the text "abc", setting "abcd"
    // raises nothing.
    if (text != before) onChanged.Raise(text);
}

void TextField::Type(std::string_view typed) {
    std::u32string letters = FromUtf8(text);
    size_t caret = std::min(size_t(caret_), letters.size()), before = letters.size();
    for (char32_t letter : FromUtf8(typed)) {
        if (mostLetters > 0 && int(letters.size()) >= mostLetters) break;
        if (letter < ' ' && !(letter == '\n' && severalLines)) continue;
        bool isDigit = letter >= '0' && letter <= '9';
        bool isSign = letter == '-' && caret == 0 && letters.find(U'-') == letters.npos;
        bool isPoint = letter == '.' && kind == TypedKind::Number && letters.find(U'.') == letters.npos;
        // In an empty WholeNumber field, typing "-1.5" gives "-15": the minus is taken at the
        // start, the point is skipped. In a Number field, "1.2.3" gives "1.23".
        if ((kind == TypedKind::WholeNumber || kind == TypedKind::Number) && !isDigit && !isSign && !isPoint)
            continue;
        letters.insert(caret++, 1, letter);
    }
    if (letters.size() == before) return;
    text = ToUtf8(letters);
    caret_ = int(caret);
    Show();
    onChanged.Raise(text);
}

void TextField::Erase() {
    std::u32string letters = FromUtf8(text);
    if (caret_ <= 0 || letters.empty()) return;
    caret_ = std::min(caret_, int(letters.size())) - 1;
    letters.erase(size_t(caret_), 1);
    text = ToUtf8(letters);
    Show();
    onChanged.Raise(text);
}

void TextField::BeginTyping() {
    if (isTyping_ || !IsRunning() || !IsInteractable()) return;
    // Set before Select and SetTyping, so that a call back into this method ends at its first
    // line.
    isTyping_ = true;
    caret_ = int(FromUtf8(text).size());
    Select();
    Input::SetTyping(true);
    Show();
}

void TextField::EndTyping() {
    if (!isTyping_) return;
    isTyping_ = false;
    Input::SetTyping(false);
    Show();
}

void TextField::OnPointerClick(const PointerEvent& event) {
    if (!IsInteractable()) return;
    BeginTyping();
    Ref<Rect> rect = label ? label->Get<Rect>() : nullptr;
    if (!rect || text.empty()) return;
    // Must follow BeginTyping, which puts the caret at the end.
    if (auto point = rect->ToLocalPoint(event.position)) caret_ = label->LetterAt(*point);
    Show();
}

void TextField::OnSubmit() {
    BeginTyping();
}
void TextField::OnDeselected() {
    EndTyping();
}

bool TextField::OnCancel() {
    if (!isTyping_) return false;
    EndTyping();
    return true;
}

bool TextField::OnStep(Vec2 step) {
    if (!isTyping_ || step.x == 0) return false;
    caret_ = std::clamp(caret_ + int(step.x), 0, int(FromUtf8(text).size()));
    Show();
    return true;
}

void TextField::OnUpdate() {
    if (!isTyping_) return;
    if (!Input::TypedText().empty()) Type(Input::TypedText());
    const int length = int(FromUtf8(text).size());
    // A copy: listeners may end the typing, which forgets the keys.
    const std::vector<Key> keys = Input::TypedKeys();
    for (Key key : keys) {
        int before = caret_;
        if (key == Key::Backspace) Erase();
        if (key == Key::Left) caret_ = std::max(caret_ - 1, 0);
        if (key == Key::Right) caret_ = std::min(caret_ + 1, length);
        if (key == Key::Home) caret_ = 0;
        if (key == Key::End) caret_ = length;
        if (key == Key::Delete && caret_ < int(FromUtf8(text).size())) {
            // Stepping over the letter and erasing backwards deletes forwards: in "abc" with the
            // caret at 1, it goes to 2, "b" is erased and it is back at 1.
            ++caret_;
            Erase();
        }
        if (key == Key::Enter || key == Key::PadEnter) {
            if (severalLines) {
                Type("\n");
            } else {
                // Typing ends before the event, so a listener may begin it again; the keys left
                // over are dropped.
                EndTyping();
                onSubmitted.Raise(text);
                return;
            }
        }
        if (caret_ != before) Show();
    }
    if (Ref<Image> mark = caretMark_ ? caretMark_->Get<Image>() : nullptr) {
        // Seen for the first 0.55 of each second. Show restarts the count, so the caret is visible
        // right after it has moved.
        mark->color.a = std::fmod(Time::RealNow() - blinkSince_, 1.0) < 0.55 ? 1.f : 0.f;
    }
}

void TextField::Show() {
    blinkSince_ = Time::RealNow();
    if (placeholder) placeholder->SetActive(text.empty());
    if (!label) return;
    // One dot for each letter, so caret_ means the same place among the dots as in the text.
    label->text = kind == TypedKind::Password ? ToUtf8(std::u32string(FromUtf8(text).size(), U'•')) : text;
    if (!object()->IsActive()) return;

    if (!caretMark_ && isTyping_) {
        caretMark_ = TheWorld().Create("Caret", label->object());
        Ref<Image> mark = caretMark_->Add<Image>();
        mark->color = label->color;
        mark->blocksPointer = false;
        mark->radius = 2;
    }
    if (caretMark_) caretMark_->SetActive(isTyping_);
    Ref<Rect> rect = label->Get<Rect>();
    if (!rect || severalLines) return;
    // A long text moves aside, so that the caret stays in sight.
    Ref<Rect> room = rect->ParentRect();
    Vec2 place = label->CaretPosition(caret_);
    float x = place.x - rect->LocalMin().x;
    Vec2 position = rect->AnchoredPosition();
    float most = room ? room->Width() : rect->Width();
    // In a room 200 wide, a caret at 250 gives 200 - 6 - 250 = -56, and the label moves left by
    // 56. At 100 the result would be 94, which min turns into 0.
    float shift = std::min(0.f, most - 6 - x);
    rect->SetAnchoredPosition({shift, position.y});
    if (!caretMark_) return;
    Rect& mark = *caretMark_->GetOrAdd<Rect>();
    mark.SetSize({4, label->size * 1.15f});
    mark.SetAnchors({0, 0}, {0, 0});
    // A fifth of the mark hangs below the baseline, where the pen stands.
    mark.SetPivot({0.5f, 0.2f});
    mark.SetAnchoredPosition(place - rect->LocalMin());
}

}  // namespace engine
