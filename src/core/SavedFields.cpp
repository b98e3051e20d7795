#include "core/SavedFields.h"

std::vector<std::string> SavedFields(const std::string& text) {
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
