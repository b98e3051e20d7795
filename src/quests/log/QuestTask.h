// What there is to do for a quest now: its own words, and once all of it is done, whom to go back to.
#pragma once

#include "core/language/SubstituteText.h"

class UITextLanguage;
struct QuestNPC;

void ShowQuestTask(UITextLanguage& text, const QuestNPC& quest, std::vector<SubstituteText> texts);
