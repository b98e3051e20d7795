// One of several texts, chosen with a left and a right arrow; a row of bars shows which.
#pragma once

#include "engine/render/Palette.h"
#include "engine/ui/Text.h"

using namespace engine;

class UISelectionOption : public Component {
    COMPONENT(UISelectionOption, Component);

  public:
    Ref<Text> languageText;
    Ref<Object> optionBar;  ///< copied for each option
    Ref<Object> optionBarContainer;
    Paint selectColor, deselectColor;  ///< of the bars
    Event<int, bool> OnValueChanged;   ///< the option, and whether the player chose it

    /// Raises no event.
    void Setup(std::vector<std::string> values, int selectedOption);
    void ChangeOption(bool increase);   ///< by the player's arrows; stops at the ends
    void SetCustomValue(int selected);  ///< by code; one too high means the last
    void ResetData(int val) { SetCustomValue(val); }
    int Selected() const { return oldSelectionIndex; }
    const std::vector<std::string>& Options() const { return options; }

  private:
    void Show(int index);
    std::vector<std::string> options;
    std::vector<Ref<Object>> optionBarList;
    int oldSelectionIndex = 0;
};
