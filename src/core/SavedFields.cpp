/*
 * Splits a saved text at its bars and reads a single field as a number.
 */
#include "core/SavedFields.h"

#include <charconv>
#include <cmath>

std::vector<std::string> SavedFields(const std::string& text) {
    // Starting with one empty field keeps empty places: "a||b" gives three fields, the middle one
    // empty.
    std::vector<std::string> fields(1);
    for (char c : text) {
        if (c == '|') {
            fields.emplace_back();
        } else {
            fields.back() += c;
        }
    }
    return fields;
}

bool ReadSavedNumber(const std::string& field, float& value) {
    const char* end = field.data() + field.size();
    float number = 0;
    auto [stop, error] = std::from_chars(field.data(), end, number);
    // The stop check refuses "12x", where parsing ends early; isfinite refuses "inf" and "nan",
    // which from_chars accepts.
    if (error != std::errc() || stop != end || !std::isfinite(number)) return false;
    value = number;
    return true;
}
