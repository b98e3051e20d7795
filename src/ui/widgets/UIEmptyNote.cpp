/*
 * Checks every frame whether the list has an active child, and shows the note if not.
 */
#include "ui/widgets/UIEmptyNote.h"

#include <algorithm>

DESCRIBE(UIEmptyNote) {
    FIELDS(list, note);
}

void UIEmptyNote::OnUpdate() {
    auto lines = list->Children();
    note->SetActive(std::none_of(lines.begin(), lines.end(), [](Object* line) { return line->IsActiveSelf(); }));
}
