// What there is to do for a quest now: to see who has it, then its own words and where to get what it asks for, and
// once all of it is done, whom to go back to.
#pragma once

#include "core/language/SubstituteText.h"

class UITextLanguage;
struct QuestNPC;

void ShowQuestTask(UITextLanguage& text, const QuestNPC& quest, std::vector<SubstituteText> texts);
/// Somebody has yet to ask for it: until then nothing of it can be done.
bool IsYetToBeGiven(const QuestNPC& quest);
