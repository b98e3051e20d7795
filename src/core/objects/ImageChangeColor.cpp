/*
 * Sets an image's colour from hex digits, or its alpha alone. The image is looked up on first use
 * and then remembered.
 */
#include "core/objects/ImageChangeColor.h"

#include <algorithm>

DESCRIBE(ImageChangeColor) {
    FIELDS(_image);
    OPERATIONS(SetColor, SetAlpha);
}

Ref<engine::Image> ImageChangeColor::Image() {
    if (!_image) _image = Get<engine::Image>();
    return _image;
}

void ImageChangeColor::SetColor(std::string hexacode) {
    // Checked first because std::stoi throws when it finds no digit to read.
    bool isHex = hexacode.find_first_not_of("0123456789abcdefABCDEF") == hexacode.npos;
    if (!isHex || (hexacode.size() != 3 && hexacode.size() != 4 && hexacode.size() != 6 && hexacode.size() != 8)) return;
    size_t digits = hexacode.size() <= 4 ? 1 : 2;
    // "F80" gives 15/15, 8/15 and 0/15, the same colour as "FF8800". Alpha has no digits in
    // either, so it becomes 1, opaque.
    auto part = [&](size_t index) {
        if ((index + 1) * digits > hexacode.size()) return 1.f;
        int value = std::stoi(hexacode.substr(index * digits, digits), nullptr, 16);
        return float(value) / (digits == 1 ? 15.f : 255.f);
    };
    Image()->color = Color{part(0), part(1), part(2), part(3)};
}

void ImageChangeColor::SetAlpha(float val) {
    Image()->color.a = std::clamp(val, 0.f, 1.f);
}
