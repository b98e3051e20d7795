#pragma once

#include <string>
#include <vector>

/// What stands between the "|" of a saved text; at least one field.
std::vector<std::string> SavedFields(const std::string& text);

/// A field that is a finite number and nothing else; otherwise false, and `value` stays.
bool ReadSavedNumber(const std::string& field, float& value);
