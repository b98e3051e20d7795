// A line, or several, that the player types.
#pragma once

#include "engine/ui/Control.h"
#include "engine/ui/Text.h"

namespace engine {

ENUM(TypedKind, Any, WholeNumber, Number, Password);

class TextField : public Control, public PointerClick {
    COMPONENT(TextField, Control);

  public:
    std::string text;
    int mostLetters = 0;              ///< 0: no limit
    TypedKind kind = TypedKind::Any;
    bool severalLines = false;
    Ref<Text> label;                  ///< shows what was typed
    Ref<Object> placeholder;          ///< shown while there is nothing
    Event<std::string> onChanged;
    Event<std::string> onSubmitted;   ///< Enter, or the phone keyboard's "done"

    void SetText(std::string newText);  ///< raises onChanged when it differs
    void SetTextQuietly(std::string newText);
    /// Takes the keys until it is left; brings up the keyboard of a phone.
    void BeginTyping();
    void EndTyping();
    bool IsTyping() const { return isTyping_; }
    void Type(std::string_view letters);  ///< as typed at the caret
    void Erase();                         ///< the letter before the caret

    void OnPointerClick(const PointerEvent&) override;
    void OnSubmit() override;
    bool OnCancel() override;
    bool OnStep(Vec2 step) override;
    void OnDeselected() override;

  protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnUpdate() override;

  private:
    void Show();
    int caret_ = 0;                   ///< letters before it
    bool isTyping_ = false;
    double blinkSince_ = 0;
    Ref<Object> caretMark_;
};

}  // namespace engine
