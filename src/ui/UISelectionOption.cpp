/*
 * Keeps an index into a list of texts, writes the chosen one to a label and colours one bar per
 * option. Setup, ChangeOption and SetCustomValue all go through Show, which limits the index, so
 * listeners receive the index really in use and not the one asked for.
 */
#include "ui/UISelectionOption.h"

#include <algorithm>

#include "engine/World.h"

DESCRIBE(UISelectionOption) {
    FIELDS(languageText, optionBar, optionBarContainer, selectColor, deselectColor);
    OPERATIONS(ChangeOption, SetCustomValue);
}

void UISelectionOption::Setup(std::vector<std::string> values, int selectedOption) {
    options = std::move(values);
    // Bars carry no text of their own, so they are made again only when their number changes.
    if (optionBar && optionBarList.size() != options.size()) {
        for (const Ref<Object>& bar : optionBarList) bar->Destroy();
        optionBarList.clear();
        for (size_t i = 0; i < options.size(); ++i) {
            Ref<Object> bar = TheWorld().Copy(optionBar, optionBarContainer);
            bar->SetActive(true);
            optionBarList.push_back(bar);
        }
    }
    Show(selectedOption);
}

// With three options, 5 becomes 2 and -1 becomes 0. An empty list gives index 0 and leaves the
// label as it was.
void UISelectionOption::Show(int index) {
    // A save may name an option that there is no more.
    oldSelectionIndex = std::clamp(index, 0, std::max(0, int(options.size()) - 1));
    if (languageText && !options.empty()) languageText->text = options[size_t(oldSelectionIndex)];
    for (size_t i = 0; i < optionBarList.size(); ++i) {
        if (auto graphic = optionBarList[i]->Get<HasColor>()) {
            graphic->SetColor(int(i) == oldSelectionIndex ? selectColor : deselectColor);
        }
    }
}

void UISelectionOption::ChangeOption(bool increase) {
    Show(oldSelectionIndex + (increase ? 1 : -1));
    // Raised at the ends too, with the index unchanged.
    OnValueChanged(oldSelectionIndex, true);
}

void UISelectionOption::SetCustomValue(int selected) {
    Show(selected);
    OnValueChanged(oldSelectionIndex, false);
}
