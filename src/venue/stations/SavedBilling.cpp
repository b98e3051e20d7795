/*
 * Writes a billing as one line of text and reads it back. The number of fields tells the two forms
 * apart: five without troubles, seven with them, as in "c7|1.5|2.5|0.5|x|false|true" for a
 * customer held by the kid.
 */
#include "venue/stations/SavedBilling.h"

#include <fmt/core.h>

#include "core/SavedFields.h"

namespace {

// Refuses negative numbers too, which makes Read reject the whole text.
bool ReadNumber(const std::string& text, float& value) { return ReadSavedNumber(text, value) && value >= 0; }

}  // namespace

std::string SavedBilling::Write() const {
    std::string text = fmt::format("{}|{}|{}|{}|{}", customerID, timer, duration, bonus, food);
    return hasTroubles ? text + fmt::format("|{}|{}", hacker, kid) : text;
}

std::optional<SavedBilling> SavedBilling::Read(const std::string& text) {
    std::vector<std::string> fields = SavedFields(text);
    SavedBilling billing;
    // The count is checked first, so the indexes after it exist.
    if (fields.size() < 5 || !ReadNumber(fields[1], billing.timer) || !ReadNumber(fields[2], billing.duration) ||
        !ReadNumber(fields[3], billing.bonus)) {
        return {};
    }
    billing.customerID = fields[0];
    billing.food = fields[4];
    billing.hasTroubles = fields.size() > 5;
    billing.hacker = fields.size() > 5 && fields[5] == "true";
    // If both fields say "true", the hacker wins and just one event is restored.
    billing.kid = !billing.hacker && fields.size() > 6 && fields[6] == "true";
    return billing;
}
