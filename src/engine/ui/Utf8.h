/*
 * Turns UTF-8 bytes into code points and back, one letter at a time, with no state kept between
 * calls.
 */
#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Letters of a text; bytes that are no UTF-8 read as U+FFFD.
inline std::u32string FromUtf8(std::string_view text) {
    std::u32string letters;
    for (size_t i = 0; i < text.size();) {
        auto first = static_cast<unsigned char>(text[i++]);
        int more = first < 0x80 ? 0 : first >= 0xc2 && first < 0xe0 ? 1 : (first & 0xf0) == 0xe0 ? 2
                   : first >= 0xf0 && first < 0xf5 ? 3 : -1;
        // The lead byte keeps 5, 4 or 3 payload bits when 1, 2 or 3 bytes follow: C3 A9 gives 3,
        // then 3 << 6 | 0x29 = 0xE9.
        char32_t letter = more < 0 ? 0xfffd : more == 0 ? first : first & (0x3f >> more);
        for (; more > 0; --more) {
            // The offending byte isn't consumed, so it is read again as the start of the next
            // letter; a sequence cut off by the end yields one U+FFFD.
            if (i >= text.size() || (text[i] & 0xc0) != 0x80) {
                letter = 0xfffd;
                break;
            }
            letter = letter << 6 | char32_t(text[i++] & 0x3f);
        }
        letters.push_back(letter);
    }
    return letters;
}

inline std::string ToUtf8(std::u32string_view letters) {
    std::string text;
    for (char32_t c : letters) {
        if (c < 0x80) {
            text += char(c);
        } else if (c < 0x800) {
            text += {char(0xc0 | c >> 6), char(0x80 | (c & 0x3f))};
        } else if (c < 0x10000) {
            text += {char(0xe0 | c >> 12), char(0x80 | (c >> 6 & 0x3f)), char(0x80 | (c & 0x3f))};
        } else {
            text += {char(0xf0 | c >> 18), char(0x80 | (c >> 12 & 0x3f)), char(0x80 | (c >> 6 & 0x3f)),
                     char(0x80 | (c & 0x3f))};
        }
    }
    return text;
}

}  // namespace engine
