// Files that must survive a crash, a full disk and a power cut: whoever opens one finds either all of the old text
// or all of the new. Each answers what went wrong, empty when all is well.
#pragma once

#include <string>

namespace engine {

/// Replaces the file; the new text is written to <path>.tmp first.
std::string WriteWhole(const std::string& path, const std::string& text);

// The same in two steps, for whoever has something to do between them.
std::string WriteDown(const std::string& path, const std::string& text);  ///< nothing is left of a failed one
std::string PutInPlace(const std::string& from, const std::string& to);

}  // namespace engine
