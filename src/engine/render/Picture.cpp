/*
 * Turns PNG and JPEG data into four-byte pixels and back into PNG, through the stb libraries,
 * which are compiled into this file as static functions. SavePng builds on EncodePng, whose empty
 * result stands for failure.
 */
#include "engine/render/Picture.h"

#include <cstdio>

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#pragma GCC diagnostic ignored "-Wsign-compare"
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace engine {

Picture Picture::Decode(std::string_view file) {
    int width = 0, height = 0, channels = 0;
    // The last argument asks for four channels whatever the file holds, so the buffer has the
    // width * height * 4 bytes that the copy below reads.
    stbi_uc* pixels = stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(file.data()), int(file.size()), &width,
                                            &height, &channels, 4);
    if (!pixels) return {};
    Picture image(width, height);
    std::copy(pixels, pixels + image.pixels.size(), image.pixels.begin());
    stbi_image_free(pixels);
    return image;
}

std::string Picture::EncodePng() const {
    std::string file;
    if (IsEmpty()) return file;
    // The writer hands over its output through the callback, which appends, so several pieces
    // would join up in order.
    stbi_write_png_to_func(
        [](void* to, void* data, int size) {
            static_cast<std::string*>(to)->append(static_cast<const char*>(data), size_t(size));
        },
        &file, width, height, 4, pixels.data(), width * 4);
    return file;
}

bool Picture::SavePng(const std::string& file) const {
    std::string data = EncodePng();
    if (data.empty()) return false;
    std::FILE* out = std::fopen(file.c_str(), "wb");
    if (!out) return false;
    bool good = std::fwrite(data.data(), 1, data.size(), out) == data.size();
    // fclose comes first in the condition, so that the file is closed after a short write too.
    return std::fclose(out) == 0 && good;
}

}  // namespace engine
