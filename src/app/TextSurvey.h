// Finds texts on the screen that a player couldn't read: cut off, tiny, beside the screen, or with a word
// left to fill in.
#pragma once

#include <string>
#include <vector>

namespace engine {

class Text;

namespace survey {

constexpr float kSmallestLetters = 19;  ///< units, of which the screen has 1080

/// Whether it lies within its rectangle, after shrinking as far as it may.
bool Fits(const Text& text);
/// Why it can't be read in its rectangle; empty when it can.
std::string FaultOf(const Text& text);
/// A line for each text that is to be seen now and can't be read.
std::vector<std::string> UnreadableTexts();

}  // namespace survey
}  // namespace engine
