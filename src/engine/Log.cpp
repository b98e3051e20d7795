/*
 * Sends every log line through one locked function, which counts errors, then gives the line to
 * the innermost capture or prints it to stderr and the optional file. Captures stack through a
 * shared pointer, so they must end in reverse order of their start.
 */
#include "engine/Log.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <mutex>

namespace engine::log {

namespace {
std::mutex mutex;  // the save writer logs from its own thread
#ifdef __OPTIMIZE__
Level least = Level::Warning;
#else
Level least = Level::Info;
#endif
std::atomic<int> errors = 0;
Capture* capture = nullptr;
std::FILE* copy = nullptr;
}  // namespace

void Write(Level level, std::string_view line) {
    std::lock_guard lock(mutex);
    if (level == Level::Error) ++errors;
    // A capture stands before the `least` threshold and takes its warnings and errors whatever
    // that is set to; Info lines are dropped.
    if (capture) {
        if (level >= Level::Warning) capture->lines.emplace_back(line);
        return;
    }
    if (level < least) return;
    const char* mark = level == Level::Error ? "error: " : level == Level::Warning ? "warning: " : "";
    std::fprintf(stderr, "%s%.*s\n", mark, int(line.size()), line.data());
    if (copy) {
        std::fprintf(copy, "%s%.*s\n", mark, int(line.size()), line.data());
        std::fflush(copy);  // whatever ends the program, its last words are there
    }
}

void SetFile(const std::string& file) {
    std::lock_guard lock(mutex);
    if (copy) std::fclose(copy);
    copy = file.empty() ? nullptr : std::fopen(file.c_str(), "w");
}

void SetLeast(Level level) { least = level; }
int ErrorCount() { return errors; }

Capture::Capture() : outer_(capture), errorsBefore_(errors) { capture = this; }
// Restores the earlier count, so complaints that were expected don't show in ErrorCount().
Capture::~Capture() {
    capture = outer_;
    errors = errorsBefore_;
}
bool Capture::Has(std::string_view text) const {
    return std::any_of(lines.begin(), lines.end(),
                       [&](const std::string& line) { return line.find(text) != line.npos; });
}

}  // namespace engine::log
