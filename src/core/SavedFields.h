#pragma once

#include <string>
#include <vector>

/// What stands between the "|" of a saved text; at least one field.
std::vector<std::string> SavedFields(const std::string& text);
