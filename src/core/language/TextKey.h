// The key of a text that the player reads. Use it for fields of data files: a key that is missing from the
// text table is a complaint when the file is read.
#pragma once

#include <string>

namespace engine {
class Reader;
}

struct TextKey : std::string {
    using std::string::string;
    TextKey() = default;
    TextKey(std::string key) : std::string(std::move(key)) {}
    /// Called when a field was read.
    void Check(const engine::Reader& in) const;
};
