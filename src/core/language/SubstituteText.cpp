/*
 * Replaces placeholders in a text, one list entry after another, on a copy that it returns.
 */
#include "core/language/SubstituteText.h"

DESCRIBE(SubstituteText) {
    FIELDS(KeyText, ActualText);
}

std::string Substitute(std::string text, const std::vector<SubstituteText>& list) {
    for (const SubstituteText& one : list) {
        if (one.KeyText.empty()) continue;
        // The search resumes behind the inserted text, so replacing "{a}" with "x{a}" ends instead
        // of matching its own output forever.
        for (size_t at = text.find(one.KeyText); at != text.npos; at = text.find(one.KeyText, at + one.ActualText.size())) {
            text.replace(at, one.KeyText.size(), one.ActualText);
        }
    }
    return text;
}
