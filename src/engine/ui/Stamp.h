// A number that stands for a state: as long as it comes out the same, nothing needs to be drawn anew.
#pragma once

#include <cstdint>
#include <cstring>
#include <string_view>
#include <type_traits>

namespace engine {

class Stamp {
  public:
    /// Plain values without gaps between their members: numbers, vectors, colours, pointers.
    template <class T>
        requires std::is_trivially_copyable_v<T>
    Stamp& Add(const T& value) {
        return Bytes(&value, sizeof value);
    }
    Stamp& Add(std::string_view text) {
        Mix(text.size());
        return Bytes(text.data(), text.size());
    }
    uint64_t Value() const { return value_; }

  private:
    Stamp& Bytes(const void* data, size_t size) {
        const char* at = static_cast<const char*>(data);
        for (; size >= 8; at += 8, size -= 8) {
            uint64_t word;
            std::memcpy(&word, at, 8);
            Mix(word);
        }
        if (size) {
            uint64_t word = 0;
            std::memcpy(&word, at, size);
            Mix(word);
        }
        return *this;
    }
    void Mix(uint64_t word) {
        value_ = (value_ ^ word) * 0x9e3779b97f4a7c15ull;
        value_ ^= value_ >> 32;
    }
    uint64_t value_ = 0x243f6a8885a308d3ull;
};

}  // namespace engine
