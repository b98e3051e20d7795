// Enumerations that know the names of their values.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class EnumInfo {
  public:
    EnumInfo(std::string_view name, std::string_view members);
    std::string name;
    std::vector<std::pair<std::string, int>> members;  ///< in the order of declaration
};

template <class E>
const EnumInfo& EnumOf() {
    return EnumDescription(static_cast<E*>(nullptr));
}

std::string EnumName(const EnumInfo& info, int value);
std::optional<int> EnumValue(const EnumInfo& info, std::string_view name);

/// The member's name; its number when no member has the value.
template <class E>
std::string EnumName(E value) {
    return EnumName(EnumOf<E>(), int(value));
}
/// The member of that name, none when there is no such member.
template <class E>
std::optional<E> EnumFrom(std::string_view name) {
    auto value = EnumValue(EnumOf<E>(), name);
    return value ? std::optional<E>(E(*value)) : std::nullopt;
}

template <class E>
concept DescribedEnum = requires { EnumDescription(static_cast<E*>(nullptr)); };

}  // namespace engine

/// Defines `enum class Name : int { members }` whose names are known at run time.
/// Values must be written as plain integers: ENUM(Fruit, Apple = 1, Pear, Plum = 7);
#define ENUM(Name, ...)                                                      \
    enum class Name : int { __VA_ARGS__ };                                   \
    inline const ::engine::EnumInfo& EnumDescription(Name*) {                \
        static const ::engine::EnumInfo info(#Name, #__VA_ARGS__);           \
        return info;                                                         \
    }                                                                        \
    static_assert(true)

/// The same inside a class.
#define CLASS_ENUM(Name, ...)                                                \
    enum class Name : int { __VA_ARGS__ };                                   \
    friend const ::engine::EnumInfo& EnumDescription(Name*) {                \
        static const ::engine::EnumInfo info(#Name, #__VA_ARGS__);           \
        return info;                                                         \
    }                                                                        \
    static_assert(true)
