// The game's log: plain lines with three weights.
#pragma once

#include <fmt/core.h>

#include <string>
#include <string_view>
#include <vector>

namespace engine::log {

enum class Level { Info, Warning, Error };

void Write(Level level, std::string_view line);

template <class... Args>
void Info(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void Warning(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void Error(fmt::format_string<Args...> text, Args&&... args) {
    Write(Level::Error, fmt::format(text, std::forward<Args>(args)...));
}

/// Lines lighter than this are dropped. A release build starts at Warning.
void SetLeast(Level level);
/// What is printed goes to this file too; it begins anew.
void SetFile(const std::string& file);
/// How many errors were written since the program began; a smoke run fails on any.
int ErrorCount();

/// Collects what is written while it lives, in place of printing it: for tests that expect a complaint.
class Capture {
  public:
    Capture();
    ~Capture();
    Capture(const Capture&) = delete;
    /// True when a line of at least Warning weight contains the text.
    bool Has(std::string_view text) const;
    std::vector<std::string> lines;

  private:
    Capture* outer_;
    int errorsBefore_;
};

}  // namespace engine::log
