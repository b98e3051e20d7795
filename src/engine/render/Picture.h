// Pixels in memory: red, green, blue and alpha, a byte each, the upper row first.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// Not to be mixed up with Image, the component that shows something on the screen.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * size_t(height) * 4) {}
    bool IsEmpty() const { return pixels.empty(); }
    uint8_t* At(int x, int y) { return &pixels[(size_t(y) * size_t(width) + size_t(x)) * 4]; }
    const uint8_t* At(int x, int y) const { return const_cast<Picture*>(this)->At(x, y); }

    /// PNG or JPEG; empty when it can't be read.
    static Picture Decode(std::string_view file);
    /// False when the file can't be written.
    bool SavePng(const std::string& file) const;
    std::string EncodePng() const;
};

}  // namespace engine
