/*
 * Turns the source text of an enumeration's members into pairs of name and number, then searches
 * those pairs in either direction.
 */
#include "engine/Enum.h"

#include <cctype>
#include <cstdlib>

namespace engine {

// Counts the way the compiler does: "Apple = 1, Pear, Plum = 7" gives 1, 2 and 7.
EnumInfo::EnumInfo(std::string_view enumName, std::string_view text) : name(enumName) {
    int next = 0;
    while (!text.empty()) {
        size_t comma = text.find(',');
        std::string_view item = text.substr(0, comma);
        text = comma == text.npos ? "" : text.substr(comma + 1);
        std::string member;
        size_t at = 0;
        while (at < item.size() && std::isspace(static_cast<unsigned char>(item[at]))) ++at;
        while (at < item.size() && (std::isalnum(static_cast<unsigned char>(item[at])) || item[at] == '_')) {
            member += item[at++];
        }
        if (member.empty()) continue;
        size_t equals = item.find('=');
        // Base 0 lets strtol take hexadecimal as well, so 0x10 gives 16.
        if (equals != item.npos) next = int(std::strtol(std::string(item.substr(equals + 1)).c_str(), nullptr, 0));
        members.emplace_back(member, next++);
    }
}

std::string EnumName(const EnumInfo& info, int value) {
    // When two members share a value, the one declared first gives the name.
    for (const auto& [name, number] : info.members) {
        if (number == value) return name;
    }
    return std::to_string(value);
}

std::optional<int> EnumValue(const EnumInfo& info, std::string_view name) {
    for (const auto& [member, number] : info.members) {
        if (member == name) return number;
    }
    return std::nullopt;
}

}  // namespace engine
