#pragma once

#include "engine/World.h"

class UITextLanguage;
using namespace engine;

/// A button with one answer.
class DialogueOptionButtonScript : public Component {
    COMPONENT(DialogueOptionButtonScript, Component);

  public:
    Ref<Object> selectedIndicator, controlKeyboardIndicator;
    Ref<UITextLanguage> text;

    void SetSelected(bool isSelected);
    /// Hides it either way: answers are tapped.
    void SetKeyboardIndicator(bool isActive);
};
